/*
 * Holds the words and figures of the Christmas budget guide and gives them to
 * `ChristmasBudgetGuideLayout`, which adds its own headings and a sample card with the same
 * budget. The figures are typed out in several places and nothing adds them up, so they have to be
 * kept equal by hand.
 */
import { ChristmasBudgetGuideLayout } from './christmas-budget-guide-layout'
import { CHRISTMAS_BUDGET_GUIDE_DESCRIPTION, CHRISTMAS_BUDGET_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'

/**
 * One made-up budget runs through the steps, the questions and the example. The shares are 30 + 25
 * + 20 + 15 = £90. Spent is 24 + 25 + 12 + 0 = £61, and what remains is 6 + 0 + 8 + 15 = £29,
 * which is also 90 − 61. To change one person's amount, correct that person's remainder, the sums
 * in the last item, the second and third answers, the steps and the layout's card. The £30 a month
 * in the last answer is a different sum: £90 over three paydays.
 */
const content: GuideContent = {
  eyebrow: 'Christmas gift budget planner',
  title: 'Give generously. Know where you stand.',
  intro:
    'One big number is hard to keep to. Give every person a small part of it, and each choice gets easier: you see at a glance where there is room and where to stop.',
  supporting: 'Choose a total that is comfortable for your household, and change it whenever you need to.',
  highlights: [
    { title: 'A budget for each person', body: 'Planned and spent amounts stand side by side.' },
    { title: 'Every present on its list', body: 'See what is bought and what is still to buy.' },
    {
      title: 'The extras too',
      body: 'Set money aside for paper, cards and postage before you share out the rest.',
    },
    { title: 'Up to date as you go', body: 'Mark a present bought and the figures follow.' },
  ],
  steps: [
    {
      title: 'Choose a total and share it out',
      body: 'A £90 budget could be £30, £25, £20 and £15 for four people.',
    },
    {
      title: 'Write down what you pay',
      body: 'Record the real price when you buy, not the one you hoped for.',
    },
    { title: 'Look at what is left', body: 'With £61 spent, £29 of the £90 is unspent.' },
  ],
  questions: [
    {
      question: 'How much should I spend on Christmas presents?',
      answer:
        'There is no right amount. Start with what your household can spare after its regular bills, including those due in January. December wages often come early and have to last longer.',
    },
    {
      question: 'How do I split a budget between people?',
      answer:
        'Equal shares are simple, but not a rule. £90 for four people could be £30, £25, £20 and £15. Begin with the presents you already have in mind.',
    },
    {
      question: 'What is left when £61 of £90 is spent?',
      answer: '£90 − £61 = £29. If you have ordered something and not paid yet, take that off as well.',
    },
    {
      question: 'Should wrapping and postage count?',
      answer:
        'Yes, as they come out of the same purse. Weigh one parcel at home and look up its postage before you buy heavy presents for people far away.',
    },
    {
      question: 'What if one present costs more than I planned?',
      answer:
        'Take the difference from another share, or look for something else. If the total has to grow, decide that on purpose.',
    },
    {
      question: 'Can I set the budget before I have ideas?',
      answer: 'Yes, and it helps: "something for about £20" is easier to find than "something nice".',
    },
    {
      question: 'When should I start?',
      answer:
        'As soon as you know your total. Divide it by the paydays left: £90 over three months is £30 from each.',
    },
  ],
  example: {
    heading: 'How four people could share £90',
    intro: 'These people and amounts are fictional.',
    items: [
      { label: 'Person 1 · £30', detail: '£24 spent, £6 remaining' },
      { label: 'Person 2 · £25', detail: '£25 spent, £0 remaining' },
      { label: 'Person 3 · £20', detail: '£12 spent, £8 remaining' },
      {
        label: 'Person 4 · £15',
        detail: '£0 spent, £15 remaining. All together: £61 of £90 spent, £29 unspent.',
      },
    ],
  },
  ctaTitle: 'Make room for the fun part.',
  ctaBody: 'Set a total, add your people and see where there is room.',
}

/**
 * Built apart from `content`, so the name here and the eyebrow above are two texts: renaming the
 * guide means changing both. The figures of the example don't go in.
 */
const structuredData = buildGuideStructuredData({
  name: 'Christmas Gift Budget Planner',
  description: CHRISTMAS_BUDGET_GUIDE_DESCRIPTION,
  url: CHRISTMAS_BUDGET_GUIDE_URL,
})

/**
 * The layout links to the example from its hero and promises three steps, so `content` has to keep
 * its `example` and exactly three `steps`. The four highlights are in the order of the layout's
 * icons.
 */
export function ChristmasBudgetPlannerGuide() {
  return <ChristmasBudgetGuideLayout content={content} structuredData={structuredData} />
}
