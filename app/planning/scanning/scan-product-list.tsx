/*
 * Draws the found products as a list of checkboxes, each with a photo, its details and a line
 * about the photo to be saved. ProductPhoto shows the best picture there is, while stateOf tells
 * whether it will be saved; both prefer an own photo to a catalogue image, and that to a crop.
 * Ticking calls toggle with the index, and scan holds the result.
 */
import { Check } from 'lucide-react'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { ChosenImage } from './chosen-image'
import { aboutProduct } from './scan-import'
import type { ScreenshotScan } from './use-screenshot-scan'

/** What was found, to be ticked. */
export function ScanProductList({ scan }: { scan: ScreenshotScan }) {
  const { products, selectedIndices, savedIndices, isStill, toggle } = scan
  return (
    <fieldset className="scan-part">
      <legend>Possible products (select one or more)</legend>
      <p>
        Tick the gifts you want. Check product names and prices, and avoid duplicates. Importing several gifts
        adds a separate entry for each product for the people you have chosen.
      </p>
      <ul className="scan-products">
        {products.map((product, index) => {
          // A saved product is shown ticked and locked, whether or not it is still in
          // selectedIndices.
          const isSaved = savedIndices.includes(index)
          // Null for products that are neither selected nor saved, which then show no such line.
          const state = stateOf(scan, index)
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes its order
            <li key={index}>
              <Checkbox
                covers
                aria-label={`${isSaved ? 'Already imported:' : 'Select'} ${product.name}`}
                checked={isSaved || selectedIndices.includes(index)}
                disabled={isStill || isSaved}
                onChange={() => toggle(index)}
              />
              <ProductPhoto scan={scan} index={index} />
              <div>
                <span className="scan-name">{product.name}</span>
                <span className="scan-about">{aboutProduct(product)}</span>
                {state && (
                  <span className="scan-state" data-good={state.isGood || undefined}>
                    {state.isGood && <Check />}
                    {state.text}
                  </span>
                )}
              </div>
            </li>
          )
        })}
      </ul>
    </fieldset>
  )
}

function ProductPhoto({ scan, index }: { scan: ScreenshotScan; index: number }) {
  const { name = '', catalogImageUrl } = scan.products[index] ?? {}
  const chosen = scan.manualPhotos.get(index)
  const crop = scan.batchCrops.get(index)
  if (chosen) return <ChosenImage file={chosen} alt={`Your chosen photograph for ${name}`} />
  if (catalogImageUrl)
    return <img src={catalogImageUrl} loading="lazy" alt={`Product photograph for ${name}`} />
  // A crop appears here before anybody approved it, so seeing it does not mean that it will be
  // saved. Without a crop nothing is drawn.
  return (
    crop && <ChosenImage file={crop} alt={`Proposed screenshot crop for ${name}; review before saving`} />
  )
}

/** Which photo will be saved with a product that is selected. */
function stateOf(scan: ScreenshotScan, index: number) {
  // The first check that fits wins, so the order matters: a saved product says "Saved" whatever
  // photos it has, and a chosen photo hides the state of the crop.
  const { products, selectedIndices, savedIndices, manualPhotos, batchCrops } = scan
  if (savedIndices.includes(index)) return { text: 'Saved', isGood: true }
  if (!selectedIndices.includes(index)) return null
  if (manualPhotos.has(index)) return { text: 'Your chosen photo will be saved', isGood: true }
  if (products[index]?.catalogImageUrl) return { text: 'Verified product photo included', isGood: true }
  // Past this check a crop exists, and the only question left is its approval.
  if (!batchCrops.has(index)) return { text: 'No photograph selected for this gift', isGood: false }
  // The single approval counts for one selected product; with two, each index has to be in
  // approvedCropIndices.
  const isOnly = selectedIndices.length === 1 && scan.singlePhotoApproved
  return isOnly || scan.approvedCropIndices.includes(index)
    ? { text: 'Screenshot photo selected to save', isGood: true }
    : { text: 'Screenshot photo available. Choose whether to save it below', isGood: false }
}
