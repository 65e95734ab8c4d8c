/*
 * Draws a modal screen with a bow, a padlock, a heading and a card for whatever the caller puts
 * inside. The heading and the detail double as the accessible name and description of the dialog.
 */
import { Lock } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { Bow } from '~/app/ui/shapes/bow'
import './wrapped-screen.css'

interface WrappedScreenProps {
  role: 'dialog' | 'alertdialog'
  title: string
  detail: string
  children: ReactNode
}

/** The app as a parcel that is still wrapped, with one card on it. */
export function WrappedScreen({ role, title, detail, children }: WrappedScreenProps) {
  // Prefixes both element ids, so two of these screens on one page wouldn't point at each other's
  // text.
  const id = useId()
  const modal = {
    role,
    'aria-modal': true,
    'aria-labelledby': `${id}-title`,
    'aria-describedby': `${id}-detail`,
  }
  return (
    <div className="wrapped-screen" {...modal}>
      <Bow />
      <main>
        <header>
          <Lock />
          <h1 id={`${id}-title`} className="font-display text-planner">
            {title}
          </h1>
          <p id={`${id}-detail`}>{detail}</p>
        </header>
        <div className="wrapped-card">{children}</div>
      </main>
    </div>
  )
}
