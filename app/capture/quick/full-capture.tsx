import { Camera, Gift, Image, Link as LinkIcon, PencilLine, ScanSearch } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { GIFT_TYPE_OPTIONS } from '~/app/planning/gifts/gift-type'
import { tellApart } from '~/app/planning/people/person'
import { GIFT_PHOTO_ACCEPT } from '~/app/planning/photos/photo-file'
import type { ItemStatus } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { FileButton } from '~/app/ui/fields/file-button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { BatchBar } from '~/app/ui/page/batch-bar'
import { Disclosure } from '~/app/ui/page/disclosure'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { CapturePreview, LinkField, OptionFields, PhotoNotes, ShopPriceField } from './capture-fields'
import {
  areOptionsPending,
  chooseOccasion,
  choosePerson,
  customOccasionId,
  destinationLabel,
  needsPerson,
  validLink,
} from './capture-form'
import { isSearchShareLink } from './product-answer'
import type { QuickCapture } from './use-quick-capture'

interface CaptureProps {
  capture: QuickCapture
}

/** Everything there is to say about a gift, for those who aren't in a shop right now. */
export function FullCapture({ capture }: CaptureProps) {
  const { form, share, isSaving, canSave } = capture
  const ids = { photo: useId(), link: useId(), name: useId() }
  return (
    <>
      <PageBar back={<Back capture={capture} />} />
      <PageTitle eyebrow={share.isShopFlow ? 'Add from a shop' : 'Quick capture'} title="Add to Tovera">
        Save what you know now. Product details can fill in while you carry on.
      </PageTitle>
      <Form onSubmit={capture.saveQuickCapture} className="capture-form">
        <WaysToAdd ids={ids} />
        <LookupStatus capture={capture} />
        <ItemDetails capture={capture} ids={ids} />
        <WhoAndWhen capture={capture} />
        <Purpose capture={capture} />
        <MoreOptions capture={capture} />
        <FormProblem />
        <BatchBar>
          <Button size="lg" disabled={!canSave} busy={isSaving && 'Saving…'}>
            <Gift />
            {form.variantPending ? 'Updating version…' : 'Save gift'}
          </Button>
        </BatchBar>
        {form.lookupRunning && !isSaving && (
          <p className="helper-line text-center">
            {isSearchShareLink(validLink(form))
              ? 'Checking the exact product version before saving.'
              : 'Product lookup is running in the background. Saving does not wait for it.'}
          </p>
        )}
      </Form>
    </>
  )
}

function Back({ capture: { form } }: CaptureProps) {
  const occasionId = customOccasionId(form)
  if (occasionId !== null) {
    return (
      <BackLink to="/occasion/$occasionId" params={{ occasionId }}>
        Back
      </BackLink>
    )
  }
  return <BackLink to={form.occasionChoice === 'birthday' ? '/birthdays' : '/christmas'}>Back</BackLink>
}

interface Ids {
  photo: string
  link: string
  name: string
}

function WaysToAdd({ ids }: { ids: Ids }) {
  const open = (id: string) => () => document.getElementById(id)?.click()
  const goTo = (id: string) => () => document.getElementById(id)?.focus()
  return (
    <fieldset aria-label="Ways to add a gift" className="ways">
      <button type="button" onClick={open(ids.photo)}>
        <Image />
        Photo or screenshot <small>Choose an image</small>
      </button>
      <button type="button" onClick={goTo(ids.link)}>
        <LinkIcon />
        Product link <small>Paste a shop URL</small>
      </button>
      <button type="button" onClick={goTo(ids.name)}>
        <PencilLine />
        Type it yourself <small>Enter a gift name</small>
      </button>
    </fieldset>
  )
}

function LookupStatus({ capture: { form } }: CaptureProps) {
  const link = validLink(form)
  if (!link) return null
  const checking = isSearchShareLink(link)
    ? 'Checking whether this shared link kept the exact product version…'
    : 'Checking the shared link for product details. You can save now without waiting.'
  return (
    <div role="status" className="banner">
      <ScanSearch />
      {form.lookupRunning ? checking : form.statusMessage || 'The item link is ready to save.'}
    </div>
  )
}

function ItemDetails({ capture, ids }: CaptureProps & { ids: Ids }) {
  const { form, photo, text, isSaving } = capture
  const isNameless = !form.name.trim() && (!!validLink(form) || !!photo.preview)
  return (
    <FormPart title="Item details" about="Keep the link, image and product information together.">
      <fieldset className="item-photo">
        <legend>Photo</legend>
        {photo.preview ? (
          <CapturePreview capture={capture} alt="Gift preview">
            <Gift />
          </CapturePreview>
        ) : (
          <p className="text-muted-foreground">Add a product photo or screenshot if you have one.</p>
        )}
        <div className="flex flex-wrap gap-2">
          <FileButton
            id={ids.photo}
            accept={GIFT_PHOTO_ACCEPT}
            disabled={isSaving}
            onChoose={photo.choosePhotoAndReadName}
          >
            <Camera />
            {photo.preview ? 'Change' : 'Add'} photo / screenshot
          </FileButton>
          {photo.preview && (
            <Button
              type="button"
              variant="ghost"
              disabled={isSaving}
              onClick={() => photo.choosePhotoAndReadName(null)}
            >
              Remove photo
            </Button>
          )}
        </div>
        <PhotoNotes capture={capture} />
      </fieldset>
      <FormField
        label="Item name"
        hint={
          isNameless &&
          'Add a description instead of a title if you prefer. A link or photo alone is not enough to identify the gift.'
        }
      >
        <Input id={ids.name} placeholder="What is it?" autoComplete="off" {...text('name')} />
      </FormField>
      <FormField label="Item description">
        <Textarea
          rows={3}
          placeholder="Product details, size, colour or anything useful"
          {...text('description')}
        />
      </FormField>
      {form.availableOptions.length > 0 && (
        <div className="product-version">
          <h3>Exact product version</h3>
          <p>Choose the version you mean so the photo, price and item link stay together.</p>
          <div className="field-columns">
            <OptionFields capture={capture} />
          </div>
          {areOptionsPending(form) && <p>Optional: choose a version for a more accurate product match.</p>}
        </div>
      )}
      <div className="price-and-shop">
        <ShopPriceField capture={capture} label="Price (£)" placeholder="Optional" />
        <FormField label="Retailer">
          <Input placeholder="Amazon, Argos, eBay…" {...text('retailer')} />
        </FormField>
      </div>
      <LinkField
        capture={capture}
        id={ids.link}
        invalid="Invalid links are skipped. You can still save the gift."
      />
    </FormPart>
  )
}

function WhoAndWhen({ capture }: CaptureProps) {
  const { form, change, planning, occasions } = capture
  const labelId = useId()
  const people = planning.activeRooms
  return (
    <FormPart
      title="Who & when"
      about={
        <>
          Saving to <b>{destinationLabel(form, { people, occasions })}</b>.
        </>
      }
    >
      <fieldset aria-labelledby={labelId} className="min-w-0">
        <p id={labelId} className="mb-2 text-small font-bold">
          Who is it for?
        </p>
        <div className="flex flex-wrap gap-2">
          <Chip
            chosen={form.roomIds.length === 0 && !needsPerson(form)}
            disabled={customOccasionId(form) !== null}
            onClick={() => change((form) => ({ ...form, roomIds: [] }))}
          >
            Decide later
          </Chip>
          {people.map((person) => (
            <Chip
              key={person.id}
              chosen={form.roomIds.includes(person.id)}
              onClick={() => change((form) => choosePerson(form, person.id))}
            >
              {tellApart(person)}
            </Chip>
          ))}
        </div>
        {form.occasionChoice === 'birthday' && (
          <p className="helper-line">Birthday gifts use one person at a time.</p>
        )}
        {needsPerson(form) && (
          <p className="helper-line">
            Upcoming occasions need at least one person so the gift belongs in the right planner.
          </p>
        )}
      </fieldset>
      <FormField label="What occasion?">
        <Select
          name="occasion"
          value={form.occasionChoice}
          onChange={({ target }) => change((form) => chooseOccasion(form, target.value))}
        >
          <option value="christmas">Christmas</option>
          <option value="birthday">Birthday</option>
          {occasions.map(({ id, name }) => (
            <option key={id} value={`custom:${id}`}>
              {name}
            </option>
          ))}
        </Select>
      </FormField>
    </FormPart>
  )
}

const purposes: { status: ItemStatus; label: string; about: string }[] = [
  { status: 'inspiration', label: 'Gift idea', about: 'Something you are considering' },
  { status: 'need_to_get', label: 'To buy', about: 'You plan to get this' },
  { status: 'bought', label: 'Bought', about: 'You already bought it' },
]

function Purpose({ capture: { form, change } }: CaptureProps) {
  return (
    <FormPart
      title="What are you doing with it?"
      about="This controls whether it sits in Ideas, To buy or Bought."
    >
      <ChoiceRows aria-label="What are you doing with it?">
        {purposes.map(({ status, label, about }) => (
          <ChoiceRow
            key={status}
            chosen={form.status === status}
            onClick={() => change((form) => ({ ...form, status }))}
            description={about}
          >
            {label}
            {form.status === status && (
              <span aria-hidden className="selected-mark">
                ✓ Selected
              </span>
            )}
          </ChoiceRow>
        ))}
      </ChoiceRows>
    </FormPart>
  )
}

const giftTypes = ['main_present', 'stocking_filler', 'small_gift', 'from_santa']

function MoreOptions({ capture: { form, change, text } }: CaptureProps) {
  return (
    <Disclosure
      size="lg"
      summary={
        <span>
          More options <span className="font-normal text-muted-foreground">Optional</span>
        </span>
      }
    >
      <div className="form-rows">
        {form.occasionChoice === 'christmas' && (
          <FormField label="Gift type">
            <Select
              value={form.giftType}
              onChange={({ target }) => change((form) => ({ ...form, giftType: target.value }))}
            >
              <option value="any">Not set</option>
              {GIFT_TYPE_OPTIONS.filter(({ value }) => giftTypes.includes(value)).map(({ value, label }) => (
                <option key={value} value={value}>
                  {label}
                </option>
              ))}
            </Select>
          </FormField>
        )}
        <FormField label="Notes">
          <Textarea rows={2} placeholder="Anything else you want to remember" {...text('notes')} />
        </FormField>
      </div>
    </Disclosure>
  )
}

function FormPart({ title, about, children }: { title: string; about: ReactNode; children: ReactNode }) {
  return (
    <Section title={title} className="capture-part">
      <p className="helper-line">{about}</p>
      <div className="form-rows">{children}</div>
    </Section>
  )
}
