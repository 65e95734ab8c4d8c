/** Works something out once for each offer, however often it is asked: lists of offers are long and rules are slow. */
export function onceForEach<Offer extends object, Answer>(work: (offer: Offer) => Answer) {
  const known = new WeakMap<Offer, { answer: Answer }>()
  return (offer: Offer) => {
    const found = known.get(offer) ?? { answer: work(offer) }
    known.set(offer, found)
    return found.answer
  }
}
