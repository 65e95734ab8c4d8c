/*
 * Checks when a gift stops waiting for its link to be looked up, by passing a later time to the
 * database instead of waiting.
 */
import { expect, test } from 'vitest'
import { asOwner, household } from '~/tests/household'

test('a gift whose link was never looked up says so after a while, unless it has its price', async () => {
  const { anna, mum } = await household()
  const adds = (values: object) => anna.adds({ enrichment_status: 'pending', ...values }, [mum])
  const [scarf, kite] = [await adds({ name: 'Scarf' }), await adds({ name: 'Kite', price: 9 })]
  const statuses = async (minutes: number) => {
    await asOwner((query) =>
      query(`select access.settle_unread_links(now() + $1 * interval '1 minute')`, [minutes]),
    )
    return Promise.all([scarf, kite].map(async ({ id }) => (await anna.sees(id)).enrichment_status))
  }
  expect(await statuses(10)).toEqual(['pending', 'pending'])
  // The limit lies between 10 and 16 minutes. The kite has a price, so its status is cleared, not
  // failed.
  expect(await statuses(16)).toEqual(['failed', null])
})
