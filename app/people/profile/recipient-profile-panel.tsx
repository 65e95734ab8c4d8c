import { ChevronDown, Pencil } from 'lucide-react'
import { useId, useState } from 'react'
import type { Room } from '~/app/planning/records'
import { updateRoomChecked } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import { PersonFormSheet } from '../person-form/person-form-later'
import { profileFacts, summariseProfile } from './recipient-profile'
import { RecommendationResetControl } from './recommendation-reset-control'
import './recipient-profile-panel.css'

/** What is recorded about somebody, the same for all of their plans. */
export function RecipientProfilePanel({ person }: { person: Room }) {
  const id = useId()
  const [isOpen, setOpen] = useState(false)
  const [isEditing, setEditing] = useState(false)
  const save = usePersonSaving(person.household_id)
  const edit = () => setEditing(true)
  return (
    <section className="person-profile" aria-label={`${person.name}'s details`}>
      <header>
        <h2>
          <button type="button" aria-expanded={isOpen} aria-controls={id} onClick={() => setOpen(!isOpen)}>
            <span>
              <span className="font-display text-section">{person.name}'s details</span>
              <small>{summariseProfile(person)}</small>
              <small>Shared across Christmas and birthdays</small>
            </span>
            <ChevronDown />
          </button>
        </h2>
        <Button variant="secondary" onClick={edit}>
          <Pencil />
          Edit profile
        </Button>
      </header>
      {isOpen && (
        <div id={id}>
          <ProfileFacts person={person} onEdit={edit} />
          <Disclosure summary="Gift suggestion preferences">
            <RecommendationResetControl person={person} />
          </Disclosure>
        </div>
      )}
      <PersonFormSheet
        open={isEditing}
        onOpenChange={setEditing}
        room={person}
        onSubmit={(values) =>
          save(
            () => updateRoomChecked(person.id, values, person.updated_at),
            `${person.name}'s profile updated`,
            { inForm: true },
          )
        }
      />
    </section>
  )
}

function ProfileFacts({ person, onEdit }: { person: Room; onEdit: () => void }) {
  const facts = profileFacts(person)
  const [action, advice] = facts.length
    ? [
        'Add or change a useful detail',
        'There is no profile to complete. Empty fields simply mean not recorded.',
      ]
    : [
        'Add a helpful detail',
        'Nothing else is recorded yet. Their name is enough; add a birthday or preference only when it helps you plan.',
      ]
  return (
    <>
      {facts.length > 0 && (
        <dl className="profile-facts">
          {facts.map(({ caption, labels, text }) => (
            <div key={caption}>
              <dt>{caption}</dt>
              <dd>
                {labels
                  ? labels.map((label) => (
                      <span key={label} className="profile-label">
                        {label}
                      </span>
                    ))
                  : text}
              </dd>
            </div>
          ))}
        </dl>
      )}
      <Button variant="secondary" className="w-full whitespace-normal" onClick={onEdit}>
        {action}
      </Button>
      <p className="my-2 text-support text-muted-foreground">{advice}</p>
    </>
  )
}
