/*
 * Pins down which titles classifyJewellery accepts, with their exact group and priority, and which
 * it turns away and for what reason. The priorities are sums of a base and bonuses, so changing
 * either in the classifier breaks rows here.
 */
import { expect, test } from 'vitest'
import { classifyJewellery } from './jewellery'

test.each([
  ['Pandora sterling silver bracelet', 'bracelets', 87],
  ['Engraved Pandora sterling silver bracelet', 'bracelets', 91],
  ['Jewellery set with necklace and earrings', 'jewellery-sets', 80],
  ['Necklace and earring duo', 'earrings', 80],
  ['Watch and jewellery set', 'watches', 79],
  ['Sterling silver jewellery gift set', 'jewellery-sets', 84],
  ['Signet ring', 'rings', 78],
  ['3-piece necklace set', 'jewellery-sets', 80],
  ['Enamel brooch', 'other-jewellery', 75],
  ['Quartz watch', 'watches', 79],
])('%s is a gift among the %s', (title, group, priority) =>
  expect(classifyJewellery({ title })).toMatchObject({ status: 'gift', group, priority }),
)

// Each row pins the first reason that applies, so reordering the exclusions can fail it.
// "Jewellery box with necklace" shows this: the named necklace lifts it out of the empty box rule,
// and the storage rule catches it instead.
test.each([
  ['', 'missing-title'],
  ['Phone case with ring', 'mobile-phone-accessory'],
  ['Illuminated velvet ring box', 'illuminated-gift-box'],
  ['Silver necklace for girls', 'childrens-jewellery'],
  ['Princess jewelry', 'costume-or-toy-jewellery'],
  ['Bracelet making kit', 'jewellery-making-materials'],
  ['Jewelry gift box', 'empty-jewellery-gift-box'],
  ['Jewellery box with necklace', 'storage-or-accessory'],
  ['Leather watch strap', 'storage-or-accessory'],
  ['Set of napkin rings', 'not-wearable-jewellery'],
  ['Apple Watch', 'smartwatch-belongs-in-tech'],
  ['Jewellery gift set', 'unclear-jewellery-set'],
  ['Jewellery gift', 'unclear-jewellery-offer'],
  ['Silver spoon', 'insufficient-wearable-evidence'],
])('"%s" is no jewellery to give: %s', (title, reason) => {
  const verdict = classifyJewellery({ title })
  expect(verdict).toMatchObject({ reason, group: 'unknown', priority: 0, giftSet: false })
  expect(verdict.status).not.toBe('gift')
})

test('the shop counts too', () => {
  // The spaces around the name check that the retailer is trimmed before it is compared as a
  // whole.
  expect(classifyJewellery({ title: 'Ring', retailer: ' Baker Ross ' }).status).toBe('unrelated')
  // A plain ring has a base of 78, and the brand found in the shop's name adds 3.
  expect(classifyJewellery({ title: 'Ring', retailer: 'Swarovski UK' }).priority).toBe(81)
})
