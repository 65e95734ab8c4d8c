import type { Thing } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'

type Ages = readonly [from: number, to: number]

/**
 * Whom a gift mostly suits, in years, which is a guess, and whom it must never reach: what is for adults no child, and what
 * says for what age it is nobody else.
 */
export function suitedAges(product: { title: string; category: string }, thing: Thing) {
  const { title, category } = product
  const text = `${title} / ${category}`
  const usual = usualAges(thing, category)
  const said = agesInNumbers(text, usual)
  const told = said?.ages ?? peopleIn(receiversIn(title, thing, usual), usual) ?? peopleIn(category, usual)
  const [from, to] = told ?? usual
  // Some thrillers are written for teenagers, and their shops say so.
  const isNovelForOthers = thing.department?.id === 'book' && told && told[0] < 18
  const isAdultsOnly =
    [...thing.subjects, ...thing.mentions, ...thing.shelves].some((subject) => ADULT.has(subject)) ||
    thing.contents.includes('alcohol') ||
    forAdults.test(text) ||
    // Only wine and spirits have such bottles.
    (/\b(?:35|70|75) ?cl\b/i.test(title) && thing.kind?.id !== 'soft-drink') ||
    // "F*ck"
    /\p{L}\*+\p{L}/u.test(title)
  if (isAdultsOnly || (usual[0] >= 18 && !isNovelForOthers))
    return { from: 18, to: 99, isForChildren: false, isAdultsOnly, never: YEARS.slice(0, 18) }
  // Some words say an age too: "mens", and "for toddlers". Others, such as "baby", may be part of a name.
  const inWords = told && told[0] >= 14 ? told : usual[0] < 14 && forSmallest.test(title) ? SMALLEST : ANYONE
  const [first, last] = said?.limits ?? inWords
  const never = YEARS.filter((year) => year < first || year > last)
  return { from, to, isForChildren: to < 18, isAdultsOnly, never }
}

const forSmallest = /\bfor (?:your |a |new )?(?:bab(?:y|ies)|toddlers?|newborns?)\b/i
const SMALLEST: Ages = [0, 4]
const ANYONE: Ages = [0, 99]

/** 18 stands for all adults. */
const YEARS = Array.from({ length: 19 }, (_, year) => year)

/** "Gone Girl" is for no girl, but "Puzzles for girls" are. */
function receiversIn(title: string, { kind, department }: Thing, [from]: Ages) {
  if (department?.id !== 'book' && !TELLS_A_STORY.has(kind?.id ?? '')) return title
  return from < 18 ? (/\b(?:for (?!the\b)|young adult\b).*/i.exec(title)?.[0] ?? '') : ''
}
const TELLS_A_STORY = new Set(['vinyl', 'cd', 'dvd', 'video-game'])

/** A skipping rope among weights is for no child, unless it says so. */
function usualAges({ kind, department, filedIn, shelves }: Thing, category: string): Ages {
  // A handbook of bushcraft is no novel.
  const isFactual = /\bnon[\s-]?fiction\b/i.test(category) || shelves.some((subject) => !STORIES.has(subject))
  if (department?.id === 'book' && !kind && isFactual) return [13, 99]
  const ages = kind?.ages ?? (department && CHILDRENS[department.id]) ?? [16, 99]
  const isElsewhere = filedIn && filedIn !== department && !CHILDRENS[filedIn.id]
  return ages[1] < 18 && isElsewhere ? [14, 99] : ages
}

const STORIES = new Set(['reading', 'crime', 'fantasy', 'romance', 'adventure', 'christmas'])
const CHILDRENS: Record<string, Ages> = { toy: [3, 10], baby: [0, 2], 'game-puzzle': [8, 99], book: [18, 99] }
const ADULT = new Set('alcohol whisky gin wine beer rum rude blade'.split(' '))
const forAdults = wordList(`
  18+, [pegi|cert|certificate|rated] 18, 18 [cert|certificate], for·adults, for·grown-ups, adults only, home·gym, cigar(s), tobacco, vape, cannabis, cbd
  [hen|stag]·[party|night|do], drinking·game(s), shot(s)·[game|roulette], beer·pong, poker, casino, lottery, scratch·card(s), kama·sutra, intimacy, sexual, massager(s)
  for·couples, [petrol|gas|cigarette|windproof]·lighter(s), firework(s), tattoo·[gun|machine|kit], explicit, uncensored, bottomless, stripper(s), port·[and|&]
  cocks, bitch(es), arsehole(s), wanker(s), shit, bollocks
`)

const inMonths =
  /\b(\d{1,2})\s*(?:(?:[-–]|to)\s*(\d{1,2})\s*(?:months|m)\b|(?:m|months?)\s*(?:\+|plus\b|and (?:up|over|above)))|\bfrom (?:birth|newborn)\b/i
const forBabies = /\b(?:bab(?:y|ies)|toddler|newborn|infant)/i
const inYears = [
  // As a shelf: "Books / Children / 5-7".
  /[>/|]\s*(\d{1,2})\s*[-–]\s*(\d{1,2})\s*(?:$|[>/|])/,
  /\bage[sd]?:?\s*(\d{1,2})\s*(?:(?:[-–]|to)\s*(\d{1,2})\b|(\+|plus\b|(?:and )?(?:up|over|above|older)))?/i,
  /\b(\d{1,2})\s*(?:[-–]|to)\s*(\d{1,2})\s*(?:years?|yrs?)\b/i,
  /\b(\d{1,2})()\s*(?:years?|yrs?)\s*(?:old\s*)?(\+|plus\b|(?:and )?(?:up|over|above|older))/i,
  /\bfrom\s+(?:age\s+)?(\d{1,2})()\s*(years?|yrs?)\b/i,
  // "14+", but no "2+ players", "12+ hour battery" or "8+2 free".
  /(?<![£$.]|players?:? )\b([1-9]|1\d)()(\+)(?!\s*(?:\d|(?:in|hour|piece|pack|player|person|colour)\b|(?!kids|boys|girls)[a-z]+s\b))/i,
]

/** "Age 3-5", "7-9 yrs", "6 months+", "from 8 years", "14+": whom it mostly suits, and the limits that it names. */
function agesInNumbers(text: string, [first, last]: Ages): { ages: Ages; limits: Ages } | null {
  // "Cursed from birth" is a thriller, and a coffee subscription may last for 3-12 months.
  const months = (first < 5 || (first < 18 && forBabies.test(text))) && inMonths.exec(text)
  if (months) {
    const [, youngest = 0, oldest] = months
    const from = Math.floor(Number(youngest) / 12)
    const to = oldest ? Math.max(from, Math.ceil(Number(oldest) / 12) - 1) : 99
    return { ages: [from, Math.min(to, from + 1)], limits: [from, to] }
  }
  const [, low, high, isOpen] = inYears.map((said) => said.exec(text)).find(Boolean) ?? []
  if (!low) return null
  const from = Math.min(Number(low), 18)
  const to = high ? Number(high) : from
  return isOpen
    ? { ages: [from, Math.max(last, from + 4)], limits: [from, 99] }
    : { ages: [from, to], limits: [from, to] }
}

const PEOPLE: { words: RegExp; ages: Ages }[] = [
  { words: wordList('young adult(s)'), ages: [12, 17] },
  {
    words: wordList(`
      men, mens, men's, women, womens, women's, ladies, gents, adult(s), dad, grandad, husband, wife, boyfriend, girlfriend
    `),
    ages: [14, 99],
  },
  { words: wordList("newborn(s), baby, baby's, babies, nursery·toy(s), teether(s)"), ages: [0, 2] },
  { words: wordList('toddler(s), my·first, pre-school, balance·bike(s)'), ages: [1, 4] },
  {
    words: wordList(`
      child, children, childrens, children's, child's, kid(s), kid's, junior(s), boy(s), boy's, girl(s), girl's
    `),
    ages: [3, 12],
  },
  { words: wordList('teen(s), teenager(s), teenage'), ages: [12, 17] },
]

/** "Kids' scooters" are for some of those who get scooters, "kids' slippers" for others than slippers are. */
function peopleIn(text: string, [from, to]: Ages): Ages | null {
  const ages = PEOPLE.find(({ words }) => words.test(text))?.ages
  if (!ages) return null
  if (to > 18) return ages[1] > 18 ? [Math.max(ages[0], from), 99] : ages
  const both: Ages = [Math.max(ages[0], from), Math.min(ages[1], to)]
  return both[0] < both[1] ? both : ages
}
