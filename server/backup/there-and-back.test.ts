/*
 * Takes a backup out of a household in a test database, restores it as a new household and takes a
 * second backup, so that the two files can be compared. Helpers fill the household directly
 * through asOwner, while backupOf reads as the planner, through the api functions. sameBut first
 * takes out what must differ between the two. Two more tests check that gifts read in pages equal
 * those read at once, and that too large a household is refused.
 */
import { expect, test } from 'vitest'
import { portableData } from '~/app/account/backup/backup-data'
import { canonicalJson } from '~/app/account/backup/canonical-json'
import type { HouseholdData } from '~/app/account/backup/read-household'
import { writeBackup } from '~/app/account/backup/write-backup'
import type { PersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import { requestWith } from '~/tests/damaged-backups'
import { testDatabase } from '~/tests/database'
import { everything } from '~/tests/everything'
import { asOwner, type Planner } from '~/tests/household'
import { restoreBackup } from './restore-backup'

/** Fills the household up to so many gifts, each with what people usually say about one. */
const addGifts = (household: string, person: string, count: number, notes = 'She has the blue one.') =>
  asOwner((query) =>
    query(
      `with gift as (
        insert into items (household_id, name, price, status, occasion_year, notes, retailer_url, tags, created_at)
        select $1, 'Gift ' || place, place / 100.0, 'need_to_get', 2030, $4, 'https://shop.example/' || place,
          '{capture_source:manual}', now() - place * interval '1 minute'
        from generate_series(1, $3::integer) place
        returning id)
       insert into item_recipients (household_id, item_id, room_id, position, is_primary)
       select $1, id, $2, 1, true from gift`,
      [household, person, count, notes],
    ),
  )

/**
 * Both answers come from one select, so gifts and wishes are read together. It rejects when the
 * household is too large, which the last test relies on.
 */
async function backupOf(planner: Planner, household: string) {
  const [row] = await planner.does((query) =>
    query<{ data: HouseholdData; wishes: PersonalWishlistItem[] }>(
      'select api.get_household_data($1) as data, api.list_personal_wishlist() as wishes',
      [household],
    ),
  )
  if (!row) return expect.fail('There is no answer.')
  return writeBackup({ ...portableData(row.data, row.wishes), planning_drafts: [] })
}

/** Says all this of one record of a household. */
const tell = (household: string, table: string, details: object) =>
  asOwner(async (query) => {
    // Comes first, in the same asOwner call, as everyDetail holds longer texts than fields now
    // take, such as 15,000 characters of notes.
    await query('select access.keep_long_texts()')
    // Column names come from the keys of details, in the same order on both sides, and
    // jsonb_populate_record gives each value the type of its column. Just the record with the
    // lowest id in the household changes, so the table needs both id and household_id.
    await query(
      `update ${table} set (${Object.keys(details)}) =
         (select ${Object.keys(details)} from jsonb_populate_record(null::${table}, $2))
       where id = (select id from ${table} where household_id = $1 order by id limit 1)`,
      [household, JSON.stringify(details)],
    )
  })

// From before texts had an end.
const longText = 'Tea, '.repeat(3_000)
/**
 * Curly quotes, an ampersand, a blank before a line break and an equals sign at the start of a
 * line would show up any step that escapes, trims or rewrites texts.
 */
const [text, day] = ['“Tea” & cake, \n=1+1', '2026-02-28']
/**
 * Where a column has a usual value, another one stands here, or losing it on the way would go
 * unseen: 0 for reminder_lead_days instead of 42, false for confirmed instead of true.
 */
const everyDetail = {
  rooms: {
    ...{
      relationship: text,
      pronouns: text,
      card_colour: 'sage',
      budget: 12.5,
      age_group: text,
      notes: longText,
    },
    ...{ birthday_day: 29, birthday_month: 2, birth_year: 1960, birthday_non_leap_observance: 'mar1' },
    ...{ likes: text, dislikes: text, sizes: text, favourite_colours: text, favourite_brands: text },
    ...{ shops_to_avoid: text, interests: text, gift_hints: text, archived: true, sort_order: 7 },
    inspiration_image: 'https://shop.example/a.jpg',
  },
  items: {
    name: 'Tea, '.repeat(200).trim(),
    ...{
      price: 24.99,
      actual_price: 0.1,
      price_ex_vat: true,
      quantity: 2,
      status: 'bought',
      gift_type: 'physical',
    },
    ...{
      is_stash: true,
      is_extra_expense: true,
      expense_type: 'tape',
      tags: ['a', 'b,c', ...Array.from({ length: 150 }, (_, place) => `tag ${place}`)],
      occasion: 'birthday',
    },
    ...{
      occasion_year: 2026,
      gift_year: 2025,
      retailer_name: text,
      retailer_url: 'https://shop.example/é?a=b#c',
    },
    ...{
      source_url: 'http://shop.example',
      brand: text,
      image: 'https://shop.example/b.jpg',
      description: text,
    },
    ...{
      images: ['https://shop.example/b.jpg'],
      notes: text,
      selected_options: { Size: longText },
      purchase_date: day,
    },
    ...{
      purchased_by_other: true,
      purchased_by_other_name: text,
      purchased_by_other_date: day,
      ordered: true,
    },
    ...{ ordered_date: day, delivered: true, delivered_date: day, wrapped: true, wrapped_date: day },
    ...{
      storage_location: text,
      return_by: day,
      return_resolved: true,
      reminder_date: day,
      reminder_note: text,
    },
    ...{ enrichment_status: 'partial', enrichment_error: text, upcoming_occasion_id: null },
  },
  birthday_plans: {
    ...{ budget: 10, party_budget: 20.5, skip_gift: true, reminder_lead_days: 0, wrap_up_status: 'skipped' },
    ...{ party_checklist_completed: ['cake'], wrap_up_started_date: day, wrap_up_completed_date: day },
    wrap_up_snoozed_until: day,
  },
  birthday_party_expenses: { category: 'party_bags', total_cost: 20, paid_amount: 25 },
  received_gifts: {
    ...{ exact_product: text, brand: text, product_family: text, variant_detail: text, giver_name: text },
    ...{ reaction: 'loved', notes: text, source: 'superagent', confirmed: false },
  },
  traditions: { notes: text, timing_note: text, archived_at: '2026-01-01T10:00:00.123456Z' },
}

/** What two backups of the same planning have in common: all but who and when. Ids count by their places. */
function sameBut(text: string) {
  const ids = new Map<string, number>()
  // The reviver meets values in the order of the text, the innermost first, so the first id
  // becomes 0, the next new one 1, and a repeated one keeps its number. References between records
  // are thus still compared, and so is the order of the records.
  return JSON.parse(text, (key, value) => {
    // Returning undefined removes the key. created_at isn't among these, so it must come back to
    // the microsecond.
    if (/_user_id$|^(updated_at|exported_at)$/.test(key)) return undefined
    if (typeof value !== 'string' || !/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/.test(value)) return value
    if (!ids.has(value)) ids.set(value, ids.size)
    return ids.get(value)
  })
}

test('a household with everything in it and 10,000 gifts comes back as it was', async () => {
  const { anna, id, mum } = await everything()
  await addGifts(id, mum, 10_000)
  // Rows saved in one transaction share one now(). Ids are random and new after a restore, so
  // records with equal times could come back in another order.
  await asOwner(async (query) => {
    // Saved one after the other, as people do.
    for (const table of ['rooms', 'items', 'personal_wishlist_items'])
      await query(
        `update ${table} set created_at = created_at - place * interval '1 microsecond'
         from (select id, row_number() over () as place from ${table}) numbered where numbered.id = ${table}.id`,
      )
  })
  for (const [table, details] of Object.entries(everyDetail)) await tell(id, table, details)
  const first = await (await backupOf(anna, id)).text()
  const restored = await restoreBackup(
    await testDatabase(),
    anna.id,
    requestWith(canonicalJson(JSON.parse(first))),
  )
  const second = await (await backupOf(anna, restored.household_id)).text()

  // Without this, two files that both lack their gifts would count as equal.
  expect(JSON.parse(first).items.length).toBeGreaterThan(10_000)
  expect(sameBut(second)).toEqual(sameBut(first))
  // The old household must stay the planner's default one, with the restored one beside it.
  const [own] = await anna.does((query) =>
    query<{ id: string }>('select api.ensure_default_household() as id'),
  )
  expect(own?.id).toBe(id)
})

test('many gifts come in pages, none of them twice or never', async () => {
  const { anna, id, mum } = await everything()
  await addGifts(id, mum, 6_000)
  const ask = async <Answer>(question: string, ...values: unknown[]) => {
    const [row] = await anna.does((query) =>
      query<{ answer: Answer }>(`select ${question} as answer`, values),
    )
    return row?.answer ?? expect.fail('There is no answer.')
  }
  const whole = await ask<HouseholdData>('api.get_household_data($1)', id)
  expect(await ask('api.get_household_data($1, true)', id)).toEqual({ ...whole, items: null })
  const listed: HouseholdData['items'] = []
  // Each page starts after the last gift so far, named by its time and id, since times alone may
  // be equal. Four rounds must bring all of the gifts, and a round past the end must add nothing.
  for (let pages = 0; pages < 4; pages++) {
    const last = listed.at(-1)
    const page: HouseholdData['items'] = last
      ? await ask('api.list_household_gifts($1, $2, $3)', id, last.created_at, last.id)
      : await ask('api.list_household_gifts($1)', id)
    listed.push(...page)
  }
  expect(listed).toEqual(whole.items)
})

test('a household too large for a backup is told so', async () => {
  const { anna, id, mum } = await everything()
  // The notes alone come to 10.5 million characters. Size decides here and not the number of
  // gifts, as 10,000 with notes of 21 characters pass above.
  await addGifts(id, mum, 2_100, 'x'.repeat(5_000))
  await expect(backupOf(anna, id)).rejects.toThrow('This household is too large for one backup file')
})
