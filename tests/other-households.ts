/*
 * Fills the database with strangers' data in bulk, by statements that work on whole sets and not
 * household by household. A temporary table holds the new ids, and the later inserts start from
 * it, so households that were there before get nothing. The order follows the references: users
 * and households first, then people, occasions and gifts, then what links them.
 */
import type { Query } from '~/server/database/database'

/**
 * Adds so many households that nobody here knows, each with people, gifts, occasions that are over, and a co-planner from
 * whom some of it is kept.
 */
export async function addOtherHouseholds(query: Query, count: number) {
  // `on commit drop` means that the caller must be in a transaction: outside one the table would
  // be gone before the next statement reads it.
  await query(
    `create temporary table others on commit drop as
     select gen_random_uuid() as id, gen_random_uuid() as owner_id from generate_series(1, $1::integer)`,
    [count],
  )
  // Each household gets 8 plain gifts and one for each of its 2 occasions, so 10. A `count` of 100
  // makes 1,000 gifts and as many recipients, since `sort_order = 1` picks one person of the
  // three.
  await query.script(`
    insert into users (id, email, is_anonymous) select owner_id, owner_id || '@example.test', false from others;
    insert into households (id, name, owner_user_id, is_default) select id, 'Others', owner_id, true from others;
    insert into rooms (household_id, name, sort_order) select id, 'Somebody', place from others, generate_series(1, 3) place;
    insert into upcoming_occasions (household_id, name, occasion_date, archived_at)
      select id, 'Party', '2026-01-01', now() from others, generate_series(1, 2);
    insert into items (household_id, name) select id, 'Gift' from others, generate_series(1, 8);
    insert into items (household_id, name, occasion, upcoming_occasion_id)
      select household_id, 'Gift', 'custom', occasion.id
      from others join upcoming_occasions occasion on household_id = others.id;
    insert into item_recipients (household_id, item_id, room_id, position, is_primary)
      select household_id, gift.id, person.id, 1, true
      from others join items gift on household_id = others.id join rooms person using (household_id) where sort_order = 1;
    insert into household_members (household_id, role, status, member_email)
      select id, 'co_planner', 'invited', id || '@example.test' from others;
    insert into kept_from_readers
      select household_id, person.id, address_hash(member_email)
      from others join rooms person on household_id = others.id join household_members member using (household_id)
      where sort_order = 1 and status = 'invited';
    insert into finished_plans (household_id, occasion_id, finished_on)
      select household_id, occasion.id, occasion_date
      from others join upcoming_occasions occasion on household_id = others.id;
    insert into finished_gifts (household_id, plan_id, item_id, bought)
      select gift.household_id, plan.id, gift.id, false
      from others join finished_plans plan on household_id = others.id
      join items gift on upcoming_occasion_id = occasion_id`)
}
