import { expect, test } from 'vitest'
import { openEmbeddedDatabase } from './embedded'
import { migrate } from './migrate'

test('preparing a database again changes nothing', async () => {
  const database = await openEmbeddedDatabase()
  const scripts = () => database.transaction((query) => query('select * from applied_scripts order by name'))
  await migrate(database)
  const first = await scripts()
  await migrate(database)
  expect(await scripts()).toEqual(first)
  expect(first.length).toBeGreaterThan(1)
})
