/*
 * Offers Tovera for installing: a button that unfolds the steps for Apple devices and, if there is
 * a file to fetch, a download link for Android. The section does not check whether it belongs on
 * the page; canShowInstallSection answers that separately.
 */
import { Smartphone } from 'lucide-react'
import { useId, useState } from 'react'
import { Button } from '~/app/ui/button'
import { SiteSection } from '../site-parts'
import { androidDownload } from './android-app'
import './install-app-section.css'

export function InstallAppSection() {
  const [isOpen, setOpen] = useState(false)
  // Ties the button to the steps through aria-controls. The steps stay in the document while
  // hidden, so the id has an element to point to even when they are closed.
  const instructions = useId()
  // Null removes the Android button and also the line "Choose your device.", since one device
  // leaves no choice.
  const android = androidDownload()
  return (
    <SiteSection
      split
      data-marketing-section="install"
      titleId="install-title"
      icon={<Smartphone />}
      title="Install Tovera"
      lead={android ? 'Choose your device.' : undefined}
    >
      <div>
        <div className="install-devices">
          <Button
            variant="outline"
            aria-expanded={isOpen}
            aria-controls={instructions}
            onClick={() => setOpen(!isOpen)}
          >
            <b>Apple</b>
            <small>Add to Home Screen</small>
          </Button>
          {android && (
            <Button asChild variant="outline">
              <a href={android} download>
                <b>Android</b>
                <small>Download APK</small>
              </a>
            </Button>
          )}
        </div>
        <div id={instructions} hidden={!isOpen} className="install-steps">
          <h3>Install on iPhone or iPad</h3>
          <ol>
            <li>Open Tovera in Safari.</li>
            <li>Tap Share.</li>
            <li>Choose Add to Home Screen.</li>
            <li>Turn on Open as Web App, then tap Add.</li>
          </ol>
        </div>
      </div>
    </SiteSection>
  )
}
