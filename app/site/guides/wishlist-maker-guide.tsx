/*
 * Presents the wishlist maker through the shared guide page, in its wishlist version. The text is
 * made when the module loads, and one answer in it takes the lifetime of an invitation from the
 * shared invitationLifetime, so that figure is not written a second time. The component then
 * passes the finished text, the structured data and the flag on together.
 */
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { WISHLIST_MAKER_GUIDE_DESCRIPTION, WISHLIST_MAKER_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * Several lines state how sharing works, and some rules appear more than once: that the owner does
 * not see purchases is said in the supporting line, in "A real surprise" and in an answer. If such
 * a rule changes, each of these places has to change. The answer on how long an invitation lasts
 * begins with invitationLifetime.other and adds the full stop itself, so that text must be able to
 * open a sentence and should not end in a stop.
 */
const content: GuideContent = {
  eyebrow: 'Free online wishlist maker',
  title: "Wish for what you'd really love.",
  intro: "Keep the things you'd like in one list, and show it only to the people you choose.",
  supporting: 'They see what is already bought. You never do, so it stays a surprise.',
  highlights: [
    {
      title: 'Wishes from any shop',
      body: 'Save a name, a price and a link. Add the size or colour, so that nobody has to guess.',
    },
    {
      title: 'Something for every purse',
      body: 'Mix small wishes with large ones. A £6 pen is a kindness to a niece with pocket money.',
    },
    { title: 'No double presents', body: 'Everyone you invite sees what has been marked as bought.' },
    {
      title: 'A real surprise',
      body: 'Other guests never learn who bought a present, and you see nothing of it.',
    },
  ],
  steps: [
    { title: 'Add three wishes', body: 'One small, one useful, one you would never buy yourself.' },
    {
      title: 'Say what matters',
      body: '"Any green one" gives people freedom. "This one, size 5" saves them a return.',
    },
    {
      title: 'Invite somebody',
      body: 'Send a private invitation to each person who asks what you would like.',
    },
  ],
  questions: [
    {
      question: 'Is it rude to have a wishlist?',
      answer:
        'Not if you wait to be asked. Most people are relieved, and they can still choose something else.',
    },
    { question: 'Who can see my wishlist?', answer: 'Only you, until somebody accepts your invitation.' },
    {
      question: 'How long does an invitation last?',
      answer: `${invitationLifetime.other}. If nobody has accepted it by then, send a new one.`,
    },
    {
      question: 'Can one invitation be used by several people?',
      answer: 'No. Each is for one registered account.',
    },
    {
      question: 'Can the people I invite change my list?',
      answer: 'No. They can read it and mark wishes as bought.',
    },
    { question: 'Can I stop sharing?', answer: 'Yes. People can see the list until you remove them.' },
    { question: 'Will I see what has been bought?', answer: 'No. That stays hidden from you.' },
    { question: 'Do others see who bought something?', answer: 'No. They see only that it has been bought.' },
    {
      question: 'What if somebody buys a wish in a shop?',
      answer: 'They need to mark it as bought in Tovera. Until then it looks free to everybody else.',
    },
  ],
  ctaTitle: 'What would make you smile?',
  ctaBody: 'Add the first thing that comes to mind. You can always change it.',
}

/**
 * This name is the one in the structured data, separate from the heading people read on the page,
 * which is content.title. Changing one leaves the other as it was.
 */
const structuredData = buildGuideStructuredData({
  name: 'Free Online Wishlist Maker',
  description: WISHLIST_MAKER_GUIDE_DESCRIPTION,
  url: WISHLIST_MAKER_GUIDE_URL,
})

/**
 * The bare attribute means true. It sends the buttons to registration with /wishlist as the
 * redirect, and puts the sample wishlist where other guides have the tag.
 */
export function WishlistMakerGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} wishlistSignup />
}
