/*
 * Turns a JPEG data URL into receipt details with whatever recogniser the device offers. Failures
 * come back as results: no recogniser gives unavailable, while a picture of unfit size, an empty
 * text or a recogniser that throws gives couldnt_verify. A text that was read is passed on whole,
 * beside what parseReceiptText makes of it.
 */
import { PREPARED_IMAGE_MAX_BYTES } from '~/app/core/images/prepare-image'
import { parseReceiptText, type ReceiptParseResult } from './receipt-text'
import { textRecognition } from './text-recognition'

export type ReceiptReadResult =
  | { ok: false; status: 'unavailable' | 'couldnt_verify'; message: string }
  | ({ ok: true; status: 'possible_match'; rawText: string } & ReceiptParseResult)

/** What a receipt seems to say. Nothing leaves the device, and nothing is saved. */
export async function readReceiptOnDevice({
  data,
}: {
  data: { imageDataUrl: string }
}): Promise<ReceiptReadResult> {
  const recognise = textRecognition()
  if (!recognise) {
    const message = 'Receipt reading is available in the Tovera mobile app.'
    return { ok: false, status: 'unavailable', message }
  }
  const image = data.imageDataUrl.trim()
  // No JPEG counts as 0 bytes and so meets the same refusal as a picture over the limit.
  const size = jpegDataUrlByteLength(image) ?? 0
  if (size < 1 || size > PREPARED_IMAGE_MAX_BYTES)
    return unread('That receipt could not be prepared for reading.')
  try {
    // A recogniser may answer undefined, which String alone would turn into a word and pass off as
    // text.
    const rawText = String((await recognise(image)) ?? '').trim()
    if (!rawText) return unread("Couldn't verify receipt details. Your saved receipt was not changed.")
    return { ok: true, status: 'possible_match', rawText, ...parseReceiptText(rawText) }
  } catch {
    return unread("This device couldn't read the receipt. Your saved receipt was not changed.")
  }
}

const unread = (message: string): ReceiptReadResult => ({ ok: false, status: 'couldnt_verify', message })

/** How large the picture in a data URL is; null when it is no JPEG. */
export function jpegDataUrlByteLength(dataUrl: string) {
  const [, base64] = /^data:image\/jpeg;base64,([A-Za-z0-9+/=]+)$/.exec(dataUrl) ?? []
  if (!base64) return null
  const padding = base64.endsWith('==') ? 2 : base64.endsWith('=') ? 1 : 0
  // Counted from the length, without decoding: AA== has 4 characters, which make 3 bytes, less 2
  // of padding, so 1.
  return Math.max(0, Math.floor((base64.length * 3) / 4) - padding)
}
