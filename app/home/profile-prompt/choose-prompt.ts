/*
 * Decides which single question to ask next about the people of a household. Archived people and
 * those being deleted are left out, the rest are put in display order, and the first missing
 * detail without a dismissal becomes a prompt with its texts. The choice depends on the arguments
 * alone, so the same people and dismissals give the same prompt.
 */
import type { Room } from '~/app/planning/records'

/** What a person's profile may be asked for, in this order. */
const promptKeys = ['birthday', 'previous_gifts', 'interests'] as const

/**
 * Derived from the list, so a new key makes the compiler demand an entry in isMissing too.
 */
export type ProfilePromptKey = (typeof promptKeys)[number]

export interface ProfileHelperPrompt {
  roomId: string
  roomName: string
  key: ProfilePromptKey
  title: string
  description: string
  actionLabel: string
}

export interface ProfilePromptDismissal {
  roomId: string
  key: ProfilePromptKey
}

/**
 * Narrows stored text to a known key; other values are rejected.
 */
export const isProfilePromptKey = (value: unknown): value is ProfilePromptKey =>
  promptKeys.some((key) => key === value)

/** The next detail worth asking for that nobody said "Not now" to: every birthday first. */
export function choosePersonProfilePrompt(
  people: readonly Room[],
  dismissals: readonly ProfilePromptDismissal[],
) {
  // Person and key are joined, so dismissing Zoe's birthday leaves her other questions open.
  const dismissed = new Set(dismissals.map(({ roomId, key }) => `${roomId}:${key}`))
  // filter makes a new array, so the sort does not reorder the caller's list.
  const asked = people
    .filter((person) => !person.archived && !person.deletion_pending)
    .sort((one, other) => one.sort_order - other.sort_order || one.name.localeCompare(other.name))
  // Keys are the outer loop: the last person's missing birthday comes before the first person's
  // gifts.
  for (const key of promptKeys) {
    const person = asked.find((person) => isMissing[key](person) && !dismissed.has(`${person.id}:${key}`))
    if (person) return buildProfilePrompt(person, key)
  }
  return null
}

const isMissing: Record<ProfilePromptKey, (person: Room) => boolean> = {
  // Day and month are both needed; a day alone still counts as missing.
  birthday: (person) => !person.birthday_day || !person.birthday_month,
  // There is always another gift to remember.
  previous_gifts: () => true,
  // Either text is enough, and one made only of spaces counts as empty.
  interests: (person) => !person.likes?.trim() && !person.interests?.trim(),
}

function buildProfilePrompt({ id, name }: Room, key: ProfilePromptKey): ProfileHelperPrompt {
  const texts = {
    birthday: {
      title: `Add ${name}'s birthday?`,
      description: 'Saving it helps keep birthday planning easy to find year after year.',
    },
    previous_gifts: {
      title: `Remember what ${name} received last year?`,
      description: 'A little gift history can make future planning easier.',
    },
    interests: {
      title: `Remember anything ${name} likes?`,
      description: 'A few saved likes can make future gift planning easier.',
    },
  }
  return { roomId: id, roomName: name, key, ...texts[key], actionLabel: `Open ${name}'s profile` }
}
