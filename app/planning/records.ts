/** A gift, an idea, something in the stash, or an extra Christmas expense. */
export interface Item {
  id: string
  household_id: string
  name: string
  price: number | null
  actual_price: number | null
  price_ex_vat: boolean
  quantity: number
  status: ItemStatus
  gift_type: string | null
  is_stash: boolean
  is_extra_expense: boolean
  expense_type: string | null
  tags: string[]
  occasion: 'christmas' | 'birthday' | 'custom'
  occasion_year: number | null
  gift_year: number | null
  upcoming_occasion_id: string | null
  retailer_name: string | null
  retailer_url: string | null
  source_url: string | null
  brand: string | null
  /** A web address. */
  image: string | null
  /** A private photo, in place of one. */
  image_reference?: string
  /** Its private files that the copy on this device leaves out. */
  not_copied?: ('photo' | 'receipt')[]
  images: string[]
  description: string | null
  notes: string | null
  selected_options: Record<string, unknown> | null
  purchase_date: string | null
  purchased_by_other: boolean
  purchased_by_other_name: string | null
  purchased_by_other_date: string | null
  ordered: boolean
  ordered_date: string | null
  delivered: boolean
  delivered_date: string | null
  wrapped: boolean
  wrapped_date: string | null
  storage_location: string | null
  receipt_image: string | null
  return_by: string | null
  return_resolved: boolean
  reminder_date: string | null
  reminder_note: string | null
  enrichment_status: 'pending' | 'partial' | 'failed' | null
  enrichment_error: string | null
  private_owner_user_id: string | null
  created_at: string
  updated_at: string
  /** The people it is for, the primary one first. */
  room_ids: string[]
}

export type ItemStatus = 'inspiration' | 'need_to_get' | 'bought'

/** What a person may change about a gift; the server sets the rest. */
export type ItemValues = Partial<
  Omit<
    Item,
    | 'id'
    | 'household_id'
    | 'private_owner_user_id'
    | 'created_at'
    | 'updated_at'
    | 'room_ids'
    | 'image_reference'
    | 'not_copied'
  >
>

interface ItemRecipient {
  room_id: string
  is_primary: boolean
}

export type ItemRow = Omit<Item, 'room_ids' | 'image_reference' | 'not_copied'> & {
  item_recipients: ItemRecipient[]
}

/** A person to buy for. */
export interface Room {
  id: string
  household_id: string
  name: string
  sort_order: number
  archived: boolean
  deletion_pending: boolean
  deleted_at: string | null
  delete_after: string | null
  relationship: string | null
  pronouns: string | null
  card_colour: 'sage' | 'powder-blue' | 'peach' | 'lilac' | null
  budget: number
  age_group: string | null
  birthday_day: number | null
  birthday_month: number | null
  birth_year: number | null
  birthday_non_leap_observance: 'feb28' | 'mar1' | null
  notes: string | null
  likes: string | null
  dislikes: string | null
  sizes: string | null
  favourite_colours: string | null
  favourite_brands: string | null
  shops_to_avoid: string | null
  interests: string | null
  gift_hints: string | null
  inspiration_image: string | null
  created_at: string
  updated_at: string
  /** The owner keeps them from somebody, and is the only one to be told. */
  is_kept_secret: boolean
}

export type RoomValues = Partial<
  Omit<Room, 'id' | 'household_id' | 'created_at' | 'updated_at' | 'is_kept_secret'>
>

export interface Household {
  id: string
  name: string
  owner_user_id: string | null
}

/** One household the signed-in person plans in. */
export interface HouseholdSpace {
  household_id: string
  household_name: string
  member_role: string
  owner_email: string | null
  /** What there is to see first: ideas for nobody yet wait in the Gift Inbox. Missing in a copy of an older version. */
  holds?: 'plans' | 'ideas' | 'stash' | 'expenses' | 'nothing'
  /** Missing in a copy of an older version. */
  started_at?: string
}

export interface HouseholdMember {
  id: string
  household_id: string
  /** Null until the invited person has joined. */
  user_id: string | null
  role: string
  status: string
  member_email: string | null
  created_at: string
}

export interface Profile {
  user_id: string
}

export interface ChristmasSettings {
  household_id: string
  active_year: number
  household_name: string | null
  onboarding_completed: boolean
  ai_inactivity_nudges_enabled: boolean
  updated_at: string
}

export interface BirthdaySettings {
  household_id: string
  last_mode: 'christmas' | 'birthday'
}

/** A question about a person that somebody doesn't want to be asked again, or a product they don't want to see. */
export interface PromptDismissal {
  id: string
  household_id: string
  room_id: string
  /** What kind of thing was dismissed. */
  field: string
  suggestion: string
  created_at: string
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    items: ItemRow
    rooms: Room
    households: Household
    household_members: HouseholdMember
    profiles: Profile
    christmas_settings: ChristmasSettings
    birthday_settings: BirthdaySettings
    gift_memory_prompt_dismissals: PromptDismissal
  }
}
