/** Waits for the first outcome of something that answers through callbacks, or for its time to run out. */
export async function firstOutcome<T>(
  { within, tooLate }: { within: number; tooLate: string },
  start: (succeed: (value: T) => void, fail: (message: string) => void) => void,
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    return await new Promise<T>((resolve, reject) => {
      const fail = (message: string) => reject(new Error(message))
      timer = setTimeout(fail, within, tooLate)
      start(resolve, fail)
    })
  } finally {
    clearTimeout(timer)
  }
}
