/** Hands a file on through the device's own sharing, or else among the downloads. Dismissing the former is a failure. */
export async function shareOrDownloadFile(file: File, title: string) {
  if (navigator.canShare?.({ files: [file] })) {
    try {
      await navigator.share({ title, files: [file] })
      return 'shared'
    } catch (error) {
      // Phones share only within seconds of a press, and a long file may take longer to arrive.
      if (!isNamed(error, 'NotAllowedError')) throw error
    }
  }
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = title
  link.hidden = true
  document.body.append(link)
  link.click()
  link.remove()
  setTimeout(() => URL.revokeObjectURL(link.href), 1000)
  return 'downloaded'
}

/** Whoever closes the share sheet has changed their mind, and needs no message. */
export const isDismissed = (error: unknown) => isNamed(error, 'AbortError')

const isNamed = (error: unknown, name: string) => error instanceof Error && error.name === name
