/*
 * Gives a product its marks for whom it suits. The first of title, shelf and usual receiver to
 * name anybody decides the audience marks; the stricter mark is worked out apart from that, from
 * title and shelf together, and needs exactly one audience between them.
 */
import type { Fed, Thing } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'
import { AUDIENCES, mark } from './product-words'
import { tellsStory, whomItIsFor } from './suited-ages'

/** Whom a title speaks of, else its shelf, else whom such things are mostly given to. "Gifts for Him" may be for her, too. */
export function audiencesOf({ title: name, category }: Fed, thing: Thing) {
  const { kind } = thing
  const title = tellsStory(thing) ? whomItIsFor(name) : name
  const usual = kind?.mostlyFor ? [kind.mostlyFor] : []
  const named = [audiencesIn(title), audiencesIn(category), usual].find((whom) => whom.length > 0) ?? []
  // The shelf is cut from "gift" on: "Gifts for Him" leaves nothing to earn the stricter mark,
  // while "Men's Gifts" still leaves "Men's".
  const only = audiencesIn(`${title} / ${category.replace(/\bgifts?\b.*/i, '')}`)
  return [...named.map(mark.audience), ...(only.length === 1 ? only.map(mark.onlyFor) : [])]
}

const audiencesIn = (text: string) => AUDIENCES.filter((whom) => SAYS[whom].test(text.replace(noPeople, '')))
/**
 * Without this, "Father Christmas" would count as him and "mother of pearl" as her.
 */
const noPeople =
  /\b(?:father christmas|mother[\s-]of[\s-]pearl|grand(?:father|mother) clock|brother(?= \S*\d| sewing))/gi

const SAYS = {
  him: wordList(`
    for him, men, mens, men's, menswear, male, gents, boy(s), boy's, gentleman, gentlemen, dad(s), daddy, father(s), husband, boyfriend, grandad, grandfather, brother
    son, uncle, aftershave, beard, cufflink(s)
  `),
  her: wordList(`
    for her, women, womens, women's, womenswear, female, ladies, girl(s), girl's, mum(s), mummy, mother(s), wife, girlfriend, nan, nana, grandma, grandmother, sister
    daughter, auntie, aunt
  `),
}
