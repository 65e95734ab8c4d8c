/** A day out: its name, and whether it comes again every year. */
export interface MyEventSeries {
  id: string
  owner_user_id: string
  /** Null: a link alone was saved. */
  title: string | null
  recurs_yearly: boolean
  updated_at: string
}

/** A series in one year. */
export interface MyEventOccurrence {
  id: string
  owner_user_id: string
  series_id: string
  occurrence_year: number
  /** Null: to be confirmed. */
  event_local_date: string | null
  booking_deadline_date: string | null
  /** The exact end of booking, where it is known. */
  booking_deadline_at: string | null
  tickets_release_date: string | null
  /** The first day of the month whose payday carries the booking. */
  assigned_pay_month: string | null
  /** `manual`: somebody agreed to move it to another payday. */
  assignment_source: 'manual' | null
  booking_status: BookingStatus
  event_status: EventStatus
  priority: EventPriority
  details_confirmed_for_year: boolean
  updated_at: string
}

type BookingStatus = 'unbooked' | 'booked' | 'part_paid' | 'refunded' | 'cancelled'
type EventStatus = 'interested' | 'skipped' | 'cancelled' | 'attended'
export type EventPriority = 'must_go' | 'would_love' | 'interested'

export interface MyEventTicketLine {
  id: string
  owner_user_id: string
  occurrence_id: string
  ticket_type: 'general' | TicketCategory
  custom_label: string | null
  /** Null: not known yet. */
  unit_price_pence: number | null
  quantity: number
  updated_at: string
}

export type TicketCategory = 'adult' | 'child' | 'concession' | 'custom'

export interface MyEventPayment {
  id: string
  owner_user_id: string
  occurrence_id: string
  kind: PaymentKind
  status: PaymentStatus
  /** Above 0; a refund is money that comes back. */
  amount_pence: number
  pay_month: string
  due_date: string | null
  paid_at: string | null
}

export type PaymentKind = 'deposit' | 'balance' | 'full' | 'refund' | 'other'
export type PaymentStatus = 'planned' | 'confirmed'

interface MyEventExtraCost {
  id: string
  owner_user_id: string
  occurrence_id: string
  kind: ExtraCostKind
  estimated_amount_pence: number
  /** Or on the day of the event. */
  must_pay_at_booking: boolean
}

export type ExtraCostKind = 'booking_fee' | 'parking' | 'travel' | 'other'

interface MyEventPaydayBudget {
  owner_user_id: string
  pay_month: string
  budget_pence: number | null
}

export interface MyEventLink {
  id: string
  occurrence_id: string
  url: string
  /** Among the links of its event. */
  place: number
}

/** An event in one year, as every page of My Events shows it. */
export interface MyEventView {
  /** The occurrence. */
  id: string
  seriesId: string
  occurrenceYear: number
  title: string | null
  seriesUpdatedAt: string
  date: string | null
  bookingDeadline: string | null
  bookingDeadlineAt: string | null
  ticketsReleaseDate: string | null
  assignedPayMonth: string | null
  bookingStatus: BookingStatus
  updatedAt: string
  eventStatus: EventStatus
  priority: EventPriority
  repeatsEveryYear: boolean
  /** There is an event of the next year already. */
  hasNextYear: boolean
  /** Null while any price is unknown. */
  totalTicketPence: number | null
  ticketLineCount: number
  /** Of the first kind of ticket. */
  ticketLineId: string | null
  ticketLineUpdatedAt: string | null
  unitTicketPricePence: number | null
  attendeeCount: number | null
  /** In the order in which they were typed. */
  links: string[]
  linksFromEarlierYear: boolean
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    my_event_series: MyEventSeries
    my_event_occurrences: MyEventOccurrence
    my_event_ticket_lines: MyEventTicketLine
    my_event_payments: MyEventPayment
    my_event_extra_costs: MyEventExtraCost
    my_event_payday_budgets: MyEventPaydayBudget
    my_event_links: MyEventLink
  }
  interface Procedures {
    my_events_is_enabled: unknown
    my_events_quick_save: unknown
    save_my_event_tickets: string | null
    add_my_event_extra_cost: string
    add_my_event_payment: string
  }
}
