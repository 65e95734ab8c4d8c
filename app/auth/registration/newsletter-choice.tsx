import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Checkbox } from '~/app/ui/choices/checkbox'

interface NewsletterChoiceProps {
  heading: string
  label: string
  /** What it means to agree. The privacy policy is named after it. */
  note: ReactNode
  defaultChecked?: boolean
  disabled?: boolean
}

/** The box `newsletter` of a registration form. */
export function NewsletterChoice({ heading, label, note, ...box }: NewsletterChoiceProps) {
  return (
    <fieldset className="grid gap-1 border-y border-border py-3">
      <legend className="sr-only">Newsletter subscription</legend>
      <p className="font-bold">{heading}</p>
      <Checkbox name="newsletter" {...box}>
        {label}
      </Checkbox>
      <p className="text-support text-muted-foreground">
        {note} See our{' '}
        <Link to="/privacy" className="text-link">
          Privacy Policy
        </Link>
        .
      </p>
    </fieldset>
  )
}
