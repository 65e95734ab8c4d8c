import { formatMoney } from '~/app/core/money/format-currency'
import { listEntries } from '~/app/core/text/list-entries'
import { birthdayMonthDay, formatBirthday } from '~/app/planning/people/birthday'
import type { Room } from '~/app/planning/records'

/** What is recorded about somebody, the way it is shown. */
function buildRecipientProfile(room: Room) {
  return {
    age: textOf(room.age_group) && formatAgeGroup(room.age_group),
    interests: listEntries(room.interests),
    likes: listEntries(room.likes),
    dislikes: listEntries(room.dislikes),
    brands: listEntries(room.favourite_brands),
    colours: listEntries(room.favourite_colours),
    sizes: textOf(room.sizes),
    hints: textOf(room.gift_hints),
    budget: room.budget > 0 ? formatMoney(Math.round(room.budget)) : null,
  }
}

/** The stored codes are older than the bands that they now stand for. */
const AGE_GROUP_OPTIONS = [
  { value: 'under_3', label: '0–2' },
  { value: '3_5', label: '3–6' },
  { value: '6_8', label: '7–10' },
  { value: '9_12', label: '11–13' },
  { value: '13_15', label: '14–18' },
  { value: '16_17', label: '14–18' },
  { value: 'adult', label: 'Adult' },
]

const formatAgeGroup = (code: string | null) =>
  AGE_GROUP_OPTIONS.find(({ value }) => value === code)?.label ?? code

/** One fact, as labels or as a line of text. */
interface ProfileFact {
  caption: string
  labels?: string[]
  text?: string
}

/** Everything recorded, in the order it is read. Nobody has to fill any of it in. */
export function profileFacts(room: Room): ProfileFact[] {
  const profile = buildRecipientProfile(room)
  const about = labelsOf([
    textOf(room.relationship),
    textOf(room.pronouns),
    profile.age && `Age ${profile.age}`,
    birthdayMonthDay(room) && `Birthday: ${formatBirthday(room)}`,
    profile.budget && `Typical budget: ${profile.budget}`,
  ])
  const others: ProfileFact[] = [
    { caption: 'Likes & interests', labels: labelsOf([...profile.interests, ...profile.likes]) },
    { caption: 'Sizes', labels: labelsOf([profile.sizes]) },
    { caption: 'Favourite colours', labels: labelsOf(profile.colours) },
    { caption: 'Favourite brands', labels: labelsOf(profile.brands) },
    { caption: 'Things to avoid', text: profile.dislikes.join(' · ') },
    { caption: 'Shops to avoid', text: listEntries(room.shops_to_avoid).join(' · ') },
    { caption: 'Gift hints', text: profile.hints ?? '' },
    { caption: 'Gift notes', text: textOf(room.notes) ?? '' },
  ]
  const recorded = others.filter(({ labels, text }) => labels?.length || text)
  return about.length || recorded.length ? [{ caption: 'About them', labels: about }, ...recorded] : []
}

/** Said twice in other letters is said once, and more than these nobody reads. */
function labelsOf(values: readonly (string | null)[]) {
  const byWord = new Map<string, string>()
  for (const value of values) {
    const word = value?.trim().toLowerCase()
    if (value && word && !byWord.has(word)) byWord.set(word, value)
  }
  return [...byWord.values()].slice(0, 14)
}

export function summariseProfile(room: Room) {
  const birthday = birthdayMonthDay(room) ? `Birthday: ${formatBirthday(room)}` : 'Birthday not added'
  return [birthday, ...listEntries(room.interests).slice(0, 1)].join(' · ')
}

const textOf = (text: string | null) => text?.trim() || null
