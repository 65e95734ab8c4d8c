import { ExternalLink } from 'lucide-react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { Button } from '~/app/ui/button'

/** The way to where a gift is sold, if its link is safe to open. */
export function VisitShop({ link }: { link: string | null }) {
  const address = safeExternalUrl(link)
  if (!address) return null
  return (
    <Button asChild variant="outline">
      <a href={address} target="_blank" rel="noopener noreferrer">
        Visit shop
        <ExternalLink />
      </a>
    </Button>
  )
}
