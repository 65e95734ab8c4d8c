/*
 * Joins the text of the gift planning guide to its structured data and shows both through the
 * shared guide page. The objects are made while the module loads and are not changed afterwards,
 * so rendering does no work of its own here. Unlike a guide with highlights, steps and questions
 * alone, this one also fills in the optional example, which adds a section to the page.
 */
import { PLANNING_GUIDE_DESCRIPTION, PLANNING_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * The supporting line names the three steps in their order: capture, decide, continue. Renaming or
 * moving a step means changing that line as well. The example is plain text from start to end: the
 * £20 planned and the £18 paid are not calculated or compared anywhere, so they have to agree with
 * the story by hand. Its intro tells the reader that it is fictional, as GuideContent asks of an
 * example.
 */
const content: GuideContent = {
  eyebrow: 'Gift planning guide',
  title: 'Plan presents in ten minutes at a time.',
  intro:
    'Nobody has a free afternoon for gift planning. You do have the wait for the kettle, the bus and the end of swimming lessons.',
  supporting: 'Each short visit has one job: capture, decide or continue.',
  highlights: [
    {
      title: 'People before presents',
      body: '"What can I buy?" has a million answers. "What would make Sam\'s week easier?" has about three.',
    },
    {
      title: 'One next step',
      body: '"Ask Leo for her ring size" can be done today. "Sort out Mia\'s present" will still be there next week.',
    },
    {
      title: 'A limit for each decision',
      body: 'Compare three things at most, then choose. The fourth is seldom so much better that it is worth an evening.',
    },
    {
      title: 'A place to stop',
      body: 'Leave a note of what comes next. The following visit then starts with doing, not with remembering.',
    },
  ],
  steps: [
    {
      title: 'Capture',
      body: 'Put down everything in your head: names, dates, half an idea. Order does not matter yet.',
    },
    { title: 'Decide', body: 'Take the nearest date. Choose one idea and an amount for it.' },
    {
      title: 'Continue',
      body: 'Do the next small thing: order it, ask somebody, find the box. Then close the list with a clear conscience.',
    },
  ],
  questions: [
    {
      question: 'Does everybody need a present?',
      answer:
        'No. A card, a call or a cake counts. If presents have become a duty on both sides, the other person may be glad that you say so first.',
    },
    {
      question: 'How do two people plan together?',
      answer:
        'Divide by person, not by task. If one buys for a niece from idea to wrapping, nobody has to ask whether the other has ordered.',
    },
    {
      question: 'What if I have left it too late?',
      answer:
        'Choose something you can collect today, or give a date: tickets, a meal, a day out. Put it in a handwritten card and it looks like a plan.',
    },
  ],
  example: {
    heading: 'From a scrap of an idea to a plan',
    intro: 'A fictional example that begins with "Nina, something for the garden?"',
    items: [
      { label: 'The thought', detail: 'Nina kneels on an old cushion when she weeds.' },
      { label: 'The decision', detail: 'A padded kneeler, planned at £20, for her birthday in May.' },
      { label: 'The next step', detail: 'Measure the shed shelf on Sunday: it has to fit.' },
      { label: 'The result', detail: 'Bought for £18, wrapped, and the receipt is in the card drawer.' },
    ],
  },
  ctaTitle: 'You have ten minutes.',
  ctaBody: 'Write down one name and the next small step.',
}

/**
 * Runs on import, so publicUrl must already be able to answer by then. The path
 * /guides/gift-planning-guide goes through it once, and the result serves as both the address of
 * the page and the target of the last crumb.
 */
const structuredData = buildGuideStructuredData({
  name: 'Gift Planning Guide',
  description: PLANNING_GUIDE_DESCRIPTION,
  url: PLANNING_GUIDE_URL,
})

/**
 * Passes no wishlistSignup, which gives the gift list version of the page: the tag in the hero and
 * buttons that say "Start my gift list".
 */
export function GiftPlanningGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
