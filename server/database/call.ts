import type { Functions } from '~/app/core/backend/contract.gen'
import type { Query } from './database'

/**
 * What functions answer that the database describes only as JSON, or as any word. Each feature adds its own beside
 * what asks for it:
 *
 *     declare module '~/server/database/call' {
 *       interface Answers { 'access.shared_plan': SharedPlan | null }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it in
export interface Answers {}

/** Calls a function of the database, and gives its value or its only row. Arguments left out take their defaults. */
export async function call<Name extends keyof Functions>(
  query: Query,
  name: Name,
  ...[named = {}]: Named<Name>
): Promise<Answer<Name>> {
  const given = Object.entries(named).filter(([, value]) => value !== undefined)
  const places = given.map(([argument], place) => `"${argument.replaceAll('"', '""')}" => $${place + 1}`)
  const [row, another] = await query<{ answer: Answer<Name> }>(
    `select to_json(answer) as answer from ${name}(${places}) answer`,
    given.map(([, value]) => value),
  )
  if (another) throw new Error(`${name} answered more than one row.`)
  return row?.answer ?? (null as Answer<Name>)
}

export type Named<Name extends keyof Functions> =
  Parameters<Functions[Name]> extends [infer Taken]
    ? [named: { [Argument in keyof Taken]: Taken[Argument] | null }]
    : []

type Answer<Name extends keyof Functions> = Name extends keyof Answers
  ? Answers[Name]
  : ReturnType<Functions[Name]> | null

/** An error here names a function whose answer can't be what a feature says, or that is gone. */
export type KnownAnswers = Nothing<{ [Name in keyof Answers]: UnknownAnswer<Name> }[keyof Answers]>

type Nothing<Found extends never> = Found
type UnknownAnswer<Name extends keyof Answers> = Name extends keyof Functions
  ? Answers[Name] extends ReturnType<Functions[Name]> | null
    ? never
    : Name
  : Name
