/*
 * Holds the words of the birthday guide and hands them, together with its structured data, to
 * `SeoAcquisitionPage`. Both objects are built once, when the module loads, and every rendering
 * shares them, so nothing may change them in place.
 */
import { BIRTHDAY_GUIDE_DESCRIPTION, BIRTHDAY_GUIDE_URL } from './guide-addresses'
import { buildGuideStructuredData, type GuideContent } from './guide-content'
import { SeoAcquisitionPage } from './seo-acquisition-page'

/**
 * The advice has to agree with itself. Deciding two weeks ahead leaves room for the days of
 * delivery, the one for wrapping and the spare one that the fourth highlight counts. Eight
 * birthdays at £20 make 8 × 20 = £160, so a new amount changes the yearly total as well. The
 * example follows the second step: the bread book and the apron both come from one true thing
 * about Priya, that she bakes. The answer about Christmas describes how the app keeps its areas
 * and budgets, and has to change with it.
 */
const content: GuideContent = {
  eyebrow: 'Birthday gift planner',
  title: 'Remember what they love, not just the date.',
  intro:
    'A birthday comes back every year. What you learn about somebody in March can make their present in November.',
  supporting: 'Keep their tastes, your ideas and what you gave before on one page.',
  highlights: [
    {
      title: 'Sizes and favourites',
      body: 'Note a shoe size, a favourite colour or a scent they avoid when it comes up. Asking a week before the day gives the game away.',
    },
    {
      title: 'What you gave before',
      body: 'A short record saves you from giving the same book twice, and reminds you what went down well.',
    },
    {
      title: 'An amount you can repeat',
      body: 'Eight birthdays at £20 are £160 a year. Choose a figure that still feels fine at the eighth.',
    },
    {
      title: 'Time for the post',
      body: 'Count back from the day: a few days for delivery, one for wrapping, and a spare one for the parcel that goes to next door.',
    },
  ],
  steps: [
    {
      title: 'Add the next three birthdays',
      body: 'Three are enough to begin. Look through old messages for the dates you half remember.',
    },
    {
      title: 'Write down one true thing',
      body: '"Has started baking bread" leads to better presents than "likes cooking".',
    },
    {
      title: 'Decide two weeks before',
      body: 'That leaves time to order, to change your mind and to find a card that is not the last one in the shop.',
    },
  ],
  questions: [
    {
      question: 'What do I give somebody who has everything?',
      answer:
        'Something that gets used up or done together: good coffee, a plant for the season, lunch and a walk. Write down when you will do it, or it stays a promise.',
    },
    {
      question: "What about a child's party?",
      answer:
        'Ask the parents what is welcome and what they already have. A book with a gift receipt is easy to swap. Several families can also put a little each towards one larger present.',
    },
    {
      question: 'Is birthday planning separate from Christmas?',
      answer:
        'Yes. Each has its own area and budgets in Tovera, so a December birthday does not vanish into Christmas.',
    },
  ],
  example: {
    heading: "Getting ready for Priya's birthday",
    intro: 'Priya is fictional, and so are her presents.',
    items: [
      { label: 'What she likes', detail: 'Bakes at weekends, wears silver, has no room for large things.' },
      { label: 'An idea', detail: 'A linen apron in dark green, planned at £24.' },
      {
        label: 'Earlier presents',
        detail:
          'A cake tin two years ago, a bread book last year. The book is covered in flour: a good sign.',
      },
      {
        label: 'Afterwards',
        detail: 'Finish the plan and note what she said: the next birthday starts with an idea.',
      },
    ],
  },
  ctaTitle: 'Whose birthday is next?',
  ctaBody: 'Add their name and the one thing you already know they would like.',
}

/**
 * Only a name, a description and an address go in. The questions and answers above are not passed,
 * so rewording them needs no change here, while a guide that gets another subject needs a new name
 * as well as new content.
 */
const structuredData = buildGuideStructuredData({
  name: 'Birthday Gift Planner',
  description: BIRTHDAY_GUIDE_DESCRIPTION,
  url: BIRTHDAY_GUIDE_URL,
})

export function BirthdayGiftPlannerGuide() {
  return <SeoAcquisitionPage content={content} structuredData={structuredData} />
}
