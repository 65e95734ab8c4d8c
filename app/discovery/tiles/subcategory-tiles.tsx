/*
 * Renders one category as a back button, a heading, a wide "Show All" tile and then titled groups
 * of tiles. It keeps no state: a press goes straight to the parent through `onBack` or `onChoose`,
 * which gets 'all' from the wide tile and `tile.id` from the others. The groups come from
 * `subcategoryTileGroups` for the category and kind, and a group without tiles leaves out its
 * heading too.
 */
import { ArrowUpRight } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { CATEGORY_LABELS, type ShoppingCategory } from '../categories/subcategories'
import { subcategoryTileGroups, type TileKind } from './subcategory-tile-groups'
import { TileButton, TileGrid } from './tile-grid'

interface SubcategoryTilesProps {
  category: ShoppingCategory
  kind?: TileKind
  onBack: () => void
  /** Called with the id of a subcategory, or "all". */
  onChoose: (subcategory: string) => void
}

/** The second step: what a category holds. */
export function SubcategoryTiles({ category, kind = 'gifts', onBack, onChoose }: SubcategoryTilesProps) {
  const label = CATEGORY_LABELS[category]
  // Changes the wording alone; which tiles appear depends on `kind` itself, passed on below. Any
  // kind other than 'offers' reads as gifts, as does a missing one, since `kind` defaults to
  // 'gifts'.
  const isOffers = kind === 'offers'
  return (
    <section aria-label={`${label} subcategories`} className="tov-boutique-categories">
      <Button variant="link" className="px-0" onClick={onBack}>
        {isOffers ? '← All offer categories' : '← All gift categories'}
      </Button>
      <header className="tov-master-page__section-intro">
        <p className="tov-master-page__eyebrow text-eyebrow uppercase">
          {isOffers ? '✧ The Tovera deals edit ✧' : '✧ The Tovera gift edit ✧'}
        </p>
        <h2 className="font-display text-empty">{label}</h2>
        <p>{CATEGORY_TAGLINES[category] ?? 'Find something wonderful ♡'}</p>
      </header>
      <TileGrid>
        <TileButton
          wide
          tile={{
            icon: '🎁',
            name: 'Show All',
            detail: `Every lovely ${isOffers ? 'offer' : 'gift'} in this category`,
            colour: 'pink',
          }}
          label={`Show all ${label} ${kind}`}
          onClick={() => onChoose('all')}
        >
          <ArrowUpRight aria-hidden />
        </TileButton>
      </TileGrid>
      {subcategoryTileGroups(category, kind).map(
        ({ title, tiles }) =>
          tiles.length > 0 && (
            <div key={title}>
              <h3 className="browse-heading">{title}</h3>
              <TileGrid>
                {tiles.map((tile) => (
                  <TileButton
                    key={tile.id}
                    tile={tile}
                    label={`Browse ${tile.name}`}
                    onClick={() => onChoose(tile.id)}
                  />
                ))}
              </TileGrid>
            </div>
          ),
      )}
    </section>
  )
}

/**
 * Partial, so a category may go without a line of its own and gets 'Find something wonderful ♡'
 * instead. Standing below the component is fine, because it is read only on rendering, after the
 * module has loaded.
 */
const CATEGORY_TAGLINES: Partial<Record<ShoppingCategory, string>> = {
  beauty: 'A little luxury for someone special ♡',
  toys: 'Wonderful little surprises ♡',
  books: 'For the love of stories ♡',
  games_tech: 'Play, discover & be delighted ♡',
  jewellery: 'Little treasures, big feelings ♡',
  home: 'Lovely things for lovely homes ♡',
  experiences: 'Beautiful moments, lovely memories ♡',
  flowers: 'A little something to make them bloom ♡',
}
