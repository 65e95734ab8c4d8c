/*
 * Pins down what parseGiftQuery takes out of typed text and what it leaves to search for. Each row
 * gives the text, the expected query, the age and the lowest and highest price, and toEqual
 * compares the whole result.
 */
import { expect, test } from 'vitest'
import { parseGiftQuery } from './parse-gift-query'

// Contradictions such as two ages or two budgets leave the text whole and the values null, while
// the same range said twice counts once. In "over £10 under £30" the prices are taken, but no
// words are left, so the query falls back to the full text. Ages come out as whole years, so
// "18mo" is 1, and "£50ish" spans 15 either way, from 35 to 65.
test.each([
  ['Lego for a 7 year old under £30', 'Lego', 7, null, 30],
  ['books for age 7 or age 9', 'books for age 7 or age 9', null, null, null],
  ['age 7 books for a 7 year old', 'books', 7, null, null],
  ['10-year-old puzzles', 'puzzles', 10, null, null],
  ['age 100 year old lego', 'lego', 100, null, null],
  ['age 150 jigsaw', 'age 150 jigsaw', null, null, null],
  ['age 5-7 jigsaw', 'age 5-7 jigsaw', null, null, null],
  ['under £20 or under £30', 'under £20 or under £30', null, null, null],
  ['over £10 under £30', 'over £10 under £30', null, 10, 30],
  ['between £10 and £20 under £30', 'between £10 and £20 under £30', null, null, null],
  ['from £10 to £20', 'from £10 to £20', null, 10, 20],
  ['£10-£20 or £30-£40', '£10-£20 or £30-£40', null, null, null],
  ['scarf £10-£20, £10 to £20', 'scarf', null, 10, 20],
  ['scarf between £50 and £20', 'scarf', null, 50, 20],
  ['scarf between 10 and 20 pounds', 'scarf', null, 10, 20],
  ['scarf under 20 quid', 'scarf', null, null, 20],
  ['scarf, max GBP 15', 'scarf', null, null, 15],
  ['scarf no more than 25 pounds', 'scarf', null, null, 25],
  ['scarf £25', 'scarf', null, null, 25],
  ['scarf £7,50 max', 'scarf', null, null, 7.5],
  ['scarf for a tenner', 'scarf', null, null, 10],
  ['scarf £20 or less', 'scarf', null, null, 20],
  ['scarf £10-15', 'scarf', null, 10, 15],
  ['scarf not over £20', 'scarf', null, null, 20],
  ['scarf between £5 & £10', 'scarf', null, 5, 10],
  ['scarf £50ish', 'scarf', null, 35, 65],
  ['1000 piece jigsaw, 20 max', '1000 piece jigsaw', null, null, 20],
  ['lego for a 3 1/2 year old', 'lego', 3, null, null],
  ['lego for a 2 and a half year old', 'lego', 2, null, null],
  ['18mo puzzle', 'puzzle', 1, null, null],
  ['lego for a 5 and 7 year old', 'lego for a 5 and 7 year old', null, null, null],
  ['scarf max £7,50', 'scarf', null, null, 7.5],
  ['laptop under £1,000', 'laptop', null, null, 1000],
  ['laptop £1,000 - £1,250.50', 'laptop', null, 1000, 1250.5],
  ['Can you find me gift ideas for someone who loves fishing', 'fishing', null, null, null],
  ['gift ideas', 'gift ideas', null, null, null],
  ['I need a', 'I need a', null, null, null],
  ['', '', null, null, null],
  [undefined, '', null, null, null],
])('"%s" asks for "%s"', (typed, query, age, budgetMin, budgetMax) =>
  expect(parseGiftQuery(typed)).toEqual({ query, age, budgetMin, budgetMax }),
)

// The repeated word fills 140 characters before the price begins. The text is cut to its maximum
// length before anything is read, so the price is lost and no budget is found.
test('a long text is read as far as a search may go', () =>
  expect(parseGiftQuery(`${'mug '.repeat(35)}under £20`)).toMatchObject({ budgetMax: null }))
