/*
 * Checks how a form keeps what was typed apart from what is stored, so that changes by others flow
 * in and a clash is reported. Each typed entry remembers the stored value it was typed over. The
 * tests play both sides: one person types and saves while others change the same record.
 */
import { expect, test } from 'vitest'
import { keepTyped, mergeEntries, overwriting, type Typed, typedSince, typeEntry } from './entries'

interface Person {
  name: string
  colour: string | null
}

/** A form that is open while others save the same person. */
function openForm(stored: Person) {
  // What was typed is kept apart from the stored person and merged anew after each step.
  let typed: Typed<Person> = {}
  return {
    enter(entries: Partial<Person>) {
      if (entries.name !== undefined) typed = typeEntry(typed, stored, 'name', entries.name)
      if (entries.colour !== undefined) typed = typeEntry(typed, stored, 'colour', entries.colour)
      return mergeEntries(stored, typed)
    },
    othersSave(changes: Partial<Person>) {
      stored = { ...stored, ...changes }
      return mergeEntries(stored, typed)
    },
    save() {
      stored = mergeEntries(stored, typed).entries
      // Has to follow the line above: entries are compared with what is now stored, and those that
      // were saved are dropped.
      typed = typedSince(stored, typed)
    },
    keep(field: keyof Person) {
      typed = keepTyped(typed, stored, field)
      return mergeEntries(stored, typed)
    },
  }
}

test("a form follows others where nothing was typed, and says when it would undo somebody's change", () => {
  const form = openForm({ name: 'Mum', colour: null })
  expect(form.enter({ name: 'Mummy' })).toEqual({
    entries: { name: 'Mummy', colour: null },
    changedElsewhere: [],
  })
  expect(form.othersSave({ colour: 'peach' })).toEqual({
    entries: { name: 'Mummy', colour: 'peach' },
    changedElsewhere: [],
  })
  expect(form.othersSave({ name: 'Mother' }).changedElsewhere).toEqual(['name'])
  // Keeping the entry accepts "Mother" as the value typed over, so the clash is gone until
  // somebody writes "Ma".
  expect(form.keep('name')).toEqual({ entries: { name: 'Mummy', colour: 'peach' }, changedElsewhere: [] })
  expect(form.othersSave({ name: 'Ma' }).changedElsewhere).toEqual(['name'])
  // Others have now written the very same name, so nothing would be undone.
  expect(form.othersSave({ name: 'Mummy' }).changedElsewhere).toEqual([])
})

test('a second press still knows that nothing was stored before the first', () => {
  const form = openForm({ name: 'Mum', colour: null })
  form.enter({ colour: 'sage' })
  form.othersSave({ colour: 'peach' })
  // "lilac" still counts as typed over null, not over "peach". Otherwise the second press would
  // silently overwrite the other person's colour.
  expect(form.enter({ colour: 'lilac' })).toEqual({
    entries: { name: 'Mum', colour: 'lilac' },
    changedElsewhere: ['colour'],
  })
})

test('a form that was saved and stays open follows others again', () => {
  const form = openForm({ name: 'Mum', colour: null })
  form.enter({ name: 'Mummy' })
  form.save()
  // After the save "Mummy" is no longer a typed entry, so "Mother" simply comes in.
  expect(form.othersSave({ name: 'Mother' })).toEqual({
    entries: { name: 'Mother', colour: null },
    changedElsewhere: [],
  })
})

test('words typed while a form was being saved stay, and an amount comes back written in another way', () => {
  const typed = typeEntry({}, { budget: '' }, 'budget', '12.5')
  // "12" was saved while "12.5" was already typed, so the entry stays and now stands over "12".
  expect(typedSince({ budget: '12' }, typed)).toEqual({ budget: { entry: '12.5', over: '12' } })
  // "12.50" is the same amount as "12.5" and no clash, whereas "20" is one.
  expect(mergeEntries({ budget: '12.50' }, typed).changedElsewhere).toEqual([])
  expect(mergeEntries({ budget: '20' }, typed).changedElsewhere).toEqual(['budget'])
})

// A text is quoted and an empty one is called empty; the null colour gets the general words.
test.each([
  [{ name: 'Mother', colour: null }, 'name', 'it now says “Mother”'],
  [{ name: '', colour: null }, 'name', 'it is empty now'],
  [{ name: 'Mum', colour: null }, 'colour', 'it is not as you saw it'],
] as const)('what somebody else wrote is shown before it is overwritten: %o', (stored, field, words) => {
  expect(overwriting<Person>(field, stored)).toContain(words)
})
