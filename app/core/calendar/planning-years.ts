/** The year of a Christmas plan. */
export const validPlanningYear = (value: unknown) => wholeNumberWithin(value, 2020, 2100)

/** The year of any occasion, birthdays long ago included. */
export const validOccasionYear = (value: unknown) => wholeNumberWithin(value, 1900, 2200)

function wholeNumberWithin(value: unknown, lowest: number, highest: number) {
  const isText = typeof value === 'string' && value.trim() !== ''
  const year = typeof value === 'number' || isText ? Number(value) : Number.NaN
  return Number.isInteger(year) && year >= lowest && year <= highest ? year : null
}

/** From Boxing Day on, people plan the next Christmas. */
export function currentChristmasYear(date = new Date()) {
  const isAfterChristmas = date.getMonth() === 11 && date.getDate() >= 26
  return date.getFullYear() + (isAfterChristmas ? 1 : 0)
}
