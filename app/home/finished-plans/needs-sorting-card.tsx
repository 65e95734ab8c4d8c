/*
 * Tells the household how many unbought gifts wait for a decision, in a row that opens the sheet
 * where they are sorted. Its query feeds both the count and the sheet, so each refresh after a
 * gift is sorted updates the two together.
 */
import { useQuery } from '@tanstack/react-query'
import { OpenedBy } from '~/app/ui/overlays/opened-by'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { LinkRow } from '~/app/ui/page/link-row'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { needsSortingQuery } from './finished-plans-queries'

const NeedsSortingSheet = openedLater(async () => (await import('./needs-sorting-sheet')).NeedsSortingSheet)

/** The gifts that nobody bought before their plan was over: each waits for somebody to decide. */
export function NeedsSortingCard({ householdId }: { householdId: string }) {
  const { data, isLoading } = useQuery(needsSortingQuery(householdId))
  // True only for a first load with nothing cached. Later refetches keep the row in place, which
  // matters because an open sheet is rendered inside it and would go with it.
  if (isLoading) {
    return (
      <section aria-label="Needs sorting" className="py-4 text-small text-muted-foreground">
        Checking finished-plan gifts…
      </section>
    )
  }
  // Covers a failed first load as well as an empty list. Once the last gift is sorted and the list
  // refetched, the row and its sheet both disappear here.
  if (!data?.items.length) return null
  const count = data.items.length
  return (
    <OpenedBy
      trigger={
        <button type="button" className="link-row" data-waiting>
          <LinkRow
            icon={<GiftGlyph stage="to-buy" width="20" height="20" />}
            eyebrow="Finished plans"
            title={count === 1 ? '1 gift needs sorting' : `${count} gifts need sorting`}
          >
            Decide what to do with gifts that were not bought before their plan finished.
          </LinkRow>
        </button>
      }
    >
      {(state) => <NeedsSortingSheet {...state} householdId={householdId} gifts={data} />}
    </OpenedBy>
  )
}
