import type { Settings } from '../settings'

/** What every answer tells browsers, unless it said something of its own. */
export function withSecurityHeaders(answer: Response, request: Request) {
  // The headers of some redirects are closed.
  const response = answer.headers.has('location') ? new Response(answer.body, answer) : answer
  const headers: Record<string, string> = {
    'x-content-type-options': 'nosniff',
    // Some of our addresses are keys: other sites learn no more than our name.
    'referrer-policy': 'strict-origin-when-cross-origin',
    'content-security-policy': "frame-ancestors 'self'",
  }
  if (new URL(request.url).protocol === 'https:') headers['strict-transport-security'] = 'max-age=31536000'
  for (const [name, value] of Object.entries(headers)) {
    if (!response.headers.has(name)) response.headers.set(name, value)
  }
  return response
}

/** What a document may load and run: our own, and of others what the settings ask for. */
export function contentPolicy(settings: Settings, nonce: string) {
  const { PUBLIC_ORIGIN, TURNSTILE_SITE_KEY, TURNSTILE_SCRIPT_URL, OUTSIDE_SCRIPT_ORIGINS } = settings
  const { AFFILIATE_SCRIPT_URL, ANALYTICS_MEASUREMENT_ID, ANALYTICS_SCRIPT_URL, BANK_HOLIDAY_ORIGIN } =
    settings
  const botCheck = TURNSTILE_SITE_KEY ? [new URL(TURNSTILE_SCRIPT_URL).origin] : []
  const scripts = [AFFILIATE_SCRIPT_URL, ANALYTICS_MEASUREMENT_ID && ANALYTICS_SCRIPT_URL]
  const outside = scripts.filter((script) => !!script).map((script) => new URL(`${script}`).origin)
  if (outside.length > 0) outside.push(...OUTSIDE_SCRIPT_ORIGINS)
  // In the phone apps, the server and the page of the bot check are another origin.
  const home = PUBLIC_ORIGIN ? [PUBLIC_ORIGIN] : []
  const bankHolidays = BANK_HOLIDAY_ORIGIN ? [BANK_HOLIDAY_ORIGIN] : []

  const rules: Record<string, string[]> = {
    'default-src': ["'self'"],
    'script-src': ["'self'", `'nonce-${nonce}'`, ...botCheck, ...outside],
    // Overlays and toasts bring rules of their own as they open.
    'style-src': ["'self'", "'unsafe-inline'", 'data:'],
    // Gifts show the pictures of any shop.
    'img-src': ['*', 'data:', 'blob:'],
    'connect-src': ["'self'", 'data:', 'blob:', ...home, ...outside, ...bankHolidays],
    'frame-src': ["'self'", ...home, ...botCheck],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'self'"],
    'frame-ancestors': ["'self'"],
  }
  return Object.entries(rules)
    .map(([name, sources]) => [name, ...sources].join(' '))
    .join('; ')
}
