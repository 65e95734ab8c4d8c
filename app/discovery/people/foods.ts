/*
 * Decides from the words of a text whether it may hold a food that somebody avoids. A food's name
 * leads to its group, the group to a set of words that give it away, and the text's words are
 * looked up there in singular form. A text that calls itself free of the food is let through
 * first.
 */
import { plainWords, singularise } from '../words/search-tokens'
import { eitherOf } from '../words/word-list'

/** One and many: "cookies" is "cooky" to the common rule. */
const words = (text: string) =>
  new Set(
    text
      .trim()
      .split(/\s+/)
      .flatMap((word) => [singularise(word), singularise(`${word}s`)]),
  )

/**
 * Goes into the dairy, gluten and egg sets, so a word added here counts against all three.
 */
const baked = `
  biscuit cookie shortbread cake cupcake brownie gingerbread waffle pancake pastry pie panettone stollen
`
const nuts = words(`
  nut peanut almond hazelnut walnut cashew pecan pistachio macadamia praline marzipan nougat frangipane nutella ferrero gianduja
  baklava brittle satay amaretti amaretto florentine snickers halva turron kinder muesli granola
`)
const dairy = words(`
  dairy milk lactose cheese cheddar stilton brie butter buttery yoghurt yogurt cream custard fudge toffee caramel butterscotch
  chocolate truffle praline latte whey ${baked}
`)
const gluten = words(`
  gluten wheat barley rye bread wafer pasta noodle flour pretzel beer ale sourdough ${baked}
`)
/**
 * Also poured into the fish set below, but not the other way round: avoiding fish rules out
 * prawns, while avoiding prawns leaves salmon alone.
 */
const shellfish = words('shellfish seafood prawn lobster crab oyster mussel langoustine')

/** What holds foods that many can't eat. By each of its names, people mean all of it. */
const FOODS: [names: string, holding: Set<string>][] = [
  ['nut treenut peanut almond hazelnut walnut cashew pecan pistachio', nuts],
  ['dairy milk lactose cmpa', dairy],
  ['gluten wheat coeliac celiac', gluten],
  ['egg', words(`egg meringue mayonnaise custard ${baked}`)],
  ['fish seafood', new Set([...shellfish, ...words('fish salmon tuna anchovy sardine mackerel caviar')])],
  ['shellfish prawn crab', shellfish],
  ['sesame', words('sesame tahini hummus halva')],
  ['soya soy', words('soya soy tofu')],
  ['gelatine gelatin', words('gelatine gelatin haribo marshmallow gummy jelly')],
]

/**
 * The first row with the name wins, and only whole names count. "seafood" therefore means the fish
 * row, though the shellfish set holds that word too.
 */
const foodNamed = (word: string) => FOODS.find(([names]) => names.split(' ').includes(word))

/**
 * True for names of a group, not for what holds it: "almond" is one, "praline" is none. Expects
 * one lower-case word in the singular.
 */
export const isFood = (word: string) => foodNamed(word) !== undefined

/** Whether a text speaks of what holds such food: "praline" of nuts, but no "nut-free praline". */
export function mayHold(text: string, food: string) {
  // A food without a row stands for itself: its own name is then the only word looked for.
  const [names = food, holding = new Set([food])] = foodNamed(food) ?? []
  // The names are joined with commas because eitherOf takes such a list. "Vegan" clears the dairy
  // and egg rows alone, since a vegan thing may well hold nuts or gluten.
  const isWithout =
    new RegExp(`\\b(?:${eitherOf(names.replaceAll(' ', ','))})s?[\\s-]free\\b`, 'i').test(text) ||
    (/dairy|egg/.test(names) && /\bvegan\b/i.test(text))
  return !isWithout && plainWords(text).some((word) => holding.has(singularise(word)))
}
