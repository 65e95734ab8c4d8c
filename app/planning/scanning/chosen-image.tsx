import { useObjectUrl } from '../photos/use-object-url'

/** A picture that is only on this device. */
export function ChosenImage({ file, alt }: { file: File; alt: string }) {
  const url = useObjectUrl(file)
  return url && <img src={url} alt={alt} />
}
