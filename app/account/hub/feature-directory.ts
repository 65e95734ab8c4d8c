import {
  Camera,
  Gift,
  History,
  Import,
  Inbox,
  Search,
  ShieldCheck,
  ShoppingBag,
  Undo2,
  UserRound,
  UsersRound,
} from 'lucide-react'

/** Everything there is to find, by what people want to do. */
export const FEATURE_DIRECTORY = [
  {
    title: 'Plan & organise',
    tools: [
      {
        label: 'Gift Inbox',
        description: 'Keep unassigned ideas safe until you are ready.',
        to: '/gift-inbox',
        Icon: Inbox,
      },
      {
        label: 'Wrapping',
        description: 'Work through everything that still needs wrapping.',
        to: '/wrapping-mode',
        Icon: Gift,
      },
      {
        label: 'Shopping Trip',
        description: 'Turn what is left to buy into a simple shop-by-shop list.',
        to: '/shopping-trip',
        Icon: ShoppingBag,
      },
      {
        label: 'Returns',
        description: 'Keep returns and deadlines together.',
        to: '/returns',
        Icon: Undo2,
      },
      {
        label: 'Year in Review',
        description: 'Look back at the gift year you actually planned and completed.',
        to: '/year-in-review',
        Icon: History,
      },
    ],
  },
  {
    title: 'Save & discover',
    tools: [
      {
        label: 'Quick Capture',
        description: 'Save a product, photo or gift idea before you forget it.',
        to: '/quick-capture',
        Icon: Camera,
      },
      {
        label: 'Search',
        description: 'Find people, gifts, ideas and plans you already saved.',
        to: '/search',
        Icon: Search,
      },
      {
        label: 'Import Gifts',
        description: 'Bring in a product link or saved gift from elsewhere.',
        to: '/import-gifts',
        Icon: Import,
      },
    ],
  },
  {
    title: 'Plan together',
    tools: [
      {
        label: 'Household',
        description: 'Coordinate gift planning without spoiling surprises.',
        to: '/household',
        Icon: UsersRound,
      },
      {
        label: 'Shared with Me',
        description: 'See accepted wishlists and occasions shared with your account.',
        to: '/shared-wishlists',
        Icon: UserRound,
      },
      {
        label: 'Privacy Lock',
        description: 'Add extra protection for secret gift plans.',
        to: '/privacy-lock',
        Icon: ShieldCheck,
      },
    ],
  },
] as const
