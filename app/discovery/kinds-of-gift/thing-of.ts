import type { ShoppingCategory } from '../categories/subcategories'
import { isStripGame } from './adult-games'
import { type Department, type Kind, type Meaning, namedIn } from './named-in'
import { wordsOf } from './names'

export interface Thing {
  kind?: Kind
  department?: Department
  /** The department in which its shop has it, which may be another. */
  filedIn?: Department
  /** The shelf of the first department that has one: "Toys > Vehicles > Camera cars" are toys. */
  filedOn?: ShoppingCategory
  /** Where it stands proves what it is. Without a shelf that says anything, only a name of several words does. */
  isProven: boolean
  /** Its title speaks of anything known, in words that mean it on this shelf. */
  isTold: boolean
  /** What those are into who get such things. */
  subjects: string[]
  /** What its title and its shelves speak of besides. */
  mentions: string[]
  shelves: string[]
  /** Made for sex, or a rude joke: for adults who look for just that. */
  isRude: boolean
  /** What else may be in it: a hamper with red wine. */
  contents: string[]
}

export interface Fed {
  title: string
  /** The shop's own, such as "Toys > Building". */
  category: string
  /** What other columns of the feed say about ages. */
  ages?: string
  /** What its shop sells besides. */
  trade?: Trade | null
}

/** What makes up so much of a shop that all that is unclear there is of the same kind. */
export type Trade = 'rude' | 'adults' | 'pets' | 'books' | 'children'

/** What a product is and is about, by its title and by where its shop files it, as in "Clothing > Men > Slippers". */
export function thingOf(fed: Fed): Thing {
  const { title, category } = fed
  const titled = meaningsIn(title)
  const shop = isForPets(fed, titled) ? 'Pets > ' : isBook(fed, titled) ? 'Books > ' : ''
  const shelves = shelvesIn(shop + category.replace(besidesPets, '')).map(meaningsIn)
  const filed = shelves.map(departmentsIn)
  const all = filed.flat()
  const settled = titled.find(({ department, sign }) => department && sign === '!')?.department
  // "Toys > Pets" are for pets, and so is "Dogs > Toys".
  const filedIn = all.find(({ id }) => id === 'pet') ?? all[0] ?? settled
  const kind = kindOf(title, shelves, filedIn)
  const department = kind?.department ?? filedIn
  // "Motoring & Photography" leaves open which it is.
  const about = shelves.map(subjectsIn).flatMap((subjects) => (subjects.length === 1 ? subjects : []))
  const others = titled.flatMap((some) => (some.sign || some.kind === kind ? [] : (some.kind ?? [])))
  const isProven =
    kind !== undefined &&
    (all.length > 0
      ? all.some((some) => isOf(kind, some))
      : titled.some(
          (named) =>
            named.kind === kind &&
            (named.sign === '!' ||
              named.isWhole ||
              (named.sign === '' && !MAY_BE_ANYTHING.has(kind.department.id))),
        ))
  return {
    kind,
    department,
    filedIn,
    filedOn: all.find(({ shelf }) => shelf)?.shelf,
    isProven,
    isTold:
      titled.some((named) => named.kind && named.kind === kind && named.sign !== '~') ||
      (kind !== undefined &&
        kind.id !== 'toy' &&
        (kind.department.id === 'toy' || !MAY_BE_ANYTHING.has(kind.department.id)) &&
        shelves.flat().some((some) => some.kind === kind)) ||
      (!others.some(({ ages }) => ages[0] >= 18) &&
        (isWithinToys(filed) || (titled.length > 0 && filedIn?.shelf !== 'toys'))),
    subjects: [...new Set([...((kind ?? department)?.subjects ?? []), ...about])],
    mentions: subjectsIn(titled),
    shelves: subjectsIn(shelves.flat()),
    isRude: isRude(fed, { titled, shelves, filedIn, kind }),
    contents: [
      ...others.flatMap(({ subjects }) => subjects),
      ...(department?.subjects.includes('drinks') ? ['alcohol'] : []),
    ],
  }
}

function isForPets({ title, category, trade }: Fed, titled: Placed[]) {
  if (forOwners.test(`${title} / ${category}`) || titled.some(isForPeople)) return false
  const namesThing = titled.some(({ kind, isWhole }) => isWhole && kind?.department.id === 'pet')
  return trade === 'pets' || namesThing || (trade !== 'children' && forPets.test(title))
}

/** "Pets & Wildlife" and "Pet & Wild Bird" have feeders for the garden. */
const besidesPets = /\bpets? ?(?:&|and|,) ?(?=wild|birds?\b.*\bwild)/gi

/** A bookshop has cookbooks on "Food & Drink", and some jigsaws. */
const isBook = ({ trade }: Fed, titled: Placed[]) =>
  trade === 'books' &&
  !titled.some(({ kind, sign }) => kind && sign !== '~' && sign !== '@' && kind.department.id !== 'book')

/** No pet reads, and a mug or a playset with a puppy is for who loves dogs. */
export const isForPeople = ({ kind, sign }: Pick<Meaning, 'kind'> & Partial<Meaning>) =>
  kind !== undefined &&
  sign !== '~' &&
  sign !== '@' &&
  (FOR_PEOPLE.has(kind.department.id) || FOR_PEOPLE.has(kind.id))
const FOR_PEOPLE = new Set('book stationery mug wall-art slipper-sock action-figure doll'.split(' '))

const forOwners = /\b(?:lover|owner|parent|mum|mummy|dad|daddy|walk(?:er|ing)|human)s?\b/i
/** "Coat for dogs" and "Dog DNA test". */
const forPets =
  /\bfor (?:dogs|cats|puppies|kittens|rabbits|hamsters|guinea pigs|parrots|pets)\b|\b(?:treat dispenser|tug rope|rope tug)|\b(?:dog|puppy|cat|kitten|pet|parrot|hamster)\b.*\b(?:dna|tunnel|playhouse|feeder|teething|chews?|treats?|collar|harness)\b/i

interface Placing extends Pick<Thing, 'kind' | 'filedIn'> {
  titled: Placed[]
  shelves: Placed[][]
}

function isRude({ title, category, ages = '', trade }: Fed, { titled, shelves, filedIn, kind }: Placing) {
  if (isCensored(title) || forLovers.test(category)) return true
  if ((!filedIn || isToPlay(filedIn) || filedIn.id === 'funny-gift') && isStripGame({ title, category }))
    return true
  const isHarmless =
    TELLS_MORE.has(filedIn?.id ?? '') ||
    (kind?.department === filedIn && PLAYFUL.has(filedIn?.id ?? '')) ||
    (trade === 'children' && kind && kind.ages[1] < 18) ||
    onlyForChildren.test(title)
  if (titled.some((named) => named.kind && speaksOfSex(named) && !(named.sign === '~' && isHarmless)))
    return true
  // "Lingerie & Nightwear" also has pyjamas.
  const isOther = (shelf: Placed[]) => kind && !speaksOfSex({ kind }) && !shelf.every(speaksOfSex)
  if (shelves.some((shelf) => shelf.some(speaksOfSex) && !isOther(shelf))) return true
  // Shops mark whisky as for adults, too.
  if (filedIn?.id !== 'wine-beer-spirit' && meaningsIn(ages).some(speaksOfSex)) return true
  if ((!kind || isOpen(kind)) && hasSpeeds.test(title) && isSoft.test(title)) return true
  return (
    trade === 'rude' &&
    !(kind && filedIn && isOf(kind, filedIn) && !isOpen(kind)) &&
    !forChildren.test(`${title} / ${category}`)
  )
}

const speaksOfSex = ({ kind, department }: Pick<Meaning, 'kind' | 'department'>) =>
  (kind ?? department)?.subjects.includes('rude') ?? false

/** "Dolphin, 7 speeds" is none for the bath. */
const hasSpeeds = /\b(?:[5-9]|[1-9]\d)[\s-]?(?:speed|mode|function)s?\b/i
const isSoft = /\b(?:silicone|waterproof|rechargeable|usb|quiet)\b/i

/** "F*ck". */
const isCensored = (text: string) => /\p{L}\*+\p{L}|\p{L}\*{2}/u.test(text)

/** Toys "for her" are none for girls. */
const forLovers = /\btoys\b.*\bfor (?:her|him|women|men|couples)\b/i
const forChildren = /\b(?:age[sd]? ?\d|kids?\b|child)/i
/** "Police set for kids, with handcuffs", but nothing that is "not for children". */
const onlyForChildren = new RegExp(`^(?!.*\\b(?:not|no|adults?|18)\\b).*${forChildren.source}`, 'i')

/** A "naughty" book is a story, a stripper among tools takes off paint, and babies wear bodysuits. */
const TELLS_MORE = new Set(['book', 'film-music', 'game-tech', 'car-diy', 'food-hamper', 'art-craft', 'baby'])
/** A "naked" palette is make-up, and a "naughty" elf a decoration, where they are sold as such. */
const PLAYFUL = new Set(['beauty-fragrance', 'christma'])

/** Their names are given to much else: "doll", "sweets". A ukulele is one wherever it is sold. */
const MAY_BE_ANYTHING = new Set(
  'toy game-puzzle baby book food-hamper christma funny-gift personalised-gift'.split(' '),
)

/** What may be anything, by its kind. */
const isOpen = ({ id, department }: Kind) => department.shelf === 'toys' || id === 'advent-calendar'

/** Those that a shelf names, by themselves or by what stands there. */
const departmentsIn = (shelf: Meaning[]) =>
  shelf.flatMap(
    ({ kind, department, sign }) => department ?? (/[~@]/.test(sign) ? [] : (kind?.department ?? [])),
  )

/** The names in "Clothing > Men", however a shop separates them. */
export const shelvesIn = (category: string) => category.split(/\s[-–]\s|[^\p{L}\p{N}\s&'’().,+-]+/u)

/** "Kids & Baby" says of nothing there that it is for a baby. */
export const withoutBabies = (category: string) => category.replace(alsoForBabies, '$1$2')
const alsoForBabies =
  /\b(?:bab(?:y|ies) ?(?:&|and|\+) ?(kids?|child(?:ren)?|toys?)|(kids?|child(?:ren)?|toys?) ?(?:&|and|\+) ?bab(?:y|ies))\b/gi

/** `isWhole` where it takes more than one word. */
type Placed = Meaning & { place: number; isWhole: boolean }

const meaningsIn = (text: string): Placed[] =>
  namedIn(wordsOf(text)).flatMap(({ start, end, meanings }) =>
    meanings.map((meaning) => ({ ...meaning, place: start, isWhole: end > start + 1 })),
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
  for (const { kind, sign } of filed ?? [])
    speak(kind, sign === '!' ? 40 : sign === '@' ? -10 : kind?.id === 'video-game' ? -12 : byShelf)
  for (const { kind, sign, place } of named)
    speak(
      kind,
      place / 100 + (kind?.id === 'video-game' && isPlayedOn.test(title) ? 25 : weightOf(sign, kind)),
    )
  return [...scores].sort(([, a], [, b]) => b - a)[0]?.[0]
}

/** "Football Manager PS5" */
const isPlayedOn = /\b(?:ps[45]|xbox(?: one| series x)?|switch(?: 2)?)\W*$/i

function weightOf(sign: Meaning['sign'], kind?: Kind) {
  if (sign === '!') return 40
  if (sign === '~') return 1
  if (sign === '@') return 5
  // A "teether toy" is a teether.
  if (kind?.id === 'toy') return 15
  return kind && GIVES_TASTE.has(kind.department.id) ? 10 : 20
}

/** Other things have their scent, taste or looks: "gin candle". */
const GIVES_TASTE = new Set(['food-hamper', 'wine-beer-spirit', 'flower-more'])

/** Games are toys too. */
export const isOf = ({ department: own }: Kind, department?: Department) =>
  own === department || (isToPlay(own) && isToPlay(department))
const isToPlay = (department?: Department) => department?.shelf === 'toys' || department?.id === 'baby'

/** Anything may lie among "Toys", but not among "Toys > Vehicles". */
const isWithinToys = (filed: Department[][]) =>
  filed.flat().every(({ shelf, id }) => shelf === 'toys' || id === 'baby' || id === 'art-craft') &&
  filed.findIndex((some) => some.length > 0) < filed.length - 1

/** Whatever is filed there is of its kinds. */
const isWhole = ({ id }: Department) => WHOLE.has(id)
const WHOLE = new Set(['toy', 'book', 'experience-day-out', 'pet', 'baby'])
