import { type Department, type Kind, type Meaning, namedIn } from './named-in'
import { wordsOf } from './names'

export interface Thing {
  kind?: Kind
  department?: Department
  /** The department in which its shop has it, which may be another. */
  filedIn?: Department
  /** Its title names its kind, in words that mean nothing else. */
  isNamed: boolean
  /** Its title speaks of anything known, in words that mean it on this shelf. */
  isTold: boolean
  /** What those are into who get such things. */
  subjects: string[]
  /** What its title and its shelves speak of besides. */
  mentions: string[]
  shelves: string[]
  /** What else may be in it: a hamper with red wine. */
  contents: string[]
}

/** What a product is and is about, by its title and by where its shop files it, as in "Clothing > Men > Slippers". */
export function thingOf({ title, category }: { title: string; category: string }): Thing {
  const shelves = category.split(/[>/|]/).map(meaningsIn)
  const titled = meaningsIn(title)
  const filedIn =
    shelves.flat().find(({ department }) => department) ??
    titled.find(({ department, sign }) => department && sign === '!')
  const kind = kindOf(title, shelves, filedIn?.department)
  const department = kind?.department ?? filedIn?.department
  // "Motoring & Photography" leaves open which it is.
  const about = shelves.map(subjectsIn).flatMap((subjects) => (subjects.length === 1 ? subjects : []))
  return {
    kind,
    department,
    filedIn: filedIn?.department,
    isNamed: titled.some((named) => named.kind === kind && named.sign !== '~'),
    isTold: titled.some(
      ({ kind, sign }) => sign !== '~' || (filedIn && kind?.department === filedIn.department),
    ),
    subjects: [...new Set([...((kind ?? department)?.subjects ?? []), ...about])],
    mentions: subjectsIn(titled),
    shelves: subjectsIn(shelves.flat()),
    contents: titled.flatMap(({ kind, sign }) => (kind && sign === '' ? kind.subjects : [])),
  }
}

type Placed = Meaning & { place: number }

const meaningsIn = (text: string): Placed[] =>
  namedIn(wordsOf(text)).flatMap(({ start, meanings }) =>
    meanings.map((meaning) => ({ ...meaning, place: start })),
  )

const subjectsIn = (meanings: Meaning[]) => [...new Set(meanings.flatMap(({ subjects = [] }) => subjects))]

/** What it is in "Candle in a jar" and "Mug - Best Dad Ever". */
const opening = /^(.+?)(?:\s(?:with|for|from|by|in(?! a box)|featuring|including|inc)\s|,|\(|\s[-|–]\s|:)/i

/** The kind that most speaks for: in "silver gift box" the last one named, and of several the one on whose shelf it is. */
function kindOf(title: string, shelves: Placed[][], department?: Department) {
  const counts = ({ kind, sign }: Placed) =>
    kind &&
    (isOf(kind, department) ||
      // A "beer tasting crate" among drinks is no day out.
      !(sign === '@' || (department && (isWhole(department) || kind.department.shelf === 'experiences'))))
  const filed = shelves
    .map((shelf) => shelf.filter((meaning) => counts(meaning) && meaning.sign !== '~'))
    .findLast((kinds) => kinds.length > 0)
  const opened = meaningsIn(opening.exec(title)?.[1] ?? title).filter(counts)
  const named = opened.some(({ sign }) => sign !== '~') ? opened : meaningsIn(title).filter(counts)
  const scores = new Map<Kind, number>()
  const speak = (kind: Kind | undefined, score: number) => {
    if (!kind) return
    const isFiled = filed?.some((other) => other.kind === kind)
    const whole = score + (isFiled ? 25 : 0) + (kind.department === department ? 12 : 0)
    scores.set(kind, Math.max(whole, scores.get(kind) ?? -Infinity))
  }
  // Few books say in their titles what they are.
  const byShelf = department?.id === 'book' ? 10 : -20
  for (const { kind, sign } of filed ?? []) speak(kind, sign === '!' ? 40 : sign === '@' ? -10 : byShelf)
  for (const { kind, sign, place } of named) speak(kind, place / 100 + weightOf(sign, kind))
  return [...scores].sort(([, a], [, b]) => b - a)[0]?.[0]
}

function weightOf(sign: Meaning['sign'], kind?: Kind) {
  if (sign === '!') return 40
  if (sign === '~') return 1
  if (sign === '@') return 5
  return kind && GIVES_TASTE.has(kind.department.id) ? 10 : 20
}

/** Other things have their scent, taste or looks: "gin candle". */
const GIVES_TASTE = new Set(['food-hamper', 'wine-beer-spirit', 'flower-more'])

/** Games are toys too. */
export const isOf = ({ department: own }: Kind, department?: Department) =>
  own === department || (own.shelf === 'toys' && department?.shelf === 'toys')

/** Whatever is filed there is of its kinds. */
const isWhole = ({ id }: Department) => WHOLE.has(id)
const WHOLE = new Set(['toy', 'book', 'experience-day-out', 'pet', 'baby'])
