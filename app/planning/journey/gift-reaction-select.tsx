/*
 * Lets somebody choose how a gift went down and saves the choice at once as a tag on the gift. The
 * value shown is read from the gift's tags, except during a save, when the pending choice is shown
 * and the field is locked.
 */
import { useState } from 'react'
import { Select } from '~/app/ui/fields/select'
import { toast } from '~/app/ui/notices/toast'
import { returnFocusTo } from '~/app/ui/return-focus-to'
import type { Item } from '../records'
import { useGiftSaving } from '../saving/use-gift-saving'
import { GIFT_REACTION_OPTIONS, readGiftReaction, setGiftReactionTag } from './gift-reaction'

interface GiftReactionSelectProps {
  item: Item
  /** On one line, for a list of gifts. */
  inLine?: boolean
}

/** How a given gift went down, kept with the gift. */
export function GiftReactionSelect({ item, inLine }: GiftReactionSelectProps) {
  const gifts = useGiftSaving(item.household_id)
  // Null means that no save is running. An empty string is a save too, that of "Not recorded", so
  // the checks below compare with null and don't test for a truthy value.
  const [saving, setSaving] = useState<string | null>(null)
  const stored = readGiftReaction(item) ?? ''

  async function choose(select: HTMLSelectElement) {
    const { value } = select
    // The field hands over a plain string. Looking it up narrows it to a known reaction, and the
    // empty value finds none, which clears the reaction.
    const reaction = GIFT_REACTION_OPTIONS.find((option) => option.value === value)?.value ?? null
    setSaving(value)
    await gifts.change(
      item,
      ({ tags }) => ({ tags: setGiftReactionTag(tags, reaction) }),
      () =>
        toast.success(reaction ? 'Reaction saved' : 'Reaction cleared', {
          description: `${item.name} was updated.`,
        }),
      { failed: "Couldn't update that reaction" },
    )
    setSaving(null)
    // The field was disabled during the save and can lose the focus by that, so keyboard users get
    // it back.
    returnFocusTo(select)
  }

  return (
    <div className={inLine ? 'flex flex-wrap items-center gap-x-2 text-support' : 'grid gap-2'}>
      <div>
        <h3 className={inLine ? 'text-muted-foreground' : 'font-bold'}>How did it go?</h3>
        <p className={inLine ? 'sr-only' : 'text-support text-muted-foreground'}>
          Saved on this gift. It won't change the person's profile.
        </p>
        <p role="status" className="sr-only">
          {saving !== null && 'Saving reaction…'}
        </p>
      </div>
      <Select
        plain={inLine}
        aria-label={`Reaction for ${item.name}`}
        disabled={saving !== null}
        value={saving ?? stored}
        onChange={({ target }) => void choose(target)}
      >
        <option value="">Not recorded</option>
        {GIFT_REACTION_OPTIONS.map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </Select>
    </div>
  )
}
