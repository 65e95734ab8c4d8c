/** Works something out once for each offer, however often it is asked: lists of offers are long and rules are slow. */
export function onceForEach<Offer extends object, Answer extends object | boolean | null>(
  work: (offer: Offer) => Answer,
) {
  const known = new WeakMap<Offer, Answer>()
  return (offer: Offer) => {
    const found = known.get(offer)
    if (found !== undefined) return found
    const answer = work(offer)
    known.set(offer, answer)
    return answer
  }
}
