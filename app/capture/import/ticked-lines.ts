import type { PurchaseInText } from './purchase-in-text'

/** What a tick before a gift says: much among boxes, nothing where all have one. */
export function purchaseInTicks(lines: readonly string[], heads: ReadonlySet<number>) {
  const areBoxes = lines.some((line) => /^\W{0,4}(?:\[\s?\]|[☐□⬜❌])/u.test(line))
  const gifts = lines.filter((line, place) => line && !heads.has(place))
  // The first line may be a title.
  const areMarks = gifts.length > 1 && gifts.slice(1).every((line) => tick.test(line))
  return (line: string): PurchaseInText => {
    if (/^\W{0,4}\[x\]/i.test(line)) return 'bought'
    if (!tick.test(line) || (areMarks && !areBoxes)) return undefined
    return areBoxes ? 'bought' : 'unclear'
  }
}

const tick = /^\W{0,4}[✓✔☑✅]/u
