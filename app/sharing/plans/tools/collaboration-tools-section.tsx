/*
 * Draws the part of a shared plan in which gifts are added or suggested and pending suggestions
 * are reviewed. The section remembers whether it is open, and only while it is does the loading
 * hook get a permission level to load for. The recipients it loads supply the default for a new
 * gift, and its `reload` runs after a gift is sent or a suggestion reviewed, which keeps the list
 * of suggestions current.
 */
import { useLocation } from '@tanstack/react-router'
import { useId, useState } from 'react'
import { Button } from '~/app/ui/button'
import { shownLater } from '~/app/ui/shown-later'
import { canCorrect } from '../gift/tasks-to-do'
import { type PlanAddress, suggestionsAnchor } from '../plan-address'
import type { SharedPlanGift } from '../shared-plan'
import { useCollaborationTools } from './use-collaboration-tools'
import { useNewGift } from './use-new-gift'
import './collaboration-tools.css'

/**
 * Dynamic imports keep both parts out of the code that the closed section needs.
 */
const NewGiftForm = shownLater(async () => (await import('./new-gift-form')).NewGiftForm)
const PendingSuggestions = shownLater(async () => (await import('./pending-suggestions')).PendingSuggestions)

export interface CollaborationToolsSectionProps {
  address: PlanAddress
  permissionLevel: string
  /** The plan's owner may take that back while something is being typed. */
  mayAdd: boolean
  visibleGifts: readonly SharedPlanGift[]
  onChanged: () => Promise<unknown>
}

/** Brings new gifts into a shared plan: as a suggestion, or at once for those who may edit it. */
export function CollaborationToolsSection(props: CollaborationToolsSectionProps) {
  const { address, permissionLevel, mayAdd } = props
  const isAskedFor = useLocation({ select: ({ hash }) => hash === suggestionsAnchor })
  // The hash counts only as the initial state: an address with the suggestions anchor opens the
  // section on arrival, but a later change of the hash neither opens nor closes it.
  const [isOpen, setOpen] = useState(isAskedFor)
  const titleId = useId()
  // Null stands for closed and keeps the hook from loading. If the first load fails, `recipients`
  // stays undefined and not empty, so the form appears without options and with its button
  // disabled, and nothing claims that the plan has nobody to choose.
  const tools = useCollaborationTools(address, isOpen ? permissionLevel : null)
  const isEditor = canCorrect(permissionLevel)
  // Called here and not in the form, because closing the section unmounts the form and would take
  // the typed entries with it.
  const newGift = useNewGift(props, isEditor, tools.recipients?.[0]?.roomId, tools.reload)

  // The wording follows the permission level alone. When `mayAdd` turns false the texts stay as
  // they are, and the form shows the notice.
  const { eyebrow, title, text, open } = isEditor ? forEditors : forOthers
  return (
    <section id={suggestionsAnchor} aria-labelledby={titleId} className="collaboration-tools">
      <div>
        <p className="text-eyebrow uppercase">{eyebrow}</p>
        <h2 id={titleId} className="font-display text-section">
          {title}
        </h2>
      </div>
      <Button variant="outline" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {isOpen ? 'Close' : open}
      </Button>
      <p>{text}</p>
      {isOpen && (
        <div>
          {tools.isLoading ? (
            <p role="status" className="loading-tools">
              <span className="busy-ring" />
              Loading…
            </p>
          ) : tools.recipients?.length === 0 ? (
            <p>
              {address.planKind === 'birthdays'
                ? 'Nobody in this plan has a birthday saved yet. Its owner can add one to their profile.'
                : 'Nobody in this plan can be chosen yet. Its owner can add people.'}
            </p>
          ) : (
            <NewGiftForm
              gift={newGift}
              isEditor={isEditor}
              mayAdd={mayAdd}
              recipients={tools.recipients ?? []}
            />
          )}
          <PendingSuggestions
            {...props}
            isEditor={isEditor && mayAdd}
            suggestions={tools.suggestions}
            onReviewed={tools.reload}
          />
        </div>
      )}
    </section>
  )
}

const forOthers = {
  eyebrow: 'Collaborate',
  title: 'Suggest a gift',
  text: 'Your idea stays a suggestion until someone with Edit gifts accepts it. It does not affect totals or tasks while pending.',
  open: 'Suggest',
}

const forEditors = {
  eyebrow: 'Gift planning',
  title: 'Add gifts and review suggestions',
  text: 'Edits affect this shared plan only. Pending suggestions do nothing until you accept them.',
  open: 'Open',
}
