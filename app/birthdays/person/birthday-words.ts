/**
 * Turns an age or a number of days into words.
 */
export const MILESTONE_AGES = [18, 21, 30, 40, 50, 60, 70, 80, 90, 100]

/** How festive somebody's page is. */
export function birthdayAgeBand(age: number | null) {
  // Null needs its own check, as `null <= 12` is true and would give `child`.
  if (age === null || age > 21) return 'adult'
  return age <= 12 ? 'child' : 'young'
}

export function formatBirthdayCountdown(days: number) {
  if (days === 0) return 'Today 🎉'
  if (days === 1) return 'Tomorrow'
  return days >= 14 && days < 70 ? `${Math.floor(days / 7)} weeks away` : `${days} days away`
}
