/**
 * Holds the questions and answers of the help page as plain data, grouped under headings. FaqPage
 * draws groups and entries in the order they have here. It uses the titles and questions as React
 * keys, so a title may not repeat among the groups, nor a question within its group.
 */
interface FaqGroup {
  title: string
  /**
   * Both are plain text, and an answer becomes a single paragraph: markup written here would show
   * as typed.
   */
  entries: { question: string; answer: string }[]
}

/**
 * Some answers quote labels from other screens, such as "Export my data" and "PIN & biometric
 * lock" from the Account tab, or Quick Capture and Gift Inbox from the feature directory. Nothing
 * ties these texts together, so whoever renames a label there has to change the answer here too.
 */
export const FAQ_GROUPS: FaqGroup[] = [
  {
    title: 'Getting started',
    entries: [
      {
        question: 'Does Tovera cost anything?',
        answer: 'No, all of it is free. A contribution is never needed, and would unlock nothing.',
      },
      {
        question: 'Do I need an account to start?',
        answer:
          'No. You can plan as a guest on this device. A free account brings your lists to your other devices, and lets you share them.',
      },
      {
        question: 'Where are my Christmas, birthday and wishlist plans?',
        answer: 'Under Plans, at the bottom of the screen. The name Tovera at the top takes you there too.',
      },
    ],
  },
  {
    title: 'Gifts and budgets',
    entries: [
      {
        question: 'How do I organise presents for each person?',
        answer:
          'Add the person to your Christmas or birthday planner, then open them and add gifts. Each gift shows whether it is an idea, to buy or bought.',
      },
      {
        question: 'How do I keep track of what I spend?',
        answer:
          'Give a person a budget, and save the price with each gift. You then see what is spent, what is still planned and what is left.',
      },
      {
        question: 'How do I mark gifts as bought or wrapped?',
        answer:
          'Open the gift and press "Mark as bought". Once it is with you, it waits under Wrapping until you tick it off. You find Wrapping in your Account, under Features.',
      },
      {
        question: 'Can I save an idea before I know who it is for?',
        answer:
          'Yes. Save it with Quick Capture, and it waits in your Gift Inbox until you choose somebody. Both are in your Account, under Features.',
      },
    ],
  },
  {
    title: 'Sharing and account',
    entries: [
      {
        question: 'How do I share my wishlist?',
        answer:
          'Open your wishlist and press Share. You need an account for it, and so does whoever sees the list. Your other plans stay private.',
      },
      {
        question: 'Where do I change notifications or the app lock?',
        answer:
          'In your Account, under Settings: "Smart notifications" and "PIN & biometric lock". The lock is for the installed Android app.',
      },
      {
        question: 'How do I export or delete my data?',
        answer:
          'In your Account, under Privacy & data: "Export my data" and "Delete account & data". Signing out deletes nothing.',
      },
    ],
  },
]
