/*
 * Keeps fixed lists of kinds of present, by who receives them and by occasion. Each list is plain
 * text that becomes an array of ids once, when the module loads, so lookups compare ids and not
 * the words typed here. Two groups share a common part for adults, while the other lists stand
 * alone. Occasions are looked up in reverse: a kind goes in, and the occasions whose lists hold it
 * come out.
 */
import { idOf } from './named-in'

/**
 * Commas and line breaks both end an entry, so a list may run over several lines. The breaks just
 * inside the backticks leave blank pieces, and whatever comes out of idOf empty is dropped.
 * Duplicates are kept, so an entry shouldn't be written twice.
 */
const list = (text: string) => text.split(/[,\n]/).map(idOf).filter(Boolean)

/**
 * Spread into "her" and "him" alike, so a change here reaches both. "teen" and "small" don't take
 * it and repeat what they need.
 */
const forAdults = list(`
  slipper, slipper sock, dressing gown, pyjama, jumper, scarf, glove, watch, umbrella, wash bag, chocolate, biscuit, hamper
  coffee, tea, gin, wine, cheese, cookbook, crime novel, novel, biography, jigsaw, board game, mug, hot water bottle
`)

/** What people give who know nothing else of somebody. */
export const USUAL_PRESENTS = {
  her: [
    ...forAdults,
    ...list(`
      candle, diffuser, bath set, hand cream, skincare set, perfume, make up, necklace, earring, bracelet, ring, jewellery box
      handbag, purse, throw, photo frame, vase, bouquet, houseplant, champagne, teapot, sleep mask, cushion
    `),
  ],
  him: [
    ...forAdults,
    ...list(`
      wallet, belt, tie, cufflink, hat, shirt, aftershave, shaving set, whisky, rum, beer, hip flask, wine glass, hot sauce
      headphone, speaker, screwdriver set, history book, card game
    `),
  ],
  teen: list(`
    headphone, speaker, gaming headset, video game, games console, gadget, camera, drone, smartwatch, record player, card game
    board game, brain teaser, teen book, fantasy novel, art set, notebook, make up, skincare set, bath set, perfume, aftershave
    necklace, earring, bracelet, hoodie, t shirt, rucksack, lamp, sweet, chocolate, football, water bottle, novelty gift
  `),
  /** Into a stocking, or for a colleague. */
  small: list(`
    chocolate, sweet, biscuit, mug, candle, slipper sock, hand cream, notebook, pen, card game, brain teaser, puzzle book
    bookmark, novelty gift, tea, coffee, seed, stocking filler, calendar
  `),
}
export type Receiver = keyof typeof USUAL_PRESENTS

/** What suits an occasion of life, by the subject that names it. */
const PRESENTS_FOR = {
  student: list(`
    cookware, kitchen appliance, cookbook, mug, travel mug, water bottle, lunch box, rucksack, headphone, speaker, throw, cushion
    lamp, notebook, desk organiser, hot water bottle, card game, photo frame, gadget, alarm clock, wash bag
  `),
  newhome: list(`
    candle, diffuser, vase, photo frame, throw, cushion, clock, lamp, houseplant, plant pot, wall art, chopping board, teapot
    hamper, champagne, wine glass, name sign
  `),
  thanks: list('chocolate, biscuit, candle, hand cream, bouquet, houseplant, tea, plant pot, hamper'),
  unwell: list(`
    bouquet, chocolate, tea, candle, hand cream, bath set, puzzle book, jigsaw, slipper, throw, hamper, biscuit, wellbeing book
  `),
  family: list('board game, card game, jigsaw'),
}

export const isOccasion = (subject: string) => subject in PRESENTS_FOR

/**
 * Compares whole ids, so the kind must already be in the form that idOf gives. One kind may suit
 * several occasions, which come back in the order of the lists above: the id of "throw" gives
 * student, newhome and unwell. A kind in none of them gives an empty array.
 */
export const occasionsFor = (kind: string) =>
  Object.entries(PRESENTS_FOR).flatMap(([occasion, kinds]) => (kinds.includes(kind) ? [occasion] : []))
