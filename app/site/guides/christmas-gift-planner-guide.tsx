/*
 * Holds the words of the general Christmas guide and passes them, with structured data made from a
 * separate name, description and address, to `SeoAcquisitionPage`. Nothing here depends on the
 * visitor or on the date, so advice that goes by the calendar has to be worded to hold in any
 * year.
 */
import { CHRISTMAS_GIFT_GUIDE_DESCRIPTION, CHRISTMAS_GIFT_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * Some sentences lean on facts outside this text. The answer about accounts promises that a guest
 * can start and keep the plan later, so it has to follow the app's rules for guests. The 30 days
 * for faulty goods run from receiving them: something received on 1 November is past them by
 * Christmas, hence the advice to check early. In the example each label is a name and a stage, and
 * the three stages differ on purpose: to buy, bought, wrapped. Amina's £25 is a plan, while £16
 * and £28 are paid. No total is given, so each price can change alone.
 */
const content: GuideContent = {
  eyebrow: 'Christmas gift planner',
  title: 'Every present, for everyone on your list.',
  intro:
    "Keep each person's ideas, budget and presents in one place, from the first thought in autumn to the last bow on Christmas Eve.",
  supporting: 'Add a few names and one idea. The rest can wait until you need it.',
  highlights: [
    {
      title: 'Who gives to whom',
      body: 'Ask the adults in October whether to draw names, buy only for the children or skip presents. In December, people have already shopped.',
    },
    {
      title: 'What has to travel',
      body: 'Presents for abroad come first. Their last posting dates can fall weeks before Christmas; Royal Mail publishes them each year.',
    },
    {
      title: "Each person's presents together",
      body: 'In Tovera, ideas, budget and purchases share a page, so you notice the third scarf before you buy it.',
    },
    {
      title: 'Where the receipt is',
      body: 'Note the receipt, the return date and the hiding place on the present itself. You will not remember all three in January.',
    },
  ],
  steps: [
    {
      title: 'Write down the names',
      body: 'Include those who surface in the last week: the teacher, the neighbour, the cousin who always brings something.',
    },
    {
      title: 'Find one idea for each',
      body: 'One idea that works for everybody beats ten for your sister and none for your dad.',
    },
    {
      title: 'Buy the risky ones first',
      body: 'Made to order, sent by post or likely to sell out: those come now. Books and chocolate can wait.',
    },
  ],
  questions: [
    {
      question: 'When should I start?',
      answer:
        'With the first good idea, even in July. To spread the cost, count the paydays left before Christmas and buy a few presents after each.',
    },
    {
      question: 'Can I return a present bought early?',
      answer:
        'Faulty goods can usually be rejected for a full refund within 30 days of receiving them, which may be over by Christmas. Check early purchases when they arrive. For a change of mind in a shop, its own policy decides.',
    },
    {
      question: 'Do I need an account?',
      answer: 'No. You can start as a guest and create an account later to keep your plan.',
    },
  ],
  example: {
    heading: 'A present list for three people',
    intro: "This example is fictional. It shows nobody's real plan.",
    items: [
      {
        label: 'Amina · To buy',
        detail: 'A wool scarf, planned at £25. The shop and the colour are saved with it.',
      },
      { label: 'Joe · Bought', detail: 'A jigsaw for £16. It has arrived, and all the pieces are there.' },
      { label: 'Ruth · Wrapped', detail: 'A flower jug for £28, hidden behind the winter coats.' },
    ],
  },
  ctaTitle: 'Start with one name.',
  ctaBody: 'Add one person and one idea. Carry on whenever you like.',
}

/**
 * The description and the address are imported and not typed here, so this guide's copy of them
 * can't drift from what `guide-addresses` holds. The name is typed here, and has to be kept close
 * to the eyebrow.
 */
const structuredData = buildGuideStructuredData({
  name: 'Christmas Gift Planner',
  description: CHRISTMAS_GIFT_GUIDE_DESCRIPTION,
  url: CHRISTMAS_GIFT_GUIDE_URL,
})

export function ChristmasGiftPlannerGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
