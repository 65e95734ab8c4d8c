/*
 * Keeps a row of live alerts per owner and pushes a message to the owners' phones when use begins
 * after a quiet spell. The owner's actions go through answerOwner, which checks the caller, makes
 * the change and reads the status back. Heartbeats come in by noteUse, which asks for no owner;
 * the database decides there whether alertOwners has to run.
 */
import { call } from '~/server/database/call'
import { refusal } from '~/server/http/refusal'
import { insistOnOwner } from '~/server/operators/is-owner'
import { sendPush } from '~/server/push/send-push'
import { type Service, service } from '~/server/service'
import type { OwnerLiveAlertStatus } from './live-alert-status'

interface Caller {
  userId: string
}

export const statusFor = (caller: Caller) => answerOwner(caller)

/** Starting once more replaces the phone, never the clock. */
export async function startTrial(token: string, caller: Caller) {
  // Refused before a row is written, so that no trial starts that could send nothing.
  if (!(await service()).settings.FIREBASE_CREDENTIAL) throw refusal('push_unavailable')
  return answerOwner(
    caller,
    `insert into live_alerts (user_id, push_token) values ($1, $2)
     on conflict (user_id) do update set push_token = excluded.push_token`,
    [token],
  )
}

/**
 * The column kept is null while undecided, then true or false. Without a row the update touches
 * nothing and the answer stays awaiting_registration.
 */
export const keepAlerts = (keep: boolean, caller: Caller) =>
  answerOwner(caller, 'update live_alerts set kept = $2 where user_id = $1', [keep])

export const noteTrialEndNotice = (caller: Caller) =>
  answerOwner(caller, 'update live_alerts set trial_end_noted_at = now() where user_id = $1')

/** Changes the caller's own alerts, if they are an owner, and answers where they stand then. */
async function answerOwner(caller: Caller, change?: string, values: unknown[] = []) {
  await insistOnOwner(caller)
  const { database, settings } = await service()
  return database.asServer(async (query): Promise<OwnerLiveAlertStatus> => {
    // The caller's id is $1 in each statement, so the values of a change begin at $2. It runs
    // before the select, which then reads the new state.
    if (change) await query(change, [caller.userId, ...values])
    // The cases are tried in order, and a null kept passes both of its own: undecided before
    // trial_ends_at gives trial, undecided after it awaiting_confirmation.
    const [alerts] = await query<{ status: Omit<OwnerLiveAlertStatus, 'pushConfigured'> }>(
      `select json_build_object(
         'status', case
           -- Its phone is gone: another can take its place.
           when push_token is null then 'awaiting_registration'
           when kept then 'enabled'
           when not kept then 'disabled'
           when now() < trial_ends_at then 'trial'
           else 'awaiting_confirmation'
         end,
         'deviceRegistered', push_token is not null,
         'trialStartedAt', trial_started_at,
         'trialExpiresAt', trial_ends_at) as status
       from live_alerts where user_id = $1`,
      [caller.userId],
    )
    return { ...(alerts?.status ?? notStarted), pushConfigured: !!settings.FIREBASE_CREDENTIAL }
  })
}

const notStarted = {
  status: 'awaiting_registration',
  deviceRegistered: false,
  trialStartedAt: null,
  trialExpiresAt: null,
} as const

/** Notes that the caller has the app open. Where nobody had, the owners' phones learn that somebody has. */
export async function noteUse({ userId }: Caller) {
  const tovera = await service()
  const isFirst = await tovera.database.asServer((query) =>
    call(query, 'access.note_live_usage', { account: userId }),
  )
  if (isFirst && tovera.settings.FIREBASE_CREDENTIAL) await alertOwners(tovera)
}

async function alertOwners({ database, settings }: Service) {
  // A decision outweighs the clock: false gets no alert even during the trial, true gets them
  // after it, and null follows trial_ends_at. The join leaves out people who are no longer owners.
  const phones = await database.asServer((query) =>
    query<{ push_token: string }>(
      `select push_token from live_alerts join operators using (user_id)
       where role = 'owner' and push_token is not null and coalesce(kept, now() < trial_ends_at)`,
    ),
  )
  // Each phone handles its own failure, so one that throws doesn't cost the others their alert.
  await Promise.all(
    phones.map(async ({ push_token }) => {
      try {
        // A false answer drops the token, which takes the status back to awaiting_registration; a
        // throw keeps the token for the next alert.
        if (await sendPush(push_token, alert, settings)) return
        // Matched by token and not by owner, so a phone registered in the meantime keeps its
        // place.
        await database.asServer((query) =>
          query('update live_alerts set push_token = null where push_token = $1', [push_token]),
        )
      } catch (error) {
        console.error('A live alert could not be sent:', error instanceof Error ? error.stack : error)
      }
    }),
  )
}

const alert = {
  title: 'Somebody is using Tovera',
  body: 'The first visit after a quiet while has just begun.',
  path: '/notification-settings',
}
