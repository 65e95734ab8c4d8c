/*
 * Holds the shape and colours shared by the tiles, and the category tiles themselves in the order
 * they are shown. Names come from the category labels, so a tile here adds only its icon, words
 * and colour.
 */
import { CATEGORY_LABELS, type ShoppingCategory } from '../categories/subcategories'

/**
 * The order of the keys counts too: subcategory tiles without a drawing of their own take these
 * colours in turn, starting with pink.
 */
export const TILE_COLOURS = {
  pink: '#f9e1eb',
  lilac: '#eee5f9',
  cream: '#fff0df',
  sage: '#e8f2e9',
  peach: '#fae8e0',
  blue: '#e9ebfa',
}

export type TileColour = keyof typeof TILE_COLOURS

/** One way into the catalogue: a picture, a name and a few words on paper of its own. */
export interface Tile<Id extends string = string> {
  id: Id
  name: string
  icon: string
  detail: string
  colour: TileColour
}

/**
 * Has to stand above the list below, which calls it while the module loads.
 */
const tile = (
  id: ShoppingCategory,
  icon: string,
  detail: string,
  colour: TileColour,
): Tile<ShoppingCategory> => ({ id, name: CATEGORY_LABELS[id], icon, detail, colour })

export const GIFT_CATEGORY_TILES = [
  tile('beauty', '🌸', 'Little luxuries', 'pink'),
  tile('jewellery', '💍', 'Treasured keepsakes', 'lilac'),
  tile('toys', '🧸', 'Playful surprises', 'cream'),
  tile('books', '📚', 'Lovely stories', 'sage'),
  tile('home', '🕯️', 'Cosy little comforts', 'peach'),
  tile('flowers', '💐', 'Beautiful blooms', 'sage'),
  tile('games_tech', '🎮', 'Something exciting', 'blue'),
  tile('experiences', '🎟️', 'Beautiful memories', 'pink'),
  tile('personalised', '💌', 'A personal touch', 'lilac'),
  tile('hobbies', '🎨', 'What they love', 'cream'),
  tile('food_hampers', '🍫', 'Delicious gifts', 'sage'),
]
