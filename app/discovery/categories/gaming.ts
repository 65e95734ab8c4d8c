/*
 * Sorts a title filed under games and tech into a gaming group, with its platforms and the
 * evidence for the choice, or answers null. classifyGamingProduct first drops unusable titles and
 * other goods, then settles device accessories, then tries the equipment rules, and last asks
 * gameEvidence about software. Each stage relies on the earlier ones having taken their titles
 * out, so moving one changes results. The family matters only in the last stage.
 */
import { eitherOf, openingWords, wordList } from '../words/word-list'
import { isConsoleTitle } from './console-title'
import { detectGamingPlatforms, type GamingPlatform } from './gaming-platforms'
import type { GAMING_GROUPS } from './subcategories'
import { anyOf, firstRuleFor } from './word-rules'

/**
 * The ids come through a type-only import, so subcategories isn't loaded at run time on this
 * module's account.
 */
type GamingGroup = (typeof GAMING_GROUPS)[number]['id']

interface GamingClassification {
  group: GamingGroup
  platforms: GamingPlatform[]
  evidence: string
}

/** Network gear and spare parts, which feeds file beside games. */
export const NON_GIFT_TECH_PATTERN = wordList(`
  cctv, surveillance, security camera(s), wi~fi camera(s), pan~tilt camera(s), video doorbell(s)
  wi~fi [booster|extender|repeater](s), [wi~fi|wireless|network|broadband] router(s), range extender(s)
  network switch(es), server rack(s), printer ink, toner
  [laptop|notebook|computer|pc] (spare |replacement )part(s)
  [spare|replacement] [laptop|notebook|computer|pc] part(s)
`)

/**
 * The first row keeps electrical switches from passing for the console: 'Wall switch' ends in the
 * very word that platform detection accepts there.
 */
const otherGoods = wordList(`
  [network|ethernet|kvm|smart light|wall|circuit] switch, proximity card(s), [print|printer] toner
  photo·frame(s), picture·frame(s), duvet·cover(s), pillow·case(s), t-shirt(s), hoodie(s), jumper(s), mug(s)
  keyring(s), wall·art, poster(s), sticker(s), cosmetic, shower·steamer(s), board·game(s), jigsaw(s), puzzle(s)
  plush, plushies, soft toy(s), action figure(s), figurine(s), christmas decoration(s), ornament(s)
`)
/**
 * Refuses an edition whose whole name before it is one word of up to three characters: 'Ark Deluxe
 * Edition' matches, 'Star Farmer Deluxe Edition' doesn't. Neither a platform nor the gaming family
 * can overrule this.
 */
const shortEdition = new RegExp(
  String.raw`^\S{1,3}\s+${eitherOf("[standard|deluxe|ultimate|gold|special|collector(')(s)] edition")}\b`,
  'i',
)

const deviceAccessories = wordList(`
  carrying case(s), protective case(s), head strap(s), screen protector(s), [charging|cooling] [dock|stand](s)
`)
/**
 * Lets a title skip the accessory check when the case or dock may merely come along with a
 * console.
 */
const wholeConsole = wordList('console, bundle(d)')

/**
 * Used twice: it decides which device accessories are specific enough to keep, and it is the last
 * equipment rule for titles that never met the accessory check.
 */
const storagePowerComfort = wordList(`
  gaming [chair(s)|desk(s)|furniture], racing (style )gaming chair(s), gaming cockpit(s)
  [controller|console|handheld|joy-con] charging [station|dock|stand](s)
  [ps5|xbox|switch·2|steam·deck|rog·ally|legion·go] [carrying case|protective case|charging dock|cooling stand](s)
  [ps5|xbox|switch·2|steam·deck|rog·ally|legion·go] ssd storage
  micro·sd·express, xbox expansion card(s), ps5 nvme, ps5 ssd
  [meta·quest(·3|·3s)|steam·deck(·oled)|rog·ally|legion·go] [head strap|protective case|carrying case](s)
  gaming desk accessories
`)

/**
 * The first matching rule wins, so narrow rules stand above wide ones. A sim racing wheel stand
 * counts as furniture before 'sim racing' can make it input equipment, and a gaming desk mat
 * counts as input equipment before 'gaming desk' can make it furniture.
 */
const equipment: { group: GamingGroup; reason: string; words: { test: (title: string) => boolean } }[] = [
  {
    group: 'gaming-hardware',
    reason: 'identifiable gaming hardware',
    words: anyOf(
      { test: isConsoleTitle },
      wordList(`
        meta·quest·3(s), oculus·quest, playstation·vr·2, ps·vr·2, vr headset(s), vr glasses
        mixed reality headset(s)
        steam·deck, rog·(xbox·)ally, legion·go, playstation·portal, evercade·[exp|vs|alpha]
        retro handheld (gaming·)console
        gaming [laptop|notebook|pc|desktop|computer|tower|rig](s)
        [laptop|desktop|pc](s) {45} [geforce·rtx|radeon·rx]
      `),
      /\b(?:rtx|radeon\s*rx)\s*\d{3,4}.{0,45}\b(?:laptop|desktop|pc)s?\b/i,
    ),
  },
  {
    group: 'storage-power-comfort',
    reason: 'specific gaming furniture',
    words: anyOf(
      openingWords('Arozzi Vernazza, Arozzi Avanti'),
      wordList(`
        sim racing (wheel )stand(s), racing wheel stand(s), racing simulator cockpit(s), sim racing cockpit(s)
      `),
    ),
  },
  {
    group: 'controllers-input',
    reason: 'specific gaming input equipment',
    words: wordList(`
      dualsense, dualshock, joy-con, gamepad(s), wireless (game·)controller(s), gaming controller(s)
      xbox (elite·)(wireless·)controller(s), racing wheel(s), steering wheel(s), sim racing, force-feedback
      pedal set(s), flight stick(s), hotas, fight·stick(s), arcade·stick(s)
      gaming (mechanical |rgb |wireless |wired )[keyboard(s)|mice|mouse], mechanical gaming keyboard(s)
      e-sports [keyboard(s)|mice|mouse], gaming mat(s), gaming desk·mat(s), gaming mouse·pad(s)
    `),
  },
  {
    group: 'audio-visual',
    reason: 'specific gaming audio or visual equipment',
    words: wordList(`
      gaming [headset|headphone|monitor|display|microphone|webcam](s), streaming [microphone|webcam|camera](s)
      capture·card(s), elgato stream·deck, macro·keypad(s), [144|165|180|240|360|500]·hz (gaming·)monitor(s)
    `),
  },
  {
    group: 'storage-power-comfort',
    reason: 'specific gaming storage, charging or furniture',
    words: storagePowerComfort,
  },
]

/**
 * These phrases suffice by themselves, with no platform or family needed.
 */
const gameContent = wordList(`
  video·game(s), game card(s), game cartridge(s), game disc(s), game software, game download·code(s)
  digital (deluxe )[game|download|code], download code in box, ciab, game key, game pass, playstation plus
  playstation store [credit|card|voucher], nintendo eshop, xbox gift card(s), xbox live gold
  steam gift card(s), steam wallet code(s)
`)
/**
 * Too general to prove a game, so gameEvidence trusts them only together with a platform and the
 * gaming family.
 */
const softwareWords = wordList('digital·code, download, software, edition, game, cartridge')
const editions = wordList(`
  [standard|deluxe|ultimate|collector(')(s)|complete|gold|anniversary|limited|special] edition
`)
/**
 * Needs a space before the dash, as in 'Star Farmer – PS5'. Nothing ties it to the end of the
 * title, so 'Star Farmer - PS5 Edition' matches too.
 */
const platformSuffix = new RegExp(
  String.raw`\s[-–]\s*(?:${eitherOf(`
    ps4, ps5, playstation·4, playstation·5, (nintendo·)switch, switch·2, xbox·one, xbox·series
  `)})\b`,
  'i',
)
const soldElsewhere = anyOf(
  /€/,
  wordList('german, deutsches, us account, turkish, non-uk account, eu account, region-locked'),
)

/** Where something filed under games and tech belongs, or null if gamers wouldn't call it a gift. */
export function classifyGamingProduct(product: {
  title: string
  family?: string | null
}): GamingClassification | null {
  const title = product.title.trim()
  // The length is measured after trimming, so spaces around a title don't count towards the 350.
  if (!title || title.length > 350) return null
  // Runs before all the positive rules, so one foreign item spoils a mixed title: 'Nintendo Switch
  // Console and mug' gives null.
  if (NON_GIFT_TECH_PATTERN.test(title) || otherGoods.test(title) || shortEdition.test(title)) return null

  const platforms = detectGamingPlatforms(title)
  // Must precede the equipment rules: those list 'steam·deck' as hardware, so 'Steam Deck carrying
  // case' would otherwise be filed as a device. An accessory that names no listed device, such as
  // 'Carrying case for headphones', ends here with null.
  if (deviceAccessories.test(title) && !wholeConsole.test(title)) {
    const evidence = 'gaming device storage or protective accessory'
    return storagePowerComfort.test(title) ? { group: 'storage-power-comfort', platforms, evidence } : null
  }
  const found = firstRuleFor(title, equipment)
  if (found) return { group: found.group, platforms, evidence: found.reason }
  const evidence = gameEvidence(title, platforms.length > 0, product.family === 'gaming')
  return evidence ? { group: 'games-digital', platforms, evidence } : null
}

/**
 * Answers with the evidence for software, or null. The foreign-market test comes first, so 'Steam
 * gift card €20' is refused although gameContent lists Steam gift cards; with £20 it passes.
 */
function gameEvidence(title: string, hasPlatform: boolean, isGaming: boolean) {
  if (soldElsewhere.test(title)) return null
  if (gameContent.test(title)) return 'identified gaming software or UK content'
  const namesPlatformLast = platformSuffix.test(title)
  // A platform after a dash is enough by itself; named anywhere else, it needs the gaming family
  // and a software word, as in 'Star Farmer Deluxe Edition Xbox One'.
  if (hasPlatform && (namesPlatformLast || (isGaming && softwareWords.test(title)))) {
    return 'platform-specific game title'
  }
  return isGaming && editions.test(title) ? 'gaming-family software edition' : null
}
