import { expect, test } from 'vitest'
import type { somebody } from '~/tests/database'
import { everything, tableNames } from '~/tests/everything'
import { asOwner } from '~/tests/household'

/** Tables of which nobody's export holds a row, and why. */
const keptHere = {
  'keys and codes, which would open an account': [
    ...['sign_ins', 'known_devices', 'link_codes', 'app_requests', 'provider_visits', 'attempts'],
    ...['newsletter_links', 'ended_sign_ins'],
  ],
  'would spoil a surprise': ['wishlist_claims', 'kept_from_readers', 'people_of_occasions'],
  'links to a household, which open it for everybody': ['shared_lists', 'link_purchases'],
  'files, which the gifts have on their pages': ['gift_files'],
  'told as part of something else': ['users', 'profiles', 'households', 'item_recipients', 'finished_gifts'],
  'how the app was used, and what failed in it': [
    ...['analytics_events', 'client_error_events', 'growth_events', 'live_usage'],
  ],
  'what the server notes for itself': [
    'applied_scripts',
    'member_versions',
    'plans_filed',
    'shared_plan_versions',
    'full_accounts',
    'years_before_correction',
    'backup_restores',
    'operators',
    'live_alerts',
  ],
  "nobody's": ['shops', 'products', 'product_prices', 'feed_reads', 'offers', 'my_event_accounts'],
}

const exportOf = async (person: Awaited<ReturnType<typeof somebody>>) => {
  const [row] = await person.does((query) => query<{ text: string }>('select access.my_data()::text as text'))
  return row?.text ?? ''
}

test('whoever adds a table says whether it belongs to an export', async () => {
  const { anna } = await everything()
  const [tables, empty] = await asOwner(async (query) => {
    const names = await tableNames(query)
    const without = []
    for (const table of names)
      if ((await query(`select from ${table} limit 1`)).length === 0) without.push(table)
    return [names, without]
  })
  expect(empty, 'Add a row of the new table in tests/everything.ts').toEqual([])

  const { account, households } = JSON.parse(await exportOf(anna))
  const [own, bens] = households
  for (const household of [own, bens]) {
    const parts = { ...household, ...household.planning }
    for (const [name, part] of Object.entries(parts)) expect([name, part]).not.toEqual([name, []])
  }
  const told = Object.keys({ ...account, ...own, ...own.planning })
  const forgotten = tables.filter((table) => ![...told, ...Object.values(keptHere).flat()].includes(table))
  expect(forgotten, 'Add it to access.my_data(), or say above why not').toEqual([])
  for (const [name, part] of Object.entries(account)) expect([name, part]).not.toEqual([name, []])
})

test('an export tells nobody what is kept from them', async () => {
  const { anna, ben, cleo, mum, dad } = await everything()
  await anna.adds({ name: 'Surprise for Dad' }, [dad])
  await anna.adds({ name: 'Joint surprise' }, [mum, dad])
  const [annas, bens, cleos] = [await exportOf(anna), await exportOf(ben), await exportOf(cleo)]

  for (const text of [annas, bens])
    expect(text).toMatch(/Surprise for Dad.*Joint surprise|Joint surprise.*Surprise for Dad/)
  // Dad is kept from Cleo, with all that names him.
  for (const hidden of ['urprise', dad, 'Dad']) expect(cleos).not.toContain(hidden)
  expect(cleos).toContain('Slippers')
  // Ben bought it from Anna's wishlist.
  expect(bens).toContain(`Secret of ${ben.id}`)
  expect(annas).not.toContain(`Secret of ${ben.id}`)
  // A name from the family link is for the household's owner.
  const buyers = (text: string) => text.match(/"purchased_by_other_name": ?"An aunt"/g)
  expect([annas, bens, cleos].map((text) => buyers(text)?.length)).toEqual([1, 1, undefined])
  for (const text of [annas, bens, cleos]) expect(text).not.toMatch(/_hash|token|(gift|receipt)-photo:/)
  // Each knows whom they give to themselves, in every household that drew names.
  const pairs = [annas, bens, cleos].map((text) => JSON.parse(text).account.secret_santa_pairs.length)
  expect(pairs).toEqual([2, 2, 1])
})

test('what somebody watches or bought is theirs to read until it comes to be kept from them', async () => {
  const { anna, cleo, mum, dad } = await everything()
  const gift = await anna.adds({ status: 'need_to_get' }, [mum])
  await cleo.changes(gift, { status: 'bought' })
  await asOwner((query) =>
    query('insert into price_watches select $1, $2, id, 10 from products limit 1', [cleo.id, gift.id]),
  )
  const told = async () => {
    const { account } = JSON.parse(await exportOf(cleo))
    return [account.price_watches, account.gift_purchases].map((rows) =>
      rows.some((row: { item_id: string }) => row.item_id === gift.id),
    )
  }
  expect(await told()).toEqual([true, true])
  await anna.changes(await anna.sees(gift.id), {}, [dad])
  expect(await exportOf(cleo)).not.toContain(gift.id)
})
