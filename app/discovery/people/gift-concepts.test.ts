/*
 * Runs giftConceptsFor against a test database and a small local server that plays the language
 * model. The tests steer it through two shared variables, one for what it answers and one for what
 * it heard, so they must run one after another. Attempts add up per user as well, which is why the
 * last test asks as somebody the others don't use.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { readSettings } from '~/server/settings'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { giftConceptsFor } from './gift-concepts.server'

/** What the language model was told last, and what it answers. */
let told = ''
let answer = ''
/**
 * Wraps the answer in the envelope that answerOfModel expects. What was heard is cleared at the
 * start of each request, so it holds the latest one alone.
 */
const model = createServer(async (request, response) => {
  told = ''
  for await (const piece of request) told += piece
  response.end(JSON.stringify({ choices: [{ message: { content: answer } }] }))
})
let home: Awaited<ReturnType<typeof household>>

beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is known only once the server listens. The
  // settings below need it, so this must be awaited first.
  await new Promise<void>((ready) => model.listen(0, '127.0.0.1', ready))
  const GIFT_IDEAS_URL = `http://127.0.0.1:${(model.address() as AddressInfo).port}`
  const service = { settings: readSettings({ GIFT_IDEAS_URL }), database: await testDatabase() }
  globalThis.toveraService = Promise.resolve(service)
  home = await household()
  await asOwner((query) =>
    query(`update rooms set likes = 'Gardening', dislikes = 'no perfume' where id = $1`, [home.dad]),
  )
})
afterAll(() => model.close())

/**
 * The age of '7' only goes into the prompt; childAge is what chooses the filter, so it alone
 * differs between the tests.
 */
const ideasFor = ({ id }: { id: string }, childAge: number | null = null) =>
  giftConceptsFor(
    {
      roomId: home.dad,
      occasion: 'christmas',
      budgetMax: 40,
      age: '7',
      animal: null,
      childAge,
      temporaryInterests: [],
      giftTypes: [],
      useAi: true,
    },
    new Request('http://localhost:3000'),
    { userId: id },
  )
const idea = (title: string) => ({ title, reason: 'They like it.', searchQuery: title })

test('a language model hears what somebody likes, not who they are, and only from those who may know', async () => {
  // Ten ideas: the perfume falls to "no perfume", nine trowels remain, and the limit leaves eight.
  // "Trowel 0" in front shows that the order is kept.
  const ideas = [idea('Perfume set'), ...Array.from({ length: 9 }, (_, place) => idea(`Trowel ${place}`))]
  answer = `Here you are:\n\`\`\`json\n${JSON.stringify({ ideas })}\n\`\`\``
  const { ok, concepts } = await ideasFor(home.anna)
  expect([ok, concepts.length]).toEqual([true, 8])
  expect(concepts[0]).toEqual({ ...idea('Trowel 0'), budgetMin: null, budgetMax: 40, source: 'ai' })
  expect(told).toContain('Gardening')
  expect(told).not.toContain('Dad')
  // Cleared by hand because the server does so only when asked. If it is still empty afterwards,
  // no request went out for Cleo.
  told = ''
  expect(await ideasFor(home.cleo)).toMatchObject({ ok: false, concepts: [] })
  expect(told).toBe('')
})

test('a child gets no ideas for adults', async () => {
  answer = JSON.stringify({ ideas: [idea('Craft beer kit'), idea('Kite')] })
  const titles = async (childAge: number | null) =>
    (await ideasFor(home.anna, childAge)).concepts.map(({ title }) => title)
  // The same answer is sifted twice, so only childAge can explain the missing beer kit.
  expect(await titles(7)).toEqual(['Kite'])
  expect(await titles(null)).toEqual(['Craft beer kit', 'Kite'])
})

test('an answer that makes no sense is none, and nobody asks without end', async () => {
  answer = 'I would rather not say.'
  await expect(ideasFor(home.ben)).rejects.toMatchObject({ code: 'ideas_unavailable' })
  answer = JSON.stringify({ ideas: [idea('Kite')] })
  // The nonsense answer above has already used one of Ben's attempts. With 29 more getting
  // through, 30 are allowed in all; another call as Ben before this line would change the count.
  const asked = await Promise.allSettled(Array.from({ length: 40 }, () => ideasFor(home.ben)))
  expect(asked.filter(({ status }) => status === 'fulfilled')).toHaveLength(29)
})
