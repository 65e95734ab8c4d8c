/*
 * Takes a birthday's gifts in two steps, told apart by whether there are rows. First comes a text
 * box, whose words organise turns into rows and warnings. Then each row gets its own fields, which
 * send changes back to the one list in WrapUpForm, and save hands the named gifts to onConfirm.
 * Organising that finds nothing or fails still leads to the second step, with one empty row. The
 * typed text stays in the state throughout.
 */
import { Plus, Trash2 } from 'lucide-react'
import { useId, useRef, useState } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { refuseOrDoubt } from '~/app/planning/saving/not-saved'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { staysOpen } from '~/app/ui/typed/typed-words'
import type { ReceivedGift } from '../records'
import { WrappedUpMeanwhile } from './complete-wrap-up'
import { organiseReceivedGifts } from './organise-received-gifts'
import { emptyProposal, namedGifts, type ReceivedGiftProposal, receivedGiftReactions } from './received-gift'
import './wrap-up-form.css'

export interface WrapUpFormProps {
  room: { id: string; name: string }
  year: number
  /** Keeps the gifts, or throws. */
  onConfirm: (gifts: ReceivedGiftProposal[], about: { source: ReceivedGift['source'] }) => Promise<unknown>
  /**
   * Told true when a save begins and false when it ends, whether it worked or not.
   */
  onSaving: (isSaving: boolean) => void
  /**
   * Called once onConfirm has resolved, just before onSaving(false). After a failed save it isn't
   * called.
   */
  onSaved: () => void
}

/** A gift as it is typed, known by its place in the order in which they were added. */
interface Row extends ReceivedGiftProposal {
  /**
   * Numbers aren't used twice, so removing a row leaves the fields of the others with their own
   * gifts.
   */
  key: number
  /** Added by hand: there is nothing to check, but a name to type. */
  isNew: boolean
}

/** First somebody's own words, then the gifts found in them. Nothing is saved before the last button. */
export function WrapUpForm({ room, year, onConfirm, onSaving, onSaved }: WrapUpFormProps) {
  const [text, setText] = useState('')
  // Empty means the first step is shown. Removing the last row therefore leads back to the text
  // box, with the words still in it.
  const [rows, setRows] = useState<Row[]>([])
  const [warnings, setWarnings] = useState<string[]>([])
  const [message, setMessage] = useState('')
  // One state for both tasks, so that neither starts while the other runs.
  const [busy, setBusy] = useState<'organising' | 'saving' | null>(null)
  // Saved along with the gifts. It is 'superagent' only after organising found some, and stays so
  // when rows are then changed or added by hand.
  const [source, setSource] = useState<ReceivedGift['source']>('manual')
  // A ref, because counting up must outlast a render but needn't cause one.
  const keys = useRef(0)
  // Each call hands out fresh keys, so React mounts new fields for these rows. One without a name
  // counts as new, which puts the cursor in its name field.
  const rowsOf = (gifts: ReceivedGiftProposal[]) =>
    gifts.map((gift) => ({ ...gift, key: keys.current++, isNew: !gift.giftName }))
  // Worked out anew at each render, so the number on the button and the gifts that save sends come
  // from the same list.
  const gifts = namedGifts(rows)

  async function organise() {
    if (!text.trim() || busy) return
    setBusy('organising')
    setMessage('')
    try {
      const found = await organiseReceivedGifts(room.id, year, text)
      const isFound = found.gifts.length > 0
      // An empty list would leave the first step on screen, so one blank row stands in when
      // nothing was found.
      setRows(rowsOf(isFound ? found.gifts : [emptyProposal]))
      setSource(isFound ? 'superagent' : 'manual')
      setWarnings(found.warnings)
      if (!isFound) {
        setMessage(
          found.message ?? "I couldn't confidently split that into gifts. You can add them manually below.",
        )
      }
    } catch (error) {
      console.warn('Could not organise received gifts', error)
      // A failure opens the second step as well, so the gifts can still be typed in by hand.
      setRows(rowsOf([emptyProposal]))
      setSource('manual')
      setMessage("The assistant couldn't organise that just now. You can still add the gifts manually below.")
    }
    // Reached after a failure too, as the catch above throws nothing on.
    setBusy(null)
  }

  async function save() {
    // Asked here as well as on the button, because this runs on any submit of the form.
    if (gifts.length === 0 || busy) return
    setBusy('saving')
    onSaving(true)
    setMessage('')
    try {
      await onConfirm(gifts, { source })
      onSaved()
    } catch (error) {
      console.warn('Could not save received gifts', error)
      // Only the gifts that aren't on the other list yet remain, so saving again doesn't send the
      // rest twice.
      if (error instanceof WrappedUpMeanwhile) setRows(rowsOf(error.missing))
      // The answer goes back to the form as the result of its submit. The finally below still runs
      // first, so the fields are free again by then.
      return notSaved(error)
    } finally {
      onSaving(false)
      setBusy(null)
    }
  }

  // The text box and its two buttons stand outside the form of the second step, so nothing here
  // can submit it.
  if (rows.length === 0) {
    return (
      <>
        <OwnWords value={text} onChange={setText} disabled={busy !== null} />
        {message && <FieldError>{message}</FieldError>}
        <div className="grid gap-2">
          <Button
            {...staysOpen}
            size="lg"
            busy={busy === 'organising' && 'Organising gifts…'}
            disabled={!text.trim()}
            onClick={organise}
          >
            Organise this list
          </Button>
          <Button
            {...staysOpen}
            variant="ghost"
            disabled={busy !== null}
            onClick={() => {
              // Needed when somebody organised a text, removed every row and came back here: the
              // source would otherwise still be 'superagent'.
              setSource('manual')
              setRows(rowsOf([emptyProposal]))
            }}
          >
            Add them manually instead
          </Button>
        </div>
      </>
    )
  }
  // The heading takes the focus through a function made once, outside the component. React calls
  // it when the heading appears. One written inline would be new at each render and would pull the
  // focus out of a field at every keystroke.
  return (
    <Form onSubmit={save}>
      <div>
        <h3 ref={takeFocus} tabIndex={-1} className="font-display text-section">
          Check the details
        </h3>
        <p className="text-small text-muted-foreground">
          Exact product names are only suggestions until you confirm them. If something looks wrong, change it
          or leave it blank.
        </p>
      </div>
      {text.trim() && (
        <Textarea readOnly rows={1} className="wrap-up-own-words" aria-label="What you typed" value={text} />
      )}
      {warnings.length > 0 && (
        <ul className="wrap-up-warnings">
          {warnings.map((warning) => (
            <li key={warning}>{warning}</li>
          ))}
        </ul>
      )}
      <ol className="received-gifts">
        {rows.map((row, place) => (
          <GiftFields
            key={row.key}
            gift={row}
            number={place + 1}
            disabled={busy !== null}
            onChange={(changed) =>
              setRows((rows) => rows.map((one) => (one.key === row.key ? { ...one, ...changed } : one)))
            }
            onRemove={() => setRows((rows) => rows.filter(({ key }) => key !== row.key))}
          />
        ))}
      </ol>
      <Button
        {...staysOpen}
        type="button"
        variant="secondary"
        disabled={busy !== null}
        onClick={() => setRows((rows) => [...rows, ...rowsOf([emptyProposal])])}
      >
        <Plus />
        Add another gift
      </Button>
      {message && <FieldError>{message}</FieldError>}
      <FormProblem />
      <Button
        // Enter in one of many fields saves nothing yet.
        type="button"
        size="lg"
        busy={busy === 'saving' && 'Saving…'}
        disabled={gifts.length === 0}
        onClick={({ currentTarget }) => currentTarget.form?.requestSubmit()}
      >
        Save {gifts.length} {gifts.length === 1 ? 'gift' : 'gifts'} to{' '}
        {room.name ? `${room.name}'s` : 'their'} profile
      </Button>
    </Form>
  )
}

/** What was pressed is gone by then. */
const takeFocus = (heading: HTMLElement | null) => heading?.focus()

/**
 * Turns an error into what the form shows. Gifts left over from somebody else's wrap-up get their
 * own words, a refusal speaks for itself, and anything else gets the general sentence.
 */
function notSaved(error: unknown) {
  if (error instanceof WrappedUpMeanwhile) {
    return refuse(
      null,
      "Somebody else wrapped up this birthday meanwhile. These gifts aren't on their list yet: save again to add them.",
    )
  }
  const failed = "Those gifts weren't saved. Nothing was changed. Please try again."
  return refuseOrDoubt(null, isRefusal(error) ? error.message : failed, error)
}

interface OwnWordsProps {
  value: string
  onChange: (text: string) => void
  disabled: boolean
}

/**
 * Keeps nothing itself: the text belongs to WrapUpForm, which still shows it above the rows once
 * this box is gone.
 */
function OwnWords({ value, onChange, disabled }: OwnWordsProps) {
  // Ties the explanation to the text box for screen readers, with an id that is unique on the
  // page.
  const helpId = useId()
  return (
    <>
      <div className="wrap-up-intro">
        <h3>Quickly add what they received</h3>
        <p id={helpId}>
          Type it naturally. “Megan gave her the green Jellycat frog, Grandma gave her £50 and Dad gave her
          wireless earphones.” I’ll organise it into a list. You check everything before anything is saved.
        </p>
      </div>
      <Textarea
        autoFocus
        rows={6}
        maxLength={3000}
        aria-label="Birthday gifts received"
        aria-describedby={helpId}
        placeholder="Who gave them what? Add as much or as little detail as you remember…"
        value={value}
        disabled={disabled}
        onChange={({ target }) => onChange(target.value)}
      />
    </>
  )
}

interface GiftFieldsProps {
  gift: Row
  number: number
  disabled: boolean
  /**
   * Gets just the field that changed, which the form lays over the row with that key.
   */
  onChange: (changed: Partial<ReceivedGiftProposal>) => void
  onRemove: () => void
}

/** Filled in like the label on a parcel: what was asked rises above its answer. */
function GiftFields({ gift, number, disabled, onChange, onRemove }: GiftFieldsProps) {
  // What every field of a gift has in common, whether it is an input, a select or a textarea.
  const text = (field: keyof ReceivedGiftProposal, label: string, placeholder: string) => ({
    'aria-label': label,
    placeholder,
    value: gift[field],
    disabled,
    autoComplete: 'off',
    // Typing “Lego” as the brand sends { brand: 'Lego' } and leaves the other fields alone.
    onChange: ({ target }: { target: { value: string } }) => onChange({ [field]: target.value }),
  })
  // Takes the same arguments as text: about[0] is the field and about[2] its placeholder. That is
  // repeated beside the input for when typing has hidden it, and kept from screen readers, which
  // have the label already.
  const cell = (...about: Parameters<typeof text>) => (
    <div>
      <Input autoFocus={gift.isNew && about[0] === 'giftName'} {...text(...about)} />
      <span aria-hidden>{about[2]}</span>
    </div>
  )
  // Kept apart because its placeholder is needed twice more: as the empty option, and above the
  // select once a reaction is chosen. Until then the empty option already shows those words.
  const reaction = text('reaction', `Gift ${number} reaction`, 'Reaction (optional)')
  return (
    <li>
      <div>
        <h4>Gift {number}</h4>
        <Button
          {...staysOpen}
          type="button"
          variant="ghost"
          size="icon"
          aria-label={`Remove gift ${number}`}
          disabled={disabled}
          onClick={onRemove}
        >
          <Trash2 />
        </Button>
      </div>
      <div className="parcel-label">
        {cell('giftName', `Gift ${number} received`, 'Gift received *')}
        {cell('giverName', `Who gave gift ${number}`, 'Who gave it?')}
        <div>
          <Select {...reaction}>
            <option value="">{reaction.placeholder}</option>
            {Object.entries(receivedGiftReactions).map(([value, label]) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </Select>
          <span aria-hidden>{gift.reaction && reaction.placeholder}</span>
        </div>
        {cell('exactProduct', `Gift ${number} exact product`, 'Exact product/model, if known')}
        {cell('brand', `Gift ${number} brand`, 'Brand')}
        {cell('variantDetail', `Gift ${number} colour character or version`, 'Colour / character / version')}
        {cell('productFamily', `Gift ${number} product family`, 'Product family, if useful')}
        <div>
          <Textarea rows={2} {...text('notes', `Gift ${number} notes`, 'Notes (optional)')} />
          <span aria-hidden>Notes (optional)</span>
        </div>
      </div>
    </li>
  )
}
