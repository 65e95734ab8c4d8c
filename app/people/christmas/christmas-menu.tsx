import { Menu } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'

const ChristmasMenuItems = openedLater(
  async () => (await import('./christmas-menu-items')).ChristmasMenuItems,
)

export function ChristmasMenu({ year }: { year: number }) {
  const [isPressed, setPressed] = useState(false)
  const trigger = (
    <Button
      variant="ghost"
      size="icon"
      aria-label="Open Christmas menu"
      aria-haspopup="menu"
      onClick={() => setPressed(true)}
    >
      <Menu />
    </Button>
  )
  return <ChristmasMenuItems year={year} open={isPressed} onOpenChange={setPressed} trigger={trigger} />
}
