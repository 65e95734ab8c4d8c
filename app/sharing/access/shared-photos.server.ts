import { getRequest } from '@tanstack/react-start/server'
import { addressSigner } from '~/server/files/signed-address'
import { isFromShell } from '~/server/http/origin'
import { service } from '~/server/service'

interface Pictured {
  image: string | null
  /** Of a photo that only its household can open. */
  photoId: string | null
}

/** Gives each private photo an address at which whoever the thing is shared with can see it for a while. */
export async function withPhotoAddresses<Thing extends Pictured>(things: Thing[]) {
  const { settings } = await service()
  const addressOf = await addressSigner(settings)
  const origin = isFromShell(getRequest(), settings) ? settings.PUBLIC_ORIGIN : ''
  return things.map(({ photoId, ...thing }) =>
    photoId ? { ...thing, image: origin + addressOf(photoId) } : thing,
  )
}
