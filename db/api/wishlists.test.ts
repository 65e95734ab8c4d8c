/*
 * Calls the wishlist procedures as two people of one household and as a guest, to pin down who may
 * read and change a wish and which values are refused. The first test is one story: each step
 * works on the scarf and the hat that earlier steps left, so their order matters.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { household } from '~/tests/household'

type Wish = { id: string; name: string }

/**
 * Gives each of these arguments a value, null unless the test names it, since what is spread last
 * wins. _new_id and _only are sent only by tests that name them.
 */
const wish = (about: object) => ({
  ...{ _id: null, _image: null, _price: null, _product_url: null, _notes: null, _retailer_name: null },
  ...{ _brand: null, _selected_options: {}, ...about },
})

test('a wishlist is the account’s own, also among people who plan together', async () => {
  const { anna, ben } = await household()
  const adds = (about: object) => anna.calls<Wish>('save_personal_wishlist_item', wish(about))
  const scarf = await adds({ _name: 'Scarf', _price: 12.5, _selected_options: { Size: 'M' } })
  // The caller picks the id of the new wish, so saving again with it changes that wish instead of
  // adding another: two saves leave one hat, with the later name.
  const again = randomUUID()
  await adds({ _name: 'Hat', _new_id: again })
  // The answer got lost, and it was saved once more.
  const hat = await adds({ _name: 'Red hat', _new_id: again })
  expect(await anna.calls('list_personal_wishlist')).toEqual([hat, scarf])
  expect(scarf).toEqual({
    ...{ id: scarf.id, name: 'Scarf', image: null, price: 12.5, product_url: null, notes: null },
    ...{ retailer_name: null, brand: null, selected_options: { Size: 'M' } },
  })

  // An older form on another device changes only what was typed in it.
  const older = wish({ _id: hat.id, _name: 'Hat', _notes: 'With a bobble', _only: ['notes'] })
  // The name 'Hat' is sent too, but _only lists just the notes, so the wish stays 'Red hat'.
  expect(await anna.calls('save_personal_wishlist_item', older)).toEqual({ ...hat, notes: 'With a bobble' })
  // Without _only the nulls count as well: the notes are emptied, and the wish equals the earlier
  // hat again.
  expect(await anna.calls('save_personal_wishlist_item', wish({ _id: hat.id, _name: 'Red hat' }))).toEqual(
    hat,
  )

  expect(await ben.calls('list_personal_wishlist')).toEqual([])
  const mine = wish({ _id: scarf.id, _name: 'Mine' })
  await expect(ben.calls('save_personal_wishlist_item', mine)).rejects.toThrow('not on your wishlist')
  // Unlike saving, deleting a wish of somebody else raises no error; it just removes nothing, as
  // Anna's list shows next.
  await ben.calls('delete_personal_wishlist_item', { _id: scarf.id })
  expect(await anna.calls('list_personal_wishlist')).toEqual([hat, scarf])
  await anna.calls('delete_personal_wishlist_item', { _id: scarf.id })
  expect(await anna.calls('list_personal_wishlist')).toEqual([hat])
})

test('guests have an empty wishlist, and nothing unsound is wished for', async () => {
  const { anna } = await household()
  const guest = await somebody({ guest: true })
  const asked = await guest.does((query) => query('select api.list_personal_wishlist() as wishes'))
  expect(asked).toEqual([{ wishes: [] }])
  const saving = guest.does((query) =>
    query(`select api.save_personal_wishlist_item(null, 'Scarf', null, null, null, null, null, null, null)`),
  )
  // PostgreSQL's code for a missing privilege: a guest is refused for who they are, not for what
  // they sent.
  await expect(saving).rejects.toMatchObject({ code: '42501' })
  // Each case spoils one field of an otherwise acceptable wish, so the refusal can only come from
  // that field. 23514 is PostgreSQL's code for a violated check.
  for (const unsound of [
    { _name: ' ' },
    { _price: -1 },
    { _product_url: 'javascript:alert(1)' },
    { _selected_options: { Size: { a: 1 } } },
  ])
    await expect(
      anna.calls('save_personal_wishlist_item', wish({ _name: 'Scarf', ...unsound })),
    ).rejects.toMatchObject({ code: '23514' })
})
