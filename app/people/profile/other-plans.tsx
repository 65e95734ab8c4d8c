/*
 * Lists links to the gift plans of a person other than the one now open. Gifts and occasions of
 * the whole household come from two queries, and occasionsFor narrows them with today's date to
 * the occasions that hold a gift for this person. The Christmas and birthday links depend on the
 * props alone, so they don't wait for either query.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, type LinkProps } from '@tanstack/react-router'
import { Cake, CalendarHeart, ChevronRight, type LucideIcon, TreePine } from 'lucide-react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { itemsQueryOptions } from '~/app/planning/gifts/read-gifts'
import { birthdayMonthDay } from '~/app/planning/people/birthday'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import { allUpcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import type { Room } from '~/app/planning/records'
import { occasionsFor } from './occasions-for'

interface OtherPlansProps {
  person: Room
  occasion: PlanningMode
  /**
   * Only words the Christmas link; the link itself carries no year.
   */
  activeYear: number
}

/** The ways to whatever else is planned for somebody. */
export function OtherPlans({ person, occasion, activeYear }: OtherPlansProps) {
  // occasionsFor compares days as text, so the date is turned into a string first. An occasion
  // dated today still counts as ahead.
  const today = localDateString(useCurrentLocalDate())
  // While either list is loading it counts as empty, which simply leaves the occasion links out.
  const { data: gifts = [] } = useQuery(itemsQueryOptions(person.household_id))
  const { data: occasions = [] } = useQuery(allUpcomingOccasionsQuery(person.household_id))
  const hasBirthdayPlan = !person.archived && birthdayMonthDay(person)
  return (
    <div className="pb-4">
      <h3 className="sr-only">Current planning</h3>
      <p className="text-small text-muted-foreground">View their other gift plans.</p>
      <ul className="mt-2 divide-y divide-border">
        {occasion !== 'christmas' && (
          <OtherPlanLink to="/person/$roomId" params={{ roomId: person.id }} Icon={TreePine}>
            Christmas {activeYear}
          </OtherPlanLink>
        )}
        {occasion !== 'birthday' && hasBirthdayPlan && (
          <OtherPlanLink to="/birthdays/person/$roomId" params={{ roomId: person.id }} Icon={Cake}>
            Birthday planning
          </OtherPlanLink>
        )}
        {occasionsFor(person.id, gifts, occasions, today).map(({ id, name }) => (
          <OtherPlanLink key={id} to="/occasion/$occasionId" params={{ occasionId: id }} Icon={CalendarHeart}>
            {name}
          </OtherPlanLink>
        ))}
      </ul>
    </div>
  )
}

type OtherPlanLinkProps = Pick<LinkProps, 'to' | 'params' | 'children'> & { Icon: LucideIcon }

/**
 * Children may be a function of the link's state, as the router allows. Because this component
 * passes its own function to Link to place the icons, it has to call such children itself with
 * that state.
 */
function OtherPlanLink({ Icon, children, ...link }: OtherPlanLinkProps) {
  return (
    <li>
      <Link {...link} className="flex min-h-14 items-center gap-3 font-bold">
        {(state) => (
          <>
            <Icon className="text-primary-deep" />
            <span className="min-w-0 grow">
              {typeof children === 'function' ? children(state) : children}
            </span>
            <ChevronRight />
          </>
        )}
      </Link>
    </li>
  )
}
