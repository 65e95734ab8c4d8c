/*
 * Plays a whole run of prompts: each prompt the chooser returns is fed back as a dismissal until
 * it returns null, and the collected titles must match in order. The loop ends only because a
 * dismissed pair of person and key is not offered again.
 */
import { expect, test } from 'vitest'
import { person } from '~/tests/examples'
import { choosePersonProfilePrompt, type ProfilePromptKey } from './choose-prompt'

const birthday = { birthday_day: 1, birthday_month: 5 }
/**
 * The blank likes must count as nothing known, so Zoe is still asked about them.
 */
const zoe = person({ id: 'zoe', name: 'Zoe', sort_order: 0, ...birthday, likes: '  ' })
/**
 * Ben has a day but no month, which counts as a missing birthday. He shares sort_order 1 with Ada,
 * so the name puts Ada first.
 */
const ben = person({ id: 'ben', name: 'Ben', sort_order: 1, birthday_day: 3 })
const ada = person({ id: 'ada', name: 'Ada', sort_order: 1, ...birthday, interests: 'Chess' })
const gone = [person({ id: 'a', archived: true }), person({ id: 'b', deletion_pending: true })]

test('asks for every birthday, then for gifts person by person, then for what they like', () => {
  const asked: string[] = []
  const dismissals: { roomId: string; key: ProfilePromptKey }[] = []
  for (;;) {
    const prompt = choosePersonProfilePrompt([...gone, ben, ada, zoe], dismissals)
    if (!prompt) break
    asked.push(prompt.title)
    // A prompt carries roomId and key, so it can serve as its own dismissal.
    dismissals.push(prompt)
  }
  expect(asked).toEqual([
    "Add Ben's birthday?",
    'Remember what Zoe received last year?',
    'Remember what Ada received last year?',
    'Remember what Ben received last year?',
    'Remember anything Zoe likes?',
    'Remember anything Ben likes?',
  ])
})
