/*
 * Shows the household's owner a list of its people and opens one privacy sheet for whoever is
 * picked. A press on a row stores that person's id, the sheet receives the matching record, and
 * closing it clears the id again. Anybody who isn't the owner gets nothing at all.
 */
import { useQuery } from '@tanstack/react-query'
import { ChevronRight } from 'lucide-react'
import { useState } from 'react'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { tellApart } from '~/app/planning/people/person'
import { usePlanning } from '~/app/planning/use-planning'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Loading } from '~/app/ui/page/loading'
import { Section } from '~/app/ui/page/section'
import { MemberRow } from '../households/member-row'

/**
 * The sheet's code is imported on demand instead of with this section. The second function picks
 * the person out of the props, which is null while no sheet is wanted.
 */
const RecipientPrivacySheet = openedLater(
  async () => (await import('./recipient-privacy-sheet')).RecipientPrivacySheet,
  ({ person }) => person,
)

/** Lets the household's owner decide, person by person, who else plans for them. */
export function RecipientPrivacySection() {
  // Until the planning space has loaded the role is undefined, so the section stays away at first
  // and appears once the owner is known.
  const isOwner = useQuery(planningSpaceQuery).data?.currentRole === 'owner'
  return isOwner ? <PeopleToManage /> : null
}

function PeopleToManage() {
  const { rooms, isLoading } = usePlanning()
  // The open sheet looks its person up in this filtered list too, so it closes when that person's
  // deletion begins.
  const people = rooms.filter((person) => !person.deletion_pending)
  // An id is kept instead of the record, so the sheet gets the newest name after each read. An id
  // that matches nobody gives null, which means closed.
  const [openId, setOpenId] = useState<string | null>(null)
  return (
    <Section title="Who can see each person's gifts?">
      <p className="-mt-2 mb-3 text-small text-muted-foreground">
        As the household owner, you decide who can see each person's gifts. These settings control access to
        the information, not just what appears on screen.
      </p>
      {isLoading ? (
        <Loading label="Loading people" />
      ) : people.length === 0 ? (
        <p>Add a person first, then you can choose who can see their gifts.</p>
      ) : (
        <ul className="setting-rows">
          {people.map((person) => (
            <li key={person.id}>
              <button type="button" className="member-row" onClick={() => setOpenId(person.id)}>
                <MemberRow avatar={<PersonAvatar room={person} />} name={tellApart(person)}>
                  <span className="flex items-center gap-1 text-small text-muted-foreground">
                    Manage
                    <ChevronRight />
                  </span>
                </MemberRow>
              </button>
            </li>
          ))}
        </ul>
      )}
      <RecipientPrivacySheet
        person={people.find(({ id }) => id === openId) ?? null}
        onOpenChange={(open) => !open && setOpenId(null)}
      />
    </Section>
  )
}
