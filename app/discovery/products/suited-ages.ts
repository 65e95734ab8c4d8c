import { isOf, type Thing } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'
import { type Ages, statedAges } from './stated-ages'

interface FedProduct {
  title: string
  category: string
  /** What other columns of the feed say about ages. */
  ages?: string
}

/**
 * Who may get a gift, in years, and whom it suits best of those. What it is has to say that it suits somebody under 18: by
 * an age or a rating on it, by the people whom it or its shelf names, or by its kind. What is unclear is for adults.
 */
export function suitedAges(
  { title, category, ages = '' }: FedProduct,
  thing: Thing,
): { best: Ages; may: Ages } {
  const text = `${title} / ${category} / ${ages}`
  if (isForAdults(text, thing) || isKnife(title, thing)) return { best: ADULTS, may: ADULTS }
  const usual = agesOfKind(thing, title, category)
  const stated = statedAges(text, usual, isFilmOrGame(thing))
  if (stated) return stated
  // Anything may lie among toys and sweets. Only books have titles that tell nothing of them.
  const isKnown =
    thing.isTold || thing.department?.id === 'book' || forWholeFamily.test(title) || namesOfToys.test(title)
  const best =
    peopleIn(ages, usual) ??
    peopleIn(receiversIn(title, thing, usual), usual) ??
    peopleIn(category, usual) ??
    (isKnown ? usual : ADULTS)
  // Words such as "baby" may be part of a name, but not "for toddlers".
  if (best[0] < 14 && forSmallest.test(title)) return { best, may: SMALLEST }
  // Kids' things are for whoever may have such things, and a teenager's are for nobody younger.
  return { best, may: [best[0] < 11 ? Math.min(best[0], usual[0]) : best[0], 99] }
}

const ADULTS: Ages = [18, 99]
const SMALLEST: Ages = [0, 4]
const forSmallest = /\bfor (?:your |a |new )?(?:bab(?:y|ies)|toddlers?|newborns?)\b/i

/** What may stand among toys, sweets and games, and is for no child whatever its kind. */
const isForAdults = (text: string, { subjects, mentions, shelves, contents }: Thing) =>
  [...subjects, ...mentions, ...shelves, ...contents].some((subject) => NEVER_FOR_CHILDREN.has(subject)) ||
  forAdults.test(text) ||
  isCensored(text)
const NEVER_FOR_CHILDREN = new Set('alcohol whisky gin wine beer rum rude blade'.split(' '))
const forAdults = wordList(`
  adults·only, explicit, for·couples, intimacy, lubricant, hen·[party|night|do], stag·[party|night|do], casino, lottery, scratch·card(s)
  airsoft, [bb|pellet|paintball|stun]·[gun|pistol](s), slingshot(s), katana, throwing·[star|axe](s), self·defence, la[s|z]er, [spy|hidden]·camera(s)
  nunchuck(s), nunchaku, knuckle·duster(s), pepper·spray, scalpel(s), treble·hook(s), barbed, balisong, [magnet|magnetic|neodymium]·ball(s), [gel|water|gel·ball]·[ball|bead|blaster](s), water·gel
  lighter(s), firework(s), sparkler(s), blow·torch, roman·candle(s), burning, flash·[paper|cotton], butane, petrol, co2, acid, [rat|mouse]·poison
  vape(s), nicotine, cigar(s), cigarette(s), bong(s), cannabis, hemp, cbd, thc, delta·8, kratom, edibles, magic·mushroom(s), nitrous, cream·charger(s)
  caffeine, energy·drink(s), melatonin, sleep·gummies, supplement(s), vitamin(s), collagen, detox, laxative(s), slimming, weight·loss, keto
  self·tan, whitening, bleach, lip·filler(s), eyelash·glue, tattoo·[gun|machine], piercing, breast, vibrating, love·doll(s), blow·up·doll(s)
  serial·killer(s), massacre, fifty·shades
`)
/** One for fishing or crafts is as sharp as one for the kitchen. */
const isKnife = (title: string, { department }: Thing) =>
  department?.id !== 'book' && knives.test(title) && !forPlay.test(title)
const knives = wordList('knife, knives')
const forPlay = wordList('toy, play, foam, kid(s), children, childrens, toddler(s), baby')

/** "F*ck". */
export const isCensored = (text: string) => /\p{L}\*+\p{L}|\p{L}\*{2}/u.test(text)

/** Films, games and music are sold under the names of their stories. */
const isFilmOrGame = ({ kind, department }: Thing) =>
  RATED.has(kind?.id ?? '') || (!kind && department?.id === 'game-tech')
const RATED = new Set(['dvd', 'video-game'])

/** "Gone Girl" is for no girl, but "Puzzles for girls" are, and a "baby dragon building set" is for no baby. */
function receiversIn(title: string, { kind, department }: Thing, [from, to]: Ages) {
  if (department?.id === 'book' || TELLS_A_STORY.has(kind?.id ?? ''))
    return /\b(?:for (?!the\b)|young adult\b).*/i.exec(title)?.[0] ?? ''
  return from > 2 && to < 18 ? title.replace(/\bbaby\b/gi, '') : title
}
const TELLS_A_STORY = new Set(['vinyl', 'cd', 'dvd', 'video-game'])

function agesOfKind(thing: Thing, title: string, category: string): Ages {
  if (forWholeFamily.test(title) || (isFilmOrGame(thing) && /\bfamily\b/i.test(category))) return [4, 99]
  const { kind, department, filedIn, isNamed, shelves } = thing
  if (!kind) {
    // A handbook of bushcraft is no novel.
    const isFactual =
      /\bnon[\s-]?fiction\b/i.test(category) || shelves.some((subject) => !STORIES.has(subject))
    return department?.id === 'book' && isFactual ? [13, 99] : (CHILDRENS[department?.id ?? ''] ?? ADULTS)
  }
  const isFiledThere = isOf(kind, filedIn)
  // "Sweets" says enough of what stands there, "Camping" doesn't.
  if (!isNamed && !((isFiledThere || !filedIn) && TELLING.has(kind.department.id))) return ADULTS
  // Neither is a "party doll" among party things a doll, nor a "jigsaw" among tools a puzzle.
  const isElsewhere =
    !isFiledThere && filedIn && (kind.ages[1] < 18 ? !FOR_PLAY.has(filedIn.id) : ITS_OWN.has(filedIn.id))
  return isElsewhere || forBodies.test(category) ? ADULTS : kind.ages
}

const STORIES = new Set(['reading', 'crime', 'fantasy', 'romance', 'adventure', 'christmas'])
/** What stands on their shelves is for children, unless it says otherwise. */
const CHILDRENS: Record<string, Ages> = { toy: [3, 10], baby: [0, 2] }
/** Shelves that say enough of what stands on them. */
const TELLING = new Set([
  'toy',
  'baby',
  'game-puzzle',
  'book',
  'food-hamper',
  'stationery',
  'fashion-accessory',
  'sport-fitness',
])
/** Where toys stand beside others, and where only things of their own stand. */
const FOR_PLAY = new Set(['toy', 'baby', 'game-puzzle', 'book', 'art-craft', 'outdoor'])
const ITS_OWN = new Set(['beauty-fragrance', 'car-diy'])
const forBodies = wordList('health, wellbeing, wellness, nutrition, supplement(s), pharmacy, medicine(s)')

/** The names of what children watch and play. Others of such films and games say their rating. */
const forWholeFamily = wordList(`
  lego, super·mario, mario·[kart|party|bros], luigi's, minecraft, animal·crossing, pokemon, pokémon, sonic·[the|superstars|frontiers|mania], kirby, splatoon, just·dance, ea·sports·fc, fifa
  gran·turismo, rocket·league, roblox, disney, pixar, paddington, bluey, peppa·pig, paw·patrol, fireman·sam, hot·wheels, playmobil, sylvanian, barbie, harry·potter
`)

/** What toys are, show or are called where no name of a kind says so. */
const namesOfToys = wordList(`
  ball(s), marble(s), yoyo, doodle, aquadoodle, crayon(s), chalk(s), felt·tip(s), sticker(s), bead(s), sand, putty, squishy, stretchy, wind-up
  [pull|push]-along, pop-up, stacker, stacking, sorter, maze, glow·stars, spring(s), whistle, kaleidoscope, tea·party, shopping·[list|trolley]
  robot(s), monster(s), dragon(s), alien(s), zoo, jungle, farm, insect(s), lizard, snail, frog, turtle, octopus, ice·cream, pizza, bakery, doctor's·bag
  car(s), van, bus, plane, helicopter, boat, rocket, crane, garage, castle, treehouse, cottage, trading·card(s), booster·[box|pack], blind·bag(s)
  tamagotchi, beyblade, tonie(s), toniebox, hatchimals, spirograph, etch·a·sketch, calico·critters, hape, melissa, bruder, orchard·toys, galt
  ravensburger, crayola, vtech, leapfrog, fisher-price, tomy, schleich, brio, magformers, geomag, mini·brands, bath·potions
`)

/** Grown-ups have "girls' nights" and "toys for boys" too. */
const boysAndGirls = wordList("boy(s), boy's, girl(s), girl's")

const PEOPLE: { words: RegExp; ages: Ages }[] = [
  { words: wordList('young adult(s)'), ages: [12, 17] },
  { words: wordList('for·adults, grown-up(s)'), ages: ADULTS },
  {
    words: wordList(`
      adult(s), men, mens, men's, women, womens, women's, ladies, gents, dad, grandad, husband, wife, boyfriend, girlfriend
    `),
    ages: [14, 99],
  },
  { words: wordList("newborn(s), baby, baby's, babies, nursery·toy(s), teether(s)"), ages: [0, 2] },
  { words: wordList('toddler(s), my·first, pre-school, balance·bike(s)'), ages: [1, 4] },
  {
    words: wordList(`
      child, children, childrens, children's, child's, kid(s), kid's, junior(s)
    `),
    ages: [3, 12],
  },
  { words: boysAndGirls, ages: [3, 12] },
  { words: wordList('teen(s), teenager(s), teenage'), ages: [11, 17] },
]

/** "Kids' scooters" are for some of those who get scooters, "kids' slippers" for others than slippers are. */
function peopleIn(text: string, [from, to]: Ages): Ages | null {
  const { words, ages } = PEOPLE.find(({ words }) => words.test(text)) ?? {}
  // Neither a nursing pillow nor a mum's hamper is for a baby.
  if (!ages || (from >= 18 && (words === boysAndGirls || ages[1] < 3))) return null
  if (to > 18) return ages[1] > 18 ? [Math.max(ages[0], from), 99] : ages
  const both: Ages = [Math.max(ages[0], from), Math.min(ages[1], to)]
  return both[0] < both[1] ? both : ages
}
