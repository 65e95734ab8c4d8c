/*
 * Checks the three steps of sorting a gaming title: the group and evidence it gets, whether it is
 * a console, and which platforms it names. Most rows exist for a boundary between two rules, so a
 * changed word list or a changed order of checks tends to show up here. Rows in the first two
 * tables pass no family, which means that the title alone has to carry the decision.
 */
import { expect, test } from 'vitest'
import { isConsoleTitle } from './console-title'
import { classifyGamingProduct } from './gaming'
import { detectGamingPlatforms } from './gaming-platforms'

// The €499 console passes because the check for goods sold elsewhere applies to games and codes,
// not to hardware.
test.each([
  ['PS5 carrying case', 'storage-power-comfort', 'gaming device storage or protective accessory'],
  ['PlayStation 5 Console €499', 'gaming-hardware', 'identifiable gaming hardware'],
  ['Laptop 15" with GeForce RTX', 'gaming-hardware', 'identifiable gaming hardware'],
  ['RTX 4070Ti desktop', 'gaming-hardware', 'identifiable gaming hardware'],
  ['Arozzi Vernazza', 'storage-power-comfort', 'specific gaming furniture'],
  ['Xbox Elite Wireless Controller', 'controllers-input', 'specific gaming input equipment'],
  ['27" 144Hz gaming monitor', 'audio-visual', 'specific gaming audio or visual equipment'],
  ['Racing style gaming chair', 'storage-power-comfort', 'specific gaming storage, charging or furniture'],
  ['Steam gift card £20', 'games-digital', 'identified gaming software or UK content'],
  ['Star Farmer – PS5', 'games-digital', 'platform-specific game title'],
  ['Star Farmer Deluxe Edition - Switch', 'games-digital', 'platform-specific game title'],
])('%s belongs to %s', (title, group, evidence) =>
  expect(classifyGamingProduct({ title })).toMatchObject({ group, evidence }),
)

// Similar titles fail for different reasons: 'Ark Deluxe Edition - PS5' has a name of just three
// characters before the edition, while 'Star Farmer Deluxe Edition' lacks both a platform and the
// gaming family.
test.each([
  'Carrying case for headphones',
  'PS5 console bundle with carrying case',
  'Steam gift card €20',
  'Star Farmer Deluxe Edition',
  'Ark Deluxe Edition - PS5',
  'Nintendo Switch Console and mug',
  'Network switch for PS5',
  'Wi-Fi extender',
  'PC replacement parts',
  '',
])('"%s" is no gaming gift', (title) => expect(classifyGamingProduct({ title })).toBeNull())

// With the family given, the edition alone is enough; adding 'Xbox One' changes the evidence,
// since the platform check comes first.
test('the family tells an edition of a game from other editions', () => {
  const title = 'Star Farmer Deluxe Edition'
  expect(classifyGamingProduct({ title, family: 'gaming' })?.evidence).toBe('gaming-family software edition')
  expect(classifyGamingProduct({ title: `${title} Xbox One`, family: 'gaming' })?.evidence).toBe(
    'platform-specific game title',
  )
})

// padEnd makes exactly 350 characters, the longest title accepted; one more gives null even though
// 'Gamepad' still opens it.
test('a title is read up to 350 characters', () => {
  const title = 'Gamepad '.padEnd(350, 'x')
  expect(classifyGamingProduct({ title })?.group).toBe('controllers-input')
  expect(classifyGamingProduct({ title: `${title}x` })).toBeNull()
})

// The two Anbernic rows show that the model must be digits after RG: 556 passes, 35XX doesn't.
test.each([
  ['Sony PlayStation 5 Slim Digital Edition Console', true],
  ['Nintendo Switch Console', true],
  ['Nintendo Switch Console with Case', false],
  ['Xbox Series X Console Edition', false],
  ['Anbernic RG556', true],
  ['Anbernic RG35XX', false],
  ['Game for Steam Deck', false],
])('"%s" is a console: %s', (title, expected) => expect(isConsoleTitle(title)).toBe(expected))

// toEqual also checks the order, so 'switch-2' precedes 'switch' although the title names them the
// other way round.
test.each([
  ['Case for Nintendo Switch and Switch 2', ['switch-2', 'switch']],
  ['Star Farmer Switch', ['switch']],
  ['Star Farmer Switch (CIAB)', ['switch']],
  ['Star Farmer-Switch 2', ['switch-2']],
  ['Nintendo Switch 2', ['switch-2']],
  ['Nintendo Switch 256GB card', ['switch']],
  ['Joy-Con 2', ['switch-2']],
  ['Headset for PC gaming, PS5 and Series S/X', ['ps5', 'xbox-series', 'pc']],
])('"%s" names %s', (title, platforms) => expect(detectGamingPlatforms(title)).toEqual(platforms))
