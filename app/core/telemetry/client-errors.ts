/*
 * Turns a caught failure into a row of its type, a label for the place, a masked path and a
 * fingerprint of these three. Message and stack are left out, as they may hold what a person
 * typed. `reportClientError` informs the preview hooks on a preview host and then starts
 * `recordClientErrorEvent`, which passes over failures already seen in this tab.
 */
import { insertRows } from '../backend/data'
import { keptSignIn } from '../backend/kept-sign-in'
import { tabStorage } from '../device-storage/device-storage'
import { fnv1a } from '../text/fnv1a'
import { clientPlatform } from './client-platform'
import { isPreviewHost } from './visiting-hosts'

/** What went wrong where, without a word of what the person typed. */
interface ClientErrorEvent {
  user_id: string
  error_type: string
  context: string
  route: string
  fingerprint: string
  platform: string
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    client_error_events: ClientErrorEvent
  }
}

interface ReportContext {
  boundary?: unknown
  source?: unknown
  [more: string]: unknown
}

interface ReportOptions {
  /** How the failure was caught. */
  mechanism?: string
  handled?: boolean
  severity?: string
}

/** Starts the report of a failure; nobody waits for it, and it never fails loudly. */
export function reportClientError(error: unknown, context: ReportContext = {}, options: ReportOptions = {}) {
  if (typeof window === 'undefined') return
  const { mechanism = 'react_error_boundary', handled = false, severity = 'error' } = options
  // The mechanism replaces any `source` the caller gave; it becomes the label when `boundary`
  // isn't text.
  const report = { ...context, source: mechanism }
  if (isPreviewHost()) tellPreview(error, report, { mechanism, handled, severity })
  void recordClientErrorEvent(error, report)
}

/** Notes a failure once for each tab, for signed-in people alone. */
export async function recordClientErrorEvent(error: unknown, context: ReportContext) {
  const signIn = typeof window === 'undefined' ? null : keptSignIn()
  if (!signIn) return
  const about = {
    error_type: errorTypeOf(error),
    context: errorContextOf(context),
    route: sanitiseRoutePath(document.documentElement.dataset.path ?? ''),
  }
  // Two TypeErrors at the same boundary and path count as one failure, whatever their messages
  // say.
  const fingerprint = errorFingerprint(`${about.error_type}|${about.context}|${about.route}`)
  // The flag is set before the insert, so a failed insert isn't repeated in this tab.
  if (!isFirstInTab(fingerprint)) return
  const event = { user_id: signIn.user.id, ...about, fingerprint, platform: clientPlatform() }
  // A rejection that escaped here would be unhandled, and `GlobalErrorListeners` would report it
  // as a new failure.
  await insertRows('client_error_events', event, { returning: [] }).catch(() => {})
}

export function errorTypeOf(error: unknown) {
  if (error instanceof Error) return (error.name || 'Error').slice(0, 80)
  return error instanceof Response ? `Response_${error.status}` : 'UnknownError'
}

export function errorContextOf({ boundary, source }: ReportContext) {
  // An empty `boundary` is still text and is chosen over `source`; the fallback below then turns
  // it into `runtime`.
  const label = [boundary, source].find((part) => typeof part === 'string') ?? 'runtime'
  return label.replace(/[^\w.:-]/g, '_').slice(0, 80) || 'runtime'
}

/** A page's path without ids and secrets. */
export function sanitiseRoutePath(path: string) {
  // Empty pieces drop out: `/gift//new/` becomes `/gift/new`, and an empty path becomes `/`.
  const pieces = path.split('/').filter(Boolean)
  return `/${pieces.map(maskedPiece).join('/')}`.slice(0, 120)
}

function maskedPiece(piece: string, position: number) {
  // Comes before the length check, as an id of 36 characters would otherwise be masked as
  // `:token`.
  if (/^[0-9a-f]{8}-[0-9a-f-]{27,}$/i.test(piece)) return ':id'
  // After the first piece, 20 characters are kept and 21 are masked.
  return position > 0 && piece.length > 20 ? ':token' : piece.slice(0, 40)
}

/**
 * Padding keeps the length fixed: a hash of 255 gives `tov-000000ff`.
 */
export const errorFingerprint = (text: string) => `tov-${fnv1a(text).toString(16).padStart(8, '0')}`

/** Without tab storage a failure may be noted twice. */
function isFirstInTab(fingerprint: string) {
  // This name lies outside the prefix that `clearAnalyticsStorage` removes, so a refusal of
  // analytics doesn't make old failures count as new.
  const flag = `tov.error.once.${fingerprint}`
  const isFirst = tabStorage.read(flag) !== '1'
  tabStorage.write(flag, '1')
  return isFirst
}

declare global {
  /** Present where the hosting platform shows a preview build. */
  var __TOV_PREVIEW_HOOKS__:
    | {
        captureException?: (error: Error, context: ReportContext, options: ReportOptions) => void
        reportRuntimeError?: (failure: { message: string; filename: string }) => void
      }
    | undefined
}

function tellPreview(error: unknown, context: ReportContext, options: ReportOptions) {
  // The type takes the place of the message, so the preview hooks don't get the original text
  // either.
  const message = errorTypeOf(error)
  const route = sanitiseRoutePath(document.documentElement.dataset.path ?? '')
  globalThis.__TOV_PREVIEW_HOOKS__?.captureException?.(new Error(message), { ...context, route }, options)
  globalThis.__TOV_PREVIEW_HOOKS__?.reportRuntimeError?.({ message, filename: route })
}
