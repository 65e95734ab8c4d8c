/*
 * Answers unknown addresses with a message, except one path that starts a download instead.
 */
import { Link, useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'
import { Button } from '~/app/ui/button'
import { MessagePage } from './message-page'

export function NotFoundPage() {
  const { pathname } = useLocation()
  // This path is handled here, by comparing the exact pathname.
  if (pathname === '/android/download') return <AndroidDownload />
  return (
    <MessagePage
      code="404"
      title="Page not found"
      text="The page you're looking for doesn't exist or has been moved."
    >
      <Button asChild>
        <Link to="/">Go home</Link>
      </Button>
    </MessagePage>
  )
}

const androidApp = '/downloads/Tovera.apk'

function AndroidDownload() {
  // Runs once, after the message is drawn, and adds no history entry. The button below offers the
  // same file if nothing starts.
  useEffect(() => location.replace(androidApp), [])
  return (
    <MessagePage
      title="Starting Android download"
      text="Your Tovera Android app should start downloading shortly."
    >
      <Button asChild>
        <a href={androidApp}>Download Android app</a>
      </Button>
    </MessagePage>
  )
}
