/** Hands a file on through the device's own sharing, or else among the downloads. Dismissing the former is a failure. */
export async function shareOrDownloadFile(file: File, title: string) {
  if (navigator.canShare?.({ files: [file] })) {
    await navigator.share({ title, files: [file] })
    return 'shared'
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
export const isDismissed = (error: unknown) => error instanceof Error && error.name === 'AbortError'
