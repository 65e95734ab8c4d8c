/*
 * Lists, in order, the wordings that mark a title filed under toys as something else or as a bulk
 * pack. Each rule pairs a status and a reason with a test, and some carry an exception under
 * `unless` that keeps real toys from being caught. Party novelties and classroom packs get the
 * status filler, everything else unrelated. The helpers above the list build the tests that a
 * plain word list can't express: a minimum pack size, and a building brand that isn't on mere
 * merchandise.
 */
import { eitherOf, wordList } from '../words/word-list'
import { allOf, anyOf, type GiftClassification, type TitleTest, type WordRule } from './word-rules'

/**
 * The pattern must capture the number as its first group and must not be global, since exec on a
 * global pattern would carry its position over from one title to the next.
 */
const atLeast = (count: number, packs: RegExp): TitleTest => ({
  // The limit itself counts, so with 4 a "pack of 4" passes and a "pack of 3" doesn't. Without a
  // match the value is undefined, Number makes it NaN, and the comparison is false. Only the first
  // pack in the title is read: "pack of 2, pack of 12" counts as 2.
  test: (title) => Number(packs.exec(title)?.[1]) >= count,
})

const buildingBrands = wordList('lego, playmobil, duplo, mega·blok(s)')
/**
 * These keep the brand from rescuing its merchandise. The list has LEGO wordings only; for the
 * other brands the name alone decides.
 */
const buildingBrandGoods = wordList(`
  lego·gift·card(s), lego·book(s), lego·ebook(s), lego·t-shirt(s), lego·mug(s), lego video game(s)
`)
/**
 * Used as an exception by the rules for accessories, clothing, household goods and soft
 * furnishings. A LEGO keyring therefore gets past character-accessory, while a LEGO mug is still
 * caught as household goods and a LEGO t-shirt as clothing. Rules without this exception, such as
 * those for books or storage boxes, apply to building brands as to any other title.
 */
const buildingToy: TitleTest = {
  test: (title) => buildingBrands.test(title) && !buildingBrandGoods.test(title),
}
/**
 * The clothing rule lists "beanie", which would throw out these plush toys by their name. The rule
 * for bags and clothing makes the same exception, but the one for soft furnishings doesn't, so a
 * Beanie Boo cushion is still refused there.
 */
const beanieBoos = wordList('beanie·boo(s), beanie·hat·bear·plush')

/** What feeds file under toys though it is none, or is a bulk pack. The first rule that holds decides. */
export const noToys: (WordRule & { status: GiftClassification['status'] })[] = [
  {
    status: 'unrelated',
    reason: 'adult-merchandise',
    words: wordList(`
      sex·toy(s), adult·toy(s), adult·novelties, anal·plug(s), butt·plug(s), dildo(s), vibrator(s)
      masturbator(s), bondage, intimate·toy(s), erotic·toy(s)
    `),
  },
  {
    status: 'unrelated',
    reason: 'media-or-voucher',
    words: anyOf(
      wordList(`
        gift·card(s), gift·voucher(s), digital·[code|download|game](s), game·key(s), e-book(s), audiobook(s)
        film·dvd(s), blu-ray(s), [ps4|ps5|xbox one|xbox series|nintendo switch] [game|code|edition](s)
        for [nintendo switch|ps4|ps5|xbox]
      `),
      new RegExp(String.raw`\b${eitherOf('[game|edition](s)')}\s*[-–]\s*(?:ps4|ps5|switch|xbox)\b`, 'i'),
      /\(\s*cib\s*\)\s*[-–]?\s*(?:switch|ps4|ps5|xbox)/i,
    ),
  },
  {
    status: 'unrelated',
    reason: 'book-not-toy',
    words: wordList(`
      book(s), booklet(s), notebook(s), workbook(s), manual(s), paperback(s), hardback(s), novel(s)
      reading·guide(s), puzzle·stories, [activity|puzzle|colouring|dot·to·dot|sticker|lego]·book(s)
      book·collection(s)
    `),
    unless: wordList('book(s)·[and|&]·jigsaw(s), jigsaw(s)·[and|&]·book(s)'),
  },
  {
    status: 'unrelated',
    reason: 'not-an-actual-toy',
    words: wordList(`
      storage [box(es)|basket(s)|cabinet(s)|jar(s)|bin(s)], shoe·lace(s), clothes only
      doll(s)·[clothes|clothing|outfit(s)|accessories], doll·[bag|keyring|pendant](s), photo·album(s)
      picture·album(s), jewel[le|e]ry, necklace(s), pendant(s), bracelet(s), wristband(s), headband(s)
      sweatshirt(s), tracksuit(s), sportswear, bathrobe(s), jumpsuit(s), earring(s), ring(s) for women
      fleece·robe(s), fleece·coat(s), clothing accessories, carrying·case(s), car·case(s)
    `),
    unless: wordList('make your own, bracelet making, craft kit'),
  },
  {
    status: 'unrelated',
    reason: 'bag-or-clothing',
    words: wordList(`
      ear·muff(s), ear·protection, ear·bag(s), ear·cap(s), sleeping·bag(s), kelly·bag(s), shoulder·bag(s)
      handbag(s), plush·bag(s), storage·[bag(s)|basket(s)|box(es)|container(s)], organi[s|z]er(s)
      hanging·door·storage
    `),
    unless: beanieBoos,
  },
  {
    status: 'unrelated',
    reason: 'merchandise-not-toy',
    words: wordList(`
      christmas stocking(s), present stocking(s), present sack(s), gift bag(s)
      hairdressing [practice|training] head(s), model head real human hair, mannequin head(s)
      doll collar [girl|dress], toy·story stocking(s), toy·story gift bag(s)
    `),
  },
  {
    status: 'unrelated',
    reason: 'pet-product',
    words: wordList(`
      dog [toy|bed|lead|collar](s), cat [toy|bed|collar](s), pet [toy(s)|bed(s)|accessories]
      chew·toy(s) for dog(s)
    `),
  },
  {
    status: 'unrelated',
    reason: 'toy-themed-storage',
    words: wordList(`
      toy storage, storage for toy(s), wallpaper(s), wall·decal(s), wall·sticker(s), rug(s), carpet(s)
    `),
  },
  {
    status: 'filler',
    reason: 'bulk-party-supplies',
    words: wordList(`
      party-bag·[filler|toy|favour|favor](s), party favo(u)r(s), pocket·money·toy(s), classroom·reward(s)
      classroom·prize(s), bulk party, goody·bag·filler(s), lucky·dip(s)
      pack of # [bouncy ball|snap-on bracelet|mini figure|mini toy|mini crayon|plastic bug|rubber duck](s)
      50 box(es) of [crayon|pencil](s)
    `),
  },
  {
    status: 'filler',
    reason: 'multipack-party-novelties',
    words: allOf(
      atLeast(4, /\bpack\s+of\s+(\d+)/i),
      wordList(`
        bendies, soft·&·sensory toy(s), stretchy, mini toy(s), small toy(s), maze game(s), rubber duck(s)
        bouncy ball(s), self-inking stamper(s), toy(s) assortment, finger rocket(s)
      `),
    ),
  },
  {
    status: 'filler',
    reason: 'bulk-classroom-craft-pack',
    words: allOf(
      atLeast(5, /\b(?:pack|box)\s+of\s+(\d+)/i),
      wordList(`
        craft·kit(s), decoration·kit(s), colour-in, bookmark(s), magnet(s), crayon(s), foam·decoration(s)
        classroom, party, prize(s), reward(s)
      `),
    ),
  },
  {
    status: 'unrelated',
    reason: 'display-statue',
    words: wordList(`
      premium·format·statue(s), display·statue(s), collector(s)·[statue|bust](s), resin·statue(s)
    `),
  },
  {
    status: 'unrelated',
    reason: 'character-accessory',
    words: wordList(`
      pencil·case(s), keyring(s), keychain(s), tote·bag(s), lunch·box(es), hot·water·bottle(s), backpack(s)
      phone·case(s), pouch(es), jewel[le|e]ry·[box(es)|case(s)]
    `),
    unless: buildingToy,
  },
  {
    status: 'unrelated',
    reason: 'apparel-or-furnishing',
    words: wordList(`
      women(')s·clothing, men(s)·clothing, clothing new, dress(es), hoodie(s), sweater(s), jumper(s), t-shirt(s)
      shirt(s), blouse(s), top(s), skirt(s), coat(s), jacket(s), slipper(s), shoe(s), trainer(s), sock(s)
      glove(s), pyjama(s), pajama(s), scarves, beanie(s), hat(s), trouser(s), legging(s), vest(s)
      pillowcase(s), duvet, duvet·cover(s), bed·[frame|sheet|set](s), mattress(es), sofa·blanket(s), throw(s)
      armchair(s), sofa(s), cushion·cover(s), hot·water·bottle(s), backpack(s), pencil·case(s), lunch·box(es)
    `),
    unless: anyOf(
      buildingToy,
      beanieBoos,
      wordList(`
        [soft·toy|plush·toy|stuffed·animal|teddy|teddies|doll] {30} [in|wearing] [pyjama(s)|pajama(s)|dress(es)|hat(s)]
      `),
    ),
  },
  {
    status: 'unrelated',
    reason: 'household-or-toiletry',
    words: wordList(`
      christmas [bauble|ornament|decoration|wreath](s), tree decoration(s), hanging [decoration|ornament](s)
      decorative [bauble|ornament|plate|vase](s), lamp(s), night·light(s), wall art, poster(s), photo·frame(s)
      picture·frame(s), phone case(s), screen protector(s), toothbrush(es), lipstick(s), mascara(s), skincare
      cosmetic(s), shampoo(s), conditioner(s), vitamin(s), supplement(s), cookware, teapot(s), mug(s)
      kitchen·appliance(s)
    `),
    unless: buildingToy,
  },
  {
    status: 'unrelated',
    reason: 'soft-furnishing',
    words: wordList('pillow(s), cushion(s), blanket(s)'),
    unless: anyOf(buildingToy, wordList('plush·toy(s), stuffed·animal(s), soft·toy(s)')),
  },
]
