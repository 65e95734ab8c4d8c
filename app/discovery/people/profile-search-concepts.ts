/*
 * Turns what is saved about a person into ideas to search for. The saved lists are split and
 * joined, freed of repeats, earlier gifts and dislikes, and cut short; the broad idea steps in
 * only when nothing survives that. The budget range is worked out once and put on each idea alike.
 */
import { splitPreferenceList, uniqueIgnoringCase } from '../words/preference-list'
import { cleanText } from '../words/search-tokens'
import { dislikeFinder } from './dislikes'

/** An idea to search for, from what is saved about a person or from the model. */
export interface GiftConcept {
  title: string
  reason: string
  searchQuery: string
  budgetMin: number | null
  budgetMax: number | null
  source: string
}

interface GiftPreferences {
  giftHints?: string | null
  interests?: string | null
  likes?: string | null
  favouriteBrands?: string | null
  dislikes?: string | null
  ageGroup?: string | null
  budget?: number | string | null
  previousGifts?: string[]
}

/** Where to start looking for somebody: up to eight of their likes, or one broad idea. */
export function profileSearchConcepts(person: GiftPreferences): GiftConcept[] {
  const { min: budgetMin, max: budgetMax } = conceptBudgetRange(person.budget)
  // Only a whole name that matches counts, in any case: having had a "red scarf" doesn't hold back
  // "scarf".
  const had = new Set(person.previousGifts?.map((name) => cleanText(name).toLowerCase()))
  const known = [person.giftHints, person.interests, person.likes, person.favouriteBrands]
  const isDisliked = dislikeFinder(person.dislikes, { isLike: true })
  // The cut comes after the filters, so a disliked idea takes none of the eight places.
  const ideas = uniqueIgnoringCase(known.flatMap(splitPreferenceList))
    .filter((idea) => !had.has(idea.toLowerCase()) && !isDisliked(idea))
    .slice(0, 8)
    .map((idea) => ({
      title: idea,
      reason: 'Based on the gift preferences saved for this person.',
      searchQuery: idea,
    }))
  const concepts = ideas.length > 0 ? ideas : [broadIdea(person.ageGroup)]
  return concepts.map((concept) => ({ ...concept, budgetMin, budgetMax, source: 'profile' }))
}

export function conceptBudgetRange(budget: unknown) {
  const pounds = typeof budget === 'string' || typeof budget === 'number' ? Number(budget) : 0
  if (!Number.isFinite(pounds) || pounds <= 0) return { min: null, max: null }
  // A budget of 50 gives 8 to 50, as 7.5 is rounded up; 0, "abc" or a missing one sets no limits.
  return { min: Math.round((pounds * 15) / 100), max: Math.round(pounds) }
}

function broadIdea(ageGroup: unknown) {
  // "young_adult" is searched for as "young adult".
  const age = cleanText(ageGroup, 50).replaceAll('_', ' ')
  return age
    ? {
        title: `Popular gifts for ${age}`,
        reason: 'A broad starting point using the saved age group only.',
        searchQuery: `popular gifts ${age}`,
      }
    : {
        title: 'Popular gift ideas',
        reason: 'A broad starting point until more likes or gift hints are added.',
        searchQuery: 'popular gifts',
      }
}
