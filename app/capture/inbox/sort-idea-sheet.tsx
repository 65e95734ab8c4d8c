import { Copy } from 'lucide-react'
import { useId, useState } from 'react'
import { findRecipientDuplicate, formatDuplicateMessage } from '~/app/planning/duplicates/duplicate-match'
import { SaveFooter } from '~/app/planning/forms/save-footer'
import { GiftSheet } from '~/app/planning/forms/saving-sheet'
import { GIFT_INBOX_TAG } from '~/app/planning/gifts/tags'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { birthdayObstacle } from '~/app/planning/people/birthday'
import { tellApart } from '~/app/planning/people/person'
import { PersonSelect } from '~/app/planning/people/person-select'
import { buildNewGiftOccasionFields } from '~/app/planning/plans/occasion-fields'
import { getPlanningMode, type PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { toast } from '~/app/ui/notices/toast'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { Disclosure } from '~/app/ui/page/disclosure'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import './sort-idea-sheet.css'

interface SortIdeaSheetProps {
  planning: PlanningView
  /** The sheet is open as long as there is one. */
  idea: Item | null
  onClose: () => void
}

/** Says who an idea is for, and for which occasion. */
export const SortIdeaSheet = ({ planning, idea, onClose }: SortIdeaSheetProps) => (
  <GiftSheet item={idea} onOpenChange={onClose}>
    {(shown) => <SortIdea key={shown.id} idea={shown} planning={planning} onClose={onClose} />}
  </GiftSheet>
)

interface SortIdeaProps extends SortIdeaSheetProps {
  idea: Item
}

function SortIdea({ planning, idea, onClose }: SortIdeaProps) {
  const { activeRooms, activeYear } = planning
  const sortInboxIdea = useSortInboxIdea(planning)
  const [plannedNow] = useState(getPlanningMode)
  const personOf = (id: string) => activeRooms.find((room) => room.id === id)
  const form = useFormSaving<{ personId: string; occasion: PlanningMode }>({
    stored: { personId: idea.room_ids.find(personOf) ?? '', occasion: plannedNow },
    check({ personId, occasion }) {
      const person = personOf(personId)
      const message = occasion === 'birthday' && person && birthdayObstacle(person)
      return message ? { message, field: 'occasion' } : null
    },
    save: async ({ personId, occasion }) => {
      const person = personOf(personId)
      return person ? sortInboxIdea(idea, person, occasion) : { ok: false, why: 'failed' }
    },
    onSaved: onClose,
  })
  const { personId, occasion } = form.entries
  const person = personOf(personId)
  const destinationId = useId()

  return (
    <Form problem={form.problem} onSubmit={form.submit}>
      <SheetHeader>
        <SheetTitle>Sort this idea</SheetTitle>
        <SheetDescription>Choose who it's for. You can change the occasion if you need to.</SheetDescription>
      </SheetHeader>
      <FormField label="Person">
        <PersonSelect
          people={activeRooms}
          value={person?.id}
          disabled={form.isSaving}
          onChoose={(id) => form.enter('personId', id)}
        />
      </FormField>
      <Destination id={destinationId} person={person} occasion={occasion} year={activeYear} />
      <Disclosure
        summary={
          <span>
            Change occasion <span className="font-normal text-muted-foreground">(optional)</span>
          </span>
        }
      >
        <FormField label="Occasion">
          <Select
            value={occasion}
            disabled={form.isSaving}
            onChange={({ target }) =>
              form.enter('occasion', target.value === 'birthday' ? 'birthday' : 'christmas')
            }
          >
            <option value="christmas">Christmas</option>
            <option value="birthday">Birthday</option>
          </Select>
        </FormField>
      </Disclosure>
      {person && <PossibleDuplicate idea={idea} person={person} gifts={planning.allItems} />}
      <SaveFooter
        label="Sort idea"
        busy={form.isSaving && 'Sorting…'}
        disabled={!person}
        describedBy={destinationId}
        onCancel={onClose}
        cancelDisabled={form.isSaving}
      >
        <FormProblem />
      </SaveFooter>
    </Form>
  )
}

/** Puts an idea on somebody's list. */
function useSortInboxIdea({ householdId, activeYear }: PlanningView) {
  const gifts = useGiftSaving(householdId)
  return (idea: Item, room: Room, occasion: PlanningMode) => {
    const plan = buildNewGiftOccasionFields({ occasion, room, activeChristmasYear: activeYear })
    return gifts.change(
      idea,
      // With its name, the idea is compared with what this person gets already.
      ({ name, tags }) => ({
        name,
        is_stash: false,
        ...plan,
        tags: tags.filter((tag) => tag !== GIFT_INBOX_TAG),
      }),
      () => {
        const description = `${occasionNames[occasion]} ${plan.occasion_year}`
        toast.success(`Assigned to ${room.name}`, { description })
      },
      { people: [room.id], inForm: true },
    )
  }
}

const occasionNames = { christmas: 'Christmas', birthday: 'Birthday' }

interface DestinationProps {
  id: string
  person: Room | undefined
  occasion: PlanningMode
  year: number
}

function Destination({ id, person, occasion, year }: DestinationProps) {
  const plan = occasion === 'christmas' ? `Christmas ${year}` : person ? 'Birthday' : 'Birthday planning'
  if (!person) {
    return (
      <p id={id} className="text-muted-foreground">
        Destination: {plan}
      </p>
    )
  }
  return (
    <PersonTag id={id} className="sort-destination">
      <PersonAvatar room={person} />
      <p>
        <span className="text-support text-muted-foreground">Destination: </span>
        <span className="font-display text-tile">
          {tellApart(person)} · {plan}
        </span>
      </p>
    </PersonTag>
  )
}

function PossibleDuplicate({ idea, person, gifts }: { idea: Item; person: Room; gifts: readonly Item[] }) {
  const candidate = { title: idea.name, url: idea.source_url || idea.retailer_url, brand: idea.brand }
  const match = findRecipientDuplicate(gifts, person.id, candidate, idea.id)
  if (!match) return null
  return (
    <div role="status" className="banner" data-warning>
      <Copy />
      <div>
        <p className="banner-title">Possible duplicate</p>
        <p className="text-small">
          {formatDuplicateMessage(match, person.name)} You can still assign this one if you meant to keep
          both.
        </p>
      </div>
    </div>
  )
}
