import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { listName, startAmongNamesakes } from '~/app/planning/households/list-name'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { Button } from '~/app/ui/button'
import { useOpeningList } from './use-opening-list'

/** Tells somebody with several lists, or in that of others, which of them they see, and leads to the others. */
export function OpenList() {
  const { data: space } = useQuery(planningSpaceQuery)
  const { opening, open } = useOpeningList()
  const seen = space?.spaces.find(({ household_id }) => household_id === space.household.id)
  const isOwn = seen?.member_role === 'owner'
  const others =
    space?.spaces.filter((other) => other !== seen && (!isOwn || other.holds !== 'nothing')) ?? []
  if (!seen || (isOwn && others.length === 0)) return null
  const named = [seen, ...others]
  // It says when it was started. Were the others to say so too, they would fill a phone.
  const hasNamesake = !!startAmongNamesakes(seen, named)
  return (
    <section
      aria-label="Which list is open"
      className="mb-2 flex items-center justify-between gap-4 text-small wrap-anywhere"
    >
      <p>
        <strong>{listName(seen, named)}</strong> is open
      </p>
      <div className="grid justify-items-end">
        {others.length > (hasNamesake ? 1 : 2) ? (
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
              Open {hasNamesake ? 'the other one' : listName(other, named)}
            </Button>
          ))
        )}
      </div>
    </section>
  )
}
