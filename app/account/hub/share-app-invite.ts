import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'

type ShareOutcome = 'shared' | 'cancelled' | 'copied' | 'unavailable'
type Sharing = Partial<Pick<Navigator, 'share'>> & { clipboard?: Partial<Pick<Clipboard, 'writeText'>> }

const text =
  'Tovera keeps gift ideas, people, budgets and next steps together. Thought it might be useful for you too.'

/** Tells somebody of the app, and nothing of what is planned in it. Without a way to share, the words are copied. */
export async function shareAppInvite(
  device: Sharing = navigator,
  origin = getPublicAppOrigin(),
): Promise<ShareOutcome> {
  const url = origin.trim().replace(/\/$/, '')
  try {
    if (device.share) {
      await device.share({ title: 'Tovera', text, url })
      return 'shared'
    }
  } catch (error) {
    if (error instanceof Error && error.name === 'AbortError') return 'cancelled'
  }
  try {
    if (!device.clipboard?.writeText) return 'unavailable'
    await device.clipboard.writeText(`${text}\n${url}`)
    return 'copied'
  } catch {
    return 'unavailable'
  }
}
