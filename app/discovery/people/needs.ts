import { plainWords, singularise } from '../words/search-tokens'
import { wordList } from '../words/word-list'

const baked =
  'biscuit cookie shortbread cake cupcake brownie gingerbread waffle pancake pastry pie panettone stollen'
const milky = 'chocolate truffle fudge toffee caramel'
const foods = `food hamper sweet treat muesli granola ${milky} ${baked}`
const drinks =
  'alcohol whisky gin wine beer lager rum vodka tequila brandy liqueur champagne prosecco port sherry cocktail'
const meat = 'meat ham bacon pork salami chorizo jerky biltong pate steak gelatine marshmallow'
const hides = 'leather suede sheepskin cowhide nappa'
const leatherGoods = 'wallet purse belt handbag satchel briefcase shoe boot loafer brogue glove moccasin'
const wools = 'wool lambswool merino cashmere mohair alpaca tweed'
const woollens = 'jumper cardigan scarf throw blanket yarn'
const fabrics =
  'cotton canvas acrylic polyester nylon bamboo linen fleece recycled rubber silicone heated electric weighted'
const noGelatine = `${milky} ${baked} tea cheese`

/**
 * What people can't have, or what they are, by all its names | what holds it | what may hold it | what says that it
 * doesn't, besides "nut-free" and "without nuts" | what else such a thing may be made of.
 */
const NEEDS = `
  nut treenut peanut almond hazelnut walnut cashew pecan pistachio | macadamia praline marzipan nougat frangipane baklava brittle satay | ${foods} | |
  dairy milk lactose cmpa | cheese cheddar stilton brie yoghurt | food hamper treat ${milky} ${baked} | vegan, plant-based |
  gluten wheat coeliac celiac | barley rye bread pasta noodle flour pretzel beer ale | food hamper muesli granola ${baked} | |
  egg | meringue mayonnaise | food hamper ${baked} | vegan, plant-based |
  fish seafood | salmon tuna anchovy sardine caviar prawn lobster crab oyster | hamper | vegan, vegetarian |
  shellfish prawn crab | seafood lobster oyster mussel | hamper | vegan, vegetarian |
  sesame | tahini hummus halva | food hamper ${baked} | |
  soya soy | tofu | ${foods} | |
  sugar diabetic diabetes | jam honey | ${foods} | |
  alcohol alcoholic booze sober teetotal pregnant recovery halal muslim | ${drinks} licence spirit | hamper 35cl 50cl 70cl | halal, 0%, 0.0%, mocktail(s), ginger beer, root beer | tea
  pork kosher jewish halal muslim | ${meat} | hamper sweet | halal, kosher, vegan, vegetarian | ${noGelatine}
  vegetarian veggie gelatine meat | ${meat} | hamper sweet | vegetarian, veggie, vegan | ${noGelatine}
  vegan | ${meat} ${hides} ${wools} silk feather down goose beeswax honey cheese milk | ${foods} ${leatherGoods} ${woollens} | vegan, plant-based, faux | ${fabrics}
  leather suede | ${hides} | ${leatherGoods} | faux, vegan | ${fabrics}
  wool | ${wools} sheepskin | ${woollens} | | ${fabrics} leather
  feather down | goose | pillow duvet cushion | synthetic, vegan | ${fabrics}
  gun weapon shooting sword | nerf blaster soaker cutlass pistol rifle shooter | | |
  noisy noise loud | musical music sound drum karaoke whistle trumpet xylophone maracas recorder keyboard talking singing sings roaring crying walkie siren | | | headphone book
  scented scent fragrance fragranced unscented smell smelly migraine | perfume candle diffuser cologne incense lavender aftershave | bath soap beauty | unscented |
  gambler gambling casino betting | poker roulette bingo lottery scratchcard | | |
  caffeine | coffee espresso tea | | decaf, herbal, rooibos |
  latex rubber | balloon | | latex-free |
  epilepsy epileptic strobe flashing | disco | | |
  nickel | | jewellery necklace earring bracelet ring watch | hypoallergenic | gold silver titanium platinum
`
  .trim()
  .split('\n')
  .map((line) => {
    const [names = '', holding = '', possible = '', otherwise = '', others = ''] = line
      .split('|')
      .map((part) => part.trim())
    const any = `[${names.replaceAll(' ', '|')}](s)`
    return {
      id: names.split(' ')[0] ?? '',
      names: words(names),
      holding: words(`${names} ${holding}`),
      possible: words(possible),
      others: words(others),
      saysFree: wordList(
        `${any}-free, [no|non] (added )${any}, [without|free from|free of] {30} ${any}, ${otherwise}`,
      ),
    }
  })

/** One and many: "cookies" is "cooky" to the common rule. */
function words(text: string) {
  return new Set(
    text
      .split(/\s+/)
      .filter(Boolean)
      .flatMap((word) => [singularise(word), singularise(`${word}s`)]),
  )
}

/** Foods that are made of one thing, and what only speaks of food. */
const plain = words(
  'lemonade cordial juice kombucha tea coffee honey jam marmalade popcorn oil spice water reading cookware',
)

/** A waffle dressing gown, a toy cake, and the baker's own book. */
const noFood = words('fashion toy reading technology')
const bakedThings = words(`${baked} food`)

export const isNeed = (word: string) => NEEDS.some(({ names }) => names.has(word))

/** Whether a label tells: "nut", but no "noisy". */
export const isIngredient = (need: string) => idsOfNeed(need).some((id) => !PLAIN_TO_SEE.has(id))
const PLAIN_TO_SEE = new Set(['gun', 'noisy', 'gambler', 'epilepsy'])

/** Whether something isn't for who needs this: "praline" for nuts, and any chocolate that doesn't say that it is free of them. */
export const mayHold = (text: string, need: string) => needsAgainst(text).some(({ names }) => names.has(need))

/** The needs for which something isn't, each by its first name. What it is made of instead stands in its title. */
export const heldIn = (title: string, about: string) =>
  needsAgainst(`${title} ${about}`, title).map(({ id }) => id)

/** The same for a need by any of its names. */
export const idsOfNeed = (need: string) => NEEDS.filter(({ names }) => names.has(need)).map(({ id }) => id)

function needsAgainst(text: string, title = text) {
  const wordsIn = (said: string) => new Set(plainWords(said).map(singularise))
  const [said, titled] = [wordsIn(text), wordsIn(title)]
  const says = (words: Set<string>) => [...words].some((word) => said.has(word))
  const isPlain = says(plain)
  const isNoFood = says(noFood)
  return NEEDS.filter(
    ({ holding, possible, others, saysFree }) =>
      (says(holding) ||
        (![...others].some((word) => titled.has(word)) &&
          [...possible].some(
            (word) => said.has(word) && !(word === 'food' && isPlain) && !(isNoFood && bakedThings.has(word)),
          ))) &&
      !saysFree.test(text),
  )
}
