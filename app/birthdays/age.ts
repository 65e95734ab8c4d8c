/** How old somebody turns in a year; null where their year of birth is missing or can't be right. */
export function ageTurning(birthYear: unknown, year: number) {
  const born = birthYear === null || birthYear === '' ? Number.NaN : Number(birthYear)
  return Number.isInteger(born) && born >= 1900 && born <= year ? year - born : null
}
