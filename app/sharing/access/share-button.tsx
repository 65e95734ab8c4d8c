import { Share } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '~/app/ui/button'
import { OpenedBy } from '~/app/ui/overlays/opened-by'

/** Opens the `ShareSheet` of something. */
export const ShareButton = ({ children }: Pick<ComponentProps<typeof OpenedBy>, 'children'>) => (
  <OpenedBy
    trigger={
      <Button variant="outline">
        <Share />
        Share
      </Button>
    }
  >
    {children}
  </OpenedBy>
)
