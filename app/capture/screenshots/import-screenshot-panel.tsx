/*
 * Shows a screenshot beside an editable field with the text found on it. The panel keeps no state:
 * the picture and its status come from `screenshot`, and the text belongs to the parent, which
 * gets edits through `onTextChange`. `onUse` therefore takes no argument.
 */
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Textarea } from '~/app/ui/fields/textarea'
import type { ImportScreenshot } from './use-import-screenshot'
import './screenshots.css'

interface ImportScreenshotPanelProps {
  screenshot: ImportScreenshot
  text: string
  onTextChange: (text: string) => void
  /**
   * Locks the field and the button together, so the text can't change while it may not be used.
   */
  disabled: boolean
  /** Puts what the text names into the queue. */
  onUse: () => void
}

/** A picture and the text found on it, to be put right before it becomes gifts. Nothing while there is neither. */
export function ImportScreenshotPanel(props: ImportScreenshotPanelProps) {
  const { screenshot, text, onTextChange, disabled, onUse } = props
  const { preview, status, photoError } = screenshot
  // A status alone is enough to show the panel, so a message is seen even without picture or text.
  // The text isn't trimmed here, but it is for the button: a single space keeps the panel open
  // with the button disabled.
  if (!preview && !text && !status) return null
  // Text without a preview is taken as restored from a draft, and a note stands in for the
  // picture. With a status alone the picture block is drawn without its image.
  return (
    <section className="grid gap-4" aria-label="Image → gift">
      {preview || !text ? (
        <div className="screenshot-about">
          {preview && <img src={preview} alt="Gift screenshot preview" className="screenshot-preview" />}
          <div>
            <h2 className="text-tile">Image → gift</h2>
            <p role="status" className="text-support text-muted-foreground">
              {status}
            </p>
            {photoError && <FieldError>Photo not ready to save: {photoError}</FieldError>}
          </div>
        </div>
      ) : (
        <p className="text-support text-muted-foreground">
          Screenshot text restored. The original image stays device-memory only and is not stored in the
          recovery draft.
        </p>
      )}
      <FormField label="Gift details from screenshot">
        <Textarea
          rows={4}
          maxLength={100_000}
          placeholder="Product name, visible price, retailer or copied text"
          disabled={disabled}
          value={text}
          onChange={({ target }) => onTextChange(target.value)}
        />
      </FormField>
      <Button type="button" variant="outline" disabled={disabled || !text.trim()} onClick={onUse}>
        Use screenshot details
      </Button>
    </section>
  )
}
