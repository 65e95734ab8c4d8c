import { type ReactNode, useRef } from 'react'
import { Button, type ButtonProps } from '../button'

interface FileButtonProps extends Pick<ButtonProps, 'variant' | 'className'> {
  id?: string
  /** The kinds of files that are offered, with commas between. */
  accept: string
  capture?: 'environment'
  disabled?: boolean
  /** Not called when somebody closes the list of files without choosing one. */
  onChoose: (file: File) => void
  children: ReactNode
}

/** A button in place of the browser's own field for files. */
export function FileButton({
  id,
  accept,
  capture,
  disabled,
  onChoose,
  variant = 'outline',
  ...button
}: FileButtonProps) {
  const field = useRef<HTMLInputElement>(null)
  return (
    <>
      <input
        ref={field}
        hidden
        id={id}
        type="file"
        accept={accept}
        capture={capture}
        disabled={disabled}
        onChange={({ target }) => {
          const file = target.files?.[0]
          // The same file may be chosen again.
          target.value = ''
          if (file) onChoose(file)
        }}
      />
      <Button
        type="button"
        variant={variant}
        disabled={disabled}
        onClick={() => field.current?.click()}
        {...button}
      />
    </>
  )
}
