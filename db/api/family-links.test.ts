/*
 * Follows a link to a person's Christmas list from both sides. Anna manages it through
 * `manage_shared_list`, while visitors without an account open it and buy from it with nothing but
 * its token. What they are shown is worked out when they open it, so a reservation, a purchase or
 * a person hidden from a member changes the list without another save. The tests share `family`,
 * which first lifts the household's one restriction, as no link opens while it stands.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

/**
 * What the owner is told about a link. The token is null until a first save. `secret_item_ids` are
 * chosen gifts held back from visitors, and `restricted` says that somebody is kept from a member.
 */
interface Link {
  active: boolean
  exists: boolean
  restricted: boolean
  token: string
  item_ids: string[]
  secret_item_ids: string[]
}
/**
 * What a visitor gets. `purchased_count` also counts gifts that are no longer listed.
 */
interface List {
  recipient_name: string
  purchased_count: number
  gifts: { id: string; name: string; image: string | null }[]
}

/** Anna's household, in which nobody is kept from anybody, and what a visitor does with a link. */
async function family() {
  const home = await household()
  const { anna, cleo, dad, mum } = home
  // Visibility and removal go by the id of the membership, not that of the user.
  const [members] = await asOwner((query) =>
    query<{ cleo: string }>('select id as cleo from household_members where user_id = $1', [cleo.id]),
  )
  const letCleoSee = (person: string, _can_view: boolean) =>
    anna.calls('set_recipient_member_visibility', { _room_id: person, _member_id: members?.cleo, _can_view })
  // The household starts with Dad hidden from Cleo, which would keep every link below shut.
  await letCleoSee(dad, true)
  const database = await testDatabase()
  // Null as the caller means nobody is signed in. The call's text goes into the statement, its
  // values are passed separately.
  const visitor = <Answer>(call: string, values: unknown[]) =>
    asCaller(database, null, async (query) => {
      const [row] = await query<{ answer: Answer }>(`select api.${call} as answer`, values)
      return row?.answer
    })
  return {
    ...home,
    letCleoSee,
    removesCleo: () =>
      anna.calls('remove_household_member', { _household_id: home.id, _member_id: members?.cleo }),
    /** Without gifts unless they are given. */
    manages: (_action: string, _item_ids: string[] | null = null) =>
      anna.calls<Link>('manage_shared_list', { _action, _room_id: mum, _item_ids }),
    opens: (token: string) => visitor<List>('get_shared_list($1)', [token]),
    // `claim` stands for one press of the button. It is new each time unless a test passes the
    // same one to repeat a press.
    buys: (token: string, gift: string, name = '', claim = randomUUID()) =>
      visitor('claim_shared_gift($1, $2, $3, $4)', [token, gift, name, claim]),
  }
}

/**
 * Gifts without this status are left out of a link.
 */
const toBuy = { status: 'need_to_get' }

test('a link shows the chosen gifts that are still to buy, and nothing else about them', async () => {
  const { anna, ben, mum, dad, manages, opens } = await family()
  const scarf = await anna.adds({ ...toBuy, name: 'Scarf', price: 12, notes: 'Blue' }, [mum])
  // A photo uploaded by the household, which visitors get as null.
  const photo = `gift-photo:${scarf.household_id}/${anna.id}--${mum}.png`
  const tickets = await anna.adds({ ...toBuy, name: 'Tickets', image: photo }, [mum, dad])
  // Each fails for a reason of its own: not yet to buy, for Dad, Ben's private gift, for a
  // birthday, and for a past year.
  const others = [
    await anna.adds({ name: 'Idea' }, [mum]),
    await anna.adds({ ...toBuy, name: 'Pipe' }, [dad]),
    await ben.adds({ ...toBuy, name: 'Album', private: true }, [mum]),
    await anna.adds({ ...toBuy, name: 'Cake', occasion: 'birthday' }, [mum]),
    await anna.adds({ ...toBuy, name: 'Old', occasion_year: 2020 }, [mum]),
  ]
  expect(await manages('get')).toMatchObject({ exists: false, active: false, token: null, item_ids: [] })
  // All seven are asked for and two remain, in the order in which they were passed and not that in
  // which they were added.
  const link = await manages('save', [tickets.id, ...others.map(({ id }) => id), scarf.id])
  expect(link).toMatchObject({ exists: true, active: true, item_ids: [tickets.id, scarf.id] })
  // The scarf is compared as a whole, so a further field such as its notes would fail the test.
  expect(await opens(link.token)).toEqual({
    recipient_name: 'Mum',
    purchased_count: 0,
    gifts: [
      expect.objectContaining({ name: 'Tickets', image: null }),
      {
        id: scarf.id,
        name: 'Scarf',
        image: null,
        retailer_name: null,
        brand: null,
        price: 12,
        price_ex_vat: false,
        quantity: 1,
        selected_options: null,
        retailer_url: null,
      },
    ],
  })
})

test('a link that was stopped or replaced, or whose person was archived, opens nothing', async () => {
  const { anna, ben, mum, manages, opens, buys } = await family()
  const scarf = await anna.adds(toBuy, [mum])
  const { token } = await manages('save', [scarf.id])
  // Stopping keeps the token, but it opens nothing. Regenerating gives another and opens the list
  // again.
  expect(await manages('stop')).toMatchObject({ exists: true, active: false, token })
  await expect(opens(token)).rejects.toThrow("This list can't be opened.")
  await expect(buys(token, scarf.id)).rejects.toThrow("This list can't be opened.")
  const replaced = await manages('regenerate')
  expect(replaced.token).not.toBe(token)
  await expect(opens(token)).rejects.toThrow("This list can't be opened.")
  expect(await opens(replaced.token)).toMatchObject({ gifts: [{ id: scarf.id }] })
  // Ben belongs to the household and still may not even look at the link's state.
  await expect(
    ben.calls('manage_shared_list', { _action: 'get', _room_id: mum, _item_ids: null }),
  ).rejects.toThrow('permission denied')
  await asOwner((query) => query('update rooms set archived = true where id = $1', [mum]))
  await expect(opens(replaced.token)).rejects.toThrow("This list can't be opened.")
})

test('no link opens while somebody is kept from a member, and what was hidden never shows', async () => {
  const { id, anna, ben, mum, dad, letCleoSee, manages, opens } = await family()
  // Names the people whose link is open, which Anna is told and Ben isn't.
  const openFor = (planner: typeof anna) =>
    planner.calls('list_people_with_family_links', { _household_id: id })
  const [scarf, tickets] = [
    await anna.adds({ ...toBuy, name: 'Scarf' }, [mum]),
    await anna.adds({ ...toBuy, name: 'Tickets' }, [mum, dad]),
  ]
  const chosen = [scarf.id, tickets.id]
  const { token } = await manages('save', chosen)
  expect(await openFor(anna)).toEqual(['Mum'])
  expect(await openFor(ben)).toEqual([])
  // Hiding Dad closes Mum's link altogether, although the scarf has nothing to do with him.
  await letCleoSee(dad, false)
  expect(await openFor(anna)).toEqual([])
  await expect(opens(token)).rejects.toThrow("This list can't be opened.")
  expect(await manages('get')).toMatchObject({ active: false, restricted: true })
  for (const action of ['save', 'regenerate'])
    await expect(manages(action, chosen)).rejects.toThrow('Public family sharing is disabled')
  // Nor does it when he is about to be deleted, or gone.
  for (const change of [
    'update rooms set archived = true, deletion_pending = true where id = $1',
    'delete from rooms where id = $1',
  ]) {
    // With Dad gone the restriction no longer counts and the link opens again, but the tickets
    // that were also for him stay off the list.
    await asOwner((query) => query(change, [dad]))
    expect((await opens(token))?.gifts).toMatchObject([{ name: 'Scarf' }])
  }
})

test('whoever is removed finds no link open to the gifts they were kept from', async () => {
  const { anna, mum, dad, letCleoSee, removesCleo, manages, opens } = await family()
  const [scarf, tickets] = [await anna.adds(toBuy, [mum]), await anna.adds(toBuy, [mum, dad])]
  const { token } = await manages('save', [scarf.id, tickets.id])
  await letCleoSee(dad, false)
  await removesCleo()
  await expect(opens(token)).rejects.toThrow("This list can't be opened.")
  // Removing Cleo ends the restriction but doesn't reopen the link, or she could find the tickets
  // there. It takes a new save by Anna, after which the old token works again.
  expect(await manages('get')).toMatchObject({ active: false, restricted: false })
  await manages('save', [scarf.id])
  expect((await opens(token))?.gifts).toHaveLength(1)
})

test('a link shows what is for its person alone while plans are shared with them and with others it is for', async () => {
  const { mum, dad, anna, manages, opens, ...home } = await family()
  // Two shares, one with Mum herself and one with Dad himself, both covering plans for the two of
  // them.
  await shareChristmas({ anna, ...home }, { room_ids: [mum, dad], themselves: mum })
  await shareChristmas({ anna, ...home }, { room_ids: [mum, dad], themselves: dad })
  const [scarf, tickets] = [await anna.adds(toBuy, [mum]), await anna.adds(toBuy, [mum, dad])]
  const { token, ...link } = await manages('save', [scarf.id, tickets.id])
  // The tickets are for both, so they are reported to Anna as secret and left out for visitors.
  // The scarf is for Mum alone and stays.
  expect(link).toMatchObject({ item_ids: [scarf.id], secret_item_ids: [tickets.id] })
  expect((await opens(token))?.gifts).toMatchObject([{ id: scarf.id }])
})

test('the family is not offered what somebody in the household is about to buy', async () => {
  const { anna, ben, cleo, mum, manages, opens, buys } = await family()
  const [scarf, album] = [
    await anna.adds({ ...toBuy, name: 'Scarf' }, [mum]),
    await anna.adds({ ...toBuy, name: 'Album' }, [mum]),
  ]
  const { token } = await manages('save', [scarf.id, album.id])
  const offered = async () => (await opens(token))?.gifts.map(({ name }) => name)
  // A reservation takes the gift off the visitors' list, but not out of Anna's selection, so
  // releasing it brings the scarf back to its old place.
  await ben.calls('claim_household_gift', { _item_id: scarf.id })
  expect(await offered()).toEqual(['Album'])
  expect(await manages('get')).toMatchObject({ item_ids: [scarf.id, album.id] })
  await ben.calls('release_household_gift_claim', { _item_id: scarf.id })
  expect(await offered()).toEqual(['Scarf', 'Album'])

  // Whoever had it in their basket by then has bought it all the same.
  await ben.calls('claim_household_gift', { _item_id: scarf.id })
  await buys(token, scarf.id, 'Nan')
  expect(await anna.sees(scarf.id)).toMatchObject({ status: 'bought', purchased_by_other_name: 'Nan' })

  // Somebody who plans alone again sees no reservations, and so holds nothing back.
  await anna.calls('claim_household_gift', { _item_id: album.id })
  // Anna's own reservation holds the album back as well.
  expect(await offered()).toEqual([])
  await asOwner((query) =>
    query('delete from household_members where user_id = any ($1)', [[ben.id, cleo.id]]),
  )
  expect(await offered()).toEqual(['Album'])
})

test('of a hundred who press at once one buys the gift, and only the owner learns their name', async () => {
  const { anna, ben, cleo, mum, manages, opens, buys } = await family()
  const scarf = await anna.adds(toBuy, [mum])
  const { token } = await manages('save', [scarf.id])
  await ben.calls('claim_household_gift', { _item_id: scarf.id })
  // All presses are sent together, each with its own claim and a name with spaces around it. Ben's
  // reservation above must not stop the one that wins.
  const presses = await Promise.allSettled(
    Array.from({ length: 100 }, (_, place) => buys(token, scarf.id, ` Aunt ${place} `)),
  )
  // The place in the results tells who won. The name is expected without its spaces.
  const buyers = presses.flatMap(({ status }, place) => (status === 'fulfilled' ? [`Aunt ${place}`] : []))
  expect(buyers).toHaveLength(1)
  expect(presses.flatMap((press) => (press.status === 'rejected' ? [press.reason.message] : []))).toEqual(
    Array(99).fill('Someone has already taken care of that gift. The list has been refreshed.'),
  )
  const tickets = await anna.adds(toBuy, [mum])
  // A new selection keeps the token, and the scarf, though not selected now, still counts as
  // purchased.
  expect(await manages('save', [tickets.id])).toMatchObject({ token, item_ids: [tickets.id] })
  expect(await opens(token)).toMatchObject({ gifts: [{ id: tickets.id }], purchased_count: 1 })

  // Anna manages the link and reads the name, Ben and Cleo get null for the same gift.
  const namesSeen = () =>
    Promise.all(
      [anna, ben, cleo].map(async (person) => (await person.sees(scarf.id)).purchased_by_other_name),
    )
  expect(await namesSeen()).toEqual([...buyers, null, null])
  // The purchase has ended Ben's reservation.
  expect(await anna.calls('get_household_gift_claims', { _household_id: scarf.household_id })).toMatchObject({
    claims: [],
  })

  // Given back, and bought by somebody who leaves no name, then by another who does.
  for (const name of ['', 'Uncle']) {
    // Back to being bought, the scarf can be taken through the link again, although the last save
    // named only the tickets. An empty name is stored as null and doesn't leave the previous
    // buyer's behind.
    await anna.changes(await anna.sees(scarf.id), { status: 'need_to_get' })
    await buys(token, scarf.id, name)
    expect(await namesSeen()).toEqual([name || null, null, null])
  }
})

test('whoever says it again because the answer got lost has bought the gift, and nobody else has', async () => {
  const { anna, mum, manages, buys } = await family()
  const scarf = await anna.adds(toBuy, [mum])
  const { token } = await manages('save', [scarf.id])
  const press = randomUUID()
  // The second call carries the same claim and succeeds like the first. The aunt's has a new one
  // and is refused.
  await buys(token, scarf.id, 'Nan', press)
  await buys(token, scarf.id, 'Nan', press)
  await expect(buys(token, scarf.id, 'Aunt')).rejects.toThrow('already taken care')
  expect(await anna.sees(scarf.id)).toMatchObject({ purchased_by_other_name: 'Nan' })
})
