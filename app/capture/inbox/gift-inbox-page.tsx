/*
 * Shows the saved ideas that have no person yet and lets somebody sort, edit or remove them. The
 * page reads the planning data once, filters the ideas out of it and hands both down, so the
 * figures, the tiles and the sheets work from the same data. Tiles only report what was pressed:
 * sorting sets an id that opens one sheet shared by the whole list, while editing and removing go
 * to the planning hooks. Nobody can sort until there is an active person to choose.
 */
import { Link } from '@tanstack/react-router'
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { useOpened } from '~/app/planning/forms/opened'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import { isGiftInboxItem } from '~/app/planning/gifts/stash-gift'
import { recipientNames } from '~/app/planning/people/recipient-names'
import { BackToPlan } from '~/app/planning/plans/back-to-plan'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { GiftInboxTile } from './gift-inbox-tile'

/**
 * The dynamic import keeps the sheet's code out of what the page loads at first. The second
 * function picks the prop `idea`, which is what changes when a tile asks to be sorted.
 */
const SortIdeaSheet = openedLater(
  async () => (await import('./sort-idea-sheet')).SortIdeaSheet,
  ({ idea }) => idea,
)

/** Ideas that were kept before anybody knew who they are for. */
export function GiftInboxPage() {
  const planning = usePlanning()
  const ideas = planning.stashItems.filter(isGiftInboxItem)
  // What the hook answers decides between the list and the empty notice, not `ideas.length`.
  // Swapping them unmounts `IdeasToSort`, and its chosen id and open sheets go with it. The call
  // has to stay above the return and outside conditions, as React needs hooks in the same order at
  // each drawing.
  const hasIdeas = !!useWhileTyping(ideas[0])
  return (
    <>
      <BackToPlan />
      <PageTitle eyebrow="Gift Inbox" title="Save it now. Sort it later.">
        Your captured ideas wait here until you are ready. Sort one to a person when it makes sense; the rest
        can stay put.
      </PageTitle>
      <Button asChild>
        <Link to="/quick-capture">
          <Plus />
          Capture another idea
        </Link>
      </Button>
      {planning.isLoading ? (
        <Loading label="Loading Gift Inbox">
          <Skeleton className="h-80" />
        </Loading>
      ) : (
        <>
          <Figures
            label="Gift Inbox summary"
            figures={{ 'Ideas to sort': ideas.length, 'People to choose from': planning.activeRooms.length }}
          />
          {hasIdeas ? <IdeasToSort ideas={ideas} planning={planning} /> : <EmptyInbox />}
        </>
      )}
    </>
  )
}

/**
 * Drawn only once loading is over, so that a slow start doesn't look like an empty inbox.
 */
const EmptyInbox = () => (
  <EmptyState missing="gifts" title="Your Gift Inbox is clear">
    <p>
      Anything you save without a person, including shared links and quick captures, will wait here until you
      are ready to sort it.
    </p>
    <Button asChild variant="outline">
      <Link to="/quick-capture">Capture an idea</Link>
    </Button>
  </EmptyState>
)

function IdeasToSort({ ideas, planning }: { ideas: Item[]; planning: PlanningView }) {
  // Holds the id and not the idea, so that the sheet is given the idea as it is in the latest
  // planning data.
  const [sortedId, sort] = useState<string | null>(null)
  const { remove } = useGiftSaving(planning.householdId)
  // The tiles share these sheets, which are drawn once below the list. The notice after an edit
  // depends on the status: "bought" gives "Moved to Gift Stash", all others "Gift updated".
  const sheets = useGiftSheets(planning, { words: { edited: whereItWent } })
  // The lookup finds nothing when no id is set, and also when the chosen idea has left the inbox
  // while its id is still set. The id is passed along with it because the lookup alone can't tell
  // these two apart.
  const sorted = useOpened(
    sortedId,
    ideas.find(({ id }) => id === sortedId),
  )
  // One answer for both the notice above the list and the buttons in the tiles, so a disabled
  // button comes with its reason.
  const canSort = planning.activeRooms.length > 0
  return (
    <Section title="Ready when you are">
      <p className="-mt-heading mb-heading text-small text-muted-foreground">
        {countOf(ideas.length, 'idea')} waiting to be sorted
      </p>
      {!canSort && <NobodyYet />}
      <ul className="square-gifts gap-y-section">
        {ideas.map((idea) => (
          <GiftInboxTile
            key={idea.id}
            item={idea}
            forWhom={recipientNames(idea, planning.rooms)}
            canSort={canSort}
            onSort={({ id }) => sort(id)}
            onEdit={sheets.edit}
            onDelete={(item) =>
              void remove(item, 'Removed from Gift Inbox', { failed: "Couldn't remove that gift" })
            }
          />
        ))}
      </ul>
      {sheets.shown}
      <SortIdeaSheet planning={planning} idea={sorted} onClose={() => sort(null)} />
    </Section>
  )
}

/** What is bought is no idea any more. */
const whereItWent = ({ status }: Item) => (status === 'bought' ? 'Moved to Gift Stash' : 'Gift updated')

/**
 * The link follows the planning mode read while drawing; every mode but "birthday" leads to
 * Christmas Home.
 */
const NobodyYet = () => (
  <div role="status" className="banner mb-heading" data-warning>
    <div>
      <p className="banner-title">Add a person before sorting</p>
      <p className="text-small">
        Your ideas are safe here. Add someone on Home, then come back when you are ready to choose who each
        idea is for.
      </p>
      <Button asChild variant="outline" className="mt-3">
        {getPlanningMode() === 'birthday' ? (
          <Link to="/birthdays">Go to Birthday Home</Link>
        ) : (
          <Link to="/christmas">Go to Christmas Home</Link>
        )}
      </Button>
    </div>
  </div>
)
