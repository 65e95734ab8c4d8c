import { localDateString } from '~/app/core/calendar/local-date'

/** Mother's Day in the UK: the fourth Sunday of Lent. */
export function getUkMotheringSunday(year: number) {
  const { month, day } = easterSunday(year)
  return localDateString(noon(year, month, day - 21))
}

/** Father's Day in the UK: the third Sunday of June. */
export function getUkFathersDay(year: number) {
  const firstOfJune = noon(year, 6, 1)
  return localDateString(noon(year, 6, 1 + ((7 - firstOfJune.getDay()) % 7) + 14))
}

/** By the anonymous Gregorian computus. */
function easterSunday(year: number) {
  const [golden, century, inCentury] = [year % 19, Math.floor(year / 100), year % 100]
  const moonShift = Math.floor((century - Math.floor((century + 8) / 25) + 1) / 3)
  const epact = (19 * golden + century - Math.floor(century / 4) - moonShift + 15) % 30
  const toSunday = (32 + 2 * (century % 4) + 2 * Math.floor(inCentury / 4) - epact - (inCentury % 4)) % 7
  const correction = Math.floor((golden + 11 * epact + 22 * toSunday) / 451)
  const days = epact + toSunday - 7 * correction + 114
  return { month: Math.floor(days / 31), day: (days % 31) + 1 }
}

const noon = (year: number, month: number, day: number) => new Date(year, month - 1, day, 12)
