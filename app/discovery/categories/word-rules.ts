/** What a title may hold: a word list, or several tests joined. */
export interface TitleTest {
  test: (title: string) => boolean
}

export interface WordRule {
  reason: string
  words: TitleTest
  /** What lifts the rule. */
  unless?: TitleTest
}

export const firstRuleFor = <Rule extends WordRule>(title: string, rules: Rule[]) =>
  rules.find(({ words, unless }) => words.test(title) && !unless?.test(title))

export const allOf = (...tests: TitleTest[]): TitleTest => ({
  test: (title) => tests.every((each) => each.test(title)),
})

export const anyOf = (...tests: TitleTest[]): TitleTest => ({
  test: (title) => tests.some((each) => each.test(title)),
})

/** Whether a product is a gift of its category; only `gift` is ever shown. */
export interface GiftClassification {
  status: 'gift' | 'review' | 'ordinary' | 'filler' | 'unrelated'
  /** From 0 to 100, how strongly it reads as a gift. */
  priority: number
  reason: string
}
