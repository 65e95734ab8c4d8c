/*
 * Gives each listed shopping subcategory a test for product titles, looked up by category and
 * subcategory id. The word lists stand in one table. At module load its strings are compiled with
 * wordList, entries that already are tests pass through unchanged, and both end up in one map. The
 * exported lookup only reads that map, so a call compiles nothing and callers share the same test
 * objects. It can be called only after the module has finished loading, because the map is a const
 * declared further down. The helper and the shared lists stand above the table because building
 * the table uses them at once.
 */
import { wordList } from '../words/word-list'
import type { ShoppingCategory } from './subcategories'
import { anyOf, type TitleTest } from './word-rules'

/** What a product of a subcategory is told by. Nothing where something else than its words decides. */
export const subcategoryWords = (category: ShoppingCategory, id: string) => tests.get(`${category} ${id}`)

/** The words where they don't only say what something else is for. */
const apartFrom = (others: RegExp, words: string): TitleTest => {
  // Compiled once when the test is made, not once per title; the returned function keeps the
  // finished list in its closure. The words are searched for in what remains after the cut, so the
  // pattern in others has to cover the whole misleading phrase. Whatever it leaves behind can
  // still match.
  const wanted = wordList(words)
  // The cut comes before the search, so a word is lost only inside a cut phrase. With the laptops
  // entry, "Leather laptop bag" becomes "Leather " and fails, while "Gaming laptop with laptop
  // bag" becomes "Gaming laptop with " and still passes. The pattern in others needs the g flag,
  // or only its first hit would go: "Laptop sleeve and laptop stand" would keep its second laptop.
  // replace starts a g pattern from the beginning each time, so one pattern can serve several
  // lists and calls. The caller's title stays as it was.
  return { test: (text) => wanted.test(text.replace(others, '')) }
}
/**
 * The accessory has to follow the device directly, with white space between them: "Tablet stand"
 * and "iPad cases" are cut out whole. The closing \b matters because "table" is also the start of
 * "tablet". Without it "Laptop tablet" would lose "Laptop table" and no longer count as a laptop.
 * Cutting a phrase here doesn't hide the product everywhere: "Laptop sleeve" is still found under
 * computer-accessories, whose own list names it. The i flag is needed because titles arrive in
 * mixed case.
 */
const forDevices =
  /\b(?:laptop|tablet|ipad|e-?reader)s?\s+(?:backpack|bag|sleeve|stand|case|cover|charger|holder|tray|table)s?\b/gi

/**
 * Used twice under books: alone for book-box-sets, and joined to specialEditions for
 * book-gift-editions, so a change here moves both. It has to stay a bare run of entries without a
 * comma at the end, because the join puts its own comma between the two lists.
 */
const boxSets = 'box·set(s), boxed·set(s), book·bundle(s), complete·collection, book·collection(s)'
/**
 * Feeds special-editions and the second half of book-gift-editions. The bracketed words count only
 * together with "edition", so "illustrated" or "gift" alone in a book title isn't enough for this
 * list. The apostrophe in parentheses is optional, which lets both "collectors edition" and
 * "collector's edition" through.
 */
const specialEditions = "[special|collector(')s|illustrated|gift|deluxe]·edition"

/**
 * The outer Record makes the compiler demand an entry for every ShoppingCategory, but inner ids
 * are plain strings, so a misspelt one compiles and its lookup gives undefined. Order carries no
 * rank, and a title may fit several lists: "PS5 controller" fits gaming and gaming-accessories.
 * Brackets hold alternatives, parentheses an optional part, and a comma or line break ends an
 * entry. The age patterns need both ends of a range in their band: "Ages 2-4" fits under-5, while
 * "Ages 0-12" doesn't, since the closing \b refuses the 1 of 12.
 */
const WORDS: Record<ShoppingCategory, Record<string, string | TitleTest>> = {
  games_tech: {
    'gaming-computers':
      'gaming·[pc|desktop|laptop|computer](s), [laptop|pc](s)·for·gaming, rtx·(gaming·)laptop(s)',
    'vr-sim-racing': `vr·headset(s), virtual·reality, sim·racing, racing·[wheel|cockpit|simulator](s), meta·quest
       playstation·vr, psvr2`,
    'audio-gifts': 'headphone(s), earphone(s), earbud(s), headset(s), speaker(s), soundbar(s)',
    'gaming-furniture': 'gaming·chair(s), gaming·desk(s), Arozzi [Vernazza|Arena|Avanti]',
    gaming: `gaming, gamer, video·game(s), game·console, playstation, ps3, ps4, ps5, xbox, nintendo, steam·deck
       retro·gaming, pc·game(s), gamepad(s), joy-con(s)`,
    'retro-gaming': 'retro·[gaming|game(s)|console(s)|handheld(s)], arcade·machine(s), evercade',
    'video-games': 'video·game(s), pc·game(s), [ps4|ps5|xbox|switch|nintendo|playstation] game(s)',
    'gaming-accessories': `gaming·[accessory|accessories|headset(s)|keyboard(s)|mouse|mice|controller(s)], gamepad(s), joy-con(s)
       [xbox|playstation|ps4|ps5|wireless] controller(s)`,
    laptops: apartFrom(forDevices, 'laptop(s), notebook·computer(s), chromebook(s), macbook(s)'),
    'gaming-pcs': 'gaming·[pc|desktop|computer|tower|rig](s)',
    tablets: apartFrom(forDevices, 'tablet(s), ipad(s), e-reader(s)'),
    headphones: 'headphone(s), earphone(s), earbud(s), headset(s)',
    speakers: 'speaker(s), soundbar(s)',
    smartwatches: 'smart·watch(es), fitness·tracker(s), wearable·tech',
    'tech-gadgets': 'gadget(s), drone(s), projector(s), power·bank(s), digital·photo·frame(s)',
    monitors: 'monitor(s), computer·screen(s)',
    'computer-accessories': `computer·[accessory|accessories], keyboard(s), computer·mouse, wireless·mouse, mouse·mat(s), mouse·pad(s)
       webcam(s), usb·hub(s), usb·stick(s)
       [laptop|tablet|ipad|e-reader]·[stand|sleeve|bag|backpack|case|cover](s)`,
    cameras: 'camera(s), camcorder(s)',
    'phone-accessories':
      'phone·[accessory|accessories|case(s)|cover(s)|holder(s)|stand(s)|charger(s)], wireless·charger(s)',
    'smart-home': 'smart·[home|speaker(s)|light(s)|bulb(s)|plug(s)|display(s)|doorbell(s)|thermostat(s)]',
  },
  beauty: {
    fragrance: 'perfume(s), eau·de·parfum, eau·de·toilette, aftershave(s), cologne(s), fragrance(s), parfum',
    perfume: "perfume(s), eau·de·parfum, eau·de·toilette, women(')s·fragrance",
    aftershave: "aftershave(s), cologne(s), men(')s·fragrance",
    skincare: 'skin·care, serum(s), moisturiser(s), cleanser(s), facial·care',
    makeup: 'make-up, cosmetic(s), lipstick(s), mascara(s), eyeshadow(s), foundation(s)',
    haircare: 'hair·care, shampoo, conditioner, hair·styling',
    'bath-body': 'bath·[bomb|salt|set](s), body·[care|lotion|wash], shower·gel',
    grooming: 'grooming, beard·[care|kit|oil], shaving·[kit|set|cream]',
    'beauty-tools': `makeup·brush(es), beauty·tool(s), hair·[dryer|straightener|curler](s), nail·kit(s), nail·polish
       nail·set(s)`,
  },
  toys: {
    'pretend-play':
      'pretend·play, role-play, toy·[kitchen|shop|cash·register|cooking], play·[kitchen|food|doctor|shop]',
    'toy-vehicles': `toy·[car(s)|truck(s)|train(s)|vehicle(s)|bus(es)|motorbike(s)], remote-control·[car|truck|vehicle](s)
       rc·car(s), rc·truck(s), wooden·train·set(s)`,
    'lego-building':
      'lego, building·set(s), building·block(s), construction·toy(s), construction·set(s), magnetic·tile(s)',
    'dolls-figures': 'doll(s), barbie, action·figure(s), toy·figure(s), playset(s)',
    'soft-toys': 'soft·toy(s), plush, plushies, teddy, teddies, stuffed·animal(s)',
    'educational-toys':
      'educational, stem·toy(s), stem·kit(s), science·toy(s), science·kit(s), learning·toy(s)',
    'arts-crafts': 'art(s)·[and|&]·craft(s), craft·set(s), craft·kit(s), painting·set(s), colouring·kit(s)',
    'board-games': 'board·game(s), jigsaw(s), puzzle(s), family·game(s), card·game(s)',
    'outdoor-toys': 'outdoor·play, outdoor·toy(s), ride-on·toy(s), scooter(s), trampoline(s)',
    'remote-control': 'remote-control(led)·[toy|car|robot](s), rc·[car|vehicle|toy](s)',
    'musical-toys': 'musical·toy(s), toy·[instrument|keyboard|drum](s)',
  },
  books: {
    'book-gift-editions': `${boxSets}, ${specialEditions}`,
    fiction: apartFrom(/\bnon[\s-]fiction/gi, 'fiction, novel(s), literature'),
    'crime-thrillers': 'crime, thriller(s), detective, murder·mystery, murder·mysteries',
    fantasy: 'fantasy, romantasy',
    'science-fiction': 'science·fiction, sci-fi',
    romance: 'romance(s), romantic·fiction, love·story, love·stories',
    'dark-romance': 'dark·romance(s)',
    'under-5': anyOf(wordList('under·5, board·book(s)'), /\bages?\s*[0-4]\s*[-–]\s*[1-4]\b/i),
    'under-10': anyOf(wordList('under·10'), /\bages?\s*[5-9]\s*[-–]\s*[6-9]\b/i),
    'young-teens': anyOf(wordList('young·teen(s)'), /\bages?\s*1[1-3]\s*[-–]\s*1[2-4]\b/i),
    'childrens-books':
      "children(')s·[book|story|stories|fiction](s), kid(')s·book(s), picture·book(s), bedtime·[story|stories]",
    'young-adult': 'young·adult, YA·fiction, YA·book(s)',
    'non-fiction': 'non-fiction, biography, biographies, autobiography, memoir(s), history',
    cookbooks: 'cookbook(s), cookery, recipe(s), [cooking|baking|gardening|craft|knitting|hobby] book(s)',
    'book-box-sets': boxSets,
    'special-editions': specialEditions,
  },
  jewellery: {
    'personalised-jewellery': 'personalised, personalized, engraved, custom, initial, name',
    'charms-lockets': 'charm(s), locket(s)',
  },
  home: {
    'mugs-gift-drinkware':
      'mug(s), tumbler(s), tankard(s), hip·flask(s), travel·cup(s), [wine|gin|beer|whisky|champagne|pint]·glass(es)',
    'kitchen-gift-sets': '[kitchen|baking|cooking|knife|utensil|cheese|cookware]·(gift·)set(s)',
    'personalised-home': `[personalised|personalized|custom|engraved] {36} [home|mug|cushion|frame|print|plaque|ornament|keepsake]`,
    'photo-keepsakes':
      'photo·frame(s), picture·frame(s), photo·album(s), keepsake(s), memory·box(es), trinket·[box(es)|dish(es)]',
    hosting: `serving·[board|dish|platter|tray|bowl](es|s), cheese·board(s), cocktail·[set|shaker](s), decanter(s)
       ice·bucket(s), wine·rack(s), table·linen, tableware`,
    candles: 'candle(s), wax·melt(s), diffuser(s), home·fragrance(s), room·spray(s), incense',
    'home-decor':
      'home·d[e|é]cor, ornament(s), mirror(s), clock(s), lamp(s), lantern(s), decorative, wall·hanging(s)',
    'soft-furnishings': 'throw(s), cushion(s), blanket(s), rug(s)',
    'kitchen-gifts':
      'kitchen, kitchenware, cookware, bakeware, dining, dinnerware, cutlery, chopping·board(s), teapot(s), apron(s)',
    'garden-gifts': 'plant(s), houseplant(s), plant·pot(s), planter(s), vase(s)',
    'home-appliances': `home·appliance(s), kitchen·appliance(s), air·fryer(s), coffee·machine(s), kettle(s), toaster(s), blender(s)
       stand·mixer(s), slow·cooker(s), vacuum·cleaner(s)`,
    art: `art·print(s), framed·art, framed·print(s), framed·picture(s), painting(s), wall·art, canvas·print(s)
       canvas·art, original·artwork, fine·art, artwork(s), poster(s)`,
    tools: `diy·tool(s), diy·kit(s), hand·tool(s), power·tool(s), tool·[kit(s)|set(s)|box(es)], screwdriver(s)
       hammer(s), spanner(s), wrench(es), socket·set(s), cordless·drill(s), electric·drill(s), drill·set(s)`,
  },
  flowers: {
    'fresh-flowers': 'fresh·flower(s), bouquet(s), letterbox·flower(s), cut·flower(s)',
    houseplants: 'house·plant(s), indoor·plant(s), orchid(s), succulent(s), bonsai, peace·lily',
    'garden-plants':
      'garden·plant(s), outdoor·plant(s), patio·plant(s), rose·bush(es), shrub(s), bulb(s), perennial(s)',
    'plant-pots': 'plant·pot(s), flower·pot(s), planter(s), hanging·basket(s)',
    vases: 'vase(s)',
    'dried-flowers': '[dried|preserved|everlasting]·[flower|rose|bouquet](s), pampas·grass',
    'flower-sets': `[flower(s)|wildflower(s)|floral|plant(s)|orchid(s)|rose(s)|seed·ball(s)|flower·seed(s)] {90} gift·[set(s)|box(es)]
       [flower(s)|wildflower(s)|floral|plant(s)|orchid(s)|rose(s)|seed·ball(s)|flower·seed(s)] {90} [arrangement(s)|hamper(s)|seedball·tube(s)]
       gift·[set(s)|box(es)] {60} [flower|plant|seed·ball](s)`,
  },
  personalised: {
    engraved: 'engraved, engraving, etched·name, etched·message, custom·engraving',
    'custom-keepsakes': 'keepsake(s), memory·box(es), memory·book(s), personali[s|z]ed·plaque(s)',
    'photo-gifts': 'photo·[gift|book|mug|cushion|blanket|print|frame|album|calendar|canvas|puzzle](s)',
    'personalised-home': `[personali[s|z]ed|custom|engraved] [mug|cushion|frame|print|plaque|doormat|sign|blanket|chopping·board](s)
       house·sign(s), door·sign(s)`,
  },
  hobbies: {
    crafts: `art(s)·[and|&]·craft(s), craft(s), craft·kit(s), knitting, crochet, sewing, embroidery, painting·set(s)
       art·supplies, art·set(s)`,
    models:
      'model·kit(s), model·making, scale·model(s), die~cast, collectable(s), collectible(s), trading·card(s)',
    music:
      'music, musical·instrument(s), guitar(s), ukulele(s), piano(s), drum(s), vinyl, record·player(s), turntable(s)',
    sports:
      'sport(s), fitness, football, golf, tennis, cycling, running, yoga, gym, rugby, cricket, swimming',
    gardening: 'gardening, gardener(s), garden·tool(s), seed(s), grow·your·own, greenhouse(s)',
    outdoors:
      'camping, outdoors, hiking, tent(s), sleeping·bag(s), fishing, binocular(s), rucksack(s), bushcraft',
    stationery:
      'stationery, journal(s), journal(l)ing, notebook(s), planner(s), diary, diaries, fountain·pen(s), pen·set(s)',
    baking: 'baking, bakeware, cooking, cookery, cake·decorating, cake·tin(s)',
    motoring:
      'motoring, car·[care|accessories|gift(s)], motorbike(s), motorcycle(s), photography, camera(s), tripod(s)',
    pets: 'pet(s), dog(s), cat(s), puppy, puppies, kitten(s), pet·lover(s), dog·lover(s), cat·lover(s)',
  },
  experiences: {
    'spa-days': 'spa, spa·day(s), pamper, pamper·day(s), massage(s)',
    'adventure-experiences': `adventure(s), skydive(s), skydiving, bungee, zip·line(s), zip·wire(s), white·water·rafting, flying·lesson(s)
       indoor·skydiving, climbing, paragliding`,
    'family-days-out':
      'family·day(s)·out, family·ticket(s), theme·park(s), family·attraction(s), family·experience(s)',
    'animal-nature': `animal·[experience|encounter](s), zoo(s), safari(s), aquarium(s), falconry, bird·of·prey, birds·of·prey
       alpaca·[walk|trek|trekking](s), wildlife·park(s)`,
    theatre:
      'theatre, musical(s), west·end·show(s), concert(s), comedy·[night|show|club](s), cinema, ballet, opera',
    'creative-experiences':
      'workshop(s), [art|craft|pottery|painting|photography|jewellery·making]·[class(es)|course(s)|lesson(s)]',
    driving: `driving·experience(s), driving·day(s), supercar·experience(s), supercar·driving, go-kart, go-karting
       motorsport·experience(s), young·driver·(taster·)lesson(s), junior·driving·lesson(s)`,
    getaways: `short·break(s), overnight·stay(s), weekend·getaway(s), hotel·break(s), hotel·stay(s), mini-break(s)
       city·break(s), [stay|getaway](s)·for·#, #·night(s)·(hotel·)stay(s), bed·[and|&]·breakfast·stay(s)
       B&B·stay(s)`,
    'days-out': 'day(s)·out, day·trip(s), attraction(s), sightseeing, river·cruise(s), guided·tour(s)',
    activities:
      'activity, activities, experience·day(s), escape·room(s), bowling, mini·golf, axe·throwing, treasure·hunt(s)',
    'food-experiences': `afternoon·tea(s), wine·tasting(s), gin·tasting(s), cookery·[class(es)|course(s)], cooking·[class(es)|course(s)]
       dining·experience(s), food·tour(s), brewery·tour(s), distillery·tour(s), tasting·menu(s)`,
  },
  food_hampers: {
    chocolate: 'chocolate(s), truffle(s), chocolate·[box(es)|gift(s)|set(s)]',
    sweets:
      'sweets, sweet·[box(es)|jar(s)|hamper(s)], treats, fudge, toffee(s), biscuit(s), cookie(s), brownie(s), candy',
    hampers: 'hamper(s), food·(gift·)basket(s), snack·box(es)',
    'tea-coffee': 'tea(s), coffee(s), hot·chocolate, teabag(s), tea·bag(s)',
    'food-gift-sets':
      '[food|cheese|sauce|chilli|spice|jam|chutney|olive·oil|honey|snack]·(gift·)[set(s)|box(es)|selection(s)]',
  },
}

/**
 * The key joins category and id with a space, just as subcategoryWords does; change one alone and
 * lookups find nothing. The category has to be in it because ids repeat: personalised-home stands
 * under both home and personalised with different words, and by id alone the later entry would
 * replace the earlier. No category or id contains a space, so two pairs can't share a key. Strings
 * are compiled here, while the results of apartFrom and anyOf are kept as they are. The return
 * annotation makes each pair a tuple, the shape the Map constructor takes.
 */
const tests = new Map(
  Object.entries(WORDS).flatMap(([category, all]) =>
    Object.entries(all).map(([id, words]): [string, TitleTest] => [
      `${category} ${id}`,
      typeof words === 'string' ? wordList(words) : words,
    ]),
  ),
)
