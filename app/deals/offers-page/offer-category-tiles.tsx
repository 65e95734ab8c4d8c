/*
 * Draws the starting choice for offers as two groups of buttons, deal types as chips and shopping
 * categories as tiles. Both groups share one selected value and one callback, so choosing in one
 * group unmarks the other. Nothing is stored here: the parent passes the selection in and decides
 * what a press leads to.
 */
import { CATEGORY_LABELS, type ShoppingCategory } from '~/app/discovery/categories/subcategories'
import type { Tile, TileColour } from '~/app/discovery/tiles/category-tiles'
import { TileButton, TileGrid } from '~/app/discovery/tiles/tile-grid'
import { Chip } from '~/app/ui/choices/chip'
import type { OfferCategory } from '../offers/rules/offer-category'

/**
 * `as const` keeps the ids as the literals "all" and "codes". As plain strings they wouldn't fit
 * the category type that `onSelect` takes.
 */
const DEAL_TYPES = [
  { id: 'all', label: 'All offers' },
  { id: 'codes', label: 'Discount codes' },
] as const

/**
 * The name is looked up by id, so a tile carries the shared category label and a changed label
 * needs no edit here.
 */
const tile = (
  id: ShoppingCategory,
  icon: string,
  detail: string,
  colour: TileColour,
): Tile<ShoppingCategory> => ({ id, name: CATEGORY_LABELS[id], icon, detail, colour })

/**
 * The order here is the order on screen. Each id is also the React key, so it may stand here only
 * once, while colours may repeat. The list is written by hand: a new shopping category gets no
 * tile until it is added.
 */
const OFFER_CATEGORY_TILES = [
  tile('beauty', '🌸', 'Little luxuries', 'pink'),
  tile('jewellery', '💍', 'Beautiful treasures', 'lilac'),
  tile('toys', '🧸', 'Playful savings', 'cream'),
  tile('books', '📚', 'Lovely reads', 'sage'),
  tile('games_tech', '🎮', 'Exciting finds', 'blue'),
  tile('home', '🕯️', 'Cosy comforts', 'peach'),
  tile('flowers', '💐', 'Lovely blooms', 'sage'),
  tile('experiences', '🎟️', 'Make memories', 'pink'),
  tile('personalised', '💌', 'Just for them', 'lilac'),
  tile('food_hampers', '🍫', 'Delicious treats', 'sage'),
  tile('hobbies', '🎨', 'Their favourite things', 'cream'),
]

interface OfferCategoryTilesProps {
  /**
   * With "codes" selected no tile is marked, and with "beauty" no chip is.
   */
  selected: OfferCategory
  /**
   * Also called for the choice that is already selected, since a second press doesn't clear it.
   */
  onSelect: (category: OfferCategory) => void
}

/** The first step into the offers, without typing. */
export const OfferCategoryTiles = ({ selected, onSelect }: OfferCategoryTilesProps) => (
  <section aria-label="Browse deals and offers" className="tov-boutique-categories">
    <header className="tov-master-page__section-intro">
      <p className="tov-master-page__eyebrow text-eyebrow uppercase">✧ The Tovera deals edit ✧</p>
      <h2 className="tov-master-page__section-title font-display text-empty">Lovely deals & offers ♡</h2>
      <p className="tov-master-page__section-description">
        Find a thoughtful gift for less at partnered UK retailers.
      </p>
    </header>
    <fieldset aria-label="Deal types" className="chip-line mt-3">
      {DEAL_TYPES.map(({ id, label }) => (
        <Chip key={id} chosen={selected === id} onClick={() => onSelect(id)}>
          {label}
        </Chip>
      ))}
    </fieldset>
    <h3 className="browse-heading">Explore by category ♡</h3>
    <fieldset aria-label="Deal and offer categories">
      <TileGrid>
        {OFFER_CATEGORY_TILES.map((tile) => (
          <TileButton
            key={tile.id}
            tile={tile}
            label={tile.name}
            chosen={selected === tile.id}
            onClick={() => onSelect(tile.id)}
          />
        ))}
      </TileGrid>
    </fieldset>
    <p className="mt-3.5 text-support text-muted-foreground">
      Promotions are supplied by partnered retailers. Check retailer terms, expiry dates and final prices.
    </p>
  </section>
)
