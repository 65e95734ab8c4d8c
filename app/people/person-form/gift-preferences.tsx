/*
 * Renders two optional text areas, for what a person likes and what they would rather not get. It
 * keeps no state of its own: text() supplies the props that tie each area to its entry in the
 * form.
 */
import { FormField } from '~/app/ui/fields/form-field'
import { Textarea } from '~/app/ui/fields/textarea'
import type { PersonForm } from './use-person-form'

export function GiftPreferences({ form: { text } }: { form: PersonForm }) {
  return (
    <section aria-label="Gift preferences" className="grid gap-4">
      <div>
        <h3 className="text-gift font-bold">Gift preferences</h3>
        <p className="helper-line mt-0">Keep it simple. Just add what helps you choose a present.</p>
      </div>
      <FormField label="Things they like (optional)">
        <Textarea rows={2} placeholder="e.g. Lego, Minecraft, books" {...text('likes')} />
      </FormField>
      <FormField label="Things to avoid (optional)">
        <Textarea rows={2} placeholder="e.g. No pink, noisy toys" {...text('dislikes')} />
      </FormField>
    </section>
  )
}
