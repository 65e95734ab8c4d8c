/*
 * Derives favourite brands and interests from gifts that were bought and got a positive reaction.
 * Names and brands are cleaned, each gift is sorted into one family at most, and the family's
 * label becomes the interest. Repeats go before the lists are cut, so they use up no places.
 */
import { hasPositiveReaction } from '~/app/planning/journey/gift-reaction'
import type { Item } from '~/app/planning/records'
import { detectGiftFamily, type GiftFamily } from '../categories/gift-family'
import { uniqueIgnoringCase } from '../words/preference-list'
import { cleanText } from '../words/search-tokens'

/**
 * The `Record` type demands a label for each family, so a new family doesn't compile without one.
 * Families may share a label, as 'Sport & outdoors' shows, and then count as one interest.
 */
const INTEREST_LABELS: Record<GiftFamily, string> = {
  book: 'Books & reading',
  gaming: 'Gaming',
  technology: 'Tech',
  sports_fitness: 'Sport & outdoors',
  music: 'Music',
  arts_crafts: 'Arts & crafts',
  beauty: 'Beauty',
  fashion: 'Fashion',
  food_cooking: 'Food & cooking',
  gardening: 'Gardening',
  diy: 'DIY',
  motoring: 'Cars & motoring',
  travel: 'Travel',
  outdoors: 'Sport & outdoors',
  pets: 'Animals',
  photography: 'Photography',
  home: 'Home',
  wellness: 'Wellness',
  toys: 'Toys',
  experience: 'Experiences',
  collectibles: 'Collecting',
}

/** What the gifts that went down well say about a person. */
export function learnedGiftSignals(gifts: readonly Pick<Item, 'name' | 'brand' | 'status' | 'tags'>[]) {
  const loved = gifts
    .filter((gift) => gift.status === 'bought' && hasPositiveReaction(gift))
    .map(({ name, brand }) => ({ name: cleanText(name, 180), brand: cleanText(brand, 120) }))
  // A gift without a family adds no interest, but its brand still counts.
  const families = loved.map(({ name, brand }) => detectGiftFamily(`${name} ${brand}`, true))
  return {
    brands: uniqueIgnoringCase(loved.map(({ brand }) => brand).filter(Boolean)).slice(0, 6),
    interests: uniqueIgnoringCase(
      families.flatMap((family) => (family ? INTEREST_LABELS[family] : [])),
    ).slice(0, 3),
  }
}
