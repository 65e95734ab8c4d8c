/*
 * Lays out the Account tab, from who is signed in down to leaving. SettingsPage passes in the view
 * and the owner flag: the view's kind decides whether signing out and deleting are offered, and
 * isOwner adds one row. The link rows are data, turned into SettingLinks by one helper.
 * Contribution and SignOutButton fetch what they need themselves.
 */
import { useQueryClient } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { ArrowUpRight, LogOut } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { signOut } from '~/app/auth/sign-out'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { publicConfig } from '~/app/core/configuration/public-config'
import { Button } from '~/app/ui/button'
import { Section } from '~/app/ui/page/section'
import { SettingLink, SettingRows } from '~/app/ui/page/setting-row'
import { ConnectedApps } from '../connected-apps/connected-apps'
import type { describeAccountView } from './account-view'
import { CalmViewToggle } from './calm-view-toggle'
import { Identity } from './identity'
import { NewsletterPreference } from './newsletter-preference'
import { ShareAppButton } from './share-app-button'

/**
 * With as const each path keeps its exact value in the type instead of becoming any string, which
 * typed routes rely on.
 */
const settings = [
  {
    to: '/notification-settings',
    title: 'Smart notifications',
    detail: 'Phone reminders and planning nudges.',
  },
  {
    to: '/privacy-lock',
    title: 'PIN & biometric lock',
    detail: 'Extra local protection in the installed Android app.',
  },
] as const

const help = [
  {
    to: '/faq',
    title: 'Frequently asked questions',
    detail: 'Quick answers about lists, budgets and sharing.',
  },
  { to: '/support', title: 'Support', detail: 'Get help with your account, planning or the app.' },
] as const

/**
 * These rows have no detail; the helper spreads whatever a row has, so they need no case of their
 * own.
 */
const privacy = [
  { to: '/settings-export-my-data', title: 'Export my data' },
  { to: '/privacy', title: 'Privacy Policy' },
  { to: '/data-use', title: 'Data Use Notice' },
  { to: '/delete-account-info', title: 'Delete account & data' },
  { to: '/terms', title: 'Terms of Use' },
] as const

interface AccountTabProps {
  /**
   * Taken from the function itself, so both shapes follow any change made there. Only the
   * permanent one has an email.
   */
  view: ReturnType<typeof describeAccountView>
  isOwner: boolean
}

export function AccountTab({ view, isOwner }: AccountTabProps) {
  // Read from the user and not from the view, whose email may be the words 'Email unavailable' and
  // is absent for a guest. Those words would otherwise land in the newsletter form as an address.
  // Here a missing address becomes ''.
  const email = useSignedInUser().email?.trim() ?? ''
  // The path is the key, so it may occur once in a list.
  const links = (rows: typeof settings | typeof help | typeof privacy) =>
    rows.map((row) => <SettingLink key={row.to} {...row} />)
  const isPermanent = view.kind === 'permanent'
  // NewsletterPreference has the address as its key: when the address changes it is mounted anew,
  // and its status and message start over instead of describing the former address.
  return (
    <>
      <Identity view={view} />
      <Section title="Settings">
        <p className="helper-line mt-0 mb-heading">Preferences for how Tovera works for you.</p>
        <SettingRows>
          <CalmViewToggle />
          {links(settings)}
        </SettingRows>
      </Section>
      <ConnectedApps />
      <LinkSection title="Help">{links(help)}</LinkSection>
      <NewsletterPreference key={email} email={email} isPermanent={isPermanent} />
      <div className="account-asides">
        <Aside eyebrow="Tell someone" title="Share Tovera" action={<ShareAppButton />}>
          Send the public Tovera homepage to somebody who might find it useful. This never shares your lists,
          people, gifts or account details.
        </Aside>
        <Contribution />
      </div>
      <LinkSection title="Privacy & data">
        {isOwner && <SettingLink to="/privacy-operations" title="Owner privacy requests" />}
        {links(privacy)}
      </LinkSection>
      {isPermanent && <SignOutButton />}
      {isPermanent && (
        <section>
          <h2 className="text-gift font-bold">Delete account</h2>
          <p className="text-small text-muted-foreground">
            Permanently remove your account and planning spaces owned by it.
          </p>
          <Link to="/delete-account" className="text-link inline-block text-destructive">
            Delete my account
          </Link>
        </section>
      )}
    </>
  )
}

/**
 * Takes nodes and not a list of rows, so that the privacy section can put the owner's row before
 * the others.
 */
const LinkSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <Section title={title}>
    <SettingRows>{children}</SettingRows>
  </Section>
)

interface AsideProps {
  eyebrow: string
  title: string
  /**
   * Drawn below the text. It can be more than a button: Contribution adds a note on payment.
   */
  action: ReactNode
  children: ReactNode
}

const Aside = ({ eyebrow, title, action, children }: AsideProps) => (
  <section>
    <p>{eyebrow}</p>
    <h2 className="text-gift font-bold">{title}</h2>
    <p>{children}</p>
    {action}
  </section>
)

function Contribution() {
  const { contributionUrl } = publicConfig()
  // Without a configured address the whole card is left out, as its button would lead nowhere.
  if (!contributionUrl) return null
  // The label replaces the visible words for screen readers, so it has to name the new tab itself.
  const action = (
    <>
      <Button asChild variant="outline">
        <a
          href={contributionUrl}
          target="_blank"
          rel="noopener noreferrer"
          aria-label="Support Tovera through Revolut (opens in a new tab)"
        >
          Support Tovera
          <ArrowUpRight />
        </a>
      </Button>
      <p className="mt-2">
        Payment is handled by Revolut. Tovera does not receive or store your payment details.
      </p>
    </>
  )
  return (
    <Aside eyebrow="Keep it free" title="Support Tovera" action={action}>
      Tovera is free to use. If you'd like to support its development, you can make an optional contribution
      through Revolut. Supporting is completely optional and doesn't unlock or change any app features.
    </Aside>
  )
}

function SignOutButton() {
  // Hooks cannot be called in a click handler, so the id and the query client are read during
  // render and handed to signOut.
  const { id: userId } = useSignedInUser()
  const queryClient = useQueryClient()
  const [isLeaving, setLeaving] = useState(false)
  const leave = () => {
    // Disables the button at the first press, so that a second one does not start signOut again.
    setLeaving(true)
    void signOut({ userId, queryClient })
  }
  return (
    <Button variant="outline" size="lg" className="w-full" disabled={isLeaving} onClick={leave}>
      <LogOut />
      Sign out
    </Button>
  )
}
