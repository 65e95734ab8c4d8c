import { plainWords, singularise } from '../words/search-tokens'
import { wordList } from '../words/word-list'

const baked =
  'biscuit cookie shortbread cake cupcake brownie gingerbread waffle pancake pastry pie panettone stollen'
const foods = `food hamper sweet treat chocolate truffle fudge toffee caramel muesli granola ${baked}`
const drinks =
  'alcohol whisky gin wine beer lager rum vodka tequila brandy liqueur champagne prosecco port sherry cocktail'
const meat = 'meat ham bacon pork salami chorizo jerky biltong pate steak gelatine'
const hides = 'leather suede sheepskin cowhide nappa'
const leatherGoods = 'wallet purse belt handbag satchel briefcase shoe boot loafer brogue glove moccasin'
const wools = 'wool lambswool merino cashmere mohair alpaca tweed'
const woollens = 'jumper cardigan scarf glove hat beanie sock throw blanket slipper yarn'
const fabrics = 'cotton canvas acrylic polyester nylon bamboo linen fleece recycled rubber silicone'
const noGelatine = `chocolate truffle fudge toffee ${baked}`

/**
 * What people can't have, or what they are, by all its names | what holds it | what may hold it | what says that it
 * doesn't, besides "nut-free" and "without nuts" | what else such a thing may be made of.
 */
const NEEDS = `
  nut treenut peanut almond hazelnut walnut cashew pecan pistachio | macadamia praline marzipan nougat frangipane baklava brittle satay | ${foods} | |
  dairy milk lactose cmpa | cheese cheddar stilton brie yoghurt | ${foods} | vegan, plant-based |
  gluten wheat coeliac celiac | barley rye bread pasta noodle flour pretzel beer ale | ${foods} | |
  egg | meringue mayonnaise | ${foods} | vegan, plant-based |
  fish seafood | salmon tuna anchovy sardine caviar prawn lobster crab oyster | hamper | vegan, vegetarian |
  shellfish prawn crab | seafood lobster oyster mussel | hamper | vegan, vegetarian |
  sesame | tahini hummus halva | ${foods} | |
  soya soy | tofu | ${foods} | |
  sugar diabetic diabetes | jam honey | ${foods} | |
  alcohol alcoholic booze sober teetotal pregnant | ${drinks} licence spirit | hamper | 0%, 0.0%, mocktail(s), ginger beer, root beer |
  halal muslim | ${drinks} ${meat} | hamper sweet | halal | ${noGelatine}
  pork kosher jewish | ${meat} | hamper sweet | kosher, vegan, vegetarian | ${noGelatine}
  vegetarian veggie gelatine | ${meat} | hamper sweet | vegetarian, veggie, vegan | ${noGelatine}
  vegan | ${meat} ${hides} ${wools} silk feather goose beeswax honey cheese milk | ${foods} ${leatherGoods} ${woollens} | vegan, plant-based, faux | ${fabrics}
  leather suede | ${hides} | ${leatherGoods} | faux, vegan | ${fabrics}
  wool | ${wools} | ${woollens} | | ${fabrics} leather
  feather down | goose | pillow duvet cushion | synthetic, vegan | ${fabrics}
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

export const isNeed = (word: string) => NEEDS.some(({ names }) => names.has(word))

/** Whether something isn't for who needs this: "praline" for nuts, and any chocolate that doesn't say that it is free of them. */
export const mayHold = (text: string, need: string) => needsAgainst(text).some(({ names }) => names.has(need))

/** The needs for which something isn't, each by its first name. */
export const heldIn = (text: string) => needsAgainst(text).map(({ id }) => id)

/** The same for a need by any of its names. */
export const idsOfNeed = (need: string) => NEEDS.filter(({ names }) => names.has(need)).map(({ id }) => id)

function needsAgainst(text: string) {
  const said = new Set(plainWords(text).map(singularise))
  const says = (words: Set<string>) => [...words].some((word) => said.has(word))
  const isPlain = says(plain)
  return NEEDS.filter(
    ({ holding, possible, others, saysFree }) =>
      (says(holding) ||
        (!says(others) && [...possible].some((word) => said.has(word) && !(word === 'food' && isPlain)))) &&
      !saysFree.test(text),
  )
}
