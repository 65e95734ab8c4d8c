/*
 * Gives the shared guide page its words and its structured data for the gift ideas guide. Both are
 * built once, when the module loads, and the component hands the same two objects to
 * SeoAcquisitionPage at each render. The description and the path come from guide-addresses, so a
 * change to either is made there and not here.
 */
import { IDEAS_ORGANISER_GUIDE_DESCRIPTION, IDEAS_ORGANISER_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * Titles and questions serve as React keys in the lists that show them, so two entries of one list
 * must not share the same words. Steps carry no number: GuideSteps counts them by place, so moving
 * "Add the reason" to the front would make it 01. With no example given, the page leaves out its
 * planning example.
 */
const content: GuideContent = {
  eyebrow: 'Gift ideas organiser',
  title: 'Catch the good idea while it is still there.',
  intro:
    'People tell you what they would like all year: in a shop window, over dinner, when something breaks. They seldom repeat it in December.',
  supporting: 'Write it down in their words. Choosing can come later.',
  highlights: [
    {
      title: 'Their own words',
      body: '"I wish this bag had a pocket" is a present. "Bag?" is a puzzle you set yourself for November.',
    },
    {
      title: 'The exact thing',
      body: 'Keep the link, size and colour. There are eleven blue teapots, and she meant one of them.',
    },
    {
      title: 'The right person',
      body: "An idea on somebody's own list is found when you need it. One in a long note to yourself is not.",
    },
    {
      title: 'The ideas you passed over',
      body: 'A present that was too dear for a birthday may suit Christmas, or three people who share it.',
    },
  ],
  steps: [
    {
      title: 'Write first, judge later',
      body: 'Save the idea within the minute. Whether it is good enough can wait until you have something to compare.',
    },
    {
      title: 'Add the reason',
      body: 'A few words are enough: "cold hands on the allotment". If the gloves sell out, the reason leads to another present.',
    },
    {
      title: 'Tidy up before you shop',
      body: 'Cross out what they have bought themselves. Of the rest, pick the one you would enjoy seeing unwrapped.',
    },
  ],
  questions: [
    {
      question: 'Where do good ideas come from?',
      answer:
        'From what people complain about, borrow, repair or use until it falls apart. Ask what they did last weekend: it says more than "what would you like?"',
    },
    {
      question: 'How many ideas does a person need?',
      answer:
        'Two: the one you hope to give, and another if it is sold out. More than five make choosing harder.',
    },
    {
      question: 'Can I use an idea for another occasion?',
      answer: 'Yes. In Tovera a gift can move to another occasion, with its details.',
    },
  ],
  ctaTitle: 'What did somebody mention this week?',
  ctaBody: 'Save it now, with their name. It is the hardest part of the present.',
}

/**
 * The name appears twice in the result: as the name of the page and as the second crumb, after
 * Tovera.
 */
const structuredData = buildGuideStructuredData({
  name: 'Gift Ideas Organiser',
  description: IDEAS_ORGANISER_GUIDE_DESCRIPTION,
  url: IDEAS_ORGANISER_GUIDE_URL,
})

/**
 * Leaves wishlistSignup out, so the buttons lead to /christmas and the chips with other guides are
 * shown.
 */
export function GiftIdeasOrganiserGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
