/*
 * Puts together one person's birthday page for the year that `next` names: the hero with its
 * planning details, the overview card, and below them either the gifts or the party planner. The
 * gifts are filtered once out of the planned items, and that one list feeds the figures, the next
 * step, the status tabs and the cards, so they agree with each other. Which part and which status
 * tab are open is held by `useBirthdayView`. The gift sheets and the next step change it through
 * `showTab`, which also leads back from the party planner to the gifts.
 */
import { useRef } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { scrollToTop } from '~/app/core/document/scroll-to'
import { GiftFinderCard } from '~/app/discovery/gift-finder/gift-finder-card'
import { giftTabs } from '~/app/people/gift-list/gift-tabs'
import { PersonGifts } from '~/app/people/person/person-gifts'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import type { nextBirthday } from '~/app/planning/people/birthday'
import { isItemInOccasionYear } from '~/app/planning/plans/item-occasion'
import type { Room } from '~/app/planning/records'
import type { PlanningView } from '~/app/planning/use-planning'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import '~/app/ui/page/section-tabs.css'
import { PartyPlanner } from '../party/party-planner-later'
import type { BirthdayPartyExpense, BirthdayPlan } from '../records'
import { useBirthdayPlansRefresh } from '../use-plan-saving'
import { birthdayFigures } from './birthday-figures'
import { BirthdayHero } from './birthday-hero'
import { formatBirthdayCountdown } from './birthday-words'
import { PlanOverviewCard } from './plan-overview-card'
import { PlanningDetails } from './planning-details'
import { useBirthdayView } from './use-birthday-view'
import { useNextAction } from './use-next-action'

interface BirthdayYearProps {
  person: Room
  /**
   * A person for whom no next birthday can be worked out has to be dealt with by the caller: null
   * is not accepted here.
   */
  next: NonNullable<ReturnType<typeof nextBirthday>>
  planning: PlanningView
  householdId: string
  /** None until somebody, or the page itself, has made it. */
  plan: BirthdayPlan | undefined
  /**
   * Goes to the planning details as well as the party planner, so both work from the same costs.
   */
  expenses: BirthdayPartyExpense[]
}

/** Everything planned for somebody's birthday in one year. */
export function BirthdayYear({ person, next, planning, householdId, plan, expenses }: BirthdayYearProps) {
  const { year, days } = next
  const { name } = person
  const view = useBirthdayView(useSignedInUser().id, person.id)
  // A gift that is moved or added takes the page along to its status tab. Without that it would
  // seem to vanish, since the list shows just the gifts whose status is `view.tab`.
  const sheets = useGiftSheets(planning, {
    canChangePeople: true,
    onMoved: view.showTab,
    onAdded: ({ status }) => view.showTab(status),
    words: {
      added: 'Birthday gift added',
      delivered: 'Delivery updated',
      wrapped: 'Wrapping updated',
      failed: "Couldn't update that gift",
    },
  })
  const refreshPlans = useBirthdayPlansRefresh(householdId)
  // Marks the block below the part switch. It is mounted for either part, so the next step has a
  // place to scroll to even while the contents are being exchanged.
  const tabs = useRef<HTMLDivElement>(null)
  // A gift shared by several people counts as soon as this person is among its `room_ids`. Stash
  // items and extra expenses are left out, or they would be counted in the figures and the tabs as
  // gifts for this birthday.
  const gifts = planning.allItems.filter(
    (gift) =>
      !gift.is_stash &&
      !gift.is_extra_expense &&
      gift.room_ids.includes(person.id) &&
      isItemInOccasionYear(gift, 'birthday', year),
  )
  // A missing plan is treated like a plan whose budget is 0, which means that no budget is set.
  const figures = birthdayFigures(gifts, plan?.budget ?? 0, person.id)
  // Without a plan, gifts are still expected. When this is true, the hero's add button, the next
  // step and the gift list go away, while the party planner stays within reach.
  const hasNoGift = plan?.skip_gift ?? false
  // Shared by the hero, the next step and the gift list, so that each of them opens the sheet with
  // this person and the birthday as defaults.
  const addGift = () => sheets.add('gift', { defaultRoomId: person.id, defaultOccasion: 'birthday' })
  // Called even when no gift is planned, because a hook may not be skipped between renders. The
  // overview card is then given null instead of the result.
  const action = useNextAction({
    person,
    gifts,
    figures,
    onAdd: addGift,
    // The party planner may be open when the step is chosen. State changes are rendered after this
    // handler, so the timeout puts the scroll behind the render that brings the gifts back.
    showTab(tab) {
      view.showTab(tab)
      // Once the gifts are there again.
      setTimeout(() => scrollToTop(tabs.current))
    },
  })
  // The party is looked at before `hasNoGift`, so a birthday without gifts can still have a party.
  // `figures` is spread last into the overview card: a figure named like one of the props before
  // it would take that prop's place.
  return (
    <>
      <BirthdayHero
        person={person}
        next={next}
        onAddGift={view.part === 'gifts' && !hasNoGift ? addGift : undefined}
      >
        <PlanningDetails
          person={person}
          year={year}
          householdId={householdId}
          plan={plan}
          expenses={expenses}
          budget={figures.budget}
        />
      </BirthdayHero>
      <PlanOverviewCard
        theme="birthday"
        title={`${name}'s Birthday ${year}`}
        budgetScope={`Only ${name}'s current birthday gifts`}
        countdown={formatBirthdayCountdown(days)}
        action={hasNoGift ? null : action}
        completeMessage={hasNoGift ? 'No gift planned for this birthday.' : undefined}
        {...figures}
      />
      <PartSwitch part={view.part} onChange={view.showPart} />
      <div ref={tabs} className="page">
        {view.part === 'party' ? (
          <PartyPlanner
            householdId={householdId}
            room={person}
            year={year}
            plan={plan}
            expenses={expenses}
            onChanged={refreshPlans}
          />
        ) : hasNoGift ? (
          <p className="text-muted-foreground">
            This birthday is marked as no gift this year. Turn gift planning back on to add gifts.
          </p>
        ) : (
          <>
            <StatusSwitch
              data-person-tabs
              aria-label="Gifts by status"
              statuses={giftTabs(gifts)}
              current={view.tab}
              onChange={view.showTab}
            />
            <GiftFinderCard small scope="birthday" recipientId={person.id} />
            <PersonGifts
              person={person}
              occasion="birthday"
              gifts={gifts.filter((gift) => gift.status === view.tab)}
              people={planning.activeRooms}
              view={view}
              onAdd={addGift}
              cardActions={sheets.cardActions}
            />
          </>
        )}
      </div>
      {sheets.shown}
    </>
  )
}

/**
 * The keys double as the type of a part, and have to match the parts that `useBirthdayView` can
 * show.
 */
const parts = { gifts: 'Gifts', party: 'Party planner' }

interface PartSwitchProps {
  part: keyof typeof parts
  onChange: (part: keyof typeof parts) => void
}

/**
 * The order of the buttons comes from the tuple in here, not from `parts`, so a new part has to be
 * added to both. `aria-pressed` tells which one is on, as these are plain buttons in a group and
 * not tabs.
 */
const PartSwitch = ({ part, onChange }: PartSwitchProps) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
  <div role="group" aria-label="Parts of this birthday" className="section-tabs">
    {(['gifts', 'party'] as const).map((one) => (
      <button key={one} type="button" aria-pressed={one === part} onClick={() => onChange(one)}>
        {parts[one]}
      </button>
    ))}
  </div>
)
