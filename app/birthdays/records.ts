/** How somebody's birthday is planned in one year. */
export interface BirthdayPlan {
  id: string
  household_id: string
  room_id: string
  year: number
  /** In pounds; 0 means no budget. */
  budget: number
  party_budget: number
  skip_gift: boolean
  reminder_lead_days: number | null
  party_checklist_completed: string[]
  /** Null: still pending. */
  wrap_up_status: 'pending' | 'skipped' | 'completed' | null
  wrap_up_started_date: string | null
  wrap_up_completed_date: string | null
  /** The last day on which nobody is asked. */
  wrap_up_snoozed_until: string | null
  updated_at: string
}

export interface BirthdayPartyExpense {
  id: string
  household_id: string
  room_id: string
  year: number
  name: string
  category: string
  total_cost: number
  paid_amount: number
  created_at: string
  updated_at: string
}

/** What somebody was given for a birthday. */
export interface ReceivedGift {
  id: string
  household_id: string
  room_id: string
  birthday_year: number
  gift_name: string
  exact_product: string | null
  brand: string | null
  product_family: string | null
  variant_detail: string | null
  giver_name: string | null
  reaction: 'loved' | 'liked' | 'neutral' | 'disliked' | null
  notes: string | null
  /** `superagent`: told in somebody's own words, and split into gifts for them. */
  source: 'manual' | 'superagent'
  confirmed: boolean
  created_at: string
  updated_at: string
}

/** What a household likes to do again every year. */
export interface Tradition {
  id: string
  household_id: string
  /** Whose birthday it belongs to; null at Christmas. */
  room_id: string | null
  occasion: 'birthday' | 'christmas'
  name: string
  notes: string | null
  timing_note: string | null
  created_by_user_id: string | null
  archived_at: string | null
  created_at: string
  updated_at: string
}

/** A year in which a tradition was kept. */
export interface TraditionOccurrence {
  id: string
  tradition_id: string
  occasion_year: number
  completed_at: string
  completed_by_user_id: string | null
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    birthday_plans: BirthdayPlan
    birthday_party_expenses: BirthdayPartyExpense
    received_gifts: ReceivedGift
    traditions: Tradition
    tradition_occurrences: TraditionOccurrence
  }
}
