import { expect, test } from 'vitest'
import { somebody, testDatabase } from '~/tests/database'
import { household } from '~/tests/household'
import { operatorCommand } from './operator-command'

test('an account is named by its confirmed address, and what it was before ends', async () => {
  const [anna, ben] = [await somebody(), await somebody()]
  const database = await testDatabase()
  const name = (...words: string[]) => operatorCommand(words, { database })
  const rights = async (person: typeof anna) => {
    const [held] = await person.does((query) =>
      query('select access.is_owner() as owner, access.is_support() as support'),
    )
    return held
  }

  await name('owner', anna.email.toUpperCase())
  expect(await name('support', ben.email)).toBe(`owner: ${anna.email}\nsupport: ${ben.email}`)
  expect(await rights(anna)).toEqual({ owner: true, support: true })
  expect(await rights(ben)).toEqual({ owner: false, support: true })

  await name('support', anna.email)
  await name('nobody', ben.email)
  expect(await rights(anna)).toEqual({ owner: false, support: true })
  expect(await rights(ben)).toEqual({ owner: false, support: false })

  await expect(name('owner', 'stranger@example.test')).rejects.toThrow('No account has confirmed')
  await expect(name('admin', anna.email)).rejects.toThrow('npm run operator owner')
  await expect(anna.does((query) => query('select from operators'))).rejects.toThrow('permission denied')
})

test('an account is deleted for somebody who can no longer sign in, and nobody else loses anything', async () => {
  const { anna, ben } = await household()
  const database = await testDatabase()
  const left = (email: string) =>
    database.asServer((query) => query('select from users where email = $1', [email]))
  expect(await operatorCommand(['delete', anna.email.toUpperCase()], { database })).toContain('is deleted')
  expect([await left(anna.email), await left(ben.email)]).toEqual([[], [{}]])
  await expect(operatorCommand(['delete', anna.email], { database })).rejects.toThrow('No account')
})
