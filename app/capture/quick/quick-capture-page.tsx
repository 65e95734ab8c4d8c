/*
 * Decides what a visit to quick capture shows. The visit's parameters and anything the phone app
 * kept become one share context, read once for each set of parameters. A share that could be an
 * event goes on to the share choice; otherwise the form opens once planning has loaded, and gives
 * way to the saved screen after a save.
 */
import { Navigate } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { cutText } from '~/app/core/text/cut-text'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { Loading } from '~/app/ui/page/loading'
import { readNativeShare } from '../shared-in/kept-shares'
import { getSafeSharedUrl, shouldOfferShareChoice } from '../shared-in/shared-link'
import { FullCapture } from './full-capture'
import { SavedScreen } from './saved-screen'
import { ShareCapture } from './share-capture'
import { type QuickCaptureParams, type ShareContext, shareContextOf } from './share-context'
import { useQuickCapture } from './use-quick-capture'
import './quick-capture.css'

/** Takes down a gift in the moment it is seen: shared from a shop, pasted, photographed or typed. */
export function QuickCapturePage({ params }: { params: QuickCaptureParams }) {
  // Another share is another gift, also while the page is open.
  return <Capture key={JSON.stringify(params)} params={params} />
}

function Capture({ params }: { params: QuickCaptureParams }) {
  // Read once: what the phone app handed over is gone as soon as the gift is saved.
  const [share] = useState(() => shareContextOf(params, readNativeShare(params.nativeShareKey)))
  // Stays above the early return, as React needs the same hooks in the same order on each render.
  // The share choice is checked before isLoading, so it doesn't wait for people to load.
  const planning = usePlanning()
  if (mayBeEvent(params, share)) return <ToShareChoice share={share} />
  return planning.isLoading ? (
    <Loading label="Loading your people" />
  ) : (
    <CaptureForm share={share} planning={planning} />
  )
}

function CaptureForm({ share, planning }: { share: ShareContext; planning: PlanningView }) {
  const capture = useQuickCapture(share, planning)
  const { saved, savedCount } = capture
  // Does nothing on the first visit, where savedCount is 0, nor while the saved screen shows.
  useEffect(() => {
    if (savedCount === 0 || saved) return
    // The next gift starts at the top.
    document.getElementById('main-content')?.focus()
    window.scrollTo(0, 0)
  }, [savedCount, saved])
  if (saved) return <SavedScreen {...saved} />
  const Layout = share.isShare ? ShareCapture : FullCapture
  // A new savedCount mounts the layout afresh, so state kept inside it doesn't reach the next
  // gift.
  return <Layout key={savedCount} capture={capture} />
}

/**
 * One shared address is no batch, two are. An occasion or a recipient in the parameters counts as
 * a sign of a gift.
 */
const mayBeEvent = (params: QuickCaptureParams, { source, phoneShare, link, rawText }: ShareContext) =>
  shouldOfferShareChoice({
    source,
    flow: params.flow,
    chosenGift: params.shareChoice === 'gift',
    hasImage: !!phoneShare?.streamUris?.length || !!phoneShare?.sharedImageUrl,
    isBatch: (phoneShare?.urls?.length ?? 0) > 1,
    explicitGiftContext: !!params.occasion || !!params.recipient,
    url: link ?? undefined,
    text: rawText,
  })

/**
 * Replaces the history entry, or going back would land here and be sent on again.
 */
function ToShareChoice({ share }: { share: ShareContext }) {
  const { rawTitle, rawText, link, nativeShareKey, source } = share
  return (
    <>
      <p role="status">Opening shared link…</p>
      <Navigate
        to="/share-choice"
        replace
        search={{
          title: cutText(rawTitle, 180),
          text: cutText(rawText, 2000),
          url: getSafeSharedUrl(link, rawText) ?? undefined,
          nativeShareKey,
          source,
        }}
      />
    </>
  )
}
