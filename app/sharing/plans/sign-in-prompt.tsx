/*
 * Draws a page that asks its reader to sign in and links to the login page, with icon, title and
 * explanation given by the component that uses it.
 */
import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { SharedPageFrame } from '../shared-page-frame'

interface SignInPromptProps {
  icon: ReactNode
  title: string
  /**
   * Ends up inside a paragraph, so it should be text or inline elements.
   */
  children?: ReactNode
}

/** What others share belongs to a registered account. */
export function SignInPrompt({ icon, title, children }: SignInPromptProps) {
  return (
    <SharedPageFrame>
      <div className="grid justify-items-start gap-3">
        <span className="text-primary-deep">{icon}</span>
        <h1 className="font-display text-page">{title}</h1>
        {children && <p>{children}</p>}
        <Button asChild>
          <Link to="/login">Sign in</Link>
        </Button>
      </div>
    </SharedPageFrame>
  )
}
