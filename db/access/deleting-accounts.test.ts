/*
 * Deletes accounts in a test database and then looks for what is left of them. Each test builds
 * its households, calls access.delete_account() through deleteAccount, and reads the tables again
 * as the owner. rowsNaming does the searching: it goes through the tables that tableNames gives
 * and returns the rows that hold one of the given names. Comparing its answers from before and
 * after a deletion shows both what had to go and what others had to keep.
 */
import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { everything, tableNames } from '~/tests/everything'
import { asOwner, household } from '~/tests/household'

const deleteAccount = async ({ id }: { id: string }) =>
  (await testDatabase()).alone((query) => query('select access.delete_account($1)', [id]))

/** Every row that names one of these, as text, by table. */
const rowsNaming = (...names: string[]) =>
  asOwner(async (query) => {
    // A table gets a key only when a row matched, so a search that finds nothing gives {} and a
    // failing comparison shows the table with its rows.
    const found: Record<string, string[]> = {}
    for (const table of await tableNames(query)) {
      // A whole row cast to text lets one condition search all columns. strpos finds parts of a
      // value too, so an id inside the path of a photo counts as naming that person. A table's
      // name can't be a parameter, which is why it is put into the text of the query, while the
      // searched names are passed as one.
      const rows = await query<{ text: string }>(
        `select text from ${table}, lateral (select ${table}::text as text) row
         where exists (select from unnest($1::text[]) name where strpos(text, name) > 0)`,
        [names],
      )
      if (rows.length > 0) found[table] = rows.map(({ text }) => text)
    }
    return found
  })

test('whoever deletes their account leaves no trace, and others keep what is theirs', async () => {
  const { id, theirs, anna, ben } = await everything()
  const ofAnna = [anna.id, anna.email, id]
  const before = await rowsNaming(theirs)
  // This has to be there before the account goes: the result below expects the request to outlive
  // it, email included.
  await asOwner((query) =>
    query('insert into privacy_requests (email, message) values ($1, $2)', [
      anna.email,
      '[DATA PROTECTION COMPLAINT]\nNobody answers me.',
    ]),
  )
  await deleteAccount(anna)

  expect(await rowsNaming(...ofAnna), 'Have access.delete_account() delete this too').toEqual({
    // Whom the settings of the service name, it names again at its next start.
    my_event_accounts: [`(${anna.email})`],
    privacy_requests: [expect.stringContaining('Nobody answers me.')],
  })

  // What should be left is each row that did not also name Anna. Of 5 rows with 2 naming her, 3
  // should stay: 3 left gives 0 and is dropped below, 2 left gives -1 for a row lost besides, 4
  // left gives 1 for a row that stayed without her name.
  const after = await rowsNaming(theirs)
  const changes = Object.entries(before).map(([table, rows]) => {
    const others = rows.filter((row) => !ofAnna.some((name) => row.includes(name)))
    return [table, (after[table]?.length ?? 0) - others.length]
  })
  expect(Object.fromEntries(changes.filter(([, change]) => change !== 0))).toEqual({
    // The gift that only Anna saw, and the draw in which she had a part.
    item_recipients: -1,
    secret_santa_pairs: -2,
    // These named her, by a photo and by who began it, and stay without. A gift that only Ben saw came home.
    items: 2,
    traditions: 1,
  })
  // Ben's wish had been claimed. The claim itself has to stay, so one row is expected with its
  // viewer emptied, not an empty list.
  const claims = await asOwner((query) =>
    query(
      `select viewer_user_id from wishlist_claims
       join personal_wishlist_items on id = wishlist_item_id where user_id = $1`,
      [ben.id],
    ),
  )
  expect(claims, 'or his wish would be bought twice').toEqual([{ viewer_user_id: null }])
})

test('a wish keeps the photo that was taken where somebody else has deleted their household', async () => {
  const { id, anna, ben } = await household()
  const own = await ben.calls<string>('ensure_default_household')
  // The file's name starts with Ben's id, but its folder is the household that goes with Anna's
  // account.
  const name = `${ben.id}--${randomUUID()}.png`
  await ben.does((query) =>
    query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'png')`, [
      `${id}/${name}`,
    ]),
  )
  await asOwner((query) =>
    query(`insert into personal_wishlist_items (user_id, name, image) values ($1, 'Kite', $2)`, [
      ben.id,
      `gift-photo:${id}/${name}`,
    ]),
  )
  await deleteAccount(anna)
  // The join gives a row only where the wish and the file agree on the path. Had just one of them
  // been moved to Ben's own household, the result would be empty.
  const wishes = await ben.does((query) =>
    query(`select image, path from personal_wishlist_items join gift_files on image = 'gift-photo:' || path`),
  )
  expect(wishes).toEqual([{ image: `gift-photo:${own}/${name}`, path: `${own}/${name}` }])
})

test.runIf(inject('postgres'))('two leave at once while others save, and nobody is held up', async () => {
  const { id, mum, anna, ben, cleo } = await household()
  const theirs = await ben.calls<string>('ensure_default_household')
  // Places with an even number are Ben's private gifts, 100 of the 200 in each household. So the
  // household that goes with Anna's account also holds many rows that name Ben, and the two
  // deletions meet there.
  for (const household_id of [id, theirs])
    await asOwner((query) =>
      query(
        `insert into items (household_id, name, private_owner_user_id)
         select $1, 'Gift', case when place % 2 = 0 then $2::uuid end from generate_series(1, 200) place`,
        [household_id, ben.id],
      ),
    )
  // Started but not awaited, so that the saves overlap with the deletions. allSettled takes up a
  // refusal at once, which would otherwise count as an unhandled rejection.
  const saving = Promise.allSettled(Array.from({ length: 60 }, () => cleo.adds({ name: 'Late' }, [mum])))
  await Promise.all([deleteAccount(anna), deleteAccount(ben)])
  const refused = (await saving).flatMap((save) => (save.status === 'rejected' ? [save.reason] : []))
  // 40P01 is how Postgres reports a deadlock. Other refusals are fine here, as the household may
  // be gone before a save gets its turn.
  expect(refused.filter(({ code }) => code === '40P01')).toEqual([])
  expect(await rowsNaming(id, theirs, anna.id, ben.id)).toEqual({})
})
