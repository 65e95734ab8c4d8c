/*
 * Fills a database with one household of a chosen size. Two users get sign-ins first, then the
 * household is made in the owner's name, and the rooms and gifts are added to it in bulk. The
 * plain cookies and keys go back to the caller, who needs them to make requests as these users.
 */
import { createHash, randomUUID } from 'node:crypto'

/**
 * A household with so many people and gifts, whose owner and member are signed in.
 * @param {import('../../server/database/database').Database} database @param {{ people: number, gifts: number }} size
 */
export function newHousehold(database, { people, gifts }) {
  const [owner, member] = [newSignIn(), newSignIn()]
  return database.asServer(async (query) => {
    for (const { user, cookie, key } of [owner, member]) {
      await query('insert into users (id, email, is_anonymous) values ($1, $2, false)', [user.id, user.email])
      // Only hashes of the cookie and key are stored, so the returned sign-ins are the one place
      // with the plain values.
      await query(
        `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
        [user.id, hashOf(cookie), hashOf(key)],
      )
    }
    // The next call passes no user, so this setting has to come before it. The true limits it to
    // the current transaction, which both statements must share.
    await query(`select set_config('tovera.user_id', $1, true)`, [owner.user.id])
    const [{ household } = {}] = await query('select api.ensure_default_household() as household')
    await query(
      `insert into household_members (household_id, user_id, role, status) values ($1, $2, 'co_planner', 'active')`,
      [household, member.user.id],
    )
    await query(
      `insert into rooms (household_id, name, sort_order)
       select $1, 'Person ' || number, number from generate_series(1, $2) number`,
      [household, people],
    )
    // The price carries the gift's number to the second insert, because returning gives only
    // columns of items. Rounded, it picks the room: with 60 people, gift 1 costs 1.99, which
    // becomes 2, and 2 % 60 + 1 is room 3. Gift 59 becomes 60 and goes to room 1.
    await query(
      `with gifts as (
         insert into items (household_id, name, price, status, notes, tags, retailer_url, created_at)
         select $1, 'Gift ' || number, number + 0.99, 'need_to_get', 'Seen in town, ask about the colour',
           array['small', 'capture_source:link'], 'https://shop.example/things/' || number,
           now() - number * interval '1 minute'
         from generate_series(1, $2) number
         returning id, price)
       insert into item_recipients (household_id, item_id, room_id, position, is_primary)
       select $1, gifts.id, rooms.id, 0, true
       from gifts join rooms on household_id = $1 and sort_order = price::integer % $3 + 1`,
      [household, gifts, people],
    )
    // Statistics gathered before the inserts would have the database plan its queries for emptier
    // tables.
    await query.script('analyze')
    return { household, owner, member }
  })
}

/**
 * Random ids let many households be made in one database, even at the same time.
 */
function newSignIn() {
  const id = randomUUID()
  const user = { id, email: `${id}@example.test`, is_anonymous: false, user_metadata: {} }
  return { user, cookie: randomUUID(), key: randomUUID() }
}

/** @param {string} key */
const hashOf = (key) => createHash('sha256').update(key).digest()
