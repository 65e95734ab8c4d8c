/*
 * Holds the gaming platforms with their labels and finds which of them a title names.
 * detectGamingPlatforms tests each entry of platformWords by itself, so one title can name several
 * or none. The result follows the order of platformWords, not that of GAMING_PLATFORMS or of the
 * title.
 */
import { eitherOf, wordList } from '../words/word-list'
import { anyOf } from './word-rules'

/** In the order in which people choose from them. */
export const GAMING_PLATFORMS = [
  { id: 'ps5', label: 'PlayStation 5' },
  { id: 'ps4', label: 'PlayStation 4' },
  { id: 'switch-2', label: 'Nintendo Switch 2' },
  { id: 'switch', label: 'Nintendo Switch' },
  { id: 'xbox-series', label: 'Xbox Series X|S' },
  { id: 'xbox-one', label: 'Xbox One' },
  { id: 'pc', label: 'PC Gaming' },
  { id: 'steam-deck', label: 'Steam Deck' },
  { id: 'rog-ally', label: 'ROG Ally' },
  { id: 'legion-go', label: 'Lenovo Legion Go' },
  { id: 'meta-quest', label: 'Meta Quest' },
  { id: 'psvr2', label: 'PlayStation VR2' },
] as const

/**
 * Derived from the list, whose 'as const' keeps the ids as literals; without it this type would
 * widen to string.
 */
export type GamingPlatform = (typeof GAMING_PLATFORMS)[number]['id']

/**
 * Finds the first Switch without claiming the second. The lookahead refuses a lone 2, so 'Nintendo
 * Switch 2' fails, but 'Nintendo Switch 256GB card' passes because more digits follow the 2. A
 * bare 'switch' counts only after a dash or at the end of the title, where '(CIAB)' may still
 * follow.
 */
const firstSwitch = anyOf(
  wordList('switch·oled, switch·lite'),
  new RegExp(String.raw`(?:\b(?:${eitherOf('nintendo·switch, joy-con')})|[-–]\s*switch)(?!\w|\s*2\b)`, 'i'),
  /\bswitch\s*(?:\(ciab\)\s*)?$/i,
)

/**
 * An id unknown to GamingPlatform fails to compile in detectGamingPlatforms, but a platform left
 * out here raises no error and is simply never detected.
 */
const platformWords = [
  { id: 'ps5', words: wordList('ps5, playstation·5, playstation·five') },
  { id: 'ps4', words: wordList('ps4, playstation·4') },
  { id: 'switch-2', words: wordList('switch·2, nintendo·switch·2, nsw2, joy-con·2') },
  { id: 'switch', words: firstSwitch },
  {
    id: 'xbox-series',
    words: wordList('xbox·series·[x|s], xbox·(series·)x(/)s, series [x|s](/)[x|s]'),
  },
  { id: 'xbox-one', words: wordList('xbox·one') },
  { id: 'steam-deck', words: wordList('steam·deck') },
  { id: 'rog-ally', words: wordList('rog·(xbox·)ally, asus·ally') },
  { id: 'legion-go', words: wordList('legion·go, lenovo·legion·go') },
  { id: 'meta-quest', words: wordList('meta·quest, oculus·quest') },
  { id: 'psvr2', words: wordList('ps·vr·2, playstation·vr·2') },
  {
    id: 'pc',
    words: wordList(`
      windows·pc, pc·gaming, gaming·[pc|laptop|desktop|computer], pc·game(s), pc·headset(s), pc·controller
      pc·keyboard, steam key, steam game
    `),
  },
] as const

/** The platforms that a title names; a PC comes last, since many titles name it beside another. */
export const detectGamingPlatforms = (title: string): GamingPlatform[] =>
  platformWords.filter(({ words }) => words.test(title)).map(({ id }) => id)
