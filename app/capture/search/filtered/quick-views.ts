/** The lists that people look for most. Only reminders lead to theirs. */
export const SEARCH_QUICK_VIEWS = {
  to_buy: { label: 'To buy', title: 'To buy', empty: 'Nothing left to buy' },
  on_the_way: { label: 'On the way', title: 'On the way', empty: 'No deliveries on the way' },
  to_wrap: { label: 'To wrap', title: 'To wrap', empty: 'Nothing waiting to be wrapped' },
  needs_check: {
    label: 'Needs checking',
    title: 'Gift details to check',
    empty: 'No gift details need checking',
  },
  returns: { label: 'Returns', title: 'Return deadlines', empty: 'No return deadlines need attention' },
  hidden: {
    label: 'Where did I hide it?',
    title: 'Where did I hide it?',
    empty: 'No gift locations saved yet',
  },
  reminders: { label: null, title: 'Saved reminders', empty: 'No reminders are due' },
} as const
