/*
 * Sums up a person's saved preferences as a sentence, a hint on what happens next and a list of
 * facts. It only displays what it is given.
 */
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import type { Room } from '~/app/planning/records'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { joinWithAnd } from '../words/join-with-and'
import { ageGroupLabel } from './audience'

/** What the search starts from. */
export function KnownAboutPerson({ person, savedTerms }: { person: Room; savedTerms: string[] }) {
  const { name } = person
  // An empty age label is dropped, so that it doesn't become a blank list item.
  const facts = [ageGroupLabel(person.age_group), ...savedTerms].filter(Boolean)
  // The age group doesn't count here: with that alone, the list has one fact while the sentence
  // says that no preferences are saved. The sentence names at most six terms, the list has them
  // all.
  const isKnown = savedTerms.length > 0
  return (
    <PersonTag className="known-about-person">
      <PersonAvatar room={person} />
      <div>
        <p className="font-display text-tile">
          {isKnown
            ? `${name} likes ${joinWithAnd(savedTerms.slice(0, 6))}.`
            : `No saved gift preferences for ${name} yet.`}
        </p>
        <p className="text-small text-muted-foreground">
          {isKnown
            ? 'We’ll use these to help find suitable gifts.'
            : `Add something below for this search. Nothing here will change ${name}'s profile.`}
        </p>
      </div>
      {facts.length > 0 && (
        <ul>
          {facts.map((fact) => (
            <li key={fact}>{fact}</li>
          ))}
        </ul>
      )}
    </PersonTag>
  )
}
