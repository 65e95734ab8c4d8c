/*
 * Offers the share button for an occasion and connects it to the sheet, whose code is imported
 * separately from this button.
 */
import { useAuth } from '~/app/auth/use-auth'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { ShareButton } from '../access/share-button'
import type { OccasionShareSheetProps } from './occasion-share-sheet'

const OccasionShareSheet = openedLater(
  async () => (await import('./occasion-share-sheet')).OccasionShareSheet,
)

type ShareOccasionProps = Pick<OccasionShareSheetProps, 'occasionId' | 'occasionName'>

/** Only whoever has an account can share. */
export function ShareOccasion(occasion: ShareOccasionProps) {
  const { loading, isPermanent } = useAuth()
  // Nothing is drawn while the account is still loading, so guests do not see a button that then
  // vanishes.
  if (loading || !isPermanent) return null
  return <ShareButton>{(state) => <OccasionShareSheet {...state} {...occasion} />}</ShareButton>
}
