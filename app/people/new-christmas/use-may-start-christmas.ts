import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { useIsOwner } from '~/app/planning/households/use-is-owner'

/** From Boxing Day on, until its owner has started the next Christmas. */
export const useIsChristmasOver = (activeYear: number) =>
  localDateString(useCurrentLocalDate()) >= `${activeYear}-12-26`

export function useMayStartChristmas(activeYear: number) {
  const isOver = useIsChristmasOver(activeYear)
  return useIsOwner() && isOver
}
