/*
 * Turns what is known of a person into one of three states, with the texts to show for it. The
 * evidence list is built first and goes out with each state, so a budget can be listed while the
 * state still asks for a clue. A missing name decides before the counts do, and only saved details
 * or learned signals lead to 'ready'.
 */
import { countOf } from '~/app/core/text/count-of'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'

interface KnownOfPerson {
  recipientName: string | null
  occasion: PlanningMode
  savedEvidenceCount: number
  learnedEvidenceCount: number
  budgetMax: number | null
}

interface ConciergeGuidance {
  state: 'choose-person' | 'add-clue' | 'ready'
  title: string
  summary: string
  nextStep: string
  evidence: { source: 'saved' | 'learned' | 'budget'; label: string }[]
}

/** Whether enough is known of a person to look for a gift, and what to do next. */
export function conciergeGuidance(known: KnownOfPerson): ConciergeGuidance {
  const { savedEvidenceCount: saved, learnedEvidenceCount: learned, budgetMax } = known
  // A name of spaces alone becomes an empty string here, and the check below treats it like null.
  const name = known.recipientName?.trim()
  const occasion = known.occasion === 'birthday' ? 'Birthday' : 'Christmas'
  const evidence: ConciergeGuidance['evidence'] = []
  if (saved > 0) evidence.push({ source: 'saved', label: `Saved profile · ${countOf(saved, 'detail')}` })
  if (learned > 0) {
    evidence.push({ source: 'learned', label: `Loved/Liked history · ${countOf(learned, 'signal')}` })
  }
  // A budget of null or 0 adds no line.
  if (budgetMax) evidence.push({ source: 'budget', label: `Budget · up to £${budgetMax}` })

  if (!name) {
    return {
      state: 'choose-person',
      title: 'Choose who you’re shopping for',
      summary: 'The concierge only personalises its guidance after you choose a person.',
      nextStep: 'Choose a person, then I’ll show which existing gift context can help.',
      evidence,
    }
  }
  // A count of 0 leaves `false` in the list, which the filter drops. With 2 saved and 0 learned
  // the joined text is "saved profile details"; with both above 0 the two are linked by "and". A
  // budget is no source here, so it can't lead to 'ready' by itself.
  const sources = [saved > 0 && 'saved profile details', learned > 0 && 'Loved/Liked gift history'].filter(
    Boolean,
  )
  if (sources.length === 0) {
    return {
      state: 'add-clue',
      title: 'Give me one clue',
      summary: `There isn’t any saved profile detail or Loved/Liked gift-history signal for ${name} yet.`,
      nextStep: `Open Gift Finder for ${name}, then add one temporary interest or gift type for this ${occasion} search.`,
      evidence,
    }
  }
  return {
    state: 'ready',
    title: 'I have enough to start',
    summary: `For ${name}’s ${occasion} search, the concierge can start from ${sources.join(' and ')} without creating any new profile data.`,
    nextStep: 'Open Gift Finder and review the existing recommendations before adding any extra refinements.',
    evidence,
  }
}
