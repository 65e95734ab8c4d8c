import { useQueryClient } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { Check, ChevronRight } from 'lucide-react'
import { useState } from 'react'
import { toast } from 'sonner'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import type { PlanningSpace } from '~/app/planning/households/planning-space'
import { switchHousehold } from '~/app/planning/households/switch-household'
import { getPlanPath } from '~/app/planning/plans/plan-timing'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import type { HouseholdSpace } from '~/app/planning/records'
import { Section } from '~/app/ui/page/section'

/** The way from one household to another, for those who plan in several. */
export function GiftPlans({ space: { spaces, household } }: { space: PlanningSpace }) {
  const queryClient = useQueryClient()
  const navigate = useNavigate()
  const [opening, setOpening] = useState<string | null>(null)

  async function open(householdId: string) {
    if (opening || householdId === household.id) return
    setOpening(householdId)
    try {
      await switchHousehold(queryClient, householdId)
      await navigate({ to: getPlanPath(getPlanningMode()) })
    } catch (error) {
      toast.error("Couldn't open this gift plan", { description: describeRecoveryAction(error) })
      setOpening(null)
    }
  }

  return (
    <Section title="Gift plans you can access">
      <ul className="divide-y divide-border border-y border-border">
        {spaces.map((space) => {
          const { household_id, household_name } = space
          const isOpen = household_id === household.id
          const difference = differenceOf(space, spaces)
          return (
            <li key={household_id}>
              <button
                type="button"
                aria-current={isOpen || undefined}
                aria-busy={opening === household_id}
                onClick={() => open(household_id)}
                className="-mx-3 flex min-h-14 w-[calc(100%+24px)] cursor-pointer items-center gap-2 rounded-control px-3 py-2 text-left aria-[current]:cursor-default aria-[current]:bg-primary-soft"
              >
                <span className="min-w-0 grow">
                  <span className="block text-gift font-bold">{household_name || 'Gift plan'}</span>
                  {difference && (
                    <span className="block text-support text-muted-foreground">{difference}</span>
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

/** Most households have the same name, and one that came back from a backup always has. */
function differenceOf(
  { household_name, member_role, owner_email, started_at }: HouseholdSpace,
  all: HouseholdSpace[],
) {
  if (member_role !== 'owner') return owner_email
  const namesakes = all.filter(
    (other) => other.member_role === 'owner' && other.household_name === household_name,
  )
  return namesakes.length > 1 && started_at ? `Started ${formatDateTime(Date.parse(started_at))}` : null
}
