/**
 * When something yearly is next: on its day of this year, today included, or else on that of the next. None where the
 * needed year doesn't have it.
 */
export function nextYearly<Day extends Date | string>(
  dayIn: (year: number) => Day | null,
  today: Day,
  year: number,
) {
  const thisYear = dayIn(year)
  return thisYear && thisYear < today ? dayIn(year + 1) : thisYear
}
