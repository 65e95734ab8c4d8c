/*
 * Shows who has access to something shared, one row for each person or link, and lets the owner
 * end it. A row's button opens a question first, and nothing ends before that is confirmed. Two
 * small notices stand in for the list while it loads or when it can't be loaded. No state is kept
 * here: whoever renders a row says whether its access is being ended.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import type { ComponentProps, ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { EmailAddress } from '~/app/ui/email-address'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SettingText } from '~/app/ui/page/setting-row'
import '../households/member-row.css'

export const CheckingAccess = ({ children }: { children: string }) => (
  <p role="status" className="flex items-center gap-3 py-4">
    <span className="busy-ring text-primary" />
    {children}
  </p>
)

/** Says that nothing is known of who has access just now. */
export const AccessUnknown = ({ isFetching, refetch }: Pick<UseQueryResult, 'isFetching' | 'refetch'>) => (
  <div role="alert" className="mt-3 grid justify-items-start gap-2">
    <p>Current sharing access couldn't load. No access has been changed.</p>
    <Button variant="outline" busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
      Try again
    </Button>
  </div>
)

/**
 * `isEnding` swaps the icon for a spinner but doesn't block the button; pass `disabled` as well
 * for that. Without children the button is a bare icon and needs an `aria-label`.
 */
interface EndAccessButtonProps extends ComponentProps<typeof Button> {
  icon: ReactNode
  isEnding: boolean
}

/** Opens the question whether to end the access or the link in its row. */
export const EndAccessButton = ({ icon, isEnding, children, ...props }: EndAccessButtonProps) => (
  <Button
    variant="ghost"
    size={children ? 'default' : 'icon'}
    className={`${children ? '-mr-4' : '-mr-3'} text-muted-foreground`}
    aria-busy={isEnding || undefined}
    {...props}
  >
    {isEnding ? <span className="busy-ring" /> : icon}
    {children}
  </Button>
)

interface AccessRowProps {
  /** Who has access, or what gives it. */
  title: string
  detail: string
  /** How it ends, and the question before. */
  end: Pick<EndAccessButtonProps, 'icon' | 'isEnding' | 'disabled' | 'aria-label'> & { label: string }
  question: { title: string; description: string; confirmLabel: string }
  onEnd: () => void
}

/**
 * Renders a list item, so it belongs inside a list. `label` is split off because it becomes the
 * button's visible text, while the rest of `end` goes to the button as props. `onEnd` is called on
 * confirmation, not on the first click.
 */
export const AccessRow = ({ title, detail, end: { label, ...end }, question, onEnd }: AccessRowProps) => (
  <li className="member-row">
    <SettingText title={<EmailAddress>{title}</EmailAddress>} detail={detail} />
    <ConfirmDestructiveAction
      trigger={<EndAccessButton {...end}>{label}</EndAccessButton>}
      {...question}
      onConfirm={onEnd}
    />
  </li>
)
