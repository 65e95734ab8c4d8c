/*
 * Offers two other ways to add a gift, folded away in the form: scanning a screenshot and going to
 * a shop. The scan comes from useItemForm, which also saves what it finds, while the shop button
 * leaves the form for another route.
 */
import { useNavigate } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import { shownLater } from '~/app/ui/shown-later'
import { itemOccasion } from '../plans/item-occasion'
import type { ItemForm } from './use-item-form'

/**
 * The dynamic import keeps the scanning code in a module of its own, fetched when it is needed.
 */
const ScreenshotScanPanel = shownLater(
  async () => (await import('../scanning/screenshot-scan-panel')).ScreenshotScanPanel,
)

interface OtherSourcesProps {
  form: ItemForm
  options: { defaultRoomId?: string }
  onClose: () => void
}

/** Ways to a gift without typing it. */
export function OtherSources({ form, options, onClose }: OtherSourcesProps) {
  const { entries, isSaving, scan } = form
  const navigate = useNavigate()

  function goToShop() {
    // Exactly one chosen person goes along as the recipient. With none, or with two or more, the
    // default room is used, which may be undefined.
    const [only, ...others] = entries.roomIds
    const recipient = only && others.length === 0 ? only : options.defaultRoomId
    onClose()
    void navigate({
      to: '/quick-capture',
      search: { flow: 'shop', occasion: itemOccasion(entries), recipient },
    })
  }

  return (
    <div className="border-border border-t">
      <Disclosure later summary="Add from a screenshot or shop (optional)">
        <div className="grid grid-cols-1 gap-4">
          <ScreenshotScanPanel scan={scan} />
          <Button type="button" variant="outline" disabled={isSaving} onClick={goToShop}>
            Add from a shop
          </Button>
        </div>
      </Disclosure>
    </div>
  )
}
