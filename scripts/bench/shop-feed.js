/*
 * Streams a CSV file of products to disk, row by row, so that even a long feed never has to fit in
 * memory. Every choice in a row comes from one seeded generator, whose state moves on with each
 * draw. The order of draws is therefore part of the result: one more or one less changes all that
 * follows.
 */
import { createWriteStream } from 'node:fs'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'

/** Writes a feed of made-up products, the same ones each time. @param {string} file @param {number} products */
export const writeShopFeed = (file, products) =>
  pipeline(Readable.from(rows(products)), createWriteStream(file))

/** @param {number} products */
function* rows(products) {
  const random = numbers(7)
  /** @template T @param {T[]} list @returns {T} */
  const oneOf = (list) => /** @type {T} */ (list[random() % list.length])
  const name = () => oneOf(syllables) + oneOf(syllables) + oneOf(syllables)
  // Drawn before the first row, so that products share brands. Names may repeat among them.
  const brands = Array.from({ length: 4000 }, name)
  yield 'advertiser_id,advertiser_name,product_id,title,brand,category,price,image,product_url,bestseller\n'
  // Squaring favours low shop numbers: draws 0 to 63 all give shop 1000, a draw of 500 gives 1062,
  // and only 998 and 999 give 1249, the last.
  for (let number = 1; number <= products; number++) {
    // A few shops sell most of it.
    const shop = 1000 + Math.floor((random() % 1000) ** 2 / 4000)
    // The first entry of a list is its category, the others are things to sell.
    const [department = '', ...things] = oneOf(departments)
    const title = `${oneOf(brands)} ${oneOf(looks)} ${oneOf(things)} "${name()}"`
    const price = `${1 + (random() % 120)}.99`
    const page = `https://www.shop${shop}.test/products/${number}`
    // Titles contain quotes and sometimes commas, so they are quoted and their own quotes doubled:
    // oak mug "kalomi" becomes "oak mug ""kalomi""". The other cells have neither.
    const cells = [
      shop,
      `Shop ${shop}`,
      number,
      `"${title.replaceAll('"', '""')}"`,
      oneOf(brands),
      department,
    ]
    // The cells keep the order of the header, and the last one, bestseller, stays empty.
    yield `${[...cells, price, `https://images.test/${number}.jpg`, page, ''].join()}\n`
  }
}

const departments = [
  [
    'Toys',
    'board game',
    'jigsaw puzzle',
    'building blocks set',
    'soft toy bear',
    'doll playset',
    'craft kit for children',
  ],
  ['Jewellery', 'sterling silver necklace', 'gold plated bracelet', 'stud earrings', "men's watch"],
  ['Beauty', 'eau de parfum for her', 'aftershave for him', 'bath gift set', 'make-up palette'],
  ['Home', 'scented candle', 'candle gift set', 'mug', 'throw', 'cushion', 'photo frame', 'vase'],
  ['Books', 'novel, paperback book', 'cookbook', 'picture book, ages 3-5', 'crime thriller book'],
  ['Technology', 'headphones', 'bluetooth speaker', 'gaming mouse', 'smartwatch', 'phone case'],
  ['Food', 'chocolate gift box', 'tea gift set', 'hamper', 'coffee tasting set'],
  ['Hobbies', 'gardening gift set', 'yoga mat', 'football', 'fountain pen', 'rucksack', 'dog bed'],
  ['Experiences', 'spa day for two', 'driving experience', 'afternoon tea for two'],
]
/**
 * The text runs over several lines, so it is split at any run of whitespace.
 */
const looks =
  `luxury wooden silver cosy personalised vintage handmade organic mini deluxe classic blue green red navy
  pink golden soft warm glowing recycled woven striped floral rustic modern folding leather velvet linen cotton merino
  ceramic glass marble bamboo copper brass oak walnut`.split(/\s+/)
const syllables =
  'ka lo mi ra ten vor sel dun bri fen gor hal jin kel mar nor pel quin ros tam ul ver wyn yor zed bar cor del'.split(
    ' ',
  )

/** Numbers that look like chance and are the same each time. @param {number} seed */
function numbers(seed) {
  let state = seed
  return () => {
    // The | 0 wraps the sum to 32 bits, so the state never outgrows exact whole numbers.
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    // The last shift makes the result zero or more. A negative one would leave a negative
    // remainder, and oneOf would find nothing at that index.
    return (mixed ^ (mixed >>> 14)) >>> 0
  }
}
