/*
 * Holds the shop's categories and, for each, the ordered rows of subcategories with their labels
 * and word tests. Most rows are written as word lists, which rule turns into patterns once, when
 * the module loads; a few get a test of their own. Rows marked notByWords never match by
 * themselves: the gaming groups, consoles, gift sets and most kinds of jewellery are decided by
 * classifiers elsewhere, which have to agree with the ids used here. hasSubcategories is the check
 * that turns a free string into a key of these tables.
 */
import { wordList } from '../words/word-list'
import { GAMING_GROUPS } from './gaming'
import { anyOf, type TitleTest } from './word-rules'

/**
 * The keys are the identifiers that code compares against, as in `category === 'games_tech'`,
 * while the values are only text for people. A label can therefore be reworded freely, but
 * renaming a key also means changing the subcategory table and each comparison with it.
 */
export const CATEGORY_LABELS = {
  games_tech: 'Games & Tech',
  beauty: 'Beauty & Fragrance',
  toys: 'Toys',
  books: 'Books',
  jewellery: 'Jewellery & Watches',
  home: 'Home & Living',
  flowers: 'Flowers & More',
  personalised: 'Personalised Gifts',
  hobbies: 'Hobbies & Interests',
  experiences: 'Experiences & Days Out',
  food_hampers: 'Food & Hampers',
}

/**
 * Derived from the labels, so the two can't drift apart. Because the subcategory table is a Record
 * over this type, a new label without a list of rows, or a list without a label, is a type error.
 */
export type ShoppingCategory = keyof typeof CATEGORY_LABELS

/**
 * One choice within a category. Rows aren't exclusive: "Science fiction novel" fits both fiction
 * and science-fiction, and a dark romance is a romance as well. Each row is tested on its own, so
 * its place in the list affects only what people see, unlike the rule lists of the classifiers,
 * where the first match decides.
 */
export interface SubcategoryRule {
  /**
   * Unique within its category only: personalised-home exists under both home and personalised,
   * with different words, so a lookup needs the category too. "Personalised chopping board" fits
   * the second but not the first. For jewellery the ids necklaces, bracelets, rings, earrings and
   * watches must equal the groups that classifyJewellery returns, since those rows have no words
   * to fall back on. Its group other-jewellery has no row, so a brooch shows up only where words
   * bring it in, for example when engraved.
   */
  id: string
  /**
   * Not fit as a key: "Arts & Crafts" is the label of arts-crafts under toys and of crafts under
   * hobbies.
   */
  label: string
  /**
   * Anything with a test method will do: a plain RegExp, a combination from anyOf, or a
   * hand-written object. The age rows under books combine words with a range. For under-5 the
   * start must be 0 to 4 and the end 1 to 4, so "ages 0-3" fits; for under-10 they are 5 to 9 and
   * 6 to 9, so "ages 6-8" fits. Both ends have to lie inside one band, so "ages 4-8" fits none of
   * the three by its numbers. A hyphen or a dash may join them.
   */
  pattern: TitleTest
}

/**
 * Lets most rows be written as bare word lists and the rest pass a finished test, which is kept as
 * it is. In the lists a comma or a line break separates the alternatives, round brackets hold
 * optional parts, and # stands for a number: '#·night(s)·(hotel·)stay(s)' finds "3 nights hotel
 * stay" in "Spa weekend, 2-3 nights hotel stay".
 */
const rule = (id: string, label: string, words: string | TitleTest): SubcategoryRule => ({
  id,
  label,
  pattern: typeof words === 'string' ? wordList(words) : words,
})

/** For rows that something else than their words decides. */
const notByWords: TitleTest = { test: () => false }

/** The words where they don't only say what something else is for. */
const apartFrom = (others: RegExp, words: string): TitleTest => {
  // Built outside the returned test, so the list is turned into a pattern once per row and not
  // again for each product.
  const wanted = wordList(words)
  // Cuts the unwanted phrases out first and looks for the words in what is left, so one real
  // mention is enough. "Non-fiction for winter" shrinks to " for winter" and fails, while "Science
  // fiction" is untouched and passes. The pattern in others has to be global, or only its first
  // occurrence would go and a second could still match. Sharing it between rows does no harm,
  // because replace starts a global pattern from the beginning each time.
  return { test: (text) => wanted.test(text.replace(others, '')) }
}
/**
 * Matches a device only together with the accessory right behind it. "Laptop backpack" is removed
 * whole, so nothing is left for the laptops row. "Laptop with a laptop bag" loses just its end and
 * becomes "Laptop with a ", which still counts as a laptop. The rows for laptops and tablets share
 * this pattern, so an accessory added here takes effect in both. Such goods have their place under
 * computer-accessories, which has its own list of devices and accessories to keep in step.
 */
const forDevices =
  /\b(?:laptop|tablet|ipad|e-?reader)s?\s+(?:backpack|bag|sleeve|stand|case|cover|charger|holder|tray|table)s?\b/gi

/**
 * Kept as text and not as a pattern, because it is used twice: alone for book-box-sets, and joined
 * with specialEditions for book-gift-editions. The joining adds the comma between the two, so
 * neither text should end in one.
 */
const boxSets = 'box·set(s), boxed·set(s), book·bundle(s), complete·collection, book·collection(s)'
/**
 * Since book-gift-editions is made of both texts, whatever matches special-editions or
 * book-box-sets matches there too; a word added to either constant reaches the wider row by
 * itself. The optional apostrophe and s cover "collector edition", "collectors edition" and
 * "collector's edition" alike.
 */
const specialEditions = "[special|collector(')s|illustrated|gift|deluxe]·edition"

/** In the order in which people see them. */
export const SUBCATEGORIES_BY_CATEGORY: Record<ShoppingCategory, SubcategoryRule[]> = {
  games_tech: [
    ...GAMING_GROUPS.map(({ id, label }) => rule(id, label, notByWords)),
    rule(
      'gaming-computers',
      'Gaming PCs & Laptops',
      'gaming·[pc|desktop|laptop|computer](s), [laptop|pc](s)·for·gaming, rtx·(gaming·)laptop(s)',
    ),
    rule(
      'vr-sim-racing',
      'VR & Sim Racing',
      `vr·headset(s), virtual·reality, sim·racing, racing·[wheel|cockpit|simulator](s), meta·quest
       playstation·vr, psvr2`,
    ),
    rule(
      'audio-gifts',
      'Headphones & Speakers',
      'headphone(s), earphone(s), earbud(s), headset(s), speaker(s), soundbar(s)',
    ),
    rule(
      'gaming-furniture',
      'Gaming Chairs & Desks',
      'gaming·chair(s), gaming·desk(s), Arozzi [Vernazza|Arena|Avanti]',
    ),
    rule(
      'gaming',
      'Gaming',
      `gaming, gamer, video·game(s), game·console, playstation, ps3, ps4, ps5, xbox, nintendo, steam·deck
       retro·gaming, pc·game(s), gamepad(s), joy-con(s)`,
    ),
    rule(
      'retro-gaming',
      'Retro Gaming',
      'retro·[gaming|game(s)|console(s)|handheld(s)], arcade·machine(s), evercade',
    ),
    rule('consoles', 'Consoles', notByWords),
    rule(
      'video-games',
      'Video Games',
      'video·game(s), pc·game(s), [ps4|ps5|xbox|switch|nintendo|playstation] game(s)',
    ),
    rule(
      'gaming-accessories',
      'Gaming Accessories',
      `gaming·[accessory|accessories|headset(s)|keyboard(s)|mouse|mice|controller(s)], gamepad(s), joy-con(s)
       [xbox|playstation|ps4|ps5|wireless] controller(s)`,
    ),
    rule(
      'laptops',
      'Laptops',
      apartFrom(forDevices, 'laptop(s), notebook·computer(s), chromebook(s), macbook(s)'),
    ),
    rule('gaming-pcs', 'Gaming PCs', 'gaming·[pc|desktop|computer|tower|rig](s)'),
    rule('tablets', 'Tablets', apartFrom(forDevices, 'tablet(s), ipad(s), e-reader(s)')),
    rule('headphones', 'Headphones', 'headphone(s), earphone(s), earbud(s), headset(s)'),
    rule('speakers', 'Speakers', 'speaker(s), soundbar(s)'),
    rule('smartwatches', 'Smartwatches', 'smart·watch(es), fitness·tracker(s), wearable·tech'),
    rule(
      'tech-gadgets',
      'Tech Gadgets',
      'gadget(s), drone(s), projector(s), power·bank(s), digital·photo·frame(s)',
    ),
    rule('monitors', 'Monitors', 'monitor(s), computer·screen(s)'),
    rule(
      'computer-accessories',
      'Computer Accessories',
      `computer·[accessory|accessories], keyboard(s), computer·mouse, wireless·mouse, mouse·mat(s), mouse·pad(s)
       webcam(s), usb·hub(s), usb·stick(s)
       [laptop|tablet|ipad|e-reader]·[stand|sleeve|bag|backpack|case|cover](s)`,
    ),
    rule('cameras', 'Cameras', 'camera(s), camcorder(s)'),
    rule(
      'phone-accessories',
      'Phone Accessories',
      'phone·[accessory|accessories|case(s)|cover(s)|holder(s)|stand(s)|charger(s)], wireless·charger(s)',
    ),
    rule(
      'smart-home',
      'Smart Home',
      'smart·[home|speaker(s)|light(s)|bulb(s)|plug(s)|display(s)|doorbell(s)|thermostat(s)]',
    ),
  ],
  beauty: [
    rule(
      'fragrance',
      'Perfume & Aftershave',
      'perfume(s), eau·de·parfum, eau·de·toilette, aftershave(s), cologne(s), fragrance(s), parfum',
    ),
    rule('perfume', 'Perfume', "perfume(s), eau·de·parfum, eau·de·toilette, women(')s·fragrance"),
    rule('aftershave', 'Aftershave', "aftershave(s), cologne(s), men(')s·fragrance"),
    rule('skincare', 'Skincare', 'skin·care, serum(s), moisturiser(s), cleanser(s), facial·care'),
    rule('makeup', 'Makeup', 'make-up, cosmetic(s), lipstick(s), mascara(s), eyeshadow(s), foundation(s)'),
    rule('haircare', 'Haircare', 'hair·care, shampoo, conditioner, hair·styling'),
    rule('bath-body', 'Bath & Body', 'bath·[bomb|salt|set](s), body·[care|lotion|wash], shower·gel'),
    rule('beauty-gift-sets', 'Gift Sets', notByWords),
    rule('grooming', 'Grooming', 'grooming, beard·[care|kit|oil], shaving·[kit|set|cream]'),
    rule(
      'beauty-tools',
      'Beauty Tools',
      `makeup·brush(es), beauty·tool(s), hair·[dryer|straightener|curler](s), nail·kit(s), nail·polish
       nail·set(s)`,
    ),
  ],
  toys: [
    rule(
      'pretend-play',
      'Pretend Play',
      'pretend·play, role-play, toy·[kitchen|shop|cash·register|cooking], play·[kitchen|food|doctor|shop]',
    ),
    rule(
      'toy-vehicles',
      'Toy Vehicles',
      `toy·[car(s)|truck(s)|train(s)|vehicle(s)|bus(es)|motorbike(s)], remote-control·[car|truck|vehicle](s)
       rc·car(s), rc·truck(s), wooden·train·set(s)`,
    ),
    rule(
      'lego-building',
      'LEGO & Building',
      'lego, building·set(s), building·block(s), construction·toy(s), construction·set(s), magnetic·tile(s)',
    ),
    rule('dolls-figures', 'Dolls & Figures', 'doll(s), barbie, action·figure(s), toy·figure(s), playset(s)'),
    rule('soft-toys', 'Soft Toys', 'soft·toy(s), plush, plushies, teddy, teddies, stuffed·animal(s)'),
    rule(
      'educational-toys',
      'Educational Toys',
      'educational, stem·toy(s), stem·kit(s), science·toy(s), science·kit(s), learning·toy(s)',
    ),
    rule(
      'arts-crafts',
      'Arts & Crafts',
      'art(s)·[and|&]·craft(s), craft·set(s), craft·kit(s), painting·set(s), colouring·kit(s)',
    ),
    rule(
      'board-games',
      'Games & Puzzles',
      'board·game(s), jigsaw(s), puzzle(s), family·game(s), card·game(s)',
    ),
    rule(
      'outdoor-toys',
      'Outdoor Toys',
      'outdoor·play, outdoor·toy(s), ride-on·toy(s), scooter(s), trampoline(s)',
    ),
    rule(
      'remote-control',
      'Remote Control Toys',
      'remote-control(led)·[toy|car|robot](s), rc·[car|vehicle|toy](s)',
    ),
    rule('musical-toys', 'Musical Toys', 'musical·toy(s), toy·[instrument|keyboard|drum](s)'),
  ],
  books: [
    rule('bestsellers', 'Top 100 Bestsellers', notByWords),
    rule('book-gift-editions', 'Gift Editions & Box Sets', `${boxSets}, ${specialEditions}`),
    rule('fiction', 'Fiction', apartFrom(/\bnon[\s-]fiction/gi, 'fiction, novel(s), literature')),
    rule(
      'crime-thrillers',
      'Crime & Thrillers',
      'crime, thriller(s), detective, murder·mystery, murder·mysteries',
    ),
    rule('fantasy', 'Fantasy', 'fantasy, romantasy'),
    rule('science-fiction', 'Science Fiction', 'science·fiction, sci-fi'),
    rule('romance', 'Romance', 'romance(s), romantic·fiction, love·story, love·stories'),
    rule('dark-romance', 'Dark Romance', 'dark·romance(s)'),
    rule(
      'under-5',
      'Children Under 5',
      anyOf(wordList('under·5, board·book(s)'), /\bages?\s*[0-4]\s*[-–]\s*[1-4]\b/i),
    ),
    rule('under-10', 'Children Under 10', anyOf(wordList('under·10'), /\bages?\s*[5-9]\s*[-–]\s*[6-9]\b/i)),
    rule(
      'young-teens',
      'Young Teens',
      anyOf(wordList('young·teen(s)'), /\bages?\s*1[1-3]\s*[-–]\s*1[2-4]\b/i),
    ),
    rule(
      'childrens-books',
      "Children's Books",
      "children(')s·[book|story|stories|fiction](s), kid(')s·book(s), picture·book(s), bedtime·[story|stories]",
    ),
    rule('young-adult', 'Young Adult', 'young·adult, YA·fiction, YA·book(s)'),
    rule(
      'non-fiction',
      'Non-Fiction',
      'non-fiction, biography, biographies, autobiography, memoir(s), history',
    ),
    rule(
      'cookbooks',
      'Cookbooks & Hobbies',
      'cookbook(s), cookery, recipe(s), [cooking|baking|gardening|craft|knitting|hobby] book(s)',
    ),
    rule('book-box-sets', 'Book Box Sets', boxSets),
    rule('special-editions', 'Special Editions', specialEditions),
  ],
  jewellery: [
    rule(
      'personalised-jewellery',
      'Personalised Jewellery',
      'personalised, personalized, engraved, custom, initial, name',
    ),
    rule('charms-lockets', 'Charms & Lockets', 'charm(s), locket(s)'),
    rule('necklaces', 'Necklaces', notByWords),
    rule('bracelets', 'Bracelets', notByWords),
    rule('rings', 'Rings', notByWords),
    rule('earrings', 'Earrings', notByWords),
    rule('watches', 'Watches', notByWords),
    rule('jewellery-sets', 'Jewellery Sets', notByWords),
  ],
  home: [
    rule(
      'mugs-gift-drinkware',
      'Mugs & Gift Drinkware',
      'mug(s), tumbler(s), tankard(s), hip·flask(s), travel·cup(s), [wine|gin|beer|whisky|champagne|pint]·glass(es)',
    ),
    rule(
      'kitchen-gift-sets',
      'Kitchen Gift Sets',
      '[kitchen|baking|cooking|knife|utensil|cheese|cookware]·(gift·)set(s)',
    ),
    rule(
      'personalised-home',
      'Personalised Home Gifts',
      `[personalised|personalized|custom|engraved] {36} [home|mug|cushion|frame|print|plaque|ornament|keepsake]`,
    ),
    rule(
      'photo-keepsakes',
      'Photo Frames & Keepsakes',
      'photo·frame(s), picture·frame(s), photo·album(s), keepsake(s), memory·box(es), trinket·[box(es)|dish(es)]',
    ),
    rule(
      'hosting',
      'Hosting & Entertaining',
      `serving·[board|dish|platter|tray|bowl](es|s), cheese·board(s), cocktail·[set|shaker](s), decanter(s)
       ice·bucket(s), wine·rack(s), table·linen, tableware`,
    ),
    rule(
      'candles',
      'Candles & Scents',
      'candle(s), wax·melt(s), diffuser(s), home·fragrance(s), room·spray(s), incense',
    ),
    rule(
      'home-decor',
      'Home Décor',
      'home·d[e|é]cor, ornament(s), mirror(s), clock(s), lamp(s), lantern(s), decorative, wall·hanging(s)',
    ),
    rule('soft-furnishings', 'Throws & Cushions', 'throw(s), cushion(s), blanket(s), rug(s)'),
    rule(
      'kitchen-gifts',
      'Kitchen & Dining',
      'kitchen, kitchenware, cookware, bakeware, dining, dinnerware, cutlery, chopping·board(s), teapot(s), apron(s)',
    ),
    rule(
      'garden-gifts',
      'Plants, Pots & Vases',
      'plant(s), houseplant(s), plant·pot(s), planter(s), vase(s)',
    ),
    rule(
      'home-appliances',
      'Home Appliances',
      `home·appliance(s), kitchen·appliance(s), air·fryer(s), coffee·machine(s), kettle(s), toaster(s), blender(s)
       stand·mixer(s), slow·cooker(s), vacuum·cleaner(s)`,
    ),
    rule(
      'art',
      'Art',
      `art·print(s), framed·art, framed·print(s), framed·picture(s), painting(s), wall·art, canvas·print(s)
       canvas·art, original·artwork, fine·art, artwork(s), poster(s)`,
    ),
    rule(
      'tools',
      'Tools',
      `diy·tool(s), diy·kit(s), hand·tool(s), power·tool(s), tool·[kit(s)|set(s)|box(es)], screwdriver(s)
       hammer(s), spanner(s), wrench(es), socket·set(s), cordless·drill(s), electric·drill(s), drill·set(s)`,
    ),
  ],
  flowers: [
    rule(
      'fresh-flowers',
      'Fresh Flowers & Bouquets',
      'fresh·flower(s), bouquet(s), letterbox·flower(s), cut·flower(s)',
    ),
    rule(
      'houseplants',
      'Houseplants',
      'house·plant(s), indoor·plant(s), orchid(s), succulent(s), bonsai, peace·lily',
    ),
    rule(
      'garden-plants',
      'Garden Plants',
      'garden·plant(s), outdoor·plant(s), patio·plant(s), rose·bush(es), shrub(s), bulb(s), perennial(s)',
    ),
    rule('plant-pots', 'Plant Pots & Planters', 'plant·pot(s), flower·pot(s), planter(s), hanging·basket(s)'),
    rule('vases', 'Vases', 'vase(s)'),
    rule(
      'dried-flowers',
      'Dried Flowers',
      '[dried|preserved|everlasting]·[flower|rose|bouquet](s), pampas·grass',
    ),
    rule(
      'flower-sets',
      'Flower & Plant Gift Sets',
      `[flower(s)|wildflower(s)|floral|plant(s)|orchid(s)|rose(s)|seed·ball(s)|flower·seed(s)] {90} gift·[set(s)|box(es)]
       [flower(s)|wildflower(s)|floral|plant(s)|orchid(s)|rose(s)|seed·ball(s)|flower·seed(s)] {90} [arrangement(s)|hamper(s)|seedball·tube(s)]
       gift·[set(s)|box(es)] {60} [flower|plant|seed·ball](s)`,
    ),
  ],
  personalised: [
    rule('engraved', 'Engraved Gifts', 'engraved, engraving, etched·name, etched·message, custom·engraving'),
    rule(
      'custom-keepsakes',
      'Keepsakes',
      'keepsake(s), memory·box(es), memory·book(s), personali[s|z]ed·plaque(s)',
    ),
    rule(
      'photo-gifts',
      'Photo Gifts',
      'photo·[gift|book|mug|cushion|blanket|print|frame|album|calendar|canvas|puzzle](s)',
    ),
    rule(
      'personalised-home',
      'Personalised Home',
      `[personali[s|z]ed|custom|engraved] [mug|cushion|frame|print|plaque|doormat|sign|blanket|chopping·board](s)
       house·sign(s), door·sign(s)`,
    ),
  ],
  hobbies: [
    rule(
      'crafts',
      'Arts & Crafts',
      `art(s)·[and|&]·craft(s), craft(s), craft·kit(s), knitting, crochet, sewing, embroidery, painting·set(s)
       art·supplies, art·set(s)`,
    ),
    rule(
      'models',
      'Model Making & Collectables',
      'model·kit(s), model·making, scale·model(s), die~cast, collectable(s), collectible(s), trading·card(s)',
    ),
    rule(
      'music',
      'Music',
      'music, musical·instrument(s), guitar(s), ukulele(s), piano(s), drum(s), vinyl, record·player(s), turntable(s)',
    ),
    rule(
      'sports',
      'Sport & Fitness',
      'sport(s), fitness, football, golf, tennis, cycling, running, yoga, gym, rugby, cricket, swimming',
    ),
    rule(
      'gardening',
      'Gardening',
      'gardening, gardener(s), garden·tool(s), seed(s), grow·your·own, greenhouse(s)',
    ),
    rule(
      'outdoors',
      'Camping & Outdoors',
      'camping, outdoors, hiking, tent(s), sleeping·bag(s), fishing, binocular(s), rucksack(s), bushcraft',
    ),
    rule(
      'stationery',
      'Stationery & Journalling',
      'stationery, journal(s), journal(l)ing, notebook(s), planner(s), diary, diaries, fountain·pen(s), pen·set(s)',
    ),
    rule('baking', 'Baking & Cooking', 'baking, bakeware, cooking, cookery, cake·decorating, cake·tin(s)'),
    rule(
      'motoring',
      'Motoring & Photography',
      'motoring, car·[care|accessories|gift(s)], motorbike(s), motorcycle(s), photography, camera(s), tripod(s)',
    ),
    rule(
      'pets',
      'Gifts for Pet Lovers',
      'pet(s), dog(s), cat(s), puppy, puppies, kitten(s), pet·lover(s), dog·lover(s), cat·lover(s)',
    ),
  ],
  experiences: [
    rule('spa-days', 'Spa & Pamper Days', 'spa, spa·day(s), pamper, pamper·day(s), massage(s)'),
    rule(
      'adventure-experiences',
      'Adventure & Thrills',
      `adventure(s), skydive(s), skydiving, bungee, zip·line(s), zip·wire(s), white·water·rafting, flying·lesson(s)
       indoor·skydiving, climbing, paragliding`,
    ),
    rule(
      'family-days-out',
      'Family Days Out',
      'family·day(s)·out, family·ticket(s), theme·park(s), family·attraction(s), family·experience(s)',
    ),
    rule(
      'animal-nature',
      'Animal & Nature Experiences',
      `animal·[experience|encounter](s), zoo(s), safari(s), aquarium(s), falconry, bird·of·prey, birds·of·prey
       alpaca·[walk|trek|trekking](s), wildlife·park(s)`,
    ),
    rule(
      'theatre',
      'Theatre & Entertainment',
      'theatre, musical(s), west·end·show(s), concert(s), comedy·[night|show|club](s), cinema, ballet, opera',
    ),
    rule(
      'creative-experiences',
      'Creative Classes & Workshops',
      'workshop(s), [art|craft|pottery|painting|photography|jewellery·making]·[class(es)|course(s)|lesson(s)]',
    ),
    rule(
      'driving',
      'Driving & Motorsport',
      `driving·experience(s), driving·day(s), supercar·experience(s), supercar·driving, go-kart, go-karting
       motorsport·experience(s), young·driver·(taster·)lesson(s), junior·driving·lesson(s)`,
    ),
    rule(
      'getaways',
      'Short Breaks & Getaways',
      `short·break(s), overnight·stay(s), weekend·getaway(s), hotel·break(s), hotel·stay(s), mini-break(s)
       city·break(s), [stay|getaway](s)·for·#, #·night(s)·(hotel·)stay(s), bed·[and|&]·breakfast·stay(s)
       B&B·stay(s)`,
    ),
    rule(
      'days-out',
      'Days Out',
      'day(s)·out, day·trip(s), attraction(s), sightseeing, river·cruise(s), guided·tour(s)',
    ),
    rule(
      'activities',
      'Activities',
      'activity, activities, experience·day(s), escape·room(s), bowling, mini·golf, axe·throwing, treasure·hunt(s)',
    ),
    rule(
      'food-experiences',
      'Food Experiences',
      `afternoon·tea(s), wine·tasting(s), gin·tasting(s), cookery·[class(es)|course(s)], cooking·[class(es)|course(s)]
       dining·experience(s), food·tour(s), brewery·tour(s), distillery·tour(s), tasting·menu(s)`,
    ),
  ],
  food_hampers: [
    rule('chocolate', 'Chocolate', 'chocolate(s), truffle(s), chocolate·[box(es)|gift(s)|set(s)]'),
    rule(
      'sweets',
      'Sweets & Treats',
      'sweets, sweet·[box(es)|jar(s)|hamper(s)], treats, fudge, toffee(s), biscuit(s), cookie(s), brownie(s), candy',
    ),
    rule('hampers', 'Hampers', 'hamper(s), food·(gift·)basket(s), snack·box(es)'),
    rule('tea-coffee', 'Tea & Coffee', 'tea(s), coffee(s), hot·chocolate, teabag(s), tea·bag(s)'),
    rule(
      'food-gift-sets',
      'Food Gift Sets',
      '[food|cheese|sauce|chilli|spice|jam|chutney|olive·oil|honey|snack]·(gift·)[set(s)|box(es)|selection(s)]',
    ),
  ],
}

/**
 * Looks at the table's own keys only. With the `in` operator "constructor" would pass as a
 * category, and matchesSubcategory would then call some on a function that has no such method, and
 * throw. The comparison is exact, so "Toys" with a capital is refused, as are "all" and "him". A
 * true result also narrows the string to ShoppingCategory, which is what lets callers index the
 * table without a cast.
 */
export const hasSubcategories = (category: string): category is ShoppingCategory =>
  Object.hasOwn(SUBCATEGORIES_BY_CATEGORY, category)
