/*
 * Pins down which titles classifyBeauty takes for a present, and with what kind, priority or
 * reason. One table holds gifts, one holds refusals, and the last test keeps titles that need help
 * and varies the category and the shop. The assertions on both tables use toMatchObject, so a
 * field that a row leaves out, such as a gift's reason, can change without a failure here.
 */
import { expect, test } from 'vitest'
import { classifyBeauty } from './beauty'

// Near twins show which check wins: 'Luxury bath set' is a gift set at 100, while in 'Luxury bath
// bomb set' the word bomb splits that phrase and leaves the bath rule at 60.
test.each([
  ['Eau de parfum 50ml', 'fragrance', 85, false],
  ['Versace Eros EDT', 'fragrance', 85, false],
  ['Make-up brush set', 'beauty-tools', 78, true],
  ['Clinique serum', 'skincare', 68, false],
  ['M.A.C. lipstick', 'makeup', 68, false],
  ['Luxury bath set', 'gift-set', 100, true],
  ['Luxury bath bomb set', 'bath-body', 60, false],
  ['Handmade bath bomb', 'bath-body', 60, false],
  ['Make-up bag filled with two red lipsticks and a gift box', 'gift-set', 100, true],
  ['Dyson hair dryer', 'hair-styling', 75, false],
  ['Eyeshadow palette', 'makeup', 78, false],
  ['Fragrance gift set', 'gift-set', 100, true],
])('%s is a gift of its kind, %s', (title, kind, priority, giftSet) =>
  expect(classifyBeauty({ title })).toMatchObject({ status: 'gift', kind, priority, giftSet }),
)

// The wholesale row stays in review although its category is Perfume, because bulk-selling words
// cancel what the category would prove.
test.each([
  [{}, 'unrelated', 'missing-title'],
  [{ title: 'Scented candle' }, 'unrelated', 'not-beauty'],
  [{ title: 'Chanel perfume tester' }, 'ordinary', 'not-a-gift-ready-product'],
  [{ title: 'Empty Dior perfume bottle' }, 'unrelated', 'false-fragrance-evidence'],
  [{ title: 'Make-up bag' }, 'unrelated', 'standalone-storage'],
  [{ title: 'Make-up bag collection' }, 'review', 'storage-contents-unclear'],
  [{ title: 'Hair dryer attachment' }, 'ordinary', 'replacement-or-accessory'],
  [{ title: 'EDP laptop display panel' }, 'review', 'insufficient-product-evidence'],
  [{ title: 'Perfume by Nobody' }, 'review', 'fragrance-identity-unclear'],
  [
    { title: 'Wholesale perfume by Nobody', sourceCategory: 'Perfume' },
    'review',
    'fragrance-identity-unclear',
  ],
  [{ title: 'Fragrance gift set', retailer: 'Voghion' }, 'review', 'fragrance-manufacturer-unverified'],
  [{ title: 'Olaplex shampoo' }, 'ordinary', 'everyday-toiletry'],
  [{ title: 'Face cream' }, 'ordinary', 'no-clear-gift-evidence'],
])('%o is no present: %s, %s', (product, status, reason) =>
  expect(classifyBeauty(product)).toMatchObject({ status, reason, priority: 0, giftSet: false }),
)

test('the category and the shop say what a title leaves open', () => {
  expect(
    classifyBeauty({ title: 'Perfume by Nobody', sourceCategoryPath: 'Beauty > Perfumes' }).priority,
  ).toBe(85)
  expect(classifyBeauty({ title: 'Face cream', retailer: 'Avant Skincare' }).priority).toBe(68)
  // Versace is a known house, so the shop's name doesn't stop the title from reaching the gift-set
  // check.
  expect(classifyBeauty({ title: 'Versace perfume gift set', retailer: 'Voghion' }).priority).toBe(100)
})
