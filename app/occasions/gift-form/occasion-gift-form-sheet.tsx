/*
 * Shows the sheet for adding a gift to an occasion or editing one. The entries, the checks and the
 * saving live in `useOccasionGiftForm`, and its result is handed down to the groups of fields,
 * which read the entries and write them back through `enter` or `text`. Which fields appear
 * follows from the entries: the number of people, the status and the type of gift. Saving and
 * cancelling both end in `onClose`, which asks the owner to close the sheet.
 */
import { useId } from 'react'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { SaveFooter } from '~/app/planning/forms/save-footer'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GiftTypeField, PriceFields, ShopFields, StatusField } from '~/app/planning/gift-form/gift-fields'
import { SaveNotices } from '~/app/planning/gift-form/save-notices'
import { StorageLocationInput } from '~/app/planning/hiding-places/storage-location-input'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { PeopleChips } from '~/app/planning/recipients/gift-recipient-picker'
import { toggleRecipient } from '~/app/planning/recipients/toggle-recipient'
import type { Item, Room } from '~/app/planning/records'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { FieldError } from '~/app/ui/fields/field-error'
import { FieldGroup } from '~/app/ui/fields/field-group'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { type OccasionGiftForm, type SaveOccasionGift, useOccasionGiftForm } from './use-occasion-gift-form'

interface OccasionGiftFormSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /**
   * `archived_at` is read on each render and not just when the sheet opens, so a notice appears if
   * the occasion is finished while somebody is still typing.
   */
  occasion: Pick<UpcomingOccasion, 'name' | 'archived_at'>
  /**
   * May include archived people: they are filtered out before the choices are drawn.
   */
  rooms: readonly Room[]
  /** The gift to edit; without one the sheet adds one. */
  item: Item | null
  onSubmit: SaveOccasionGift
}

/** Adds a gift to an occasion, or changes one of its gifts. */
export function OccasionGiftFormSheet({ open, onOpenChange, ...about }: OccasionGiftFormSheetProps) {
  // The id of this gift is the key of the fields, so another gift gets a fresh form instead of the
  // entries of the one before. When adding there is no gift and hence no id.
  const shown = useWhileOpen(open, about.item)
  return (
    <SavingSheet open={open} onOpenChange={onOpenChange}>
      <GiftFields key={shown?.id} {...about} item={shown} onClose={() => onOpenChange(false)} />
    </SavingSheet>
  )
}

interface GiftFieldsProps extends Omit<OccasionGiftFormSheetProps, 'open' | 'onOpenChange'> {
  onClose: () => void
}

/**
 * A photo reference in `image` is shown as an empty box, since it isn't a web address that
 * somebody could edit. The entry itself keeps the reference until something is typed there. For
 * this, `value` has to come after the spread of `text('image')`, which it overrides. The save
 * button waits for a name and at least one person, and stays disabled while an earlier save is
 * unconfirmed.
 */
function GiftFields({ occasion, rooms, item, onSubmit, onClose }: GiftFieldsProps) {
  // `onClose` serves as the callback after saving too, so a saved gift closes the sheet in the
  // same way as Cancel does.
  const form = useOccasionGiftForm(item, onSubmit, onClose)
  const { entries, text, isSaving } = form

  return (
    <Form problem={form.problem} onSubmit={form.save}>
      <SheetHeader>
        <SheetTitle>{item ? 'Edit gift' : 'Add a gift'}</SheetTitle>
        <SheetDescription>
          This gift belongs to {occasion.name}. You won't need to choose the occasion again.
        </SheetDescription>
      </SheetHeader>
      <FormField label="Name" required>
        <Input placeholder="What is it?" autoComplete="off" {...text('name')} />
      </FormField>
      <PriceFields form={form} />
      <div className={pair}>
        <StatusField form={form} />
        <GiftTypeField form={form} without="from_santa" />
      </div>
      <People form={form} rooms={rooms.filter((room) => !room.archived)} />
      {!item && entries.roomIds.length > 1 && <JointOrSeparate form={form} />}
      <hr className="border-border" />
      <ShopFields form={form} />
      <FormField label="Image URL">
        <Input
          inputMode="url"
          placeholder="https://"
          {...text('image')}
          value={isGiftPhotoReference(entries.image) ? '' : entries.image}
        />
      </FormField>
      <hr className="border-border" />
      <Keeping form={form} />
      <FormField label="Reminder note">
        <Input {...text('reminderNote')} />
      </FormField>
      <FormField label="Notes">
        <Textarea rows={3} {...text('notes')} />
      </FormField>
      <SaveFooter
        label={item ? 'Save changes' : 'Add gift'}
        busy={isSaving && 'Saving…'}
        disabled={form.state === 'unconfirmed' || !entries.name.trim() || !entries.roomIds.length}
        onCancel={onClose}
        cancelDisabled={isSaving}
      >
        {occasion.archived_at && (
          <FieldError className="mt-0">
            {occasion.name} was finished while this form was open, so nothing more can be saved in it. You can
            still copy what you typed.
          </FieldError>
        )}
        <SaveNotices form={form} />
        {entries.name.trim() && !entries.roomIds.length && !form.problem && (
          // The people are far above the button, which waits for one of them.
          <p className="text-small text-muted-foreground">Choose who this gift is for.</p>
        )}
      </SaveFooter>
    </Form>
  )
}

/** Side by side, unless large text needs the room. */
const pair = 'grid gap-x-3 gap-y-[16px] min-[20rem]:grid-cols-2'

/** Archived people can't be chosen, but keep the gifts they have. */
function People({ form: { entries, enter }, rooms }: { form: OccasionGiftForm; rooms: Room[] }) {
  // Toggling works on the whole of `entries.roomIds` and not on the people shown, so the id of an
  // archived person, who has no chip here, stays among the entries. The group carries the name
  // `roomIds`, which is also the field that `checkOccasionGift` reports when nobody is chosen.
  return (
    <FieldGroup name="roomIds" label="Who is it for? *">
      {rooms.length === 0 && (
        <p className="text-muted-foreground">
          Add a person to your planning first, then return here to add their gift.
        </p>
      )}
      <PeopleChips
        people={rooms}
        chosen={entries.roomIds}
        onToggle={(id) => enter('roomIds', toggleRecipient(entries.roomIds, id, 'multiple'))}
      />
    </FieldGroup>
  )
}

/**
 * Drawn for a new gift with two or more people, as with one person both answers would come to the
 * same. With three chosen, the first row announces 3 independent entries. A gift of type
 * `joint_gift` can't be split, so that row is disabled for it.
 */
function JointOrSeparate({ form: { entries, enter } }: { form: OccasionGiftForm }) {
  // Ties the question to the rows below, so that a screen reader can announce it as the name of
  // the group.
  const labelId = useId()
  return (
    <div>
      <p id={labelId} className="text-small font-bold">
        How should this be added?
      </p>
      <p className="mb-2 text-support text-muted-foreground">
        Use separate entries when each person gets their own gift, or one shared entry for a joint gift.
      </p>
      <ChoiceRows aria-labelledby={labelId}>
        <ChoiceRow
          chosen={entries.recipientMode === 'separate'}
          disabled={entries.giftType === 'joint_gift'}
          onClick={() => enter('recipientMode', 'separate')}
          description={`Creates ${entries.roomIds.length} independent gift entries in this occasion.`}
        >
          Separate gift for each
        </ChoiceRow>
        <ChoiceRow
          chosen={entries.recipientMode === 'joint'}
          onClick={() => enter('recipientMode', 'joint')}
          description="Creates one gift entry shared by everyone selected."
        >
          One joint/shared gift
        </ChoiceRow>
      </ChoiceRows>
    </div>
  )
}

/** A gift that isn't bought is kept nowhere, and can't go back to its shop. */
function Keeping({ form }: { form: OccasionGiftForm }) {
  const { item, entries, enter, text, isBought, isHandmade } = form
  // A bought gift that is handmade has a place but no return date; any other bought gift has both.
  // The reminder date is there in every case, so the two columns are used only when the return
  // date stands beside it.
  const canReturn = isBought && !isHandmade
  return (
    <>
      {isBought && (
        <FormField label="Where are you keeping it? (optional)">
          <StorageLocationInput
            value={entries.storageLocation}
            onChange={(place) => enter('storageLocation', place)}
            excludeItemId={item?.id}
          />
        </FormField>
      )}
      <div className={canReturn ? pair : undefined}>
        {canReturn && (
          <FormField label="Return by">
            <Input type="date" {...text('returnBy')} />
          </FormField>
        )}
        <FormField label="Reminder date">
          <Input type="date" {...text('reminderDate')} />
        </FormField>
      </div>
    </>
  )
}
