/*
 * Counts the attempt, then decodes the data URL and waits for its reading, whose result becomes
 * the list of products.
 */
import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { PREPARED_IMAGE_MAX_BYTES } from '~/app/core/images/prepare-image'
import { countAttempt } from '~/server/auth/attempts'
import { networkOf } from '~/server/http/networks'
import { readInTurn } from '~/server/pictures/read-in-turn'
import { service } from '~/server/service'
import { jpegDataUrlByteLength } from '../receipts/read-receipt-on-device'
import { productsOnPicture } from './products-on-picture'

/** As the page prepares it before it is sent. */
export const preparedJpeg = z.custom<string>((given) => {
  const size = typeof given === 'string' ? jpegDataUrlByteLength(given) : null
  // A length of zero is refused like null.
  return !!size && size <= PREPARED_IMAGE_MAX_BYTES
})

export async function giftsOnScreenshot(imageDataUrl: string, { userId }: { userId: string }) {
  const request = getRequest()
  // Awaited first: if it rejects, the picture is neither decoded nor read.
  await countAttempt(request, await service(), 'screenshot', userId)
  // Without a comma `indexOf` gives -1, so the whole string would be decoded.
  const jpeg = Buffer.from(imageDataUrl.slice(imageDataUrl.indexOf(',') + 1), 'base64')
  const from = { account: userId, network: networkOf(request) }
  return { products: productsOnPicture(await readInTurn(jpeg, from, request.signal)) }
}
