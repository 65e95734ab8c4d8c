/*
 * Sends a lookup from a phone app to the public site over HTTP, with the sign-in in its headers,
 * and checks that what comes back looks like a result. Sign-in, network and HTTP failures are
 * thrown for the caller to handle. In a test build they become a made-up result whose message says
 * which step failed and why, and so does an answer with a status other than success.
 */
import { signInHeaders } from '~/app/core/backend/kept-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { publicConfig } from '~/app/core/configuration/public-config'
import { isRecord } from '~/app/planning/offline/shapes'
import { createEmptyProductExtraction } from '../links/product-extraction'
import { noDebug, type ProductExtractionRequest, type ProductExtractionResult } from './lookup-result'

/** Asks the public site, as the phone apps have to. */
export async function lookUpFromApp(data: ProductExtractionRequest): Promise<ProductExtractionResult> {
  // Moved on before each stage that can fail, and declared outside the try so that the catch can
  // tell how far the lookup came.
  let step = 'session-error'
  try {
    // Awaited before the headers are read, so a session that fails is reported as session-error
    // and not as a missing token.
    await signIns.session()
    const headers = signInHeaders()
    step = 'no-session-token'
    if (Object.keys(headers).length === 0)
      throw new Error('Product extraction requires an active sign-in session.')
    step = 'network-or-cors'
    const response = await fetch(`${publicConfig().publicOrigin}/api/product-extract`, {
      method: 'POST',
      headers: { ...headers, 'content-type': 'application/json', accept: 'application/json' },
      body: JSON.stringify(data),
      signal: AbortSignal.timeout(45_000),
    })
    // The body is read before the status is judged, since a refusal's own words are in it. Until
    // then the step stays network-or-cors, which is also right for a timeout halfway through the
    // body.
    const { result, detail } = readAnswer(await textOf(response))
    step = `HTTP ${response.status}`
    // The message carries only the status; the server's words travel as the cause, which reasonOf
    // prefers.
    if (!response.ok || !result)
      throw new Error(`Native product extraction failed (${response.status}).`, {
        cause: detail || 'no valid extraction payload',
      })
    return isDiagnosing() && result.status !== 'success' ? diagnosis(data, summaryOf(result)) : result
  } catch (error) {
    if (isDiagnosing()) return diagnosis(data, `${step} — ${reasonOf(error)}`)
    throw error
  }
}

/** A body that gets lost counts as empty; one that never ends is a failure of the network. */
const textOf = (response: Response) =>
  response.text().catch((error) => {
    // The 45 seconds cover the body as well as the headers, and running out rejects with this
    // name.
    if (error instanceof DOMException && error.name === 'TimeoutError') throw error
    return ''
  })

function readAnswer(text: string): { result?: ProductExtractionResult; detail?: string } {
  let answer: unknown
  try {
    // Empty text skips the parser and ends as an answer without result or detail.
    answer = text && JSON.parse(text)
  } catch {
    return { detail: text.replace(/\s+/g, ' ').trim().slice(0, 180) }
  }
  if (!isRecord(answer)) return {}
  const detail = typeof answer.error === 'string' ? answer.error.slice(0, 180) : undefined
  // The detail goes along even with a result, because a refused response can have the shape of
  // one.
  return isResult(answer) ? { result: answer, detail } : { detail }
}

/**
 * Only these two fields are looked at, and debug may be null, which is why summaryOf reads it with
 * care.
 */
const isResult = (answer: object): answer is ProductExtractionResult =>
  'status' in answer && typeof answer.status === 'string' && 'debug' in answer

/** Test builds of the apps show on the screen why a lookup failed. */
const isDiagnosing = () => import.meta.env.VITE_PRODUCT_LOOKUP_DIAGNOSTICS === '1'

function diagnosis(data: ProductExtractionRequest, detail: string): ProductExtractionResult {
  // A shared link of nothing but spaces trims to an empty string, so the plain link is used.
  const link = data.sharedUrl?.trim() || data.url.trim()
  return {
    ...createEmptyProductExtraction(link, link),
    ok: false,
    status: 'selection_required',
    error: detail,
    message: `TEST diagnostic: ${detail}`,
    debug: { ...noDebug(link), retailerRoute: diagnostic, earlyStop: diagnostic },
  }
}

const diagnostic = 'native-api-diagnostic'

/**
 * A text cause comes first, then the message, then the error as a string. A TypeError without a
 * cause gives "Failed to fetch".
 */
function reasonOf(error: unknown) {
  const { cause, message } = error instanceof Error ? error : { message: '' }
  const reason = typeof cause === 'string' ? cause : message.trim()
  return (reason || String(error ?? 'unknown-error')).slice(0, 240)
}

/**
 * Empty values are left out. A blocked answer with the error page_blocked and the route page reads
 * "API 200 — extraction blocked — error=page_blocked — route=page".
 */
function summaryOf({ status, error, message, source, debug }: ProductExtractionResult) {
  const parts = Object.entries({
    error: error?.slice(0, 120),
    message: message?.slice(0, 120),
    earlyStop: debug?.earlyStop,
    route: debug?.retailerRoute,
    source,
    exact: debug?.exactSources?.slice(0, 3).join(','),
  }).flatMap(([name, value]) => (value ? `${name}=${value}` : []))
  return [`API 200 — extraction ${status}`, ...parts].join(' — ').slice(0, 420)
}
