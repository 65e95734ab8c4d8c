/*
 * Draws the short capture form for a product shared from a shop. The parts get the same `capture`
 * object, read `form` from it and write back through `change`, through the props that `text`
 * makes, or through the photo handler. The choice of recipient steers the rest: picking the
 * wishlist takes the occasion and purchase fields away. Submitting calls
 * `capture.saveQuickCapture`. One piece of state lives here rather than in the form: whether
 * "decide later" was picked, which an empty list of recipients can't tell from no choice at all.
 */
import { Gift, Info } from 'lucide-react'
import { useState } from 'react'
import { formatDate } from '~/app/core/calendar/format-date'
import { formatCurrency } from '~/app/core/money/format-currency'
import { knownAmount } from '~/app/core/money/known-amount'
import { SaveAsEventLink } from '~/app/events/access/save-as-event-link'
import { PersonOptions } from '~/app/planning/people/person-select'
import { GIFT_PHOTO_ACCEPT } from '~/app/planning/photos/photo-file'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { BatchBar } from '~/app/ui/page/batch-bar'
import { Disclosure } from '~/app/ui/page/disclosure'
import { CapturePreview, LinkField, OptionFields, PhotoNotes, ShopPriceField } from './capture-fields'
import {
  areOptionsPending,
  chooseOccasion,
  isInvalidAmount,
  resolveCaptureName,
  validLink,
  withoutPersonLabel,
} from './capture-form'
import { isSearchShareLink } from './product-answer'
import type { QuickCapture } from './use-quick-capture'

interface CaptureProps {
  capture: QuickCapture
}

/** The short form for somebody who shared a product and is still in its shop. */
export function ShareCapture({ capture }: CaptureProps) {
  // `canSave` covers the household, the content of the form and the recipient. Two refusals come
  // later, on submitting: a wish without a permanent account, and an obstacle with the chosen
  // occasion.
  const { form, share, isSaving, canSave, text } = capture
  return (
    <>
      <h1 className="share-head">
        <span className="sr-only">Tovera </span>From a shop
      </h1>
      <SaveAsEventLink link={share.link} title={share.title} />
      <SharedProduct capture={capture} />
      <Form onSubmit={capture.saveQuickCapture} className="capture-form share-capture">
        <FormField label="Title">
          <Input placeholder="What is it?" autoComplete="off" {...text('name')} />
        </FormField>
        <FormField
          label="Description"
          hint="Just a title or description is needed. Everything else is optional."
        >
          <Textarea rows={2} placeholder="A few details about this gift" {...text('description')} />
        </FormField>
        <WhoIsItFor capture={capture} />
        {!form.wishlistSelected && <OccasionAndPurchase capture={capture} />}
        {areOptionsPending(form) && (
          <p className="helper-line">Size and colour are optional. Choose them or save now.</p>
        )}
        <MoreDetails capture={capture} />
        <FormProblem />
        <BatchBar>
          <Button size="lg" disabled={!canSave} busy={isSaving && 'Saving…'}>
            Save item
          </Button>
        </BatchBar>
        <p className="helper-line text-center">
          {validLink(form) ? 'Shop link saved automatically' : 'No shop link supplied'}
        </p>
      </Form>
    </>
  )
}

/**
 * Shows the form as it stands now, not the share as it arrived, so a name or price that is looked
 * up or typed further down appears here at once. The picture has an empty `alt` because the
 * heading beside it already names the product.
 */
function SharedProduct({ capture }: CaptureProps) {
  const { form } = capture
  const price = knownAmount(form.price)
  // `Date.parse` gives NaN for text that is no date, and a missing time is turned into NaN here
  // too, so the one check below hides the line in both cases.
  const checked = form.priceCheckedAt === null ? Number.NaN : Date.parse(form.priceCheckedAt)
  return (
    <section aria-label="Shared product" className="shared-product">
      <CapturePreview capture={capture} alt="">
        <Gift role="img" aria-label="No product photo available" />
      </CapturePreview>
      <div>
        <h2 className="font-display text-section">{resolveCaptureName(form)}</h2>
        <p className="font-bold">{price === null ? 'Price not available' : formatCurrency(price)}</p>
        {!Number.isNaN(checked) && (
          <p className="helper-line">
            Price checked {formatDate(checked, { day: 'numeric', month: 'long', year: 'numeric' })}
          </p>
        )}
        <p role="status" className="helper-line empty:hidden">
          {lookupStatus(capture)}
        </p>
      </div>
      <p className="shared-product-note">
        <Info />
        Retailer price may have changed. Check before buying.
      </p>
    </section>
  )
}

/**
 * While a lookup runs, its progress comes before any other message. Afterwards the form's message
 * is shown if options are still pending or the name is blank. A form named "Mug" with nothing
 * pending gives an empty string, even if `statusMessage` is set. The paragraph itself stays in the
 * page, hidden while empty, so that screen readers notice when its text changes.
 */
function lookupStatus({ form }: QuickCapture) {
  if (form.lookupRunning) {
    return isSearchShareLink(validLink(form))
      ? 'Checking the exact product version…'
      : 'Checking product details…'
  }
  return areOptionsPending(form) || !form.name.trim() ? form.statusMessage : ''
}

function WhoIsItFor({ capture }: CaptureProps) {
  const { form, change, planning, isPermanent } = capture
  // Tells apart two states that both leave `roomIds` empty: nobody chosen yet, and deliberately
  // put off.
  const [isLater, setLater] = useState(false)
  // The default counts when the list has no first entry: `['r1']` gives 'r1', while `[]` gives
  // 'later' or the empty prompt. With several recipients the first one is shown.
  const [personId = isLater ? 'later' : ''] = form.roomIds

  // Wishlist and recipients exclude each other. Picking the wishlist empties `roomIds` and sets
  // the status back to 'need_to_get', because the "Bought?" chip disappears with that choice and a
  // bought mark could no longer be taken off. Picking a person replaces the whole list with that
  // one id.
  function choose(choice: string) {
    setLater(choice === 'later')
    change((form) =>
      choice === 'wishlist'
        ? { ...form, wishlistSelected: true, roomIds: [], status: 'need_to_get' }
        : { ...form, wishlistSelected: false, roomIds: choice === 'later' ? [] : [choice] },
    )
  }

  // The empty option is a prompt: it shows while nothing is chosen, and being disabled it can't be
  // picked again. The wishlist stays visible to those without a permanent account, and the hint
  // tells them what it needs.
  return (
    <FormField label="Who's it for?" hint={<DestinationHint capture={capture} />}>
      <Select
        name="person"
        value={form.wishlistSelected ? 'wishlist' : personId}
        onChange={({ target }) => choose(target.value)}
      >
        <option value="" disabled>
          Choose a person
        </option>
        <option value="wishlist" disabled={!isPermanent}>
          My Wishlist
        </option>
        <option value="later">Decide later (Gift Inbox)</option>
        <PersonOptions people={planning.activeRooms} />
      </Select>
    </FormField>
  )
}

/**
 * The wishlist has to be asked about first: choosing it also empties `roomIds`, which would
 * otherwise bring up the sentence about a missing person. The two sentences below can appear
 * together.
 */
function DestinationHint({ capture: { form, isPermanent } }: CaptureProps) {
  if (form.wishlistSelected) return 'Saved just for you, not in anyone else’s gift list.'
  return (
    <>
      {form.roomIds.length === 0 && (
        <>Without a person, this item will be saved to {withoutPersonLabel(form)}. </>
      )}
      {!isPermanent && 'Create an account to use My Wishlist.'}
    </>
  )
}

/**
 * The chips change the form through updater functions, so quick clicks in a row build on each
 * other. The field for the paid price is there just while the status is 'bought'. Hiding it
 * doesn't clear what was typed, so it's back when the chip is chosen again.
 */
function OccasionAndPurchase({ capture }: CaptureProps) {
  const { form, change, text } = capture
  // Any status but 'bought' counts as not bought. Taking the mark off therefore leads to
  // 'need_to_get', not to whatever the status was before.
  const isBought = form.status === 'bought'
  return (
    <fieldset aria-label="Occasion and purchase status" className="form-rows">
      <div className="flex flex-wrap gap-2">
        <Chip
          chosen={form.occasionChoice === 'christmas'}
          onClick={() => change((form) => chooseOccasion(form, 'christmas'))}
        >
          Christmas
        </Chip>
        <Chip
          chosen={form.occasionChoice === 'birthday'}
          onClick={() => change((form) => chooseOccasion(form, 'birthday'))}
        >
          Birthdays
        </Chip>
        <Chip
          chosen={isBought}
          onClick={() => change((form) => ({ ...form, status: isBought ? 'need_to_get' : 'bought' }))}
        >
          Bought?
        </Chip>
      </div>
      {isBought && (
        <FormField
          label="How much did you pay? (optional)"
          hint={
            <>
              The displayed shop price is not assumed to be what you paid.
              {isInvalidAmount(form.paidPrice) && ' Invalid amounts will be left out when saving.'}
            </>
          }
        >
          <MoneyInput placeholder="£ 0.00" {...text('paidPrice')} />
        </FormField>
      )}
    </fieldset>
  )
}

/**
 * The file input differs from the other fields. Its value can't be set through a prop, so a new
 * `photo.dropped` as its key makes React mount an empty one. It is disabled during a save because
 * choosing a photo doesn't go through `change`, which holds back other edits then. An empty
 * selection is passed on as null and counts as removing the photo.
 */
function MoreDetails({ capture }: CaptureProps) {
  const { photo, text, isSaving } = capture
  return (
    <Disclosure
      size="lg"
      summary={
        <span>
          More product details <span className="font-normal text-muted-foreground">(optional)</span>
        </span>
      }
    >
      <div className="form-rows">
        <ShopPriceField capture={capture} label="Shop price (£)" placeholder="Not available" />
        <div className="field-columns empty:hidden">
          <OptionFields capture={capture} />
        </div>
        <LinkField capture={capture} invalid="Invalid links are skipped when saving." />
        <div>
          <FormField label="Product photo">
            <Input
              key={photo.dropped}
              type="file"
              accept={GIFT_PHOTO_ACCEPT}
              disabled={isSaving}
              onChange={({ target }) => photo.choosePhotoAndReadName(target.files?.[0] ?? null)}
            />
          </FormField>
          <PhotoNotes capture={capture} />
        </div>
        <FormField label="Notes">
          <Textarea rows={2} {...text('notes')} />
        </FormField>
        <FormField label="Retailer">
          <Input {...text('retailer')} />
        </FormField>
      </div>
    </Disclosure>
  )
}
