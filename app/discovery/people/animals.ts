import { wordsOf } from '../kinds-of-gift/names'

/** Pets, with all that shops and people call them. */
const NAMES = {
  dog: 'dog puppy pup doggy',
  cat: 'cat kitten kitty',
  rabbit: 'rabbit bunny',
  guineaPig: 'guinea',
  hamster: 'hamster gerbil mouse',
  horse: 'horse pony',
  bird: 'bird parrot budgie cockatiel canary',
  fish: 'fish goldfish aquarium',
  tortoise: 'tortoise turtle reptile',
  pet: 'pet',
} as const

export type Animal = keyof typeof NAMES
export const ANIMALS = Object.keys(NAMES) as [Animal, ...Animal[]]

export const namesOf = (animal: Animal) => wordsOf(NAMES[animal])

/** What names a pet of another kind. */
export const namesOfOthers = (names: string[]) =>
  ANIMALS.filter((animal) => animal !== 'pet')
    .flatMap(namesOf)
    .filter((name) => !names.includes(name))

/** "Dog", "Ellie's pony" and "our cat" are pets; a "dog sitter" is none. */
export function animalIn(relationship: string | null | undefined): Animal | null {
  const last = wordsOf(
    (relationship ?? '').replace(/\(.*?\)/g, '').replace(/\bguinea pigs?\b/gi, 'guinea'),
  ).at(-1)
  return ANIMALS.find((animal) => last && namesOf(animal).includes(last)) ?? null
}
