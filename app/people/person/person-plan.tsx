import { useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { buildProgressFlagPatch } from '~/app/planning/gifts/purchase'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import type { Room } from '~/app/planning/records'
import { updateGift } from '~/app/planning/saving/save-gift'
import { updateRoomChecked } from '~/app/planning/saving/save-person'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PersonFormSheet } from '../person-form/person-form-sheet'
import { type GiftSheet, PersonGiftSheets } from './person-gift-sheets'
import { GIFT_TABS, PersonGifts } from './person-gifts'
import { PersonHero } from './person-hero'
import { PersonMenu } from './person-menu'
import { PlanningDetails } from './planning-details'
import { usePersonView } from './use-person-view'

/** One person's Christmas list: what it comes to, and everything that can be done with its gifts. */
export function PersonPlan({ person, planning }: { person: Room; planning: PlanningView }) {
  const view = usePersonView(useSignedInUser().id, person.id)
  const [sheet, setSheet] = useState<GiftSheet | null>(null)
  const [isEditing, setEditing] = useState(false)
  const save = useSaving(planning.householdId)

  const gifts = planning.christmasItems.filter((gift) => gift.room_ids.includes(person.id))
  const inTab = (tab: string) => gifts.filter((gift) => gift.status === tab)
  const colour = resolveCardColour(person.card_colour, person.id)
  const addGift = () => setSheet({ kind: 'add', status: view.tab })
  const edit = () => setEditing(true)

  return (
    <div className="page" data-person-theme={colour} data-person-colour={colour}>
      <PageBar back={<BackLink to="/christmas">Christmas</BackLink>}>
        <PersonMenu person={person} planning={planning} onEdit={edit} />
      </PageBar>
      <PersonHero person={person} gifts={gifts} onAddGift={addGift}>
        <PlanningDetails person={person} gifts={gifts} onEdit={edit} />
      </PersonHero>
      <StatusSwitch
        data-person-tabs
        aria-label="Gifts by status"
        statuses={GIFT_TABS.map((tab) => ({ ...tab, count: inTab(tab.value).length }))}
        current={view.tab}
        onChange={view.showTab}
      />
      <PersonGifts
        person={person}
        gifts={inTab(view.tab)}
        people={planning.activeRooms}
        view={view}
        onAdd={addGift}
        onMarkBought={({ id }) => setSheet({ kind: 'buy', giftId: id })}
        onActions={({ id }) => setSheet({ kind: 'actions', giftId: id })}
        onToggleProgress={(gift, flag) =>
          save(
            () => updateGift(gift.id, buildProgressFlagPatch(gift, flag, !gift[flag]), null, gift.updated_at),
            flag === 'wrapped' ? 'Wrapping status updated' : 'Delivery status updated',
          )
        }
      />
      <PersonGiftSheets
        person={person}
        planning={planning}
        open={sheet}
        onOpen={setSheet}
        onMoved={view.showTab}
      />
      <PersonFormSheet
        open={isEditing}
        onOpenChange={setEditing}
        room={person}
        onSubmit={(values) =>
          save(() => updateRoomChecked(person.id, values, person.updated_at), 'Details saved')
        }
      />
    </div>
  )
}
