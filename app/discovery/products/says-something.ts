/*
 * Tells the words that describe a wish from those merely said around it. A word fails when it has
 * one letter, is only digits, is a filler or names a person, unless that person is also a subject
 * for gifts. Callers have to pass words in the form that `wordsOf` gives, since the lists are
 * built with it and compared exactly.
 */
import { wordsOf } from '../kinds-of-gift/names'
import { BOYS, GIRLS } from '../people/him-or-her'
import { PEOPLE } from './typed-ages'

const words = (text: string) => new Set(wordsOf(text))

/** Said around what is looked for. */
const fillers = words(`
  a i the for with from that this to of in on at by my your our his their it he she they an and or some any all is are be
  me us we you who whos what which one two gift present pressie something someone somebody anything thing stuff people person
  like love lover loves into fan mad popular have has everything want need really very best favourite good great nice perfect
  cool lovely new old year yr yo under over about around below up off less than max maximum enjoy month cheap pound quid gbp
  snob enthusiast owner keen birthday day mate friend family idea buy getting mad obsessed addict aged age turning th st rd nd
  bottle bunch pair set box pack piece size item accessory gear kit bit lot small main luxury useful unusual filler main
  cousin sibling twin triplet relative together always going go gone off start starting passed turning there their whole
  wear comfy comfortable soft stylish pretty beautiful gorgeous fancy posh quality decent cute elegant unique special
  amazing fabulous affordable inexpensive practical proper different interesting suitable
  support supporter drinker driver eater player maker just only uk his hers how so not but do doe can
`)

export const people = new Set([...PEOPLE, ...BOYS, ...GIRLS])

/** Whether a word tells what somebody looks for or likes. */
export const saysSomething = (word: string) =>
  word.length > 1 &&
  !/^\d+$/.test(word) &&
  !fillers.has(word) &&
  (!people.has(word) || alsoSubjects.has(word))
/**
 * These lift only the bar on people: a word that is also among the fillers would still say
 * nothing. The set is read when `saysSomething` is called, so it may stand below it.
 */
const alsoSubjects = words(
  'baby teacher neighbour student couple wedding anniversary engagement housewarming',
)
