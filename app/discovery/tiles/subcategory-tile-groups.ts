/*
 * Works out which subcategory tiles a category shows, and under which titles. Most categories have
 * tiles drawn by hand, which are checked against the subcategories that exist; the rest get tiles
 * made from the subcategories' own labels. The result depends on whether the tiles lead to gifts
 * or to offers. Games and tech is split into two titled groups, while any other category comes
 * back as one.
 */
import { GAMING_GROUPS, type ShoppingCategory, SUBCATEGORIES_BY_CATEGORY } from '../categories/subcategories'
import { TILE_COLOURS, type Tile, type TileColour } from './category-tiles'

/** What the tiles lead to. */
export type TileKind = 'gifts' | 'offers'

interface SubcategoryTile extends Tile {
  /**
   * Read only for games_tech. A tile there without a group would land under neither title and so
   * not be shown.
   */
  group?: 'gaming' | 'tech'
}

/** The tiles of one category under their titles. */
export function subcategoryTileGroups(category: ShoppingCategory, kind: TileKind) {
  // Settled before the grouping, so both groups of games_tech hold only tiles that passed the
  // check.
  const tiles = tilesOf(category, kind)
  // A group is returned even when no tiles are left for it, so a caller may get a title with an
  // empty list.
  if (category !== 'games_tech') return [{ title: 'Pick something lovely ♡', tiles }]
  return [
    { title: 'Gaming favourites ♡', tiles: tiles.filter(({ group }) => group === 'gaming') },
    { title: 'Lovely tech gifts ✨', tiles: tiles.filter(({ group }) => group === 'tech') },
  ]
}

/**
 * A drawn list replaces the generated one as a whole. A subcategory that is added to the rules of,
 * say, "toys" gets no tile until one is drawn below, while in a category without drawings it
 * appears by itself.
 */
function tilesOf(category: ShoppingCategory, kind: TileKind): SubcategoryTile[] {
  const rules = SUBCATEGORIES_BY_CATEGORY[category]
  const drawn = SUBCATEGORY_TILES[category]
  if (drawn) {
    // Tile ids are plain strings, so the compiler doesn't notice one that matches no subcategory;
    // such a tile is silently dropped here. The gaming groups are kept apart from the rules of
    // games_tech and have to be added, or a tile whose id is found only among them would vanish.
    const known = new Set([...rules, ...(category === 'games_tech' ? GAMING_GROUPS : [])].map(({ id }) => id))
    // Shops rank their books, not their offers.
    return drawn.filter(({ id }) => known.has(id) && !(kind === 'offers' && id === 'bestsellers'))
  }
  // Colours repeat after the sixth tile: position 5 gives blue, position 6 gives 6 % 6 = 0 and
  // pink again. The remainder is always within the list, so the "pink" fallback is there for the
  // type alone.
  return rules.map(({ id, label }, position) => ({
    id,
    name: label,
    icon: GENERATED_TILE_ICONS[category] ?? '🎁',
    detail: kind === 'offers' ? 'Browse current offers' : 'Discover lovely gifts',
    colour: colours[position % colours.length] ?? 'pink',
  }))
}

/**
 * Object.keys returns plain strings, hence the cast. It keeps the order in which the colours are
 * written, so reordering them recolours the generated tiles.
 */
const colours = Object.keys(TILE_COLOURS) as TileColour[]

/**
 * Needed only for categories without drawn tiles. One that is in neither table shows the wrapped
 * present on each of its tiles.
 */
const GENERATED_TILE_ICONS: Partial<Record<ShoppingCategory, string>> = {
  personalised: '💝',
  hobbies: '🎨',
  food_hampers: '🍫',
}

/**
 * Has to be defined before the table below, which calls it while the module loads. The functions
 * above may use the constants further down because they run only when called.
 */
const tile = (
  id: string,
  name: string,
  icon: string,
  detail: string,
  colour: TileColour,
  group?: 'gaming' | 'tech',
): SubcategoryTile => ({ id, name, icon, detail, colour, group })

/**
 * The tiles appear in the order written here, with these names rather than the subcategories'
 * labels. An id has to match its subcategory exactly, and must be unique within its category. For
 * "books" with kind "offers", the twelve tiles lose "bestsellers", so at most eleven remain. In
 * games_tech the last argument decides the title a tile goes under, and its place within that
 * group follows the order here.
 */
const SUBCATEGORY_TILES: Partial<Record<ShoppingCategory, SubcategoryTile[]>> = {
  beauty: [
    tile('fragrance', 'Perfume & Aftershave', '🌷', 'Beautiful scents', 'pink'),
    tile('beauty-gift-sets', 'Beauty Gift Sets', '🎀', 'Ready to unwrap', 'lilac'),
    tile('makeup', 'Makeup', '💄', 'A touch of colour', 'peach'),
    tile('skincare', 'Skincare', '🧴', 'Soft and glowing', 'sage'),
    tile('haircare', 'Hair & Styling', '💇‍♀️', 'For good hair days', 'cream'),
    tile('beauty-tools', 'Beauty Accessories', '🪞', 'Handy little helpers', 'blue'),
    tile('bath-body', 'Bath & Body Gifts', '🛁', 'A long warm soak', 'pink'),
  ],
  toys: [
    tile('soft-toys', 'Soft Toys', '🧸', 'Ready for cuddles', 'cream'),
    tile('lego-building', 'Building Sets', '🧱', 'Brick by brick', 'peach'),
    tile('dolls-figures', 'Dolls & Playsets', '🪆', 'Small new friends', 'pink'),
    tile('board-games', 'Board Games & Jigsaws', '🎲', 'Fun around the table', 'blue'),
    tile('arts-crafts', 'Arts & Crafts', '🖍️', 'For busy hands', 'lilac'),
    tile('pretend-play', 'Pretend Play', '👑', 'Be anyone today', 'pink'),
    tile('educational-toys', 'Educational Toys', '🔭', 'For curious minds', 'sage'),
    tile('outdoor-toys', 'Outdoor Toys', '🪁', 'Fresh air and fun', 'blue'),
    tile('toy-vehicles', 'Toy Vehicles', '🚂', 'Off they go', 'cream'),
  ],
  books: [
    tile('bestsellers', 'Top 100 Bestsellers', '🏆', 'The most-loved reads', 'lilac'),
    tile('fantasy', 'Fantasy', '🐉', 'Worlds of wonder', 'sage'),
    tile('science-fiction', 'Science Fiction', '🚀', 'Beyond the stars', 'blue'),
    tile('crime-thrillers', 'Thrillers & Mystery', '🔍', 'Just one more chapter', 'peach'),
    tile('romance', 'Romance', '💕', 'Happily ever after', 'pink'),
    tile('dark-romance', 'Dark Romance (18+)', '🥀', 'Adult reading', 'lilac'),
    tile('non-fiction', 'Non-Fiction', '💡', 'True and fascinating', 'cream'),
    tile('under-5', 'Under 5s', '🐻', 'For bedtime laps', 'pink'),
    tile('under-10', 'Ages 5–9', '🦖', 'First big adventures', 'sage'),
    tile('young-teens', 'Young Teens', '🎒', 'Stories to grow into', 'blue'),
    tile('young-adult', 'Young Adults', '🌙', 'Read past bedtime', 'lilac'),
    tile('book-gift-editions', 'Gift Editions & Box Sets', '🎁', 'Made for the shelf', 'peach'),
  ],
  games_tech: [
    tile('gaming-hardware', 'Consoles & Handhelds', '🎮', 'Big gaming surprises', 'pink', 'gaming'),
    tile('games-digital', 'Video Games', '👾', 'New worlds to play', 'lilac', 'gaming'),
    tile('controllers-input', 'Controllers & Accessories', '🕹️', 'Ready player two', 'cream', 'gaming'),
    tile('audio-visual', 'Gaming Headsets & Displays', '🎧', 'Hear and see more', 'sage', 'gaming'),
    tile('gaming-computers', 'Gaming PCs & Laptops', '💻', 'Power to play', 'peach', 'gaming'),
    tile('vr-sim-racing', 'VR & Sim Racing', '🥽', 'Step right inside', 'blue', 'gaming'),
    tile('gaming-furniture', 'Gaming Chairs & Desks', '🪑', 'Comfort for long quests', 'pink', 'gaming'),
    tile('tablets', 'Tablets & E-readers', '📱', 'Read, create & explore', 'lilac', 'tech'),
    tile('smartwatches', 'Smartwatches & Wearables', '⌚️', 'Every step counted', 'cream', 'tech'),
    tile('audio-gifts', 'Headphones & Speakers', '🎵', 'Their favourite songs', 'sage', 'tech'),
    tile('cameras', 'Cameras & Photography', '📷', 'Moments worth keeping', 'peach', 'tech'),
    tile('phone-accessories', 'Phones & Accessories', '🔋', 'Everyday essentials', 'blue', 'tech'),
    tile('tech-gadgets', 'Fun Tech & Gadgets', '🤖', 'Clever little things', 'pink', 'tech'),
  ],
  jewellery: [
    tile('necklaces', 'Necklaces & Pendants', '📿', 'Close to the heart', 'lilac'),
    tile('earrings', 'Earrings', '✨', 'A little sparkle', 'pink'),
    tile('rings', 'Rings', '💍', 'To have and hold', 'cream'),
    tile('bracelets', 'Bracelets & Bangles', '🪬', 'Something for the wrist', 'sage'),
    tile('watches', 'Watches', '⌚️', 'Time well spent', 'blue'),
    tile('jewellery-sets', 'Jewellery Gift Sets', '🎀', 'Made to match', 'peach'),
    tile('personalised-jewellery', 'Personalised Jewellery', '💌', 'Theirs alone', 'lilac'),
    tile('charms-lockets', 'Charms & Lockets', '🗝️', 'Tiny kept secrets', 'pink'),
  ],
  home: [
    tile('candles', 'Candles & Home Fragrance', '🕯️', 'A warm little glow', 'peach'),
    tile('soft-furnishings', 'Cosy Throws & Cushions', '🛋️', 'For slow evenings', 'lilac'),
    tile('home-decor', 'Home Décor', '🖼️', 'Finishing touches', 'cream'),
    tile('mugs-gift-drinkware', 'Mugs & Gift Drinkware', '☕️', 'Their next cuppa', 'sage'),
    tile('kitchen-gift-sets', 'Kitchen Gift Sets', '🥣', 'For keen cooks', 'pink'),
    tile('personalised-home', 'Personalised Home Gifts', '🏡', 'Made just for them', 'blue'),
    tile('photo-keepsakes', 'Photo Frames & Keepsakes', '📷', 'Moments to keep', 'lilac'),
    tile('hosting', 'Hosting & Entertaining', '🥂', 'For full tables', 'peach'),
  ],
  flowers: [
    tile('fresh-flowers', 'Fresh Flowers & Bouquets', '💐', 'Straight from the florist', 'pink'),
    tile('houseplants', 'Houseplants', '🪴', 'Green company', 'sage'),
    tile('garden-plants', 'Garden Plants', '🌻', 'For green fingers', 'cream'),
    tile('plant-pots', 'Plant Pots & Planters', '🏺', 'A home for roots', 'peach'),
    tile('vases', 'Vases', '🌷', 'For every bunch', 'lilac'),
    tile('dried-flowers', 'Dried Flowers', '🌾', 'Blooms that last', 'cream'),
    tile('flower-sets', 'Flower & Plant Gift Sets', '🎀', 'Ready to make their day', 'blue'),
  ],
  experiences: [
    tile('spa-days', 'Spa & Pamper Days', '🧖‍♀️', 'Time to unwind', 'pink'),
    tile('food-experiences', 'Afternoon Tea & Dining', '🫖', 'Scones and good company', 'cream'),
    tile('adventure-experiences', 'Adventure & Thrills', '🪂', 'Hearts beating faster', 'blue'),
    tile('family-days-out', 'Family Days Out', '🎡', 'Fun for everyone', 'peach'),
    tile('animal-nature', 'Animal & Nature Experiences', '🦉', 'Meet someone wild', 'sage'),
    tile('theatre', 'Theatre & Entertainment', '🎭', 'The best seats', 'lilac'),
    tile('creative-experiences', 'Creative Classes & Workshops', '🎨', 'Make it together', 'pink'),
    tile('driving', 'Driving & Motorsport', '🏎️', "A thrill-seeker's treat", 'sage'),
    tile('getaways', 'Short Breaks & Getaways', '🧳', 'Somewhere new together', 'blue'),
  ],
}
