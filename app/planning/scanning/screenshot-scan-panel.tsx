/*
 * Draws the whole path from a chosen image to saved gifts. An image without products offers the
 * scan, products bring the list, and a selection brings the photo choices and the import button. A
 * success count above 0 puts a message in place of the list and hides the choices and the import.
 * The panel keeps no state: scan carries the values and the methods that the buttons call.
 */
import { CircleCheck, Info, Trash2 } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FileButton } from '~/app/ui/fields/file-button'
import { Popover, PopoverContent, PopoverTrigger } from '~/app/ui/overlays/popover'
import { GIFT_PHOTO_ACCEPT } from '../photos/photo-file'
import { ChosenImage } from './chosen-image'
import { ScanPhotoChoices } from './scan-photo-choices'
import { ScanProductList } from './scan-product-list'
import type { ScreenshotScan } from './use-screenshot-scan'
import './screenshot-scan-panel.css'

/** Makes gifts of a screenshot or receipt: nothing leaves the device before somebody has looked at it. */
export function ScreenshotScanPanel({ scan }: { scan: ScreenshotScan }) {
  // The messages for error and verifyBeforeRetry depend on neither products nor successCount, so
  // they can show next to a list as well as next to a success.
  const { image, products, selectedIndices, successCount, error } = scan
  // The data attribute becomes undefined instead of false because React leaves out an undefined
  // attribute but writes false as text. While a scan runs, isScanning locks the choice of another
  // image, but the button that removes the image depends on isStill alone, as the busy text tells
  // people to use it.
  return (
    <div className="scan-panel">
      <div className="scan-image" data-reviewing={(image && products.length === 0) || undefined}>
        {image && (
          <div className="scan-preview">
            <ChosenImage file={image} alt="Screenshot selected for scanning" />
            <Button
              type="button"
              variant="outline"
              size="icon"
              aria-label="Remove selected screenshot"
              disabled={scan.isStill}
              onClick={scan.removeScreenshot}
            >
              <Trash2 />
            </Button>
          </div>
        )}
        <div>
          <Status scan={scan} />
          <div className="flex items-center gap-2">
            <FileButton
              className="flex-1"
              accept={GIFT_PHOTO_ACCEPT}
              disabled={scan.isStill || scan.isScanning}
              onChoose={scan.chooseScreenshot}
            >
              Choose screenshot or receipt
            </FileButton>
            <PrivacyInformation />
          </div>
        </div>
      </div>
      {image && products.length === 0 && !scan.isScanning && (
        <Button type="button" variant="secondary" disabled={scan.disabled} onClick={scan.runScreenshotScan}>
          Scan image with AI
        </Button>
      )}
      {successCount > 0 ? (
        <Success count={successCount} />
      ) : (
        products.length > 0 && <ScanProductList scan={scan} />
      )}
      {successCount === 0 && selectedIndices.length > 0 && <ScanPhotoChoices scan={scan} />}
      {error && <FieldError>{error}</FieldError>}
      {scan.verifyBeforeRetry && <CheckFirst scan={scan} />}
      {successCount === 0 && selectedIndices.length > 0 && <ImportButton scan={scan} />}
    </div>
  )
}

/**
 * The paragraph with the status role stays in place and only its content changes, which lets
 * screen readers announce both the progress and the result.
 */
function Status({ scan: { isScanning, status } }: { scan: ScreenshotScan }) {
  return (
    <p role="status" className="text-small font-medium">
      {isScanning ? (
        <span className="scan-busy">
          <span className="busy-ring" />
          <span>Reading visible gift details… You can remove the image to discard these results.</span>
        </span>
      ) : (
        status
      )}
    </p>
  )
}

/**
 * Stands beside the file button even before there is an image, so it can be read before anything
 * is chosen. The button holds only an icon and takes its name from aria-label.
 */
function PrivacyInformation() {
  return (
    <Popover>
      <PopoverTrigger asChild>
        <Button
          type="button"
          variant="ghost"
          size="icon"
          aria-label="Screenshot scanning privacy information"
        >
          <Info />
        </Button>
      </PopoverTrigger>
      <PopoverContent aria-label="Screenshot scanning privacy information">
        <p>
          Choose an image first, review it for addresses, order numbers and payment details, then select Scan
          image to send a temporary compressed copy to the AI image-processing service. Tovera does not save
          the original screenshot during scanning.
        </p>
        <a className="text-link" href="/privacy" target="_blank" rel="noreferrer">
          Privacy policy
        </a>
      </PopoverContent>
    </Popover>
  )
}

/**
 * Expects a count above 0, which the panel checks first: 1 gives "Gift saved!", 3 gives "3 gifts
 * saved!".
 */
function Success({ count }: { count: number }) {
  return (
    <div role="status" className="scan-success">
      <CircleCheck />
      <p className="text-tile scan-name">{count === 1 ? 'Gift saved!' : `${count} gifts saved!`}</p>
      <p>Your selected {count === 1 ? 'gift has' : 'gifts have'} been saved to your gift planner.</p>
    </div>
  )
}

/**
 * Works together with ImportButton, which the same flag keeps disabled: confirmChecked is the way
 * on from here, so that a save that may have worked isn't simply repeated.
 */
function CheckFirst({ scan }: { scan: ScreenshotScan }) {
  return (
    <div className="scan-check">
      <p>
        The last save could not be confirmed. Open your gift list and check whether the gift was added before
        retrying. Saving it twice could create a duplicate.
      </p>
      <Button type="button" variant="outline" disabled={scan.isStill} onClick={scan.confirmChecked}>
        I checked my gift list. Retry remaining gifts
      </Button>
    </div>
  )
}

function ImportButton({ scan }: { scan: ScreenshotScan }) {
  // verifyBeforeRetry locks the button in addition to disabled, so a doubtful save blocks the next
  // import until the flag is cleared. The panel renders this only with a product selected, so the
  // label "Use selected details" means exactly one.
  const { selectedIndices, isImporting, disabled, verifyBeforeRetry, importScanSelection } = scan
  return (
    <Button
      type="button"
      size="lg"
      busy={isImporting && 'Importing…'}
      disabled={disabled || verifyBeforeRetry}
      onClick={importScanSelection}
    >
      {selectedIndices.length > 1
        ? `Import ${selectedIndices.length} selected gifts`
        : 'Use selected details'}
    </Button>
  )
}
