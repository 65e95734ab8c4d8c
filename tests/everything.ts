/*
 * Fills a test database with rows for two people who plan in each other's households. One run adds
 * what belongs to nobody in particular, then one helper runs per person and another per household,
 * with owner and partner swapped the second time. They all write through the same small insert
 * function, and rows that refer to others come after them, using the ids handed back. Finishing
 * plans, opening shared plans and drawing names follow, because they work on what was added
 * before. A list of table names is there to hold the result against.
 */
import { createHash, randomInt, randomUUID } from 'node:crypto'
import type { Query } from '~/server/database/database'
import type { somebody } from './database'
import { asOwner, household } from './household'

type Person = Awaited<ReturnType<typeof somebody>>
type Row = Record<string, unknown>

/**
 * Anna and Ben have each left something in every table there is: in their own household, where the other one plans too,
 * in the other's, and with their account. Whoever adds a table adds a row of it here.
 */
export async function everything() {
  const home = await household()
  const { anna, ben } = home
  // Ben's own household, as opposed to the one he shares with Anna. Anna only becomes a member of
  // it through the row added below.
  const theirs = await ben.calls<string>('ensure_default_household')
  const granny = randomUUID()
  // A third household, whose owner invites both people further down. Neither joins it, so each
  // also has an invitation waiting outside the two homes.
  const elsewhere = await household()
  await asOwner(async (query) => {
    const add = adding(query)
    await add('household_members', {
      household_id: theirs,
      user_id: anna.id,
      role: 'co_planner',
      status: 'active',
      member_email: anna.email,
    })
    // The id is chosen beforehand because the second planTogether plans for this person and the
    // caller gets it back too.
    await add('rooms', { id: granny, household_id: theirs, name: 'Granny' })
    // Comes before the loops, since favourites and price watches both name the product.
    const product = await sellSomething(add)
    for (const person of [anna, ben]) await keepAnAccount(add, person, product)
    // The roles are mirrored: in Anna's household Ben is the partner, in Ben's it is Anna. Each of
    // them thus has rows both as owner and as guest of the other.
    await planTogether(add, { id: home.id, person: home.mum, owner: anna, partner: ben, product })
    await planTogether(add, { id: theirs, person: granny, owner: ben, partner: anna, product })
    for (const { email } of [anna, ben])
      await inviteToPlan(add, { id: elsewhere.id, owner: elsewhere.anna, email })
    // Has to follow both calls of planTogether, which add the gifts of 2020, and precede the
    // archive below, which reads the finished plans.
    await query('select access.finish_plans(now())')
    // Archives each finished plan for each plan share of the same household. An insert from a
    // select adds nothing, without an error, when the join finds no pair, so it depends on the
    // share from planTogether and on the plans finished just above. Without finished gifts the
    // inner select would give null instead of an empty list.
    await query(
      `insert into shared_plan_archives (share_id, plan_id, title, permission_level, gifts)
       select share.id, plan.id, 'Christmas 2020', 1, (
         select jsonb_agg(jsonb_build_object('id', item_id, 'name', 'Old scarf', 'recipients', '[]'::jsonb))
         from finished_gifts where plan_id = plan.id)
       from shares share join finished_plans plan using (household_id)
       where share.kind = 'plan' and household_id in ($1, $2)`,
      [home.id, theirs],
    )
  })
  // Two people times two households makes four calls, each made as the person concerned and not as
  // the owner of the database.
  for (const person of [anna, ben])
    for (const id of [home.id, theirs])
      await person.calls('get_shared_plan_version', {
        _household_id: id,
        _plan_kind: 'christmas',
        _scope_id: null,
      })
  await draw(anna, home.id)
  await draw(ben, theirs)
  return { ...home, theirs, granny }
}

/** Empty whenever no transaction runs, or forgotten soon: every change leaves a note for a few hours. */
const passingTables = ['running_changes', 'household_changes']

/**
 * Takes the query from its caller, so the names are read with whatever rights that one has.
 */
export async function tableNames(query: Query) {
  // The kind 'r' stands for ordinary tables, so views, indexes and sequences don't count, nor does
  // anything outside the public schema. A new table turns up here by itself.
  const tables = await query<{ name: string }>(
    `select relname as name from pg_class
     where relnamespace = 'public'::regnamespace and relkind = 'r' order by relname`,
  )
  return tables.map(({ name }) => name).filter((name) => !passingTables.includes(name))
}

const draw = (owner: Person, household: string) =>
  owner.does((query) => query('select api.create_secret_santa_draw($1)', [household]))

/**
 * Taken from the function itself, so the helpers below follow when its parameters or its answer
 * change.
 */
type Add = ReturnType<typeof adding>

/** Adds a row, whose other columns take their defaults, and answers it. */
const adding = (query: Query) => async (table: string, row: Row) => {
  // The names go into the statement as they are, joined by commas: { user_id, role } gives "insert
  // into operators (user_id,role) select user_id,role from ...". Table and keys must therefore be
  // names written in this code, while values travel as a parameter.
  const names = Object.keys(row)
  // Postgres turns the JSON into a record of the table, converting each value to its column's
  // type. Only the named columns are selected, because "select *" would write null over the
  // defaults. A key that is no column makes the statement fail, and a value of undefined, which
  // JSON drops, arrives as null.
  const [added] = await query<Row & { id: string }>(
    `insert into ${table} (${names}) select ${names} from jsonb_populate_record(null::${table}, $1) returning *`,
    [JSON.stringify(row)],
  )
  // An insert can succeed and still add nothing, for example when a trigger holds the row back.
  // Failing here names the table, instead of leaving an undefined id to fail later.
  if (!added) throw new Error(`${table} took no row.`)
  return added
}

/**
 * Lies far enough ahead that nothing made here runs out during a test.
 */
const soon = '2099-01-01'
/**
 * Postgres reads a backslash, an x and hex digits as bytes. The doubled backslash in the source is
 * a single one in the text, followed by 64 digits for SHA-256.
 */
const hashOf = (text: string) => `\\x${createHash('sha256').update(text).digest('hex')}`
/**
 * Different at each call, so rows of two people don't collide where a hash has to be unique.
 */
const secret = () => hashOf(randomUUID())

async function sellSomething(add: Add) {
  const [link, now] = ['https://shop.example/kite', new Date().toISOString()]
  // The upper end is left out, so the largest result is 2^31 - 1, which still fits a four-byte
  // integer. The offer below reuses the number as its own id.
  const shop_id = randomInt(1, 2 ** 31)
  await add('shops', { id: shop_id, name: 'Example Shop' })
  const product = await add('products', {
    shop_id,
    code: 'kite',
    title: 'Kite',
    page: link,
    page_key: link,
    price: 12,
  })
  await add('product_prices', { product_id: product.id, since: now, price: 12 })
  await add('feed_reads', { feed: 'products', read_at: now })
  const offer = { type: 'voucher', title: 'A tenth off', description: '', page: link, page_key: link }
  await add('offers', { id: shop_id, shop_id, added_at: now, ...offer })
  await add('attempts', { who: secret(), forgotten_at: soon })
  await add('ended_sign_ins', { key_hash: secret(), expires_at: soon })
  return product.id
}

/** All that belongs to an account and to no household. */
async function keepAnAccount(add: Add, person: Person, product: string) {
  const { id: user_id, email } = person
  const [own, now] = [{ owner_user_id: user_id }, new Date().toISOString()]
  await add('sign_ins', { user_id, cookie_hash: secret(), key_hash: secret(), expires_at: soon })
  await add('known_devices', { user_id, device_hash: secret(), expires_at: soon })
  const link = { purpose: 'confirm', metadata: {}, redirect_to: '/', expires_at: soon }
  // One code is tied to an address and the next to an account, so both ways of belonging to
  // somebody are covered.
  await add('link_codes', { ...link, code_hash: secret(), email })
  await add('link_codes', { ...link, code_hash: secret(), user_id })
  await add('identities', { provider: 'google', subject: `subject of ${user_id}`, user_id })
  const visit = { provider: 'google', code_verifier: '', nonce: '', redirect_to: '/', expires_at: soon }
  // Only guest_id ties this visit to the person; the two hashes are random.
  await add('provider_visits', { ...visit, state_hash: secret(), device_hash: secret(), guest_id: user_id })
  const app = { app_id: 'https://app.example', expires_at: soon }
  const request = { return_address: 'https://app.example/back', code_challenge: '', approved: true }
  await add('app_requests', { ...app, ...request, id_hash: secret(), user_id })
  const keys = { code_hash: secret(), access_hash: secret(), refresh_hash: secret() }
  await add('connected_apps', { ...app, ...keys, user_id, access_expires_at: soon })
  await add('planning_drafts', {
    user_id,
    scope: 'gift',
    draft_type: 'gift',
    resume_path: '/christmas',
    display_label: 'A gift',
    payload: { name: 'Unfinished' },
    payload_version: 2,
    last_meaningful_edit_at: now,
  })
  await add('backup_restores', { user_id, digest: secret() })
  const report = {
    error_type: 'Error',
    context: 'page',
    route: '/',
    fingerprint: 'tov-00000000',
    platform: 'web',
  }
  await add('client_error_events', { user_id, ...report })
  await add('shopping_preferences', { user_id, retailer_avoidances: ['A dear shop'] })
  const favourite = { kind: 'gift', source_key: `1:${product}`, title: 'Kite', retailer: 'Example Shop' }
  await add('saved_favourites', { user_id, ...favourite, affiliate_url: 'https://shop.example/kite' })

  await add('operators', { user_id, role: 'support' })
  await add('live_alerts', { user_id, push_token: 'token' })
  await add('live_usage', { user_id })
  await add('full_accounts', { user_id })
  // From here to the privacy request the rows carry an address and no account id. Whoever looks
  // for a person's data by user id alone won't find them.
  await add('newsletter_subscribers', { email, status: 'subscribed', source: 'account' })
  await add('newsletter_links', { email, token_hash: secret(), purpose: 'unsubscribe' })
  const question = { email, message: 'Where is my list?' }
  await add('support_requests', { ...question, category: 'other', subject: 'My list' })
  await add('privacy_requests', question)

  await add('my_event_accounts', { email })
  // Series, occurrence and the parts of it hang together by id, so they are added in this order.
  // The sums agree as well: two tickets at 100 pence make the payment of 200.
  const { id: series_id } = await add('my_event_series', { ...own, title: 'Concert' })
  const { id: occurrence_id } = await add('my_event_occurrences', {
    ...own,
    series_id,
    occurrence_year: 2030,
  })
  const part = { ...own, occurrence_id }
  await add('my_event_ticket_lines', { ...part, ticket_type: 'general', unit_price_pence: 100, quantity: 2 })
  const month = { pay_month: '2030-01-01' }
  const payment = { kind: 'full', status: 'planned', amount_pence: 200, due_date: '2030-01-31' }
  await add('my_event_payments', { ...part, ...month, ...payment })
  await add('my_event_extra_costs', {
    ...part,
    kind: 'travel',
    estimated_amount_pence: 5,
    must_pay_at_booking: false,
  })
  await add('my_event_links', { ...part, url: 'https://tickets.example' })
  await add('my_event_payday_budgets', { ...own, ...month, budget_pence: 100 })
}

/**
 * What planTogether needs to know of one household. Everything named here must exist before it is
 * called.
 */
interface Home {
  id: string
  /** Somebody the household plans for. */
  person: string
  owner: Person
  partner: Person
  product: string
}

/** All that a household holds, most of it from the partner, and what its owner shares with them. */
async function planTogether(add: Add, { id: household_id, person: room_id, owner, partner, product }: Home) {
  const here = { household_id, room_id }
  const now = new Date().toISOString()
  // Household first, then the uploader, then something random. The same path is stored with the
  // file and, behind "gift-photo:", with the slippers, and that is all that connects the two.
  const path = `${household_id}/${partner.id}--${randomUUID()}.png`
  await add('gift_files', { path, content_type: 'image/png', bytes: '\\x00', uploader_user_id: partner.id })
  // Adds a gift for 2030 unless the values say otherwise, since they are spread last; the two old
  // gifts rely on that. Each person gets a recipient row in the order given: two people would get
  // positions 0 and 1, with the first as primary. An empty list would leave the gift without
  // recipients.
  const gift = async (values: Row, people = [room_id]) => {
    const { id: item_id } = await add('items', { household_id, occasion_year: 2030, ...values })
    for (const [place, each] of people.entries())
      await add('item_recipients', {
        household_id,
        item_id,
        room_id: each,
        position: place,
        is_primary: place === 0,
      })
    return item_id
  }
  // The one gift that several rows below point to: the partner's task, the price watch and the
  // shared list.
  const shared = await gift({ name: 'Slippers', status: 'need_to_get', image: `gift-photo:${path}` })
  await add('item_responsibilities', {
    household_id,
    item_id: shared,
    task_kind: 'shopping',
    assignee_user_id: partner.id,
  })
  const watch = { item_id: shared, product_id: product, baseline_price: 15 }
  await add('price_watches', { ...watch, user_id: partner.id })
  const bought = await gift({ name: 'Teapot', status: 'bought' })
  await add('gift_purchases', { item_id: bought, buyer_user_id: partner.id })
  const viaLink = {
    purchased_by_other: true,
    purchased_by_other_name: 'An aunt',
    purchased_through_link: true,
  }
  // The gift is added while this row is being put together, so its id exists before the purchase
  // refers to it.
  await add('link_purchases', {
    item_id: await gift({ name: 'Puzzle', status: 'bought', ...viaLink }),
    claim_id: randomUUID(),
  })
  // Both files the finished plans.
  await gift({ name: 'Old scarf', status: 'bought', occasion_year: 2020, created_at: '2020-12-01' })
  await gift({ name: 'Old hat', status: 'need_to_get', occasion_year: 2020, created_at: '2020-12-01' })

  // One wish seen from three sides: the owner has it, the partner claims it, and the partner's
  // private gift points back to it. The names contain the ids, which tells the two households'
  // rows apart.
  const wish = await add('personal_wishlist_items', { user_id: owner.id, name: `Wish of ${owner.id}` })
  await add('wishlist_claims', { wishlist_item_id: wish.id, viewer_user_id: partner.id })
  await gift({
    name: `Secret of ${partner.id}`,
    private_owner_user_id: partner.id,
    wishlist_item_id: wish.id,
  })

  const occasion = await add('upcoming_occasions', { household_id, name: 'Garden party' })
  await gift({ name: 'Lantern', occasion: 'custom', upcoming_occasion_id: occasion.id })
  const { id: hidden } = await add('rooms', { household_id, name: 'Somebody hidden' })

  await add('quick_notes', { room_id, note_text: 'Likes tea' })
  const dismissed = { field: 'recommendation_product', suggestion: 'A mug' }
  await add('gift_memory_prompt_dismissals', { ...here, ...dismissed })
  await add('birthday_plans', { ...here, year: 2030, budget: 50 })
  const party = await add('birthday_party_expenses', { ...here, year: 2030, name: 'Cake', total_cost: 20 })
  await add('years_before_correction', { room_id, record_id: party.id, year: 2030 })
  await add('received_gifts', { ...here, birthday_year: 2025, gift_name: 'Mug' })
  const tradition = { household_id, occasion: 'christmas', name: 'A walk', created_by_user_id: partner.id }
  const { id: tradition_id } = await add('traditions', tradition)
  const kept = { occasion_year: 2025, completed_by_user_id: partner.id }
  await add('tradition_occurrences', { tradition_id, ...kept })

  const cousin = `cousin-of-${owner.email}`
  await inviteToPlan(add, { id: household_id, owner, email: cousin })
  // The reader is kept as the hash of an address. It has to be made from exactly the text used in
  // the invitation above, or the two no longer mean the same cousin.
  await add('kept_from_readers', { household_id, room_id: hidden, reader: hashOf(cousin) })
  await add('shared_lists', { ...here, token: randomUUID(), item_ids: [shared] })
  // A function and not a constant, so that each share spreading it gets a token hash of its own.
  const link = () => ({ owner_user_id: owner.id, token_hash: secret(), expires_at: soon })
  const taken = { email: partner.email, user_id: partner.id, granted_at: now }
  await add('shares', {
    ...link(),
    ...taken,
    household_id,
    kind: 'plan',
    plan_kind: 'christmas',
    room_ids: [room_id],
  })
  // Belongs to its owner alone and names no household, unlike the plan share before it.
  await add('shares', { ...link(), ...taken, kind: 'wishlist' })
  const suggestion = { plan_kind: 'christmas', name: 'A lamp', suggested_by_user_id: partner.id }
  await add('plan_gift_suggestions', { ...here, ...suggestion })
  await add('analytics_events', {
    user_id: partner.id,
    household_id,
    event_name: 'gift_added',
    platform: 'web',
    device: 'mobile',
    client_event_id: randomUUID(),
  })
}

/** A household waits for somebody who hasn't come yet. */
async function inviteToPlan(add: Add, { id, owner, email }: { id: string; owner: Person; email: string }) {
  // The member has an address but no account id yet. The share added next points to this row
  // through member_id and repeats the address, so the member has to be added first.
  const waiting = { role: 'co_planner', status: 'invited', member_email: email }
  const member = await add('household_members', { household_id: id, ...waiting })
  const link = { owner_user_id: owner.id, token_hash: secret(), expires_at: soon }
  await add('shares', { ...link, kind: 'household', household_id: id, member_id: member.id, email })
  return member
}
