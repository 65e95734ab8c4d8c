/*
 * Pins down the wording shown beside a gift: the budget part, the choice between pieces of
 * evidence, and the full reason for a product and for an idea. The real functions run on small
 * hand-made inputs with nothing mocked, so the word splitting and the scoring behind them are
 * exercised too. The first table and the evidence test cover the two building blocks, and the last
 * test checks how these are joined and which reason comes before which. One evidence list serves
 * both the scoring test and the idea test, and its order matters because ties go to the earlier
 * entry.
 */
import { expect, test } from 'vitest'
import type { RecommendationProduct } from '../products/recommendation-product'
import { bestEvidence, budgetFitText, conceptWhyText, productWhyText } from './why'

// Rows are price, lower limit, upper limit and expected text. A null limit is open: 15 with no
// minimum and a maximum of 20 reads "Within £20", while 15 with only a minimum of 10 reads "Within
// £10+". Null as a result means that nothing is said about the budget, which holds for 25 against
// 10 to 20, for 5 against a minimum of 10, and for 15 with no limits. A price of 0 counts as
// unknown, so it isn't praised as fitting under 20.
test.each([
  [15, 10, 20, 'Within £10–£20 budget'],
  [15, null, 20, 'Within £20 budget'],
  [15, 10, null, 'Within £10+ budget'],
  [25, 10, 20, null],
  [5, 10, null, null],
  [0, null, 20, null],
  [15, null, null, null],
])('£%s with a budget from %s to %s', (price, min, max, text) =>
  expect(budgetFitText(price, { min, max })).toBe(text),
)

/**
 * Order is part of the test data: "Something fun" stands before "Games" so that a tie between them
 * shows which one is kept. Its query differs from its label, so matching goes by "fun gift" while
 * the label is what comes back.
 */
const evidence = [
  { source: 'temporary', label: 'Something fun', query: 'fun gift' },
  { source: 'saved', label: 'Board games' },
  { source: 'saved', label: 'Games' },
] as const

// A score is 10 for each word that counts, and 0 as soon as one of those is absent from the text.
// A later entry replaces the best so far only with a higher score, not with an equal one.
test('what says most about a gift is its reason, and the first of equals', () => {
  // "Board games" has both its words in the title and scores 20, against 10 for "Something fun"
  // and 10 for "Games", so it wins although it isn't first in the list.
  expect(bestEvidence('Fun board games', evidence)?.label).toBe('Board games')
  // Without "board" in the title, "Board games" drops to 0. "Something fun" and "Games" both score
  // 10, and the earlier one stays. This also shows that "gift" in the query isn't required of the
  // title.
  expect(bestEvidence('Fun games', evidence)?.label).toBe('Something fun')
  // No entry scores above 0, so the starting value null comes back. Callers rely on that null to
  // fall through to a broader reason.
  expect(bestEvidence('Teapot', evidence)).toBeNull()
})

// Follows the order of reasons for a product: what was typed, if the product really has it, then
// the best evidence, then the broad search. The budget text is added behind whichever is chosen.
test('each product and idea says truthfully why it is there', () => {
  // Holds just the fields that the reason is built from. "Tea" can match because the title, the
  // brand and the search tokens are joined into one text; the null brand is filtered out before
  // joining.
  const teapot = { title: 'Teapot', brand: null, searchTokens: ['tea'], price: 15 }
  // Builds the reason from a default context. The changes are spread last, so each assertion
  // overrides only what it is about, whereas missed words belong to the product and are therefore
  // passed separately. The double cast is needed because the teapot is far from a full product.
  const why = (changes: object, missed: string[] = []) =>
    productWhyText({ ...teapot, missed } as unknown as RecommendationProduct, {
      searchedFor: null,
      evidence: [{ source: 'saved', label: 'Tea' }],
      ageLabel: 'Adult',
      budget: { min: null, max: 20 },
      ...changes,
    })
  // With nothing typed, the saved "Tea" is found through the search token "tea". The price of 15
  // is under 20, so both parts appear, joined by the middle dot.
  expect(why({})).toBe('Related to saved preference: “Tea” · Within £20 budget')
  // Typed words come before evidence, even though "Tea" would match here as well. The spaces
  // around "pots" are cleaned away before quoting.
  expect(why({ searchedFor: ' pots ' })).toBe('Shown for this search: “pots” · Within £20 budget')
  // One shared word isn't enough: "tea" is held but "cream" isn't, so the entry scores 0 and the
  // broad reason takes over. Only the start of the text is compared, as its end is covered further
  // down.
  expect(why({ evidence: [{ source: 'saved', label: 'Cream tea' }] })).toMatch(/^Shown from a broad/)
  // The product is marked as lacking "zither", so claiming that it was found by that search would
  // be untrue. With no evidence left, the broad reason is all that remains.
  expect(why({ searchedFor: 'zither', evidence: [] }, ['zither'])).toMatch(/^Shown from a broad/)
  // The whole fallback text, with the age label from the default context and the budget still
  // added at the end.
  expect(why({ evidence: [] })).toBe('Shown from a broad gift search for age Adult · Within £20 budget')

  // The evidence is compared with "Kite kite", the title and the query together. None of the
  // shared entries matches that, which leaves the choice to the later branches.
  const idea = { title: 'Kite', searchQuery: 'kite', reason: '', budgetMin: null, budgetMax: null }
  // The age label is null on purpose: an age would be answered before the source is looked at, and
  // the two assertions below would then get the same text.
  const conceptWhy = (source: string) => conceptWhyText({ ...idea, source }, evidence, null)
  // With neither evidence nor age, the source decides, and "ai" is the one value with a wording of
  // its own.
  expect(conceptWhy('ai')).toBe('AI-generated idea from the current gift context')
  // Sources other than "ai" share the broad wording, "profile" among them.
  expect(conceptWhy('profile')).toBe('Broad starting idea from the current gift context')
})
