/** A month written YYYY-MM. Rows name it by its first day. */
export const isPayMonth = (month: string) => /^\d{4}-(0[1-9]|1[0-2])$/.test(month)

export function getNextPayMonth(month: string) {
  if (!isPayMonth(month)) throw new Error('Invalid payday month')
  const [year = 0, number = 0] = month.split('-').map(Number)
  return number === 12 ? `${year + 1}-01` : `${year}-${String(number + 1).padStart(2, '0')}`
}
