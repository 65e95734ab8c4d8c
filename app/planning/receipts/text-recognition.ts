import { type DetectedText, textDetector } from '~/app/core/images/text-detector'
import { appShell } from '~/app/core/native/app-shell'

type Recognise = (dataUrl: string) => Promise<string>

/** Reads the text of a picture on this device: the phone apps can, and some browsers. Null where nothing can. */
export const textRecognition = () => phoneTextRecognition() ?? ofBrowser()

export function phoneTextRecognition(): Recognise | null {
  const receiver = Object(appShell()?.plugins?.ShareReceiver)
  if (typeof receiver.recognizeImageDataUrl !== 'function') return null
  return async (dataUrl) => Object(await receiver.recognizeImageDataUrl({ dataUrl })).text
}

function ofBrowser(): Recognise | null {
  const detect = textDetector()
  return detect && (async (dataUrl) => linesOf(await detect(await (await fetch(dataUrl)).blob())).join('\n'))
}

/** A price stands right of its description, in a box of its own: what is level with each other is one line. */
export function linesOf(texts: readonly DetectedText[]) {
  const lines: DetectedText[][] = []
  for (const text of [...texts].sort((one, other) => one.boundingBox.top - other.boundingBox.top)) {
    const line = lines.at(-1)
    const isLevel = line?.[0] && text.boundingBox.top < middle(line[0].boundingBox)
    if (isLevel) line.push(text)
    else lines.push([text])
  }
  return lines.map((line) =>
    line
      .sort((one, other) => one.boundingBox.left - other.boundingBox.left)
      .map(({ rawValue }) => rawValue)
      .join(' '),
  )
}

const middle = ({ top, bottom }: DetectedText['boundingBox']) => (top + bottom) / 2
