import { expect, test } from 'vitest'
import { BackendError } from '~/app/core/backend/backend-error'
import type { BackupData } from './backup-data'
import { canonicalJson } from './canonical-json'
import { csvCell, writeGiftSpreadsheet } from './gift-spreadsheet'
import { restoreAdvice } from './restore-backup'
import { writeBackup } from './write-backup'

const data = (about: object) =>
  ({
    household: { id: 'home', name: 'Home' },
    christmas_settings: { active_year: 2026 },
    birthday_settings: { last_mode: 'christmas' },
    ...Object.fromEntries(
      [
        ...['rooms', 'items', 'birthday_plans', 'birthday_party_expenses', 'received_gifts', 'traditions'],
        ...['tradition_occurrences', 'gift_memory_prompt_dismissals', 'personal_wishlist_items'],
      ].map((table) => [table, []]),
    ),
    planning_drafts: [],
    ...about,
  }) as unknown as BackupData

test('a spreadsheet says where each gift goes and what each cost still wants', async () => {
  const people = { rooms: ['Mum', 'Dad'].map((name) => ({ id: name, name })) }
  const gift = { name: 'Gift', room_ids: [], occasion_year: 2026, status: 'bought', quantity: 2 }
  const file = writeGiftSpreadsheet(
    data({
      ...people,
      items: [
        { ...gift, room_ids: ['Dad', 'gone', 'Mum'], price: 0.1, actual_price: 0 },
        { ...gift, is_stash: true, quantity: 0, reminder_date: '2026-12-01' },
        { ...gift, is_extra_expense: true, room_ids: ['Mum'], expense_type: 'tape' },
        gift,
        { ...gift, name: 'Lamp', actual_price: 30, tags: ['return_stage:refund_pending'] },
        { ...gift, name: 'Rug', actual_price: 50, return_resolved: true },
      ],
      birthday_party_expenses: [
        { room_id: 'Mum', year: 2026, name: 'Hats', category: 'party_bags', total_cost: 20, paid_amount: 25 },
        { room_id: 'Mum', year: 2026, name: 'Cake', category: '', total_cost: 20.5, paid_amount: 0 },
      ],
      received_gifts: [
        {
          room_id: 'Dad',
          birthday_year: 2025,
          gift_name: 'Mug',
          giver_name: 'Jo',
          reaction: 'loved',
          notes: 'Blue',
        },
        {
          room_id: 'Dad',
          birthday_year: 2025,
          gift_name: 'Pen',
          exact_product: 'Fine pen',
          brand: 'Example',
        },
      ],
    }),
    new Date(2026, 2, 5),
  )
  expect(file.name).toBe('tovera-2026-03-05.csv')
  expect([...new Uint8Array(await file.arrayBuffer())].slice(0, 3)).toEqual([0xef, 0xbb, 0xbf])
  const rows = (await file.text()).split('\r\n').map((row) => row.slice(1, -1).split('","').join('|'))
  expect(rows.slice(1)).toEqual([
    'Gift|Dad & Mum||christmas|2026|bought||0.1|0|2||||||',
    'Gift|Gift Stash||christmas|2026|bought||||1||||2026-12-01||',
    'Gift|Extra Expenses|Tape|christmas|2026|bought||||2||||||',
    'Gift|||christmas|2026|bought||||2||||||',
    'Lamp|||christmas|2026|refund pending|||30|2||||||',
    'Rug|||christmas|2026|refunded|||0|2||||||',
    'Hats|Mum|Birthday party · Party Bags|birthday|2026|party expense||20|25|1|||||0 still due|',
    'Cake|Mum|Birthday party · Other|birthday|2026|party expense||20.5|0|1|||||20.5 still due|',
    'Mug|Dad||birthday|2025|received||||1|||||From Jo · Reaction: loved · Blue|',
    'Fine pen|Dad||birthday|2025|received||||1|Example|||||',
  ])
})

test.each([
  ['=1+1', `"'=1+1"`],
  ['-5', `"'-5"`],
  [-5, `"'-5"`],
  ['\t@x', `"'\t@x"`],
  ['a "b", c', '"a ""b"", c"'],
  [['a', 'b'], '"a | b"'],
  [null, '""'],
])('the cell of %j is %s', (value, cell) => expect(csvCell(value)).toBe(cell))

test('a backup has its members in their order, and none that nobody could restore leaves the device', async () => {
  const text = await writeBackup(data({ rooms: [] }), new Date(2026, 0, 2)).text()
  expect(text).toMatch(
    /^{\n {2}"format": "tovera-backup",\n {2}"version": 7,\n {2}"exported_at": "[^"]+Z",\n {2}"recovery"/,
  )
  expect(Object.keys(JSON.parse(text)).slice(4, 9)).toEqual([
    ...['household', 'christmas_settings', 'birthday_settings', 'rooms', 'items'],
  ])
  expect(text).toMatch(/[^\n]$/)
  expect(() => writeBackup(data({ rooms: Array(2001).fill({}) }))).toThrow(
    'Backup rooms contains too many records.',
  )
})

test('the same document has the same text, however it was written', () => {
  const text = '{"b":[3,{"z":1.0,"é":"\\u0041","a":null}],"10":1e2,"9":true,"__proto__":0}'
  expect(canonicalJson(JSON.parse(text))).toBe(
    '{"9":true,"10":100,"__proto__":0,"b":[3,{"a":null,"z":1,"é":"A"}]}',
  )
})

test('a failed restore promises only what is certain', () => {
  expect(restoreAdvice(new BackendError('No.', { code: 'backup_restore_already_restored' }))).toMatch(
    /^This exact backup/,
  )
  expect(restoreAdvice(undefined)).toMatch(/^We couldn't confirm/)
})
