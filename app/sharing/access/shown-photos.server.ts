import { getRequest } from '@tanstack/react-start/server'
import { addressSigner } from '~/server/files/signed-address'
import { isFromShell } from '~/server/http/origin'
import { service } from '~/server/service'

interface Photographed {
  image: string | null
  /** The private photo that the gift or wish shows instead. */
  photoId: string | null
}

/** Gives people outside the household addresses at which they see its private photos for a while. */
export async function withPhotoAddresses<Gift extends Photographed>(gifts: Gift[]) {
  const { settings } = await service()
  const addressOf = await addressSigner(settings)
  const origin = isFromShell(getRequest(), settings) ? settings.PUBLIC_ORIGIN : ''
  return gifts.map(({ photoId, ...gift }) =>
    photoId ? { ...gift, image: origin + addressOf(photoId) } : gift,
  )
}
