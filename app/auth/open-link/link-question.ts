import { formatDate } from '~/app/core/calendar/format-date'
import { contentsOf, isEmpty, type ListInShort } from '../list-on-device/list-on-device'
import type { LinkDetails } from './link-details'

interface LinkQuestion {
  title: string
  description: string
  /** What stands on the tag below the address. */
  facts: string[]
  /** What opening it means for this device or another, where there is anything to say. */
  device?: { title: string; text: string }
  /** What a guest has planned on this device. */
  comesAlong: ListInShort | null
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
    comesAlong: guestsListHere(link),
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
  return {
    title: 'Is this your list?',
    description: "If so, we'll keep it under your address.",
    yes: 'Yes, open my list',
  }
}

function deviceWords({ account, isHere, isAskedHere, here, purpose }: LinkDetails) {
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
  return purpose === 'confirm' && !isAskedHere
    ? {
        title: 'It was started on another device',
        text: `Next you choose a password, even if you did so there: only you read this email. Then sign in there with it.${
          account?.list?.familyLinks ? ' Family links made there get a new address, so share them again.' : ''
        }`,
      }
    : undefined
}

/** Somebody with an account leaves their list in it. */
const guestsListHere = ({ isHere, here }: LinkDetails) =>
  !isHere && here?.list && !here.email && !isEmpty(here.list) ? here.list : null

const inWords = (list: ListInShort) =>
  `Christmas ${list.year} · ${isEmpty(list) ? 'nobody on it yet' : contentsOf(list)}`

function momentOf(time: string, now: Date) {
  const moment = new Date(time)
  const day = { weekday: 'long', day: 'numeric', month: 'long' } as const
  return moment.getFullYear() === now.getFullYear()
    ? formatDate(moment, { ...day, hour: '2-digit', minute: '2-digit' })
    : formatDate(moment, { ...day, year: 'numeric' })
}
