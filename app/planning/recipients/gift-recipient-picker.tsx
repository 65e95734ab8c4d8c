/*
 * Lets someone choose whom a gift is for, and for a new Christmas gift with several people,
 * whether each gets their own or all share one. The choice itself lives with the caller: chips and
 * rows only report presses through the callbacks, and the new props decide what is shown as
 * chosen. A new gift opened from a person's page shows that person's name instead of the chips.
 * While a gift is being added, chosen ids that are missing from a filled list of people are
 * toggled off again.
 */
import { useEffect, useId } from 'react'
import { Chip } from '~/app/ui/choices/chip'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { FieldGroup } from '~/app/ui/fields/field-group'
import { type Choosable, tellApart } from '../people/person'
import type { RecipientMode } from '../people/recipient-selection'
import type { PlanningMode } from '../plans/planning-mode'

interface GiftRecipientPickerProps {
  rooms: readonly Choosable[]
  roomIds: readonly string[]
  occasion: PlanningMode
  giftType: string
  recipientMode: RecipientMode
  editing: boolean
  /** On this person's page a new gift is for them. */
  contextRoom?: Choosable
  onToggleRoom: (roomId: string) => void
  onRecipientModeChange: (mode: RecipientMode) => void
}

export function GiftRecipientPicker(props: GiftRecipientPickerProps) {
  const { rooms, roomIds, occasion, editing, contextRoom, onToggleRoom } = props
  // Only Christmas gifts can count as shared here: two ids with 'christmas' give true, while the
  // same two with 'birthday' or 'custom' give false.
  const isShared = occasion === 'christmas' && roomIds.length > 1
  // Hidden or gone meanwhile, they could only be chosen unseen.
  const gone = !editing && rooms.length > 0 && roomIds.find((id) => !rooms.some((room) => room.id === id))
  // Without a dependency list this runs after every render, and it drops one id at a time. With
  // 'a' and 'b' chosen and only 'c' on offer, 'a' is toggled first, and the render that follows
  // finds 'b'. It therefore relies on the caller really removing the id it is given. An empty list
  // of people drops nobody.
  useEffect(() => {
    if (gone) onToggleRoom(gone)
  })
  // This return has to stay below the effect, because React needs the same hooks to run in the
  // same order on each render.
  if (contextRoom && !editing) {
    return (
      <div>
        <p className="font-bold">For {tellApart(contextRoom)}</p>
        <p className="text-support text-muted-foreground">
          You've already chosen this person. To change who it's for, edit the gift.
        </p>
      </div>
    )
  }
  return (
    <>
      <FieldGroup
        name="roomIds"
        label={
          <>
            Who is it for?
            {editing && isShared && (
              <span className="font-normal text-muted-foreground">
                {' '}
                (joint or shared gift, with the cost split)
              </span>
            )}
          </>
        }
      >
        {rooms.length === 0 && <p className="text-muted-foreground">Add a person first.</p>}
        <PeopleChips people={rooms} chosen={roomIds} onToggle={onToggleRoom} />
        {occasion === 'birthday' && <p className="helper-line">Choose one person for each birthday gift.</p>}
      </FieldGroup>
      {!editing && isShared && <RecipientModeChoice {...props} />}
    </>
  )
}

interface PeopleChipsProps {
  people: readonly Choosable[]
  chosen: readonly string[]
  disabled?: boolean
  onToggle: (personId: string) => void
}

export function PeopleChips({ people, chosen, disabled, onToggle }: PeopleChipsProps) {
  return (
    <div className="flex flex-wrap gap-2">
      {people.map((person) => (
        <Chip
          key={person.id}
          chosen={chosen.includes(person.id)}
          disabled={disabled}
          onClick={() => onToggle(person.id)}
        >
          {tellApart(person)}
        </Chip>
      ))}
    </div>
  )
}

function RecipientModeChoice({
  roomIds,
  giftType,
  recipientMode,
  onRecipientModeChange,
}: GiftRecipientPickerProps) {
  const labelId = useId()
  // A joint gift can't be split up, so the separate choice is disabled for it. The mode held by
  // the caller isn't changed here.
  const isJointGift = giftType === 'joint_gift'
  return (
    <div>
      <p id={labelId} className="text-small font-bold">
        How should this be added?
      </p>
      <p className="mb-2 text-support text-muted-foreground">
        Choose whether each person gets their own gift or everyone shares one.
      </p>
      <ChoiceRows aria-labelledby={labelId}>
        <ChoiceRow
          chosen={recipientMode === 'separate'}
          disabled={isJointGift}
          onClick={() => onRecipientModeChange('separate')}
          description={`Adds ${roomIds.length} separate gifts. You can change each gift's price, notes and progress afterwards.`}
        >
          Separate gift for each
        </ChoiceRow>
        <ChoiceRow
          chosen={recipientMode === 'joint'}
          onClick={() => onRecipientModeChange('joint')}
          description="Creates one gift shared by everyone selected. The cost is split between them."
        >
          One gift shared between them
        </ChoiceRow>
      </ChoiceRows>
      {isJointGift && (
        <p className="helper-line">
          A joint gift is shared. Choose another gift type if each person should have their own gift.
        </p>
      )}
    </div>
  )
}
