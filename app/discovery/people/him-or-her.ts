const words = (text: string) => new Set(text.trim().split(/\s+/))

export const MEN = words(`
  him he man men gentleman gentlemen gent dad daddy father husband boyfriend fiance grandad granddad grandpa grandfather
  mr brother uncle hubby stepdad stepfather godfather
`)
export const WOMEN = words(`
  her she woman women lady ladies mum mummy mom mother wife girlfriend fiancee nan nana nanna nanny gran granny grandma
  mrs grandmother girly sister aunt auntie aunty mam stepmum stepmother godmother
`)
export const BOYS = words('boy son grandson nephew stepson godson')
export const GIRLS = words('girl daughter granddaughter niece stepdaughter goddaughter')

const owned = new Set([
  ...[...MEN, ...WOMEN, ...BOYS, ...GIRLS],
  ...words('partner friend mate colleague boss neighbour baby child kid'),
])

/** "Mum's partner" says nothing of Mum, "Mum's slippers" do. */
export const withoutOwners = (text: string) =>
  text.replace(/\p{L}+['’]s\s+(?=(\p{L}+)(?:\s+(\p{L}+))?)/gu, (owner, ...next: string[]) =>
    next.slice(0, 2).some((word) => owned.has(word?.toLowerCase())) ? '' : owner,
  )

/** A nephew or a daughter may be a child, where nobody says more. */
export const mayBeChild = (spoken: string[]) => spoken.some((word) => BOYS.has(word) || GIRLS.has(word))

/** For whom words speak of, as far as shops tell people apart. */
export function himOrHer(spoken: string[]): 'him' | 'her' | null {
  const isHim = spoken.some((word) => MEN.has(word) || BOYS.has(word))
  const isHer = spoken.some((word) => WOMEN.has(word) || GIRLS.has(word))
  return isHim === isHer ? null : isHim ? 'him' : 'her'
}
