/*
 * Holds the words of the guide to planned and paid amounts, and passes them with their structured
 * data to `SeoAcquisitionPage`. It is about presents at any time of the year, so its wording can't
 * take Christmas for granted.
 */
import { BUDGET_TRACKER_GUIDE_DESCRIPTION, BUDGET_TRACKER_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * There is no `example` here, which `GuideContent` allows, so whatever shows a guide has to cope
 * without one. The sum in the third highlight is typed out: 12 + 4.95 = £16.95, and all three
 * figures change together. The limits in the answer about credit cards are exact: a single item at
 * £100 is not covered, one at £100.01 is, and £30,000 still is. They are UK rules for the price of
 * one item and not for the whole bill, so "single item" has to stay in the sentence.
 */
const content: GuideContent = {
  eyebrow: 'Gift budget tracker',
  title: 'See what presents cost before the bill does.',
  intro:
    'Put two figures beside each present: what you meant to spend, and what you paid. The gap between them tells you what to do next.',
  supporting: 'It works for one birthday as well as for a whole Christmas.',
  highlights: [
    {
      title: 'Planned and paid',
      body: 'Keep both. If you overwrite the plan with the price, every budget looks perfect and teaches you nothing.',
    },
    {
      title: 'One budget for each person',
      body: 'A person may get one present or five small ones. The total for them is what counts.',
    },
    {
      title: 'The price at the till',
      body: 'Record delivery with the present it belongs to. A £12 mug with £4.95 postage is a £16.95 present.',
    },
    {
      title: 'What is already promised',
      body: 'An idea you are sure to buy has spent its money. Count it before you look at what is left.',
    },
  ],
  steps: [
    {
      title: 'Look back first',
      body: "Search last year's bank statement for November and December. The real figure is the best start for a new one.",
    },
    {
      title: 'Set amounts by person',
      body: 'Begin with those you would never leave out. Share what remains among the others.',
    },
    {
      title: 'Enter prices the same day',
      body: 'It takes ten seconds with the receipt in your hand, and an evening with a pocketful of them.',
    },
  ],
  questions: [
    {
      question: 'What if I go over for one person?',
      answer:
        'Decide at once where it comes from: a smaller present for the same person, or a little from several budgets. Leaving it for later is how totals grow.',
    },
    {
      question: 'Do sales save money?',
      answer:
        'Only on things you had planned to buy. Compare the price with other shops and with your own planned amount, not with the crossed-out one.',
    },
    {
      question: 'Should I pay by credit card?',
      answer:
        'For a single item that costs more than £100 and up to £30,000, a UK credit card usually makes the card company share responsibility if something goes wrong. It helps only if you can clear the bill before interest is added.',
    },
  ],
  ctaTitle: 'Put the first two figures down.',
  ctaBody: 'Choose one person, plan an amount and add what you have bought so far.',
}

/**
 * Made once beside `content` and independent of it: prices and answers can be edited above without
 * touching this, but a new subject needs a new name here and a new description in
 * `guide-addresses`.
 */
const structuredData = buildGuideStructuredData({
  name: 'Gift Budget Tracker',
  description: BUDGET_TRACKER_GUIDE_DESCRIPTION,
  url: BUDGET_TRACKER_GUIDE_URL,
})

export function GiftBudgetTrackerGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
