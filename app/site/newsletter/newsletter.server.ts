/*
 * Moves an email address through the states of a newsletter subscription, kept as one row in
 * newsletter_subscribers: pending after a sign-up, subscribed once confirmed, unsubscribed after
 * leaving. signUp writes that row and two rows in newsletter_links, then mails both tokens;
 * confirm and unsubscribe get a token back and find the address by its hash. The functions for
 * accounts need no token and look the address up by user id. Refusals that a reader can act on
 * come back as a result with ok false, while unexpected database errors are thrown.
 */
import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { BackendError } from '~/app/core/backend/backend-error'
import { countAttempt } from '~/server/auth/attempts'
import { hashOf, isWholeKey, newKey } from '~/server/auth/keys'
import { siteOf } from '~/server/auth/return-address'
import type { Query } from '~/server/database/database'
import { mailWithLink } from '~/server/mail/mail-with-link'
import { send } from '~/server/mail/send'
import { service } from '~/server/service'
import type { NewsletterActionResult, NewsletterStatus, SignUpSource } from './newsletter'

const address = z.string().trim().toLowerCase().pipe(z.email().max(254))

interface SignUp {
  email: string
  source: SignUpSource
  website: string
}

/** Mails a link to confirm with. Who has one already gets another, so that the answer tells nobody who subscribes. */
export async function signUp({ email: typed, source, website }: SignUp): Promise<NewsletterActionResult> {
  // Comes first, so that a filled-in form costs neither a counted attempt nor a query.
  if (website) return refused('A hidden field of this form was filled in. Reload the page, then try again.')
  const { data: email } = address.safeParse(typed)
  if (!email) return refused('This email address isn’t complete. Check it, then try again.')
  const tovera = await service()
  const request = getRequest()
  try {
    // Counts the cleaned address, so other spellings of it don't start a new count. It stands
    // before the writes: an attempt turned away here leaves the status as it was and makes no
    // links.
    await countAttempt(request, tovera, 'newsletter', email)
  } catch (error) {
    if (error instanceof BackendError) return refused(error.message)
    throw error
  }
  // The mail waits until this has returned, so that both links are stored before anybody can
  // follow them.
  const links = await tovera.database.asServer(async (query) => {
    // A pending or unsubscribed row goes back to pending with a new source and time of consent. A
    // subscribed row fails the `where` and keeps everything, so a stranger's sign-up can't set it
    // back; the links are made and mailed all the same.
    await query(
      `insert into newsletter_subscribers as known (email, source) values ($1, $2)
       on conflict (email) do update set status = 'pending', source = excluded.source, consented_at = now()
       where known.status <> 'subscribed'`,
      [email, source],
    )
    return {
      confirm: await newLink(query, email, 'confirm'),
      end: await newLink(query, email, 'unsubscribe'),
    }
  })
  const page = `${siteOf(request, tovera.settings)}/newsletter`
  try {
    await send(
      confirmationMail(email, `${page}?confirm=${links.confirm}`, `${page}?unsubscribe=${links.end}`),
      tovera.settings,
    )
  } catch (error) {
    // The row stays pending and its links stay stored. Trying again is fine: the upsert runs once
    // more and new tokens are mailed.
    console.error('A newsletter could not be confirmed:', error instanceof Error ? error.stack : error)
    return refused('We couldn’t send the confirmation email. Please try again later.')
  }
  return { ok: true, message: 'Check your inbox, and confirm with the link we’ve just sent you.' }
}

/** Of a token only its hash is kept. The ways out of a subscription have no end. */
async function newLink(query: Query, email: string, purpose: 'confirm' | 'unsubscribe') {
  // The token itself leaves only through the return value, into the mail. It can't be read back
  // from the database, so each mail needs new ones.
  const token = newKey()
  // The `case` has no `else`, so an unsubscribe link gets null as its expires_at, which means no
  // end.
  await query(
    `insert into newsletter_links (token_hash, email, purpose, expires_at)
     values ($1, $2, $3, case when $3 = 'confirm' then now() + interval '7 days' end)`,
    [hashOf(token), email, purpose],
  )
  return token
}

/**
 * The 7 days promised here are the interval in newLink; change both together.
 */
const confirmationMail = (to: string, link: string, wayOut: string) =>
  mailWithLink(to, link, {
    subject: 'Confirm your Tovera newsletter',
    why: 'Would you like gift ideas and offers from Tovera by email, every 3 days?',
    button: 'Yes, subscribe me',
    limits: 'The link works for 7 days.',
    otherwise: 'If you didn’t ask for this, you can ignore this email. We won’t send you the newsletter.',
    later: { why: 'Changed your mind one day? This link ends it:', link: wayOut },
  })

/** A link from before somebody left doesn't bring them back. */
export async function confirm(token: string): Promise<NewsletterActionResult> {
  // Checks the link and changes the row in one statement. The right-hand sides read the row as it
  // was before, so a second press finds 'subscribed', keeps the first confirmed_at and still
  // returns a row, which gives the same good answer.
  const confirmed = await changes(
    `update newsletter_subscribers subscriber
     set status = 'subscribed', ended_at = null,
       confirmed_at = case when status = 'subscribed' then confirmed_at else now() end
     from newsletter_links link
     where token_hash = $1 and purpose = 'confirm' and expires_at > now()
       and subscriber.email = link.email and status <> 'unsubscribed'
     returning subscriber.email`,
    [hashOf(token)],
  )
  if (confirmed) return { ok: true, message: 'You’re subscribed to the Tovera newsletter.' }
  return refused('This link has expired or isn’t complete. Sign up again, and we’ll send you a new one.')
}

/** A whole link that nobody knows any more belonged to an account that is deleted, or to a sign-up long forgotten. */
export async function unsubscribe(token: string): Promise<NewsletterActionResult> {
  // The status isn't asked for, so opening the link a second time matches the row again and ends
  // just as well.
  const ended = await changes(
    `${endSubscription} email = (select email from newsletter_links where token_hash = $1 and purpose = 'unsubscribe')
     returning email`,
    [hashOf(token)],
  )
  // A token one character short matches no row and isn't a whole key, so its reader hears that the
  // link is incomplete instead of believing they have left.
  if (ended || isWholeKey(token)) return unsubscribed
  return refused('This link isn’t complete. Open it again from the email, or copy all of it.')
}

/**
 * Answers the same whether or not there was a subscription. For a guest the inner select finds no
 * address, the comparison is with null, and no row changes.
 */
export async function unsubscribeAccount({ userId }: Caller): Promise<NewsletterActionResult> {
  await changes(`${endSubscription} email = (${addressOfAccount}) returning email`, [userId])
  return unsubscribed
}

interface Caller {
  userId: string
}

/**
 * The box that somebody ticked while registering counts once: it stays with their account, and would otherwise bring
 * them back after they have left.
 */
export async function activateRegistrationChoice({ userId }: Caller) {
  // The update sets the marker and hands on the email only the first time; on later calls `chosen`
  // is empty and the insert has nothing to do. Being one statement, marker and subscription are
  // written together or not at all. An address that is already subscribed keeps its row, but the
  // marker is set.
  await changes(
    `with chosen as (
       update users set metadata = metadata || '{"tov_registration_newsletter_activated": true}'
       where id = $1 and not is_anonymous and metadata @> '{"tov_registration_newsletter_opt_in": true}'
         and not metadata ? 'tov_registration_newsletter_activated'
       returning email)
     insert into newsletter_subscribers as known (email, status, source, confirmed_at)
     select email, 'subscribed', 'registration', now() from chosen
     on conflict (email) do update
     set status = 'subscribed', consented_at = now(), confirmed_at = now(), ended_at = null
     where known.status <> 'subscribed'
     returning email`,
    [userId],
  )
}

/**
 * 'none' is what a missing row becomes here; guests get it too, as addressOfAccount finds nothing
 * for them.
 */
export async function statusOf({ userId }: Caller): Promise<NewsletterStatus> {
  const { database } = await service()
  const [subscriber] = await database.asServer((query) =>
    query<{ status: NewsletterStatus }>(
      `select status from newsletter_subscribers where email = (${addressOfAccount})`,
      [userId],
    ),
  )
  return subscriber?.status ?? 'none'
}

/** Guests have proved none. */
const addressOfAccount = 'select email from users where id = $1 and not is_anonymous'

/**
 * Breaks off after `where`: whoever uses it adds the condition, and a `returning` for changes to
 * count.
 */
const endSubscription = `update newsletter_subscribers set status = 'unsubscribed', ended_at = now() where`

const refused = (message: string) => ({ ok: false, message })
const unsubscribed = { ok: true, message: 'You’re unsubscribed. We won’t send you the newsletter any more.' }

/** Whether the statement changed anybody's subscription. */
async function changes(statement: string, values: unknown[]) {
  // Counts the rows that come back, so a statement without `returning` would look as if it had
  // changed nothing.
  const { database } = await service()
  const changed = await database.asServer((query) => query(statement, values))
  return changed.length > 0
}
