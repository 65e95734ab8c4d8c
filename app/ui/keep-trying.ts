/** Tries until it works, for as long as somebody waits for it. Answers how to give up. */
export function keepTrying<Result>(
  attempt: () => Promise<Result>,
  pause: number,
  onSuccess: (result: Result) => void,
) {
  let timer: ReturnType<typeof setTimeout>
  let isAwaited = true
  const next = () =>
    attempt().then(
      (result) => {
        if (isAwaited) onSuccess(result)
      },
      () => {
        if (isAwaited) timer = setTimeout(next, pause)
      },
    )
  void next()
  return () => {
    isAwaited = false
    clearTimeout(timer)
  }
}
