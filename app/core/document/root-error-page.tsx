/*
 * Shows a message in place of a page that failed, and treats two kinds of error differently. A
 * LostCode isn't reported: its file is fetched until it can be had, and the page then tries again
 * by itself. Anything else goes to the console and to telemetry, and waits for a press of the
 * button.
 */
import { type ErrorComponentProps, useRouter } from '@tanstack/react-router'
import { useEffect, useEffectEvent } from 'react'
import { Button } from '~/app/ui/button'
import { keepTrying } from '~/app/ui/keep-trying'
import { fetchWhole, LostCode } from '../loading-code/lost-code'
import { reportClientError } from '../telemetry/client-errors'
import { MessagePage } from './message-page'

export function RootErrorPage({ error, reset }: ErrorComponentProps<unknown>) {
  const router = useRouter()
  const tryAgain = async () => {
    await router.invalidate()
    // Clears the error only once the routes have loaded again, or the page would be drawn from
    // what failed.
    reset()
  }
  const lost = error instanceof LostCode ? error.file : null
  useOnceThere(lost, tryAgain)
  useEffect(() => {
    if (error instanceof LostCode) return
    const failure = error instanceof Error ? error : new Error(String(error))
    console.error(failure)
    reportClientError(failure, { boundary: 'root_error_page' })
  }, [error])
  return (
    <MessagePage
      title="This page didn't load"
      text={
        lost
          ? 'Check your connection. The page opens by itself as soon as it can.'
          : 'Something went wrong on our end. You can try refreshing or head back home.'
      }
    >
      <Button onClick={tryAgain}>Try again</Button>
      <Button variant="ghost" asChild>
        <a href="/">Go home</a>
      </Button>
    </MessagePage>
  )
}

/** Goes on as soon as a lost part of the application can be had. */
function useOnceThere(file: string | null, goOn: () => void) {
  // Calls the newest goOn, though each render makes another, so the effect depends on the file
  // alone.
  const found = useEffectEvent(goOn)
  useEffect(() => {
    if (file)
      return keepTrying(
        () => fetchWhole(file),
        2_000,
        () => found(),
      )
  }, [file])
}
