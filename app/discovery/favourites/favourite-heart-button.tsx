import { Heart } from 'lucide-react'
import { withClass } from '~/app/ui/with-class'
import './favourite-heart-button.css'

interface FavouriteHeartButtonProps {
  saved: boolean
  disabled: boolean
  itemName: string
  onToggle: () => void
  className?: string
}

/** Keeps a product or an offer for later, or lets it go again. */
export const FavouriteHeartButton = ({
  saved,
  disabled,
  itemName,
  onToggle,
  ...props
}: FavouriteHeartButtonProps) => (
  <button
    type="button"
    data-favourite-heart
    aria-pressed={saved}
    aria-label={saved ? `Remove ${itemName} from favourites` : `Save ${itemName} to favourites`}
    title={saved ? 'Remove from favourites' : 'Add to favourites'}
    // Disabled for good, it would lose the focus.
    aria-disabled={disabled}
    onClick={() => disabled || onToggle()}
    {...withClass('favourite-heart', props)}
  >
    <Heart aria-hidden />
  </button>
)
