/*
 * Lays out a code, title, text and actions, and chooses the surroundings by the matched routes.
 */
import { useMatches } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { needSignIn } from '../routes/page-facts'
import { PlainPage } from './plain-page'

interface MessagePageProps {
  /** Stands above the title. */
  code?: string
  title: string
  text: string
  /** What to do next. */
  children: ReactNode
}

/** A page with nothing but a message. */
export function MessagePage({ code, title, text, children }: MessagePageProps) {
  // The select function turns the matches into one answer, so the component renders again only
  // when that changes.
  const isInFrame = useMatches({ select: needSignIn })
  const message = (
    <div className="py-12">
      {code && <p className="font-display text-page text-primary-deep">{code}</p>}
      <h1 className="font-display text-page">{title}</h1>
      <p className="mt-2 mb-6 max-w-md text-muted-foreground">{text}</p>
      <div className="flex flex-wrap gap-3">{children}</div>
    </div>
  )
  // Pages that need sign-in get the bare message; others are wrapped in a plain page of their own.
  return isInFrame ? message : <PlainPage>{message}</PlainPage>
}
