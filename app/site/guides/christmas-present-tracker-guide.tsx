/*
 * Holds the words of the guide to following presents from order to hiding place, and passes them
 * with their structured data to `SeoAcquisitionPage`. The text is built around a fixed row of
 * stages, so a stage that is renamed or added has to be followed through the whole of `content`.
 */
import { PRESENT_TRACKER_GUIDE_DESCRIPTION, PRESENT_TRACKER_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * The supporting line names five words: idea, ordered, arrived, wrapped, hidden. The four
 * highlights and the four numbered items of the example take them in the same order from "ordered"
 * on, as an idea is not a parcel yet; that is why the example's heading says four. Its dates fit
 * together: bought on 20 November, promised for the 27th, here on the 28th, so one day late. With
 * 14 days to cancel after delivery, that telescope could go back until 12 December. The numbers in
 * the labels are typed, so a new stage means renumbering.
 */
const content: GuideContent = {
  eyebrow: 'Christmas present tracker',
  title: 'Know which presents are really in the house.',
  intro:
    '"Sorted" can mean ordered, delivered or wrapped. Tell them apart, and Christmas Eve holds fewer surprises of the wrong kind.',
  supporting: 'Five words do the job: idea, ordered, arrived, wrapped, hidden.',
  highlights: [
    {
      title: 'What is on its way',
      body: 'Write down the delivery date you were promised. A parcel that is late on 12 December can be replaced; on the 23rd it rarely can.',
    },
    {
      title: 'What has arrived',
      body: 'Open the outer box the same day. Check size, colour and the number of parts while there is time to swap.',
    },
    {
      title: 'What is wrapped',
      body: 'Label each present as you wrap it. Four soft parcels in the same paper look alike by the evening.',
    },
    {
      title: 'Where it is hidden',
      body: 'Note the place. Many a present has turned up at Easter, on top of the wardrobe.',
    },
  ],
  steps: [
    {
      title: 'Gather every order',
      body: 'Search your email for "order confirmation" and add what you find. Look in the usual hiding places too.',
    },
    {
      title: 'Check once a week',
      body: 'Ten minutes on Sunday: what came, what is late, what still has to be bought.',
    },
    {
      title: 'Wrap in small batches',
      body: 'Wrap what has arrived, five at a time. Keep batteries and the gift receipt with the present.',
    },
  ],
  questions: [
    {
      question: 'What if a parcel does not arrive?',
      answer:
        'Ask the shop, not the courier: your contract is with the seller, who is responsible until the goods reach you. Keep the order number with the present.',
    },
    {
      question: 'Can I send back something I ordered online?',
      answer:
        'Usually yes. For most online orders from UK businesses you have 14 days after delivery to cancel. Personalised and perishable things are common exceptions.',
    },
    {
      question: 'How do I keep the list from prying eyes?',
      answer:
        'Plan on your own device, and share only with people who may know. Give the hiding place a name that only you understand.',
    },
  ],
  example: {
    heading: 'One present, four stages',
    intro: 'A fictional telescope on its way to a fictional nine-year-old.',
    items: [
      { label: '1. Ordered', detail: 'Bought for £45 on 20 November, delivery promised for the 27th.' },
      { label: '2. Arrived', detail: 'Here on the 28th. The box is checked: the tripod is in it.' },
      { label: '3. Wrapped', detail: 'In blue paper, with a label and two batteries.' },
      { label: '4. Hidden', detail: 'In the suitcase under the spare bed. Nobody travels before January.' },
    ],
  },
  ctaTitle: 'What is still on its way?',
  ctaBody: 'Begin with the last present you ordered, while you know when it should come.',
}

/**
 * The name says "Tracking Guide" where the eyebrow says "tracker", so a search for one wording
 * doesn't find the other. Both have to be looked at when the guide is renamed.
 */
const structuredData = buildGuideStructuredData({
  name: 'Christmas Present Tracking Guide',
  description: PRESENT_TRACKER_GUIDE_DESCRIPTION,
  url: PRESENT_TRACKER_GUIDE_URL,
})

export function ChristmasPresentTrackerGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
