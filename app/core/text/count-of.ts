/** "1 gift", "2 gifts"; give the second form where it isn't the first with an s. */
export const countOf = (count: number, one: string, several = `${one}s`) =>
  `${count} ${count === 1 ? one : several}`
