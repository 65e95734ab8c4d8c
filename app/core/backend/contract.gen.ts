// Written by `npm run contract` from db/api and db/access. Never change it by hand: after a merge, write it anew.

/** The columns of each view, and what becomes of their values in JSON. */
export interface Views {
  /**
   * No column in this interface is marked as nullable, so these types alone don't tell whether a
   * value can be null.
   */
  analytics_events: {
    affiliate: boolean
    button_text: string
    client_event_id: string
    context: string
    device: string
    event_name: string
    household_id: string
    journey_id: string
    location: string
    method: string
    occasion: string
    page: string
    platform: string
    session_id: string
    share_ref: string
    share_type: string
    source: string
    time_to_activation_seconds: number
    user_id: string
  }
  /**
   * The names of paid_amount and total_cost give no unit, unlike the my_event columns that end in
   * _pence. Check the unit before putting both kinds in one sum.
   */
  birthday_party_expenses: {
    category: string
    created_at: string
    household_id: string
    id: string
    name: string
    paid_amount: number
    room_id: string
    total_cost: number
    updated_at: string
    year: number
  }
  birthday_plans: {
    budget: number
    household_id: string
    id: string
    party_budget: number
    party_checklist_completed: string[]
    reminder_lead_days: number
    room_id: string
    skip_gift: boolean
    updated_at: string
    /**
     * Dates and times are strings, as JSON has no type for them. They have to be parsed before any
     * arithmetic.
     */
    wrap_up_completed_date: string
    wrap_up_snoozed_until: string
    wrap_up_started_date: string
    wrap_up_status: string
    year: number
  }
  birthday_settings: {
    household_id: string
    last_mode: string
    updated_at: string
  }
  christmas_settings: {
    active_year: number
    ai_inactivity_nudges_enabled: boolean
    household_id: string
    household_name: string
    onboarding_completed: boolean
    updated_at: string
  }
  /**
   * Lists neither an id nor a time, so through this type errors can be grouped, by fingerprint for
   * instance, but not put in order of time.
   */
  client_error_events: {
    context: string
    error_type: string
    fingerprint: string
    platform: string
    route: string
    user_id: string
  }
  gift_memory_prompt_dismissals: {
    created_at: string
    field: string
    household_id: string
    id: string
    room_id: string
    suggestion: string
  }
  /**
   * role and status are plain strings, so the compiler won't notice a misspelt value. Nor can it
   * tell id from user_id: remove_household_member asks for a _member_id, the responsibility
   * procedures for an _assignee_user_id.
   */
  household_members: {
    created_at: string
    household_id: string
    id: string
    member_email: string
    role: string
    status: string
    user_id: string
  }
  households: {
    created_at: string
    id: string
    name: string
    owner_user_id: string
    updated_at: string
  }
  /**
   * ordered, delivered, wrapped and purchased_by_other each have a date column of their own.
   * Whoever changes one of the flags has its date to think of too.
   */
  items: {
    actual_price: number
    brand: string
    created_at: string
    delivered: boolean
    delivered_date: string
    description: string
    enrichment_error: string
    enrichment_status: string
    expense_type: string
    gift_type: string
    gift_year: number
    household_id: string
    id: string
    image: string
    images: string[]
    is_extra_expense: boolean
    is_stash: boolean
    /**
     * Unknown, so its shape must be checked at run time before anything is read from it.
     */
    item_recipients: unknown
    name: string
    notes: string
    occasion: string
    occasion_year: number
    ordered: boolean
    ordered_date: string
    price: number
    price_ex_vat: boolean
    private_owner_user_id: string
    purchase_date: string
    purchased_by_other: boolean
    purchased_by_other_date: string
    purchased_by_other_name: string
    quantity: number
    receipt_image: string
    reminder_date: string
    reminder_note: string
    retailer_name: string
    retailer_url: string
    return_by: string
    return_resolved: boolean
    /**
     * Unknown here and in save_personal_wishlist_item, so no type links the two: a change of shape
     * has to be carried through by hand.
     */
    selected_options: unknown
    source_url: string
    status: string
    storage_location: string
    tags: string[]
    upcoming_occasion_id: string
    updated_at: string
    wrapped: boolean
    wrapped_date: string
  }
  /**
   * The amount is estimated_amount_pence here but _amount_pence in add_my_event_extra_cost, so a
   * row can't be handed to that call as it stands.
   */
  my_event_extra_costs: {
    estimated_amount_pence: number
    id: string
    kind: string
    must_pay_at_booking: boolean
    occurrence_id: string
    owner_user_id: string
  }
  /**
   * The one my_event view without an owner_user_id: a link names only its occurrence.
   */
  my_event_links: {
    id: string
    occurrence_id: string
    place: number
    url: string
  }
  /**
   * The middle of a chain: series_id leads to the title and the yearly flag, while links,
   * payments, extra costs and ticket lines each name an occurrence_id. Showing an event in full
   * takes rows of several views.
   */
  my_event_occurrences: {
    assigned_pay_month: string
    assignment_source: string
    /**
     * The deadline has two columns, this one and booking_deadline_date. Both are strings, so the
     * compiler won't catch one taken for the other.
     */
    booking_deadline_at: string
    booking_deadline_date: string
    booking_status: string
    details_confirmed_for_year: boolean
    event_local_date: string
    event_status: string
    id: string
    occurrence_year: number
    owner_user_id: string
    priority: string
    series_id: string
    tickets_release_date: string
    updated_at: string
  }
  my_event_payday_budgets: {
    budget_pence: number
    owner_user_id: string
    pay_month: string
  }
  my_event_payments: {
    amount_pence: number
    due_date: string
    id: string
    kind: string
    occurrence_id: string
    owner_user_id: string
    paid_at: string
    /**
     * Stands apart from due_date, so the type lets a payment belong to one month and fall due in
     * another.
     */
    pay_month: string
    status: string
  }
  my_event_series: {
    id: string
    owner_user_id: string
    recurs_yearly: boolean
    title: string
    updated_at: string
  }
  my_event_ticket_lines: {
    custom_label: string
    id: string
    occurrence_id: string
    owner_user_id: string
    quantity: number
    ticket_type: string
    /**
     * For a single ticket: 3 at 1250 come to 3750 pence, or £37.50. Beware of price_gbp in
     * saved_favourites, where the same single price would be 12.5.
     */
    unit_price_pence: number
    updated_at: string
  }
  /**
   * payload is unknown and has its payload_version beside it, so a reader should look at the
   * version and check the shape before using a draft.
   */
  planning_drafts: {
    display_label: string
    draft_type: string
    last_meaningful_edit_at: string
    payload: unknown
    payload_version: number
    resume_path: string
    scope: string
    server_updated_at: string
    user_id: string
  }
  profiles: {
    created_at: string
    updated_at: string
    user_id: string
  }
  /**
   * Names a room but no household, so the notes of a household have to be found through its rooms.
   */
  quick_notes: {
    archived_at: string
    created_at: string
    id: string
    note_text: string
    room_id: string
    updated_at: string
  }
  /**
   * complete_birthday_wrap_up_checked takes its _received_gifts as unknown, so a column renamed
   * here raises no type error there.
   */
  received_gifts: {
    birthday_year: number
    brand: string
    confirmed: boolean
    created_at: string
    exact_product: string
    gift_name: string
    giver_name: string
    household_id: string
    id: string
    notes: string
    product_family: string
    reaction: string
    room_id: string
    source: string
    updated_at: string
    variant_detail: string
  }
  /**
   * The columns describe a person: birthday, pronouns, likes, sizes. Read room_id in the other
   * views, and _room_ids in the procedures, with that in mind.
   */
  rooms: {
    age_group: string
    archived: boolean
    birth_year: number
    birthday_day: number
    /**
     * Day, month and year are three numbers, not one date. A JavaScript Date counts months from 0,
     * so March is 2 there: check the base before passing this on.
     */
    birthday_month: number
    birthday_non_leap_observance: string
    budget: number
    card_colour: string
    created_at: string
    delete_after: string
    deleted_at: string
    /**
     * Deletion has three columns, and archived is a separate flag. A filter on archived alone says
     * nothing about rows that are pending deletion.
     */
    deletion_pending: boolean
    dislikes: string
    favourite_brands: string
    favourite_colours: string
    gift_hints: string
    household_id: string
    id: string
    inspiration_image: string
    interests: string
    is_kept_secret: boolean
    likes: string
    name: string
    notes: string
    pronouns: string
    relationship: string
    shops_to_avoid: string
    sizes: string
    sort_order: number
    updated_at: string
  }
  /**
   * Belongs to a user and names no household, unlike items.
   */
  saved_favourites: {
    affiliate_url: string
    expires_at: string
    id: string
    image_url: string
    kind: string
    price_gbp: number
    retailer: string
    saved_at: string
    source_key: string
    title: string
    user_id: string
    voucher_code: string
  }
  /**
   * Has no household_id: the household stands on the tradition that tradition_id names.
   */
  tradition_occurrences: {
    completed_at: string
    completed_by_user_id: string
    id: string
    occasion_year: number
    tradition_id: string
  }
  traditions: {
    /**
     * Archiving is a time here, in quick_notes and in upcoming_occasions, but a boolean in rooms,
     * so one filter can't serve them all.
     */
    archived_at: string
    created_at: string
    created_by_user_id: string
    household_id: string
    id: string
    name: string
    notes: string
    occasion: string
    room_id: string
    timing_note: string
    updated_at: string
  }
  upcoming_occasions: {
    archived_at: string
    created_at: string
    household_id: string
    id: string
    name: string
    occasion_date: string
    occasion_type: string
    recurrence_rule: string
    updated_at: string
  }
}

/** What each procedure is called with. */
export interface Arguments {
  /**
   * The keys are part of the address, as call posts to /procedures/ followed by the name, and the
   * argument names become the keys of the body. Those with a question mark may be left out. The
   * others must be given, though call lets null stand for them.
   */
  add_my_event_extra_cost: { _occurrence_id: string; _event_updated_at: string; _kind: string; _amount_pence: number; _must_pay_at_booking: boolean; _new_id?: string }
  add_my_event_payment: { _occurrence_id: string; _event_updated_at: string; _kind: string; _status: string; _amount_pence: number; _pay_month: string; _due_date?: string; _new_id?: string }
  add_shared_plan_gift: { _household_id: string; _plan_kind: string; _scope_id: string; _room_id: string; _name: string; _price: number; _quantity: number; _retailer_name: string; _retailer_url: string; _new_id?: string }
  claim_household_gift: { _item_id: string }
  /**
   * The caller brings a _token and a _buyer_name here, whereas claim_household_gift sends nothing
   * but the item.
   */
  claim_shared_gift: { _token: string; _item_id: string; _buyer_name: string; _claim_id?: string }
  clear_secret_santa_draw: { _household_id: string }
  complete_birthday_wrap_up_checked: { _plan_id: string; _expected_updated_at: string; _household_id: string; _room_id: string; _birthday_year: number; _received_gifts: unknown; _source: string; _completed_date: string }
  complete_collaborative_purchase: { _item_id: string; _actual_price: number; _ordered: boolean; _storage_location: string; _return_by: string }
  complete_wrapping_responsibility: { _item_id: string }
  /**
   * Pass on the updated_at string just as it was read. A JavaScript Date holds only milliseconds,
   * so a fraction of .123456 would come back as .123 and no longer be the same text.
   */
  correct_shared_plan_gift_status: { _item_id: string; _expected_updated_at: string; _status: string }
  /**
   * The recipients travel in _room_ids, apart from _values. Leaving them out is a type error, but
   * a misspelt key within _values is not, as that is unknown.
   */
  create_item_with_recipients_atomic: { _household_id: string; _values: unknown; _room_ids: string[]; _new_id?: string; _christmas_shown?: number }
  create_secret_santa_draw: { _household_id: string }
  create_upcoming_occasion_item_atomic: { _household_id: string; _upcoming_occasion_id: string; _values: unknown; _room_ids: string[]; _new_id?: string }
  delete_personal_wishlist_item: { _id: string }
  delete_shared_plan_gift: { _item_id: string; _expected_updated_at: string }
  edit_shared_plan_gift: { _item_id: string; _expected_updated_at: string; _name: string; _price: number; _quantity: number; _retailer_name: string; _retailer_url: string }
  /**
   * This type stands for no arguments: Named then makes the second parameter of call optional, and
   * an empty object is posted.
   */
  ensure_default_household: Record<string, never>
  finish_undated_upcoming_occasion: { _household_id: string; _occasion_id: string }
  get_buyer_elsewhere: { _item_id: string }
  get_gift_purchase_attribution: { _household_id: string }
  get_gift_task_responsibilities: { _household_id: string }
  get_household_data: { _household_id: string; _many_gifts_apart?: boolean }
  get_household_gift_claims: { _household_id: string }
  get_plan_collaboration_context: { _household_id: string; _plan_kind: string; _scope_id: string }
  get_plan_gift_suggestions: { _household_id: string; _plan_kind: string; _scope_id: string }
  get_planning_change_version: { _household_id: string }
  get_recipient_visibility: { _room_id: string }
  get_secret_santa_state: { _household_id: string }
  get_shared_list: { _token: string }
  get_shared_plan_gift_revision: { _item_id: string }
  get_shared_plan_version: { _household_id: string; _plan_kind: string; _scope_id: string }
  get_shopping_responsibilities: { _household_id: string }
  know_lost_household: Record<string, never>
  /**
   * The server calls this one itself too, as api.list_archive_summaries, so a changed argument
   * concerns both entries.
   */
  list_archive_summaries: { _household_id: string }
  /**
   * _before and _before_id are optional one by one, so the type doesn't stop a caller from passing
   * one alone.
   */
  list_household_gifts: { _household_id: string; _before?: string; _before_id?: string }
  list_my_households: Record<string, never>
  list_needs_sorting: { _household_id: string }
  list_people_with_family_links: { _household_id: string }
  list_personal_wishlist: Record<string, never>
  list_plan_collaboration_recipients: { _household_id: string; _plan_kind: string; _scope_id: string }
  list_plan_responsibility_people: { _household_id: string; _plan_kind: string; _scope_id: string }
  list_upcoming_occasion_item_ids: { _household_id: string; _upcoming_occasion_id: string }
  manage_shared_list: { _action: string; _room_id: string; _item_ids?: string[] }
  /**
   * Nothing ties _plan to the two optional arguments, so the caller has to know which plan goes
   * with _occasion_id or _birthday_year. The server's own entry, api.move_gift_to_plan, answers
   * with a string.
   */
  move_gift_to_plan: { _item_id: string; _expected_updated_at: string; _plan: string; _occasion_id?: string; _birthday_year?: number }
  my_events_is_enabled: Record<string, never>
  /**
   * These names begin with p_ instead of a bare underscore. Only the links and the yearly flag are
   * required.
   */
  my_events_quick_save: { p_links: string[]; p_repeats_every_year: boolean; p_name?: string; p_event_date?: string; p_booking_deadline_date?: string; p_ticket_price_pence?: number; p_attendees?: number; p_new_id?: string }
  /**
   * Its one argument is optional, so call accepts this procedure without an object as well.
   */
  open_planning: { _last_household_id?: string }
  permanently_delete_room_checked: { _household_id: string; _room_id: string; _expected_updated_at: string }
  progress_return_responsibility: { _item_id: string; _next_stage: string }
  release_household_gift_claim: { _item_id: string }
  remove_household_member: { _household_id: string; _member_id: string }
  /**
   * The server's own entry, api.resolve_needs_sorting, answers null. Whoever needs the new state
   * has to read it anew.
   */
  resolve_needs_sorting: { _household_id: string; _item_id: string; _action: string; _target?: unknown }
  review_plan_gift_suggestion: { _suggestion_id: string; _decision: string }
  rollover_christmas: { _household_id: string; _next_year: number; _keep_budgets: boolean }
  /**
   * A save may leave out _ticket_line_id and so name no line. There is no _new_id here, unlike in
   * adding a payment or an extra cost.
   */
  save_my_event_tickets: { _occurrence_id: string; _event_updated_at: string; _ticket_type: string; _custom_label: string; _unit_price_pence: number; _quantity: number; _ticket_line_id?: string }
  /**
   * _id can't be left out, even beside a _new_id; where there is none, call lets it be null.
   */
  save_personal_wishlist_item: { _id: string; _name: string; _image: string; _price: number; _product_url: string; _notes: string; _retailer_name: string; _brand: string; _selected_options: unknown; _new_id?: string; _only?: string[] }
  /**
   * _assignee_user_id can't be left out but may be null in call. Help is set in the same request,
   * whereas shopping has set_shopping_responsibility_help for it.
   */
  set_gift_task_responsibility: { _item_id: string; _task_kind: string; _assignee_user_id: string; _needs_help: boolean; _only_if_free?: boolean }
  set_recipient_member_visibility: { _room_id: string; _member_id: string; _can_view: boolean }
  set_shopping_responsibility: { _item_id: string; _assignee_user_id: string; _only_if_free?: boolean }
  set_shopping_responsibility_help: { _item_id: string; _needs_help: boolean }
  /**
   * Takes no _quantity, unlike add_shared_plan_gift, so the number wanted can't be given with a
   * suggestion.
   */
  submit_plan_gift_suggestion: { _household_id: string; _plan_kind: string; _scope_id: string; _room_id: string; _name: string; _price: number; _retailer_name: string; _retailer_url: string; _new_id?: string }
  /**
   * _room_ids is required even when only _patch holds a change, so a caller has to know the
   * recipients too.
   */
  update_item_with_recipients_checked: { _item_id: string; _patch: unknown; _room_ids: string[]; _expected_updated_at: string }
}

/** The functions that the server itself calls, with what they answer. */
export interface Functions {
  'access.access_to_my_plan': (named: { _household_id: string; _plan_kind: string; _occasion_id: string }) => unknown
  'access.bring_guest': (named: { guest: string; account: string }) => null
  'access.buy_wish': (named: { _owner_user_id: string; _wish_id: string; _household_id: string; _room_id: string; _occasion: string; _occasion_year: number; _another: boolean; _copy_id: string }) => string
  'access.cancel_viewing_link': (named: { _kind: string; _share_id: string }) => boolean
  'access.delete_account': (named: { leaver: string }) => null
  'access.empty_some_households': (named: { leaver: string }) => boolean
  'access.end_plan_share': (named: { _household_id: string; _share_id: string; _is_taken: boolean }) => boolean
  'access.end_viewing': (named: { _kind: string; _shared_id: string; _viewer_user_id: string }) => null
  'access.household_inviter': (named: { _token: string }) => string
  'access.insist_on_room': (named: { account: string; added: number; reason: string }) => null
  'access.inspect_share': (named: { _token: string; _kind: string }) => { status: string | null; expires_at: string | null }
  'access.invite_co_planner': (named: { _household_id: string; _email: string; _token: string }) => { member_id: string | null; expires_at: string | null; kept_from: string[] | null }
  'access.is_owner': () => boolean
  'access.is_support': () => boolean
  'access.keep_long_texts': () => null
  'access.leave_shared_plan': (named: { _household_id: string; _plan_kind: string; _occasion_id: string }) => null
  'access.list_my_plan_archives': (named: { _household_id: string }) => unknown
  'access.my_own_occasion': (named: { _id: string }) => unknown
  'access.my_plan_archive': (named: { _household_id: string; _plan_id: string }) => unknown
  'access.note_live_usage': (named: { account: string }) => boolean
  'access.occasions_shared_with_me': () => unknown
  'access.offered_plan': (named: { _token: string }) => unknown
  'access.people_i_can_share': (named: { _household_id: string }) => unknown
  'access.plans_shared_with_me': () => unknown
  'access.read_shared_plan': (named: { _household_id: string; _plan_kind: string; _occasion_id: string }) => { version: string | null; plan: unknown | null }
  'access.remove_unused_gift_file': (named: { _path: string }) => { removed: boolean | null; in_use: boolean | null }
  'access.renew_plan_invitation': (named: { _household_id: string; _share_id: string; _token: string }) => boolean
  'access.set_plan_people': (named: { _household_id: string; _share_id: string; _room_ids: string[]; _blind_room_id: string; _no_longer_blind?: string[] }) => boolean
  'access.set_plan_permission': (named: { _household_id: string; _share_id: string; _permission: string }) => boolean
  'access.share_my_wishlist': (named: { _token: string }) => string
  'access.share_occasion': (named: { _id: string; _token: string }) => string
  'access.share_plan': (named: { _household_id: string; _plan_kind: string; _occasion_id: string; _email: string; _permission: string; _room_ids: string[]; _blind_room_id: string; _token: string }) => null
  'access.shared_occasion': (named: { _id: string }) => unknown
  'access.shared_plan': (named: { _household_id: string; _plan_kind: string; _occasion_id: string }) => unknown
  'access.shared_plan_awareness': (named: { _household_id: string; _plan_kind: string; _occasion_id: string }) => unknown
  'access.shared_wishlist': (named: { _owner_user_id: string }) => unknown
  'access.take_share': (named: { _token: string }) => { outcome: string | null; share: unknown | null }
  'access.viewers_of_mine': (named: { _kind: string; _shared_id: string }) => unknown
  'access.wishlists_shared_with_me': () => unknown
  'access.wrap_my_copy': (named: { _wish_id: string; _wrapped: boolean }) => boolean
  'api.list_archive_summaries': (named: { _household_id: string }) => unknown
  'api.list_needs_sorting': (named: { _household_id: string }) => unknown
  'api.move_gift_to_plan': (named: { _item_id: string; _expected_updated_at: string; _plan: string; _occasion_id?: string; _birthday_year?: number }) => string
  'api.resolve_needs_sorting': (named: { _household_id: string; _item_id: string; _action: string; _target?: unknown }) => null
}
