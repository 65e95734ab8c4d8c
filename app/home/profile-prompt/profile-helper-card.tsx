/*
 * Shows one optional question about one person, with a link to that person's profile and a "Not
 * now" button. People and dismissals come from two queries, and the chooser turns them into at
 * most one prompt. "Not now" saves the dismissal, adds it to the cached list and then tells the
 * parent, in that order.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useId } from 'react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { choosePersonProfilePrompt, type ProfileHelperPrompt } from './choose-prompt'
import { dismissProfilePrompt, profilePromptDismissalsQuery } from './dismissals'

interface ProfileHelperCardProps {
  householdId: string
  /** "Not now" is saved: nothing else is asked until the next visit. */
  onAnswered: () => void
}

/** Asks for one missing detail about one person. */
export function ProfileHelperCard({ householdId, onAnswered }: ProfileHelperCardProps) {
  const titleId = useId()
  const queryClient = useQueryClient()
  const people = useQuery(roomsQueryOptions(householdId))
  const dismissals = useQuery(profilePromptDismissalsQuery(householdId))
  const [isHiding, once] = useOnce()
  // Both lists are needed before choosing: without the dismissals, a question already put aside
  // could appear for a moment. A failed query also shows nothing.
  if (!people.isSuccess || !dismissals.isSuccess) return null
  const prompt = choosePersonProfilePrompt(people.data, dismissals.data)
  // The prompt holds only the id and the name, while the avatar takes the whole record. Without a
  // prompt the id compared is undefined and nobody matches.
  const person = people.data.find(({ id }) => id === prompt?.roomId)
  if (!prompt || !person) return null

  // The cache and the parent are touched only after the save succeeded, so a failure leaves the
  // same question on screen to try again.
  async function hide({ roomId, key }: ProfileHelperPrompt) {
    try {
      await dismissProfilePrompt(householdId, roomId, key)
      // The next visit starts with what is known here.
      const { queryKey } = profilePromptDismissalsQuery(householdId)
      // If nothing is cached, `known` is undefined and is returned as it is, which leaves the
      // cache alone instead of starting a list with only this entry. The new one goes first,
      // matching the newest-first order of the query.
      queryClient.setQueryData(queryKey, (known) => known && [{ roomId, key }, ...known])
      onAnswered()
    } catch {
      toast.error("Couldn't hide this helper", { description: 'Try again in a moment.' })
    }
  }

  return (
    <section aria-labelledby={titleId} className="flex gap-3.5 pt-3 pb-1">
      <PersonAvatar room={person} />
      <div className="min-w-0 text-support text-muted-foreground">
        <p className="text-badge leading-4">OPTIONAL</p>
        <h3 id={titleId} className="text-gift font-bold text-foreground">
          {prompt.title}
        </h3>
        <p>{prompt.description}</p>
        <div className="flex flex-wrap items-center gap-x-6 text-small">
          <Link to="/person/$roomId" params={{ roomId: prompt.roomId }} className="text-link">
            {prompt.actionLabel}
          </Link>
          <Button
            variant="ghost"
            className="px-0"
            busy={isHiding && 'Hiding…'}
            onClick={() => once(() => hide(prompt))}
          >
            Not now
          </Button>
        </div>
      </div>
    </section>
  )
}
