import { fnv1a } from '~/app/core/text/fnv1a'
import './card-colours.css'

/** What a person's avatar and page can be tinted with. The colours themselves are in `card-colours.css`. */
export const CARD_COLOURS = [
  { value: 'sage', label: 'Sage' },
  { value: 'powder-blue', label: 'Powder blue' },
  { value: 'peach', label: 'Peach' },
  { value: 'lilac', label: 'Lilac' },
] as const

type CardColour = (typeof CARD_COLOURS)[number]['value']

export const isCardColour = (value: unknown): value is CardColour =>
  CARD_COLOURS.some((colour) => colour.value === value)

/** The colour that was chosen for a person, or one that stays theirs. */
export function resolveCardColour(stored: unknown, personId: string): CardColour {
  if (isCardColour(stored)) return stored
  return CARD_COLOURS[fnv1a(personId) % CARD_COLOURS.length]?.value ?? 'sage'
}
