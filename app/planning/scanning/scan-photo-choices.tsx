/*
 * Shows the photo part of an import: a file button for each selected product, then the crops from
 * the screenshot. With several products each crop gets a checkbox; with one, its details appear
 * with a single approval. The choices live in scan and are changed through its methods, so these
 * components keep no state of their own.
 */
import { ImagePlus, X } from 'lucide-react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { FileButton } from '~/app/ui/fields/file-button'
import { GIFT_PHOTO_ACCEPT } from '../photos/photo-file'
import { ChosenImage } from './chosen-image'
import type { ScreenshotScan } from './use-screenshot-scan'

/** Which photos the selected products take along: none is saved unless somebody said so. */
export function ScanPhotoChoices({ scan }: { scan: ScreenshotScan }) {
  // Sorted as a copy, so the rows follow the list of products while scan keeps its own array as it
  // was.
  const selected = scan.selectedIndices.toSorted((one, other) => one - other)
  // Products with a catalogue image or without a crop fall out here, so the section with the crops
  // may be missing although several products are selected.
  const cropped = selected.filter((index) => cropOf(scan, index))
  // Index 0 is a real product, so this is compared with undefined below instead of being tested
  // for truth.
  const [only] = selected
  const saved = scan.savedIndices.length
  return (
    <>
      <section className="scan-part">
        <h3>Product photographs (optional)</h3>
        <p>
          Choose a product-only image for each selected gift if the suggested photo is missing or incorrect.
          Only photos you choose here are uploaded with your gift. Check that photos contain no order numbers
          or personal details.
        </p>
        {selected.map((index) => (
          <OwnPhoto key={index} scan={scan} index={index} />
        ))}
      </section>
      {selected.length > 1 && cropped.length > 0 && (
        <section className="scan-part">
          <h3>Choose which product photos to save</h3>
          <p>
            Screenshot photos are not saved unless you tick them below. Check every crop contains only a
            product, not addresses, payment details or order information. Verified catalogue photos are
            included automatically.
          </p>
          {cropped.map((index) => (
            <CropChoice key={index} scan={scan} index={index} />
          ))}
        </section>
      )}
      {selected.length === 1 && only !== undefined && <OnlyProduct scan={scan} index={only} />}
      <div className="scan-part">
        <p role="status" className="scan-count">
          {countOf(selected.length, 'gift')} selected for import.{saved > 0 && ` ${saved} already saved.`}
        </p>
        <p>
          Only the photos you approved, or verified catalogue photos, will be saved. You can add a missing
          photo to a gift later.
        </p>
      </div>
    </>
  )
}

/**
 * The index is the product's place in scan.products and also the key to its own photo, its crop
 * and its approval.
 */
interface ProductProps {
  scan: ScreenshotScan
  index: number
}

const nameOf = ({ scan, index }: ProductProps) => scan.products[index]?.name ?? ''

/**
 * A catalogue image hides the crop, since buildScanImportBatch would not save that crop even if it
 * were approved.
 */
const cropOf = (scan: ScreenshotScan, index: number) =>
  scan.products[index]?.catalogImageUrl ? undefined : scan.batchCrops.get(index)

function OwnPhoto(props: ProductProps) {
  const { scan, index } = props
  const name = nameOf(props)
  const photo = scan.manualPhotos.get(index)
  // Without a photo there is a button to choose one. With a photo there is its preview and a
  // button that takes it back by passing null to choosePhoto.
  if (!photo) {
    return (
      <FileButton
        accept={GIFT_PHOTO_ACCEPT}
        disabled={scan.isStill}
        onChoose={(file) => scan.choosePhoto(index, file)}
      >
        <ImagePlus />
        Choose photo for {name}
      </FileButton>
    )
  }
  return (
    <div className="scan-photo">
      <ChosenImage file={photo} alt={`Selected photo to save with ${name}`} />
      <span className="min-w-0 flex-1 truncate">{photo.name}</span>
      <Button
        type="button"
        variant="ghost"
        size="icon"
        aria-label={`Remove chosen product photo for ${name}`}
        disabled={scan.isStill}
        onClick={() => scan.choosePhoto(index, null)}
      >
        <X />
      </Button>
    </div>
  )
}

/**
 * Looks at approvedCropIndices alone, as the single approval counts only while one product is to
 * be saved. approveCrop gets just the index, for ticking and unticking alike.
 */
function CropChoice(props: ProductProps) {
  const { scan, index } = props
  const name = nameOf(props)
  const crop = cropOf(scan, index)
  return (
    <Checkbox
      checked={scan.approvedCropIndices.includes(index)}
      disabled={scan.isStill}
      onChange={() => scan.approveCrop(index)}
    >
      {crop && <ChosenImage file={crop} alt={`Isolated product photo preview for ${name}`} />}
      Save photo for {name}
    </Checkbox>
  )
}

/**
 * Either kind of approval ticks the box, which matches what buildScanImportBatch accepts for a
 * single product. So a crop approved among several still shows as ticked here, as long as its
 * index is in approvedCropIndices.
 */
function OnlyProduct({ scan, index }: ProductProps) {
  const { description, purchaseDate, catalogImageUrl } = scan.products[index] ?? {}
  const crop = cropOf(scan, index)
  return (
    <div className="scan-part">
      {description && <p>{description}</p>}
      {purchaseDate && <p>Possible purchase date: {purchaseDate}</p>}
      {crop && (
        <Checkbox
          checked={scan.singlePhotoApproved || scan.approvedCropIndices.includes(index)}
          disabled={scan.isStill}
          onChange={({ target }) => scan.approveSingleCrop(index, target.checked)}
        >
          <ChosenImage
            file={crop}
            alt="Proposed cropped product photograph. Check this image before including it"
          />
          Save this product photo with the gift (check it contains no personal information)
        </Checkbox>
      )}
      {!crop && !catalogImageUrl && (
        <p>
          No isolated product photo available yet. If one appears, you can choose to save it, or add a photo
          after importing the gift.
        </p>
      )}
    </div>
  )
}
