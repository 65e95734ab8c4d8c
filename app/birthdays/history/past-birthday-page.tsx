/*
 * Shows one person's finished birthday: what was planned, received and spent, and the party if
 * there is anything to show for it. The room id and year come from the route and cut the
 * household's records down to this birthday. PastBirthdayPage settles loading, failure, an unknown
 * person and a birthday that isn't over, before PastBirthday gets the filtered records. The party
 * is shown read-only, while planned gifts link to their own page and received gifts can still be
 * edited.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { noConnection } from '~/app/core/backend/backend-error'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { isMissing } from '~/app/core/network/is-missing'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { summariseSpend } from '~/app/planning/budgets/budget-text'
import { tellApart } from '~/app/planning/people/person'
import '~/app/planning/people/person-hero.css'
import { itemHasRoom } from '~/app/planning/gifts/to-item'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { birthdayYearStatus, formatBirthday } from '~/app/planning/people/birthday'
import { isItemInOccasionYear } from '~/app/planning/plans/item-occasion'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import type { Item, Room } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { Section } from '~/app/ui/page/section'
import {
  birthdayPlansQueryOptions,
  partyExpensesQueryOptions,
  receivedGiftsQueryOptions,
} from '../birthday-planning'
import { PartyPlanner } from '../party/party-planner-later'
import { summariseParty } from '../party/party-summary'
import { hasPartyData } from '../party/party-words'
import type { BirthdayPartyExpense, BirthdayPlan, ReceivedGift } from '../records'
import { birthdayGifts } from './birthday-history'
import { GiftsReceived } from './gifts-received'
import './birthday-history.css'

export function PastBirthdayPage() {
  const { roomId, year: yearText } = useParams({ from: '/_authenticated/birthdays/history/$roomId/$year' })
  // Text that isn't a number becomes NaN, which the isInteger check below turns into the not-found
  // message, as it does for 2027.5.
  const year = Number(yearText)
  const { householdId, rooms, allItems, ...planning } = usePlanning()
  // Plans and received gifts use the same query options as the history page, so for the same
  // household what was fetched there can come from the query cache.
  const plans = useQuery(birthdayPlansQueryOptions(householdId))
  const expenses = useQuery(partyExpensesQueryOptions(householdId))
  const received = useQuery(receivedGiftsQueryOptions(householdId))
  const today = useCurrentLocalDate()
  const person = rooms.find(({ id }) => id === roomId)

  // The hooks all run above this early return, as React needs them in the same order on each
  // render. Past this point the three lists are known to be present, and an empty one counts as
  // loaded. An error shows only while something is still lacking.
  if (planning.isLoading || !plans.data || !expenses.data || !received.data) {
    const error = planning.error ?? plans.error ?? expenses.error ?? received.error
    return error || [plans, expenses, received].some(isMissing) ? (
      <FieldError>
        {describeRecoveryAction(
          error ?? noConnection(),
          "Couldn't load this birthday history. Please try again.",
        )}
      </FieldError>
    ) : (
      <Loading label="Loading this birthday" />
    )
  }
  // Tested after loading, or a person whose data hadn't arrived yet would be reported as not
  // found.
  if (!person || !Number.isInteger(year)) {
    return (
      <div className="grid justify-items-start gap-4">
        <p>We couldn't find this birthday history.</p>
        <Button asChild variant="outline">
          <Link to="/birthdays/history">Back to Birthday History</Link>
        </Button>
      </div>
    )
  }
  // Looks at the date, not at whether anything was saved. A past year without records therefore
  // opens with empty sections, though the history list has no row for it.
  const isPast = birthdayYearStatus(person, year, today) === 'history'
  // For the planned gifts, birthdayGifts first drops stash items, extra expenses and other
  // occasions; the two tests after it narrow the rest to this person and this year.
  return (
    <>
      <PageBar back={<BackLink to="/birthdays/history">Birthday History</BackLink>} />
      {isPast ? (
        <PastBirthday
          person={person}
          year={year}
          plan={plans.data.find((plan) => plan.room_id === roomId && plan.year === year)}
          planned={birthdayGifts(allItems).filter(
            (item) => itemHasRoom(item, roomId) && isItemInOccasionYear(item, 'birthday', year),
          )}
          received={received.data.filter((gift) => gift.room_id === roomId && gift.birthday_year === year)}
          expenses={expenses.data.filter((cost) => cost.room_id === roomId && cost.year === year)}
        />
      ) : (
        <div className="grid justify-items-start gap-4">
          <p>
            Birthday {year} is not a past occurrence for {person.name}. Open their active birthday planner
            instead.
          </p>
          <Button asChild>
            <Link to="/birthdays/person/$roomId" params={{ roomId }}>
              Open active birthday
            </Link>
          </Button>
        </div>
      )}
    </>
  )
}

interface PastBirthdayProps {
  person: Room
  year: number
  /**
   * Undefined when no plan was saved for this birthday, which can still have gifts or expenses.
   */
  plan: BirthdayPlan | undefined
  planned: Item[]
  received: ReceivedGift[]
  expenses: BirthdayPartyExpense[]
}

function PastBirthday({ person, year, plan, planned, received, expenses }: PastBirthdayProps) {
  // Worked out for this person, so a shared gift brings in their part and not the full price.
  // Without a refund the figure is "Spent"; with one it becomes "Net spent", and the line beneath
  // gives the refund and the original sum.
  const { spent, refunded, netSpent } = summariseSpend(planned, person.id)
  const colour = resolveCardColour(person.card_colour, person.id)
  return (
    <div className="page" data-person-theme={colour} data-person-colour={colour}>
      <section aria-label={person.name} data-person-hero>
        <header>
          <PersonAvatar room={person} size="large" />
          <div className="min-w-0">
            <p className="text-small font-bold text-primary-deep">Birthday history · {year}</p>
            <h1 className="font-display text-person wrap-anywhere">{tellApart(person)}</h1>
          </div>
        </header>
        <p className="pb-4 text-small text-muted-foreground">🎂 {formatBirthday(person)} · history</p>
      </section>
      <div>
        <Figures
          label={`Birthday ${year}`}
          figures={{
            Planned: planned.length,
            Received: received.length,
            ...(refunded > 0 ? { 'Net spent': formatMoney(netSpent) } : { Spent: formatMoney(spent) }),
          }}
        />
        {refunded > 0 && (
          <p className="mt-2 text-small text-muted-foreground">
            {formatMoney(refunded)} refunded · {formatMoney(spent)} originally purchased
          </p>
        )}
      </div>
      <Section title="Gifts you planned">
        {planned.length === 0 ? (
          <p className="text-muted-foreground">
            {plan?.skip_gift ? 'No gift was planned for this birthday.' : 'No planned gifts were saved.'}
          </p>
        ) : (
          <ul className="past-gifts">
            {planned.map((gift) => (
              <PlannedGift key={gift.id} gift={gift} />
            ))}
          </ul>
        )}
      </Section>
      <Section title="Gifts they received">
        <GiftsReceived gifts={received} />
      </Section>
      {hasPartyData(plan, expenses) && (
        <PastParty person={person} year={year} plan={plan} expenses={expenses} />
      )}
    </div>
  )
}

function PlannedGift({ gift }: { gift: Item }) {
  // No person is passed, so a shared gift shows the same amount on each person's page, unlike the
  // spend figure above. Null hides the amount, whereas 0 is still printed.
  const amount = effectiveItemTotal(gift)
  return (
    <li>
      <div className="flex justify-between gap-3 text-gift font-bold">
        <h3>
          <Link to="/gift/$itemId" params={{ itemId: gift.id }}>
            {gift.name}
          </Link>
        </h3>
        {amount !== null && <span>{formatMoney(amount)}</span>}
      </div>
      <p>{[inWords(gift.status), gift.retailer_name].filter(Boolean).join(' · ')}</p>
      {gift.notes && <p className="whitespace-pre-line text-small">{gift.notes}</p>}
    </li>
  )
}

/** `need_to_get` as "Need To Get". */
const inWords = (status: string) =>
  status.replaceAll('_', ' ').replace(/\b[a-z]/g, (letter) => letter.toUpperCase())

type PastPartyProps = Pick<PastBirthdayProps, 'person' | 'year' | 'plan' | 'expenses'>

function PastParty({ person, year, plan, expenses }: PastPartyProps) {
  // Without a plan, the budget passed on is undefined. A budget of 0 is left out of the text,
  // while paid and due are printed even when they are 0.
  const { budget, paid, due } = summariseParty(expenses, plan?.party_budget)
  // `readOnly` goes with an empty onChanged: this page has nothing to do after a change.
  return (
    <Section title="Party plan">
      <p className="mb-5 text-small text-muted-foreground">
        {budget > 0 && `${formatMoney(budget)} budget · `}
        {formatMoney(paid)} paid · {formatMoney(due)} was still due
      </p>
      <PartyPlanner
        householdId={person.household_id}
        room={person}
        year={year}
        plan={plan}
        expenses={expenses}
        readOnly
        onChanged={() => {}}
      />
    </Section>
  )
}
