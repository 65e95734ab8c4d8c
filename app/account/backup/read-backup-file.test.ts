import { randomUUID } from 'node:crypto'
import { describe, expect, test } from 'vitest'
import { damagedBackups, emptyBackup, smallBackup } from '~/tests/damaged-backups'
import { BACKUP_MAX_BYTES } from './backup-file'
import { readBackupBytes, readBackupFile } from './read-backup-file'

const bytesOf = (document: unknown) => new TextEncoder().encode(JSON.stringify(document))
const read = (document: unknown) => readBackupBytes(bytesOf(document))

test('a damaged or foreign file is told apart in one sentence', async () => {
  expect(damagedBackups.length).toBeGreaterThan(100)
  for (const [sentence, document] of damagedBackups) {
    const refusal = await read(document).catch((error: unknown) => error)
    expect(refusal).toMatchObject({ name: 'BackupValidationError', message: sentence })
  }
})

describe('the bytes of a file', () => {
  test.each([
    ['The selected backup file is empty.', []],
    ['Backup file must be valid UTF-8 JSON.', [0xff, 0xfe, 0x7b, 0]],
    ['Backup file is not valid JSON.', [0x7b]],
    ['Backup file is not valid JSON.', Array(BACKUP_MAX_BYTES).fill(0x20)],
  ])('%s', (sentence, bytes) => expect(readBackupBytes(Uint8Array.from(bytes))).rejects.toThrow(sentence))

  test('one byte too many is refused before any is read', async () => {
    const file = new Blob([new Uint8Array(BACKUP_MAX_BYTES + 1)])
    file.arrayBuffer = () => expect.fail('read')
    await expect(readBackupFile(file)).rejects.toThrow('Backup files must be 10 MB or smaller.')
  })

  test('a byte-order mark changes nothing', async () => {
    const { counts } = await readBackupFile(new Blob(['\ufeff', bytesOf(smallBackup())]))
    expect(counts).toEqual({
      people: 1,
      giftsAndExpenses: 1,
      birthdayPlans: 1,
      receivedGifts: 1,
      traditions: 1,
      personalWishlistItems: 1,
    })
  })
})

test('an older backup may lack what it never had', async () => {
  const { gift_memory_prompt_dismissals, personal_wishlist_items, household, ...older } = emptyBackup()
  expect(await read({ ...older, version: '6' })).toMatchObject({
    version: 6,
    legacy: true,
    householdName: 'Recovered gifts',
    backup: { version: '6' },
  })
  expect(await read({ ...older, version: 6, household_name: ' Ours ' })).toMatchObject({
    householdName: 'Ours',
  })
})

test('ids that differ in their capitals belong to two people, and spaces around them to nobody', async () => {
  const id = randomUUID().replace(/.$/, 'a')
  const rooms = [
    { id: ` ${id} `, name: 'Ann' },
    { id: id.toUpperCase(), name: 'Bo' },
  ]
  const items = [{ id, name: 'Scarf', room_ids: [id, id.toUpperCase()], primary_room_id: '' }]
  expect(await read({ ...emptyBackup(), rooms, items })).toMatchObject({ counts: { people: 2 } })
  await expect(read({ ...emptyBackup(), rooms: rooms.slice(1), items })).rejects.toThrow(
    'A gift points to a missing person.',
  )
})

test('a long household name is shortened', async () => {
  const named = { ...emptyBackup(), household: { name: ` ${'x'.repeat(200)}` } }
  expect(await read(named)).toMatchObject({ householdName: 'x'.repeat(120) })
})
