import { type ErrorComponentProps, useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'
import { Button } from '~/app/ui/button'
import { reportClientError } from '../telemetry/client-errors'
import { MessagePage } from './message-page'

export function RootErrorPage({ error, reset }: ErrorComponentProps<unknown>) {
  const router = useRouter()
  useEffect(() => {
    const failure = error instanceof Error ? error : new Error(String(error))
    console.error(failure)
    reportClientError(failure, { boundary: 'root_error_page' })
  }, [error])
  const tryAgain = async () => {
    await router.invalidate()
    reset()
  }
  return (
    <MessagePage
      title="This page didn't load"
      text="Something went wrong on our end. You can try refreshing or head back home."
    >
      <Button onClick={tryAgain}>Try again</Button>
      <Button variant="ghost" asChild>
        <a href="/">Go home</a>
      </Button>
    </MessagePage>
  )
}
