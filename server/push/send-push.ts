import { createSign } from 'node:crypto'
import type { Settings } from '../settings'

interface PushMessage {
  title: string
  body: string
  /** Where a tap leads. */
  path: string
}

/** Hands a notification for one phone to the push service. Answers whether the phone is still there. */
export async function sendPush(token: string, { title, body, path }: PushMessage, settings: Settings) {
  const { FIREBASE_CREDENTIAL: credential, FIREBASE_ORIGIN } = settings
  if (!credential) throw new Error('There is no FIREBASE_CREDENTIAL.')
  const response = await fetch(`${FIREBASE_ORIGIN}/v1/projects/${credential.project_id}/messages:send`, {
    method: 'POST',
    headers: {
      authorization: `Bearer ${await accessToken(credential)}`,
      'content-type': 'application/json',
    },
    body: JSON.stringify({
      message: {
        token,
        notification: { title, body },
        data: { path },
        android: { priority: 'high', notification: { channel_id: 'live_alerts' } },
      },
    }),
    signal: AbortSignal.timeout(10_000),
  })
  if (response.status === 404) return false
  if (!response.ok) throw new Error(`The push service answered ${response.status}.`)
  return true
}

type Credential = NonNullable<Settings['FIREBASE_CREDENTIAL']>

/** Good for an hour, but alerts are rare: each asks for its own. */
async function accessToken({ client_email, private_key, token_uri }: Credential) {
  const now = Math.floor(Date.now() / 1000)
  const claims = {
    iss: client_email,
    scope: 'https://www.googleapis.com/auth/firebase.messaging',
    aud: token_uri,
    iat: now,
    exp: now + 3600,
  }
  const unsigned = [{ alg: 'RS256', typ: 'JWT' }, claims].map(base64url).join('.')
  const signature = createSign('RSA-SHA256').update(unsigned).sign(private_key, 'base64url')
  const response = await fetch(token_uri, {
    method: 'POST',
    body: new URLSearchParams({
      grant_type: 'urn:ietf:params:oauth:grant-type:jwt-bearer',
      assertion: `${unsigned}.${signature}`,
    }),
    signal: AbortSignal.timeout(10_000),
  })
  const { access_token } = Object(await response.json())
  if (typeof access_token !== 'string')
    throw new Error(`The push service refused its key: ${response.status}.`)
  return access_token
}

const base64url = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')
