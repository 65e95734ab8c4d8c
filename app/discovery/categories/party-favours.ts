/*
 * Recognises party bag goods by their wording, or, for a few ambiguous things, by that wording
 * followed by a pack size.
 */
import { eitherOf, wordList } from '../words/word-list'
import { anyOf } from './word-rules'

/**
 * These count only with "(pack of" right behind them: "Rubber ducks (pack of 6)" matches, a single
 * rubber duck doesn't.
 */
const inPacks = eitherOf('funky shades, novelty sunglasses, snap~on bracelet(s), rubber duck(s)')

/** What goes into party bags. */
export const PARTY_FAVOUR_PATTERN = anyOf(
  wordList(`
    party~bag, party favo(u)r(s), pocket~money toy(s), lucky dip(s), self~inking stamper(s), mini spring(s)
    mini telescope(s), foam mask(s), touchable bubble(s), blow bubble(s), slap~on cuff(s), bouncy ball(s)
    dart flight(s), calendar(s), christmas cracker(s), halloween light~up high bounce ball(s)
  `),
  new RegExp(String.raw`\b(?:${inPacks})\s*\(\s*pack\s+of\b`, 'i'),
)
