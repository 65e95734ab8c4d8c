/*
 * Draws the category tiles and, below them, a row of audience chips. Both report through the same
 * onSelect and are compared with the same selected value, so at most one of them all is marked as
 * chosen. Nothing is remembered here: a press shows as chosen only once the caller passes the new
 * value back.
 */
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import type { BrowseCategory } from '../browsing/browse-location'
import { GIFT_CATEGORY_TILES } from './category-tiles'
import { TileButton, TileGrid } from './tile-grid'

/**
 * "as const" keeps each id as its literal type, so that the compiler can check it against
 * BrowseCategory. The ids must differ from those of the categories, or a tile and a chip would
 * light up together.
 */
const AUDIENCE_CHIPS = [
  { id: 'all', label: 'All gifts' },
  { id: 'him', label: 'For Him' },
  { id: 'her', label: 'For Her' },
] as const

interface GiftCategoryTilesProps {
  selected: BrowseCategory
  onSelect: (category: BrowseCategory) => void
  /**
   * Without it the "Show all gifts" button is left out; the "All gifts" chip stays and goes
   * through onSelect with "all".
   */
  onBrowseAll?: () => void
}

/** The first step into the catalogue, without typing. */
export function GiftCategoryTiles({ selected, onSelect, onBrowseAll }: GiftCategoryTilesProps) {
  return (
    <section aria-label="Browse gift ideas" className="tov-boutique-categories">
      <header className="tov-master-page__section-intro">
        <p className="tov-master-page__eyebrow text-eyebrow uppercase">✧ The Tovera gift edit ✧</p>
        <h2 className="tov-master-page__section-title font-display text-empty">Find something wonderful ♡</h2>
        <p className="tov-master-page__section-description">
          Discover lovely gifts for everyone on your list. Choose a category to get started.
        </p>
      </header>
      <div className="browse-heading">
        <h3 className="tov-master-page__subheading">Shop by category ♡</h3>
        {onBrowseAll && (
          <Button variant="link" className="px-0" onClick={onBrowseAll}>
            Show all gifts ↗
          </Button>
        )}
      </div>
      <TileGrid>
        {GIFT_CATEGORY_TILES.map((tile) => (
          <TileButton
            key={tile.id}
            tile={tile}
            label={tile.name}
            chosen={selected === tile.id}
            onClick={() => onSelect(tile.id)}
          />
        ))}
      </TileGrid>
      <h3 className="browse-heading">Or browse a little inspiration ♡</h3>
      <fieldset aria-label="Gift idea audience" className="chip-line">
        {AUDIENCE_CHIPS.map(({ id, label }) => (
          <Chip key={id} chosen={selected === id} onClick={() => onSelect(id)}>
            {label}
          </Chip>
        ))}
      </fieldset>
    </section>
  )
}
