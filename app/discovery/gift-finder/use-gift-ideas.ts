/*
 * Offers ideas to search for, taken from the search context until a language model is asked for
 * its own. `askAi` sends the person, occasion and current choices to the server and keeps the
 * answer under the signature of those choices. A change of signature therefore brings back the
 * context's ideas and makes a late answer count for nothing.
 */
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { toast } from '~/app/ui/notices/toast'
import type { GiftConcept } from '../people/profile-search-concepts'
import type { Refinements, SearchContext } from './search-context'
import { useLatestRequest } from './use-latest-request'
import { useStateFor } from './use-state-for'

interface Ideas {
  /** The language model's; none until somebody asks for them. */
  concepts: GiftConcept[]
  message: string
  isLoading: boolean
}

const notAsked: Ideas = { concepts: [], message: '', isLoading: false }

interface IdeasFor {
  person: Room | null
  occasion: PlanningMode
  refinements: Refinements
  context: SearchContext
  signature: string
}

/** Ideas to search for: those that the profile gives, or on request a language model's. */
export function useGiftIdeas({ person, occasion, refinements, context, signature }: IdeasFor) {
  const [ideas, change] = useStateFor(signature, notAsked)
  const requests = useLatestRequest(signature)

  async function askAi() {
    if (!person) return
    // Taken before the first wait, so that a second press or a change of choices in the meantime
    // outdates this request.
    const isCurrent = requests.start()
    change((now) => ({ ...now, message: '', isLoading: true }))
    try {
      // Inside the `try`, so that a server part that can't be loaded ends like a failed request.
      const { recommendGifts } = await import('../products/recommendations.functions')
      const { ok, concepts, message, error } = await recommendGifts({
        data: {
          roomId: person.id,
          occasion,
          budgetMax: context.budget.max,
          age: context.ageLabel,
          animal: context.animal,
          childAge: context.childAge,
          temporaryInterests: refinements.interests,
          giftTypes: refinements.giftKinds,
          useAi: true,
        },
      })
      if (!isCurrent()) return
      if (!ok && error) toast.error(error)
      // A refusal keeps the ideas of an earlier answer and changes only the message.
      change((now) => ({
        concepts: ok ? concepts : now.concepts,
        message: message || error || '',
        isLoading: false,
      }))
    } catch (error) {
      console.warn('No ideas by the language model:', error)
      const message = 'AI ideas are unavailable, so the current gift-preference ideas are shown instead.'
      // Goes back to no ideas of the model's, which makes the fallback below show the context's,
      // as the message says.
      if (isCurrent()) change(() => ({ ...notAsked, message }))
    }
  }

  return { ...ideas, concepts: ideas.concepts.length > 0 ? ideas.concepts : context.concepts, askAi }
}
