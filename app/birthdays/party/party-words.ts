import type { BirthdayPartyExpense, BirthdayPlan } from '../records'

/** What a party costs money for, in the order in which it is offered. */
export const PARTY_COST_CATEGORIES = {
  venue: 'Venue',
  food: 'Food',
  cake: 'Cake',
  decorations: 'Decorations',
  entertainment: 'Entertainment',
  invitations: 'Invitations',
  party_bags: 'Party bags',
  outfit: 'Outfit',
  other: 'Other',
}

export const PARTY_CHECKLIST_ITEMS = {
  venue_booked: 'Venue booked',
  invitations_sent: 'Invitations sent',
  cake_ordered: 'Cake ordered',
  decorations_bought: 'Decorations bought',
  party_bags_ready: 'Party bags ready',
}

export const partyCostCategoryLabel = (category: string) =>
  new Map(Object.entries(PARTY_COST_CATEGORIES)).get(category) ?? PARTY_COST_CATEGORIES.other

/** Whether anybody planned a party at all. */
export const hasPartyData = (
  plan: Pick<BirthdayPlan, 'party_budget' | 'party_checklist_completed'> | null | undefined,
  costs: readonly BirthdayPartyExpense[] = [],
) => Number(plan?.party_budget) > 0 || costs.length > 0 || !!plan?.party_checklist_completed?.length
