/*
 * Lists the gift plans somebody can reach and switches to another one on a click. The plan in use
 * is marked, and clicking it does nothing; any other goes to open from useOpeningList, whose
 * opening is compared with each household id to show which row is on its way.
 */
import { Check, ChevronRight } from 'lucide-react'
import { startAmongNamesakes } from '~/app/planning/households/list-name'
import type { PlanningSpace } from '~/app/planning/households/planning-space'
import { Section } from '~/app/ui/page/section'
import { useOpeningList } from './use-opening-list'

/** The way from one household to another, for those who plan in several. */
export function GiftPlans({ space: { spaces, household } }: { space: PlanningSpace }) {
  const { opening, open } = useOpeningList()
  // One plan of somebody else is enough. Only then does "Your own list" tell the reader anything.
  const hasOthers = spaces.some(({ member_role }) => member_role !== 'owner')
  return (
    <Section title="Gift plans you can access">
      <ul className="divide-y divide-border border-y border-border">
        {spaces.map((space) => {
          const { household_id, household_name, member_role, owner_email } = space
          const isOpen = household_id === household.id
          const start = startAmongNamesakes(space, spaces)
          // Gives the owner's email for somebody else's plan, "Your own list" for an own plan
          // among others, and false when all plans are the reader's own.
          const owner = member_role !== 'owner' ? owner_email : hasOthers && 'Your own list'
          // Empty parts are filtered out before joining, so no lone separator is left. Both parts
          // give "Your own list · Started …", one part stands alone, and with neither the whole
          // line is dropped.
          const difference = [owner, start && `Started ${start}`]
          return (
            <li key={household_id}>
              <button
                type="button"
                aria-current={isOpen || undefined}
                aria-busy={opening === household_id}
                onClick={() => isOpen || open(space)}
                className="-mx-3 flex min-h-14 w-[calc(100%+24px)] cursor-pointer items-center gap-2 rounded-control px-3 py-2 text-left aria-[current]:cursor-default aria-[current]:bg-primary-soft"
              >
                <span className="min-w-0 grow">
                  <span className="block text-gift font-bold">{household_name || 'Gift plan'}</span>
                  {difference.some(Boolean) && (
                    <span className="block text-support text-muted-foreground">
                      {difference.filter(Boolean).join(' · ')}
                    </span>
                  )}
                </span>
                <span className="text-small text-muted-foreground">
                  {isOpen ? 'Open' : opening === household_id ? 'Opening…' : 'Switch'}
                </span>
                {isOpen ? <Check className="text-primary-deep" /> : <ChevronRight />}
              </button>
            </li>
          )
        })}
      </ul>
    </Section>
  )
}
