/**
 * Hands something on through the device's own sharing. False where there is none; somebody who changes their mind has
 * been served as well.
 */
export async function shareFromDevice(data: ShareData) {
  if (!navigator.share) return false
  try {
    await navigator.share(data)
  } catch (error) {
    if (!(error instanceof Error && error.name === 'AbortError')) throw error
  }
  return true
}
