import { useEffect, useRef, useState } from 'react'
import { useObjectUrl } from '~/app/planning/photos/use-object-url'
import { readImageText } from './read-image-text'
import { notOpened, openSharedScreenshot, type SharedImageReceiver } from './shared-screenshot'

interface ImportScreenshotOptions {
  /** What the box for the text of the picture says, and how it changes: the page keeps it with its draft. */
  text: string
  onTextChange: (text: string) => void
  /** No picture is read while gifts are imported. */
  disabled: boolean
  /** What names the pictures that the page was opened with, and who in the phone app has them. */
  shared?: { key: string; receiver: SharedImageReceiver } | null
}

export type ImportScreenshot = ReturnType<typeof useImportScreenshot>

const nothing = { picked: null, image: null, status: '', photo: null, photoError: '' }

interface Shown {
  picked: File | null
  /** A picture that was shared into the app. */
  image: string | null
  status: string
  photo: File | null
  photoError: string
}

/** A picture from which the import page takes text. One that was shared into the app is also saved with the gifts. */
export function useImportScreenshot({ text, onTextChange, disabled, shared }: ImportScreenshotOptions) {
  const [shown, setShown] = useState<Shown>(nothing)
  const pickedUrl = useObjectUrl(shown.picked)
  const latest = useRef({ text, reading: 0 })
  latest.current.text = text

  /** Reads one picture. What it finds is dropped once there is another, and leaves alone what was typed meanwhile. */
  async function read(start: Partial<Shown>, work: () => Promise<Partial<Shown> & { text?: string }>) {
    const reading = ++latest.current.reading
    const before = latest.current.text
    setShown({ ...nothing, ...start })
    const { text: found, ...outcome } = await work()
    if (latest.current.reading !== reading) return
    setShown({ ...nothing, ...start, ...outcome })
    if (found !== undefined && latest.current.text === before) onTextChange(found)
  }

  async function readPickedScreenshot(file: File | null | undefined) {
    if (!file || disabled) return
    await read({ picked: file, status: 'Looking for visible product text…' }, () =>
      readImageText(file).then(
        (text) => ({ text, status: text ? textFound : notAvailable }),
        () => ({ status: "I couldn't read text from that image. You can still enter its details below." }),
      ),
    )
  }

  function readSharedScreenshot(receiver: SharedImageReceiver) {
    return read({ status: 'Screenshot received. Looking for visible product text…' }, () =>
      openSharedScreenshot(receiver).then(
        ({ preview, text, ...outcome }) => ({ ...outcome, image: preview, text: text || undefined }),
        () => ({ status: notOpened }),
      ),
    )
  }

  const openShared = useRef(() => {})
  openShared.current = () => {
    if (shared?.receiver.getSharedImageDataUrl) void readSharedScreenshot(shared.receiver)
  }
  const sharedKey = shared?.key
  useEffect(() => {
    if (sharedKey) openShared.current()
    const { current } = latest
    return () => void current.reading++
  }, [sharedKey])

  return {
    preview: shown.image ?? pickedUrl,
    status: shown.status,
    /** Saved with every gift of an import. A picture that was only picked is never saved. */
    photo: shown.photo,
    photoError: shown.photoError,
    readPickedScreenshot,
    /** Once everything is imported. The page empties the text itself. */
    forget() {
      latest.current.reading++
      setShown(nothing)
    },
  }
}

const textFound = 'Text found in the screenshot. Review it, then add it to the queue.'
const notAvailable =
  'Automatic text reading is not available on this device. Type or paste the product name, price or shop below and add it to the queue.'
