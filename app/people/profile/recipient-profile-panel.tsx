/*
 * Heads a person's pages with a one-line summary of their profile, which unfolds into the full
 * details, and offers the form to edit it. Two separate flags drive this, one for the unfolded
 * details and one for the form, so the form can open while the details stay folded. Saving goes
 * through usePersonSaving for the person's household.
 */
import { ChevronDown, Pencil } from 'lucide-react'
import { useId, useState } from 'react'
import type { Room } from '~/app/planning/records'
import { updateRoomChecked } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import { Button } from '~/app/ui/button'
import { Loading } from '~/app/ui/page/loading'
import { shownLater } from '~/app/ui/shown-later'
import { PersonFormSheet } from '../person-form/person-form-later'
import { summariseProfile } from './recipient-profile'
import './recipient-profile-panel.css'

/**
 * Fetched by a dynamic import, and rendered only while the panel is unfolded; the summary line
 * doesn't need it.
 */
const ProfileDetails = shownLater(
  async () => (await import('./profile-details')).ProfileDetails,
  <Loading label="Loading details" />,
)

/** What is recorded about somebody, the same for all of their plans. */
export function RecipientProfilePanel({ person }: { person: Room }) {
  // Ties the heading button to the details through aria-controls; useId keeps it distinct from
  // other ids React generates on the page.
  const id = useId()
  const [isOpen, setOpen] = useState(false)
  const [isEditing, setEditing] = useState(false)
  const save = usePersonSaving(person.household_id)
  // Shared by the header button and the button inside the details, so both open the same form
  // sheet.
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
          <ProfileDetails person={person} onEdit={edit} />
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
