import { formatDate } from '~/app/core/calendar/format-date'
import { countOf } from '~/app/core/text/count-of'
import type { LinkDetails, ListInShort } from './link-details'

interface LinkQuestion {
  title: string
  description: string
  /** What stands on the tag below the address. */
  facts: string[]
  /** What becomes of the list on this device, where there is anything to say. */
  device?: { title: string; text: string }
  yes: string
}

/**
 * What to ask the reader of a mailed link before it opens anything: somebody else may have asked for it, or mistyped
 * an address. So it counts people and gifts, and names none.
 */
export function linkQuestion(link: LinkDetails, now = new Date()): LinkQuestion {
  const { account } = link
  const started = account && `Started on ${momentOf(account.list?.startedAt ?? account.startedAt, now)}`
  return {
    ...wordsFor(link),
    facts: account
      ? [account.list ? inWords(account.list) : 'Nothing planned yet', started ?? '']
      : [`Asked for on ${momentOf(link.askedAt, now)}`],
    device: deviceWords(link),
  }
}

function wordsFor({ purpose, account }: LinkDetails) {
  if (purpose === 'reset') {
    return {
      title: 'Set a new password?',
      description: 'If you asked for that, you can choose it now.',
      yes: 'Yes, choose a password',
    }
  }
  if (!account) {
    return {
      title: 'Did you ask for this account?',
      description: "If so, we'll open it for you.",
      yes: 'Yes, open my account',
    }
  }
  return account.isGuest
    ? {
        title: 'Is this your list?',
        description: "If so, we'll keep it under your address.",
        yes: 'Yes, open my list',
      }
    : {
        title: 'Is this your account?',
        description: 'If so, this address opens it from now on.',
        yes: 'Yes, use this address',
      }
}

function deviceWords({ account, isHere, here, purpose }: LinkDetails) {
  if (isHere) {
    return {
      title: "It's the list on this device",
      text: account?.isGuest
        ? 'Everything in it stays. From now on it opens wherever you sign in.'
        : 'Everything in it stays.',
    }
  }
  if (here?.email) {
    return {
      title: `${here.email} is signed in on this device`,
      text: 'That account will be signed out here. All its lists stay in it.',
    }
  }
  if (here?.list && !isEmpty(here.list)) {
    return {
      title: 'The list on this device comes along',
      text:
        account?.list && !isEmpty(account.list)
          ? `${contentsOf(here.list)}. You'll find it on the Household page, beside this one.`
          : `${contentsOf(here.list)}. It opens with your account from now on.`,
    }
  }
  return purpose === 'confirm' && account?.isGuest
    ? { title: 'It was started on another device', text: 'It stays open there, and opens here as well.' }
    : undefined
}

const isEmpty = ({ people, gifts }: ListInShort) => people + gifts === 0

const contentsOf = ({ people, gifts }: ListInShort) =>
  [people > 0 && countOf(people, 'person', 'people'), gifts > 0 && countOf(gifts, 'gift')]
    .filter(Boolean)
    .join(', ')

const inWords = (list: ListInShort) =>
  `Christmas ${list.year} · ${isEmpty(list) ? 'nobody on it yet' : contentsOf(list)}`

function momentOf(time: string, now: Date) {
  const moment = new Date(time)
  const day = { weekday: 'long', day: 'numeric', month: 'long' } as const
  return moment.getFullYear() === now.getFullYear()
    ? formatDate(moment, { ...day, hour: '2-digit', minute: '2-digit' })
    : formatDate(moment, { ...day, year: 'numeric' })
}
