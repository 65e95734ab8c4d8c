import { isAdultGame } from '../kinds-of-gift/adult-games'
import type { Fed, Thing } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'
import { ADULTS, peopleIn } from './people-in'
import { type Ages, statedAges } from './stated-ages'

/**
 * Who may get a gift, in years, and whom it suits best of those. What it is has to say that it suits somebody under 18: by
 * an age or a rating on it, by the people whom it or its shelf names, or by its kind. What is unclear is for adults.
 */
export function suitedAges(product: Fed, thing: Thing): { best: Ages; may: Ages } {
  const { title, category, ages = '' } = product
  if (isForAdults(product, thing)) return { best: ADULTS, may: ADULTS }
  const usual = agesOfKind(thing, product)
  const statedIn = (text: string) => statedAges(text, usual, isFilmOrGame(thing))
  // A shelf for those from 12 on proves nothing about a game "for adults".
  const [youngest = 0] = peopleIn(whomItIsFor(title), usual) ?? []
  const stated =
    statedIn(`${title} / ${ages}`) ?? (youngest < 18 ? statedIn(`${title} / ${category} / ${ages}`) : null)
  // Readers love books for somewhat younger ones.
  const isRead = thing.department?.id === 'book'
  if (stated) return isRead ? { ...stated, may: [stated.may[0], stated.may[1] + 2] } : stated
  const best =
    peopleIn(ages, usual) ??
    peopleIn(receiversIn(title, thing, usual), usual) ??
    peopleIn(category, usual) ??
    (isClear(product, thing) ? usual : ADULTS)
  // Words such as "baby" may be part of a name, but not "for toddlers".
  if (best[0] < 14 && forSmallest.test(title)) return { best, may: SMALLEST }
  // Kids' things are for whoever may have such things, and a teenager's are for nobody younger.
  return { best, may: [best[0] < 11 ? Math.min(best[0], usual[0]) : best[0], 99] }
}

const SMALLEST: Ages = [0, 4]
const forSmallest = /\bfor (?:your |a |new )?(?:bab(?:y|ies)|toddlers?|newborns?)\b/i

/** What is for no child, whatever else is said of it: by its shelf, or by anything that its title names. */
export const isForAdults = ({ title, category, ages }: Fed, thing: Thing) =>
  thing.isRude ||
  (!tellsStory(thing) && isAdultGame({ title, category })) ||
  FOR_ADULTS.has(thing.filedIn?.id ?? '') ||
  [thing.subjects, thing.mentions, thing.shelves, thing.contents]
    .flat()
    .some((subject) => NEVER_FOR_CHILDREN.has(subject)) ||
  forAdults.test(`${title} / ${category} / ${ages}`)
const FOR_ADULTS = new Set(['pet', 'wine-beer-spirit'])
const NEVER_FOR_CHILDREN = new Set('alcohol whisky gin wine beer rum blade'.split(' '))
/** What lies among toys, sweets and gadgets, too, where its shelf says nothing against it. */
const forAdults = wordList(`
  [bb|pellet|paintball|stun|air]·[gun|pistol](s), slingshot(s), crossbow(s), knife, knives, katana, knuckle(s), la[s|z]er {9} [pointer|pen|beam|torch|burning](s), lazer, [spy|hidden]·camera(s), treble·hook(s), spray·paint(s)
  [magnet|magnetic|neodymium]·ball(s), [magnet|magnetic|neodymium] {20} sphere(s), [gel|water|gel·ball]·[ball|bead|blaster](s), lighter(s), firework(s), sparkler(s)
  pharmacy, medicine(s), family·planning, smoking, tobacco, weapon(s), vape(s), nicotine, cannabis, hemp, cbd, thc, kratom, edibles, magic·[mushroom|truffle](s), caffeine, energy·drink(s), melatonin, sleep·gummies
  supplement(s), creatine, vitamin(s), collagen, slimming, detox, breast, mature, ver, massacre, horror, slasher
`)

/** Whether a thing is what its kind says. Anything may lie among toys and sweets; only books have titles that tell nothing. */
function isClear({ title, trade }: Fed, thing: Thing) {
  if (forWholeFamily.test(title)) return true
  if (trade === 'rude' || trade === 'adults' || thing.mentions.includes('horror')) return false
  return (
    trade === 'children' ||
    (!STORY.has(thing.kind?.id ?? '') && (thing.isTold || thing.department?.id === 'book'))
  )
}
/** What shows a story, or is played at parties, may be for anybody. */
const STORY = new Set(['doll', 'action-figure', 'costume', 'dice-game'])

/** Films, games and music are sold under the names of their stories. */
const isFilmOrGame = ({ kind, department }: Thing) =>
  RATED.has(kind?.id ?? '') || (!kind && department?.id === 'game-tech')
const RATED = new Set(['dvd', 'video-game', 'vinyl', 'cd'])

/** "Gone Girl" and "Little Women" say nothing of who reads them. */
export const tellsStory = ({ kind, department }: Pick<Thing, 'kind' | 'department'>) =>
  department?.id === 'book' || RATED.has(kind?.id ?? '')
export const whomItIsFor = (title: string) =>
  /\b(?:for (?!the\b)|young adult\b|adult colou?ring\b).*/i.exec(title)?.[0] ?? ''

/** "Puzzles for girls" are for girls, but a "baby dragon building set" is for no baby. */
function receiversIn(title: string, thing: Thing, [from, to]: Ages) {
  const { kind } = thing
  if (tellsStory(thing)) return whomItIsFor(title)
  if (STORY.has(kind?.id ?? '')) return /\b(?:for|kids|children|toddler)\b.*/i.exec(title)?.[0] ?? ''
  return from > 2 && to < 18 ? title.replace(/\bbaby\b/gi, '') : title
}

function agesOfKind(thing: Thing, { title, category, trade }: Fed): Ages {
  if (forWholeFamily.test(title) || (isFilmOrGame(thing) && /\bfamily\b/i.test(category))) return [4, 99]
  const { kind, department, isProven, shelves, contents } = thing
  if (!kind) {
    // A handbook of bushcraft is no novel.
    const isFactual =
      /\bnon[\s-]?fiction\b/i.test(category) || shelves.some((subject) => !STORIES.has(subject))
    return department?.id === 'book' && isFactual
      ? [13, 99]
      : (CHILDRENS[department?.id ?? trade ?? ''] ?? ADULTS)
  }
  // Anything may be behind its doors.
  const isHidden = kind.id === 'advent-calendar' && !contents.some((subject) => INSIDE.has(subject))
  return isProven && !isHidden ? kind.ages : ADULTS
}

const STORIES = new Set(['reading', 'crime', 'fantasy', 'romance', 'adventure', 'christmas'])
/** What stands on their shelves is for children, unless it says otherwise. */
const CHILDRENS: Record<string, Ages> = { toy: [3, 10], baby: [0, 2], children: [3, 10] }
const INSIDE = new Set(['chocolate', 'sweets', 'toys'])

/** The names of what children watch and play. Others of such films and games say their rating. */
const forWholeFamily = wordList(`
  all·ages, lego, super·mario, mario·[kart|party|bros], luigi's, minecraft, animal·crossing, pokemon, pokémon, sonic·[the|superstars|frontiers|mania], kirby, splatoon, just·dance, ea·sports·fc, ea·fc, fifa
  ravensburger, crayola, vtech, fisher-price, orchard·toys, schleich, gran·turismo, rocket·league, roblox, disney, pixar, paddington, bluey, peppa·pig, paw·patrol, fireman·sam, hot·wheels, playmobil, sylvanian, barbie, harry·potter
`)
