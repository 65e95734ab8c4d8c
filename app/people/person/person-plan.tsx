/*
 * Brings together a person's Christmas gifts, the tab that is open and the sheets that change
 * them. The person's whole list feeds the header, the planning details and the tab counts, and
 * only the part with the open tab's status goes to the gift list. Gifts that are added or moved
 * switch the tab, so that they stay in sight. While a deletion is pending there is no way to add,
 * and the buttons for it disappear from header and list alike.
 */
import { useMemo, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { GiftFinderCard } from '~/app/discovery/gift-finder/gift-finder-card'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import type { Room } from '~/app/planning/records'
import { updateRoomChecked } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { ShareShoppingList } from '~/app/sharing/family-link/share-shopping-list'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { FurtherDown } from '~/app/ui/page/further-down'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { giftTabs } from '../gift-list/gift-tabs'
import { PersonFormSheet } from '../person-form/person-form-later'
import { PersonGifts } from './person-gifts'
import { PersonHero } from './person-hero'
import { PersonMenu } from './person-menu'
import { PlanningDetails } from './planning-details'
import { usePersonView } from './use-person-view'

/** One person's Christmas list: what it comes to, and everything that can be done with its gifts. */
export function PersonPlan({ person, planning }: { person: Room; planning: PlanningView }) {
  // Has to come before the sheets, which read view.showTab as soon as they are set up.
  const view = usePersonView(useSignedInUser().id, person.id)
  const sheets = useGiftSheets(planning, {
    canChangePeople: true,
    onMoved: view.showTab,
    // This callback receives an object, unlike onMoved, which can take showTab as it is. The tab
    // changes to the one where the new gift is found.
    onAdded: ({ status }) => view.showTab(status),
  })
  // Null means closed and any object means open. Closing goes back to null, so a form once opened
  // at the budget doesn't start there again when it is next opened from the menu.
  const [editing, setEditing] = useState<{ startIn?: 'budget' } | null>(null)
  // The form's submit passes the person's updated_at along with the values, so both have to come
  // from the same record.
  const save = usePersonSaving(planning.householdId)

  // A joint gift counts for each of its people: one with two ids in room_ids is on both of their
  // pages.
  const gifts = useMemo(
    () => planning.christmasItems.filter((gift) => gift.room_ids.includes(person.id)),
    [planning.christmasItems, person.id],
  )
  const colour = resolveCardColour(person.card_colour, person.id)
  // Whoever looks at what is bought adds what is missing.
  const defaultStatus = view.tab === 'inspiration' ? 'inspiration' : 'need_to_get'
  // What a deleted person were given now would go with them.
  const addGift = person.deletion_pending
    ? undefined
    : () => sheets.add('gift', { defaultRoomId: person.id, defaultStatus })
  // The empty object opens the form without naming a field to start in.
  const edit = () => setEditing({})

  return (
    <div className="page with-gifts" data-person-theme={colour} data-person-colour={colour}>
      <PageBar back={<BackLink to="/christmas">Christmas</BackLink>}>
        <PersonMenu person={person} planning={planning} onEdit={edit} />
      </PageBar>
      <PersonHero
        person={person}
        gifts={gifts}
        onAddGift={addGift}
        sharing={<ShareShoppingList person={person} gifts={gifts} />}
      >
        <PlanningDetails
          person={person}
          gifts={gifts}
          onEdit={edit}
          onSetBudget={() => setEditing({ startIn: 'budget' })}
        />
      </PersonHero>
      <StatusSwitch
        data-person-tabs
        aria-label="Gifts by status"
        statuses={giftTabs(gifts)}
        current={view.tab}
        onChange={view.showTab}
      />
      <FurtherDown>
        {!person.archived && <GiftFinderCard small scope="christmas" recipientId={person.id} />}
        <PersonGifts
          person={person}
          occasion="christmas"
          gifts={gifts.filter((gift) => gift.status === view.tab)}
          people={planning.activeRooms}
          view={view}
          onAdd={addGift}
          cardActions={sheets.cardActions}
        />
      </FurtherDown>
      {sheets.shown}
      <PersonFormSheet
        open={!!editing}
        startIn={editing?.startIn}
        onOpenChange={() => setEditing(null)}
        room={person}
        onSubmit={(values) =>
          save(() => updateRoomChecked(person.id, values, person.updated_at), 'Details saved', {
            inForm: true,
          })
        }
      />
    </div>
  )
}
