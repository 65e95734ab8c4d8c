import { wordList } from '../words/word-list'

/** Games and puzzles that are toys, never tech. */
export const PUZZLE_GAME_PATTERN = wordList('jigsaw(s), board game(s), card game(s)')

/** Things for the home that shops file under tech or beauty. */
export const HOME_KEEPSAKE_PATTERN = wordList(`
  [photo|picture|glass|silver|plated|resin|wooden|decorative] frame(s), multi~aperture, photo album(s)
  plated album(s), money bank(s), trinket [box(es)|pot(s)|dish(es)], tea~light holder(s), hanging decoration(s)
  resin decoration(s), [reed|room|fragrance|fragranced|vessel] diffuser(s), diffuser(s) in a gift box
`)
