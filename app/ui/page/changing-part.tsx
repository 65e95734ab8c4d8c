import type { ReactNode } from 'react'
import { useFocusGoesOn } from './use-focus-goes-on'

interface ChangingPartProps {
  /** What stands here now; its content gives way to another when this changes. */
  shows: string
  children: ReactNode
}

/** Takes the focus along to what comes next, since the button that was pressed is gone. */
export function ChangingPart({ shows, children }: ChangingPartProps) {
  return <div {...useFocusGoesOn<HTMLDivElement>(shows)}>{children}</div>
}
