/*
 * Presents the Android app: what sharing to it does, how to install it, and that the browser still
 * works without it. The page is static but for the install section, which asks androidDownload for
 * an address and offers a button only if there is one. The headings and leads are handed to
 * SiteSection, which needs a titleId for each, and these ids must differ within the page.
 */
import { Link } from '@tanstack/react-router'
import { ArrowLeft, Check, Download, Share2, Smartphone } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { Bow } from '~/app/ui/shapes/bow'
import { androidDownload } from '../install/android-app'
import { SiteSection } from '../site-parts'
import { ShareToTovera } from './share-to-tovera'
import './android-page.css'

/**
 * The main element can be given focus by a skip link or by script, while its tabIndex of -1 keeps
 * it out of the Tab order. Its id is the target for such a link, so the two belong together.
 */
export function AndroidPage() {
  return (
    <main id="main-content" tabIndex={-1} className="android-page">
      <div className="parcel paper-hero">
        <div className="paper-hero-bar">
          <Link to="/">
            <ArrowLeft />
            Home
          </Link>
        </div>
        <Bow />
        <div className="paper-hero-text">
          <p className="site-eyebrow">
            <Smartphone />
            Tovera for Android
          </p>
          <h1 className="font-display">Share a gift idea without copying and pasting it first.</h1>
          <p className="paper-hero-lead">
            The installed Android app can appear in Android's Share menu. Share a supported product link, text
            or image to Tovera, then review it before it is saved to your planning.
          </p>
        </div>
        <ShareToTovera />
      </div>
      <SiteSection
        split
        titleId="android-sharing"
        icon={<Share2 />}
        title="How Android sharing works"
        lead="Once the app is installed and you are signed in, use Share from a supported browser or app and choose Tovera."
      >
        <ul className="site-ticks">
          {points.map((point) => (
            <li key={point}>
              <Check />
              {point}
            </li>
          ))}
        </ul>
      </SiteSection>
      <AndroidInstall />
      <SiteSection
        split
        titleId="android-browser"
        title="You can still use Tovera in your browser."
        lead="The Android app adds sharing from other apps. You can still plan gifts in your browser."
      >
        <div>
          <Button asChild variant="outline">
            <Link to="/">Back to Tovera</Link>
          </Button>
        </div>
      </SiteSection>
    </main>
  )
}

/**
 * Keeps the section in place whether or not there is a download, so the page has the same outline
 * in both cases.
 */
function AndroidInstall() {
  const download = androidDownload()
  // Shared by both returns below, so that the heading, icon and id stay the same and only the lead
  // and the button depend on the download.
  const about = {
    split: true,
    titleId: 'android-install',
    icon: <Download />,
    title: 'Install the Android APK',
  }
  // Without an address there is no link at all, where a button with an empty href would lead
  // nowhere useful.
  if (!download) return <SiteSection {...about} lead="The app can't be downloaded here yet." />
  return (
    <SiteSection
      {...about}
      lead="Use the download below for the latest signed Android build served directly by Tovera."
    >
      <div>
        <Button asChild size="lg" className="w-full">
          <a href={download} download>
            <Download />
            Download Android APK
          </a>
        </Button>
        <p className="site-note">Download the app directly from Tovera.</p>
      </div>
    </SiteSection>
  )
}

/**
 * Each text is also the key of its list item, so no two may be the same. The list stands below the
 * component that reads it, which works because it is read on render, after the module has loaded.
 */
const points = [
  'Product links and shared text can open gift capture.',
  'Images and multiple links can open the gift import screen.',
  'Nothing is added until you review the shared details.',
  'Your current Christmas or birthday list is kept where possible.',
]
