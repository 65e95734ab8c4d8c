import { accessSync, constants, existsSync } from 'node:fs'
import { isIP } from 'node:net'
import { z } from 'zod'

/** Everything the outside decides: read once, checked, and refused in plain words. */
export type Settings = z.infer<typeof schema>

export function readSettings(
  environment: Record<string, string | undefined> = environmentAndFile(),
): Settings {
  const given = Object.fromEntries(Object.entries(environment).filter(([, value]) => value?.trim()))
  const result = soundSchema.safeParse(given)
  if (result.success) return result.data
  const problems = result.error.issues.map((issue) => `  ${issue.path.join('.')}: ${issue.message}`)
  throw new Error(`These settings make no sense:\n${problems.join('\n')}`)
}

/** A setting of the environment wins over the same one in the file. */
function environmentAndFile() {
  if (existsSync('.env')) {
    // By itself, Node.js says of one that it may not read that there is none.
    accessSync('.env', constants.R_OK)
    process.loadEnvFile('.env')
  }
  return process.env
}

const origin = z
  .url({ protocol: /^https?$/, error: 'give a web address such as https://example.org' })
  .transform((address) => new URL(address).origin)
const address = z.url({
  protocol: /^https?$/,
  error: 'give a web address such as https://example.org/script.js',
})
const list = z.string().transform((text) =>
  text
    .split(',')
    .map((entry) => entry.trim().toLowerCase())
    .filter(Boolean),
)

const hosts = list.refine(
  (given) => !given.some((host) => host.includes('/')),
  'give hosts alone, such as click.example',
)
const origins = list.refine(
  (given) => given.every((one) => /^[^/]+:\/\/[^/]+$/.test(one)),
  'give addresses such as https://example.org, with nothing behind the host',
)

const addresses = z
  .string()
  .transform((text) => text.split(/\s+/).filter(Boolean))
  .pipe(z.array(address))

/** Whose links the sample of shops has: a host that can't exist. */
export const SAMPLE_AFFILIATE = { host: 'click.example', publisher: '1' }

/** Shops by their number in the affiliate network, such as `6617=toys.example`. */
const hostsOfShops = list
  .pipe(z.array(z.string().regex(/^[1-9]\d*=[a-z0-9.-]+$/, 'give pairs such as 6617=toys.example')))
  .transform((pairs): Record<string, string> => Object.fromEntries(pairs.map((pair) => pair.split('='))))

const json = (hint: string) =>
  z.string().transform((text, context): unknown => {
    try {
      return JSON.parse(text)
    } catch {
      context.addIssue(hint)
      return z.NEVER
    }
  })

/** Applications that may ask people for access to their plans. */
const connectedApps = json('give a list in JSON').pipe(
  z.array(
    z.strictObject({
      id: z.string().min(1).max(200),
      name: z.string().optional(),
      returnAddresses: z.array(z.url({ error: 'give whole addresses' })).min(1),
    }),
  ),
)

/** The file that a Firebase project gives to its servers. */
const firebaseCredential = json('give the whole file in one line').pipe(
  z.object({
    project_id: z.string().min(1),
    client_email: z.string().min(1),
    private_key: z.string().startsWith('-----BEGIN PRIVATE KEY-----', 'give the whole key'),
    token_uri: address,
  }),
)

/** No mail server would take it. */
const SENDER_TO_THE_OUTBOX = 'Tovera <no-reply@localhost>'

export const schema = z.object({
  PORT: z.coerce.number({ error: 'give a whole number up to 65535' }).int().min(0).max(65_535).default(3000),
  HOST: z.string().default('localhost'),
  DATA_DIR: z.string().default('./data'),
  DATABASE_URL: z
    .url({ protocol: /^postgres(ql)?$/, error: 'give an address such as postgres://user@host/database' })
    .optional(),
  /** Signs the addresses of photos. Without it, each server makes a key of its own in DATA_DIR. */
  SIGNING_KEY: z.string().min(32, 'give 32 characters or more').optional(),
  /** Whose word on a visitor's address and protocol counts, besides this machine's own. */
  TRUSTED_PROXIES: list
    .refine(
      (proxies) => proxies.every((proxy) => proxy === '*' || isIP(proxy)),
      'give single addresses such as 10.0.0.5, or *: names and networks are not understood',
    )
    .default([]),
  PUBLIC_ORIGIN: origin.optional(),
  PUBLIC_APP_ORIGIN: origin.optional(),
  WWW_ORIGIN: origin.optional(),
  /** Further origins that mailed links and providers may lead back to. */
  TRUSTED_ORIGINS: origins.default([]),
  ANDROID_APP_ORIGIN: z.string().default('https://localhost'),
  IOS_APP_ORIGIN: z.string().optional(),
  SMTP_URL: z
    .url({ protocol: /^smtps?$/, error: 'give an address such as smtps://user:password@host' })
    .optional(),
  MAIL_FROM: z
    .string()
    .regex(/[^\s<]@[^\s>]/, 'give an address such as Tovera <hello@example.org>')
    .default(SENDER_TO_THE_OUTBOX),
  FIREBASE_CREDENTIAL: firebaseCredential.optional(),
  FIREBASE_ORIGIN: origin.default('https://fcm.googleapis.com'),
  TURNSTILE_SITE_KEY: z.string().optional(),
  TURNSTILE_SECRET: z.string().optional(),
  TURNSTILE_SCRIPT_URL: address.default(
    'https://challenges.cloudflare.com/turnstile/v0/api.js?render=explicit',
  ),
  TURNSTILE_VERIFY_URL: address.default('https://challenges.cloudflare.com/turnstile/v0/siteverify'),
  GOOGLE_CLIENT_ID: z.string().optional(),
  GOOGLE_CLIENT_SECRET: z.string().optional(),
  GOOGLE_ISSUER: address.default('https://accounts.google.com'),
  MICROSOFT_CLIENT_ID: z.string().optional(),
  MICROSOFT_CLIENT_SECRET: z.string().optional(),
  MICROSOFT_ISSUER: address.default('https://login.microsoftonline.com/common/v2.0'),
  CONNECTED_APPS: connectedApps.default([]),
  AFFILIATE_SCRIPT_URL: address.optional(),
  /** Until both are given, links lead nowhere and only the sample of made-up shops is read. */
  AFFILIATE_HOSTS: hosts.default([SAMPLE_AFFILIATE.host]),
  AFFILIATE_PUBLISHER_ID: z.string().regex(/^\d+$/, 'give digits only').default(SAMPLE_AFFILIATE.publisher),
  NOVELTY_SHOP_URL: address.optional(),
  SHOP_HOSTS: hostsOfShops.default({}),
  TOY_SALE_CODE: z.string().optional(),
  BLACK_FRIDAY_URL: address.optional(),
  SPONSORED_SHOP_NAME: z.string().optional(),
  SPONSORED_SHOP_BANNER: address.optional(),
  SPONSORED_SHOP_LINK: address.optional(),
  SEARCH_SHARE_HOST: z
    .string()
    .regex(/^[^/]+$/, 'give the host alone, such as share.example')
    .default('share.google'),
  PRODUCT_FEEDS: addresses.default([]),
  OFFER_FEEDS: addresses.default([]),
  GIFT_IDEAS_URL: address.optional(),
  GIFT_IDEAS_KEY: z.string().optional(),
  GIFT_IDEAS_MODEL: z.string().optional(),
  ANALYTICS_MEASUREMENT_ID: z.string().optional(),
  ANALYTICS_SCRIPT_URL: address.optional(),
  /** Where these two scripts load more from and report to. */
  OUTSIDE_SCRIPT_ORIGINS: list.default([
    'https://*.google-analytics.com',
    'https://*.analytics.google.com',
    'https://*.googletagmanager.com',
  ]),
  /** Who may plan events: everybody with an account, unless some are named. */
  MY_EVENTS_ACCOUNTS: list.default([]),
  BANK_HOLIDAY_ORIGIN: origin.optional(),
  CONTRIBUTION_URL: address.optional(),
  OPERATOR_EMAIL: z.email('give an address such as privacy@example.org').optional(),
  COMPLAINTS_URL: address.default('https://ico.org.uk/make-a-complaint/'),
  /** A shop inside our own network whose pages may be read all the same. */
  TEST_SHOP_ORIGIN: origin.optional(),
  PREVIEW_HOSTS: hosts.default([]),
  CODE_PREVIEW_HOSTS: hosts.default([]),
  INDEXNOW_KEY: z
    .string()
    .regex(/^[0-9a-f]{64}$/, 'give 64 hexadecimal characters')
    .optional(),
})

const soundSchema = schema
  .refine((settings) => settings.TURNSTILE_SITE_KEY || !settings.TURNSTILE_SECRET, {
    path: ['TURNSTILE_SITE_KEY'],
    error: 'give it too: with TURNSTILE_SECRET alone nobody can sign in',
  })
  .refine((settings) => settings.PUBLIC_ORIGIN || !settings.TURNSTILE_SECRET, {
    path: ['PUBLIC_ORIGIN'],
    error: 'give it too: the bot check runs on the public site alone, so nobody could sign in',
  })
  .refine((settings) => settings.MAIL_FROM !== SENDER_TO_THE_OUTBOX || !settings.SMTP_URL, {
    path: ['MAIL_FROM'],
    error: 'give it too: mail servers take mails only from an address of yours',
  })
