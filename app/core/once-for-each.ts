/** Works something out once for each thing, however often it is asked: lists of products are long and rules are slow. */
export function onceForEach<Thing extends object, Answer extends object | boolean | null>(
  work: (thing: Thing) => Answer,
) {
  const known = new WeakMap<Thing, Answer>()
  return (thing: Thing) => {
    const found = known.get(thing)
    if (found !== undefined) return found
    const answer = work(thing)
    known.set(thing, answer)
    return answer
  }
}
