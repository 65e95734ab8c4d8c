/*
 * Holds the less used fields of a person in a part of the form that opens on demand. Its only own
 * state is whether it is open; what is entered lives in the form passed in, as with the other
 * parts. Preferences saved under older fields come last, and only those that have something in
 * them are rendered.
 */
import { useState } from 'react'
import { ProgressiveFormDetails } from '~/app/planning/forms/progressive-form-details'
import { CARD_COLOURS } from '~/app/planning/people/avatar/card-colours'
import { Chip } from '~/app/ui/choices/chip'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'
import type { PersonForm } from './use-person-form'

export function MoreDetails({ form, isNew }: { form: PersonForm; isNew: boolean }) {
  // Starts closed at each mounting, also where the fields inside are already filled; the summary
  // line says what is in there.
  const [open, setOpen] = useState(false)
  const { entries, enter, text } = form
  // Card colour is offered only when editing. The chips write straight to the entry through enter,
  // while the text fields take their props from text().
  return (
    <ProgressiveFormDetails
      open={open}
      onOpenChange={setOpen}
      summary="Card colour, relationship, sizes and any previously saved details."
    >
      <FormField label="Relationship (optional)">
        <Input placeholder="e.g. Son, friend, partner" {...text('relationship')} />
      </FormField>
      <FormField label="Clothing and shoe sizes (optional)">
        <Input placeholder="e.g. Age 8–9, shoes 1" {...text('sizes')} />
      </FormField>
      {!isNew && (
        <fieldset>
          <legend className="mb-1.5 text-small font-bold">Card colour</legend>
          <div className="grid grid-cols-2 gap-2">
            {CARD_COLOURS.map(({ value, label }) => (
              <Chip
                key={value}
                chosen={entries.card_colour === value}
                onClick={() => enter('card_colour', value)}
              >
                <span data-person-colour={value} className="person-swatch" />
                {label}
              </Chip>
            ))}
          </div>
        </fieldset>
      )}
      <SavedPreferences form={form} />
    </ProgressiveFormDetails>
  )
}

/** Details from earlier versions of the form: kept, and only shown where there are some. */
function SavedPreferences({ form: { entries, text } }: { form: PersonForm }) {
  // Spaces alone count as empty. The filter runs over the current entries on each render, and the
  // order of savedPreferences is the order on the page.
  const saved = savedPreferences.filter(({ field }) => entries[field].trim())
  // Leaves out the heading and the explanations as well, so a person without such details sees no
  // trace of the section.
  if (saved.length === 0) return null
  return (
    <section aria-label="Previously saved preferences" className="grid gap-4">
      <div>
        <h3 className="text-small font-bold">Previously saved preferences</h3>
        <p className="helper-line mt-0">
          These details are kept separately so existing gift suggestions and notes are not lost.
        </p>
      </div>
      {saved.map(({ field, label, Control }) => (
        <FormField key={field} label={label}>
          <Control {...text(field)} />
        </FormField>
      ))}
      <p className="helper-line mt-0">
        Notes are not automatically turned into profile traits or recommendations.
      </p>
    </section>
  )
}

/**
 * Each field has to be a key of the form's entries, since it is used both to read the text and to
 * ask for the props. "as const" keeps the names as literals for that. Control is capitalised
 * because JSX would take a lower-case name for an HTML element. A field removed from here could no
 * longer be seen or changed in this section.
 */
const savedPreferences = [
  { field: 'interests', label: 'Interests & hobbies', Control: Textarea },
  { field: 'favourite_colours', label: 'Favourite colours', Control: Input },
  { field: 'favourite_brands', label: 'Favourite brands', Control: Input },
  { field: 'shops_to_avoid', label: 'Shops to avoid', Control: Input },
  { field: 'gift_hints', label: 'Gift hints', Control: Textarea },
  { field: 'notes', label: 'Other saved notes', Control: Textarea },
] as const
