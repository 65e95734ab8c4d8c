import { type ReactNode, useEffect, useRef } from 'react'

interface ChangingPartProps {
  /** What stands here now; its content gives way to another when this changes. */
  shows: string
  children: ReactNode
}

/** Takes the focus along to the new heading, since the button that was pressed is gone. */
export function ChangingPart({ shows, children }: ChangingPartProps) {
  const part = useRef<HTMLDivElement>(null)
  const shown = useRef(shows)
  useEffect(() => {
    if (shown.current === shows) return
    shown.current = shows
    const heading = part.current?.querySelector('h2')
    heading?.setAttribute('tabindex', '-1')
    heading?.focus()
  }, [shows])
  return <div ref={part}>{children}</div>
}
