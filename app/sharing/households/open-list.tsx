import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import type { HouseholdSpace } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { useOpeningList } from './use-opening-list'

/** Tells somebody with several lists which of them they see, and leads to the others. */
export function OpenList() {
  const { data: space } = useQuery(planningSpaceQuery)
  const { opening, open } = useOpeningList()
  const seen = space?.spaces.find(({ household_id }) => household_id === space.household.id)
  const others = space?.spaces.filter((other) => other !== seen && other.holds !== 'nothing') ?? []
  if (!seen || others.length === 0) return null
  const names = new Set([seen, ...others].map(nameOf))
  return (
    <section
      aria-label="Which list is open"
      className="mb-2 flex items-center justify-between gap-4 text-small wrap-anywhere"
    >
      <p>
        <strong>{nameOf(seen)}</strong> is open
      </p>
      <div className="grid justify-items-end">
        {/* There each says when it was started too. */}
        {others.length > 2 || names.size <= others.length ? (
          <Link to="/household" className="text-link">
            Open another list
          </Link>
        ) : (
          others.map((other) => (
            <Button
              key={other.household_id}
              variant="link"
              className="h-auto min-h-11 px-0 text-right whitespace-normal"
              busy={opening === other.household_id && 'Opening…'}
              onClick={() => open(other)}
            >
              Open {nameOf(other)}
            </Button>
          ))
        )}
      </div>
    </section>
  )
}

/** Most households have the same name, so those of others are named after their owner. */
const nameOf = ({ household_name, member_role, owner_email }: HouseholdSpace) =>
  member_role !== 'owner' && owner_email ? `${owner_email}’s list` : household_name || 'Gift plan'
