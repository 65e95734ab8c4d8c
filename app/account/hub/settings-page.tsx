/*
 * Builds the Account page from two tabs. The user is read here and turned into a view, which names
 * the page and goes on to the Account tab with the owner flag. The Features tab needs neither.
 */
import { LayoutGrid, Settings } from 'lucide-react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { PageTitle } from '~/app/ui/page/page-title'
import { SectionTabs } from '~/app/ui/page/section-tabs'
import { shownLater } from '~/app/ui/shown-later'
import { useIsServiceOwner } from '../notifications/use-is-service-owner'
import { AccountTab } from './account-tab'
import { describeAccountView } from './account-view'
import './account-hub.css'

/**
 * The dynamic import lets the tab's code load apart from this page. Keep it outside the component:
 * made during a render, it would be a new component each time and lose its state.
 */
const AccountFeaturesTab = shownLater(async () => (await import('./account-features-tab')).AccountFeaturesTab)

/** Where everything about the account and every tool is found. */
export function SettingsPage() {
  const user = useSignedInUser()
  const view = describeAccountView(user)
  // Hooks have to run on every render, so a guest is not skipped but asked about as undefined.
  const isOwner = useIsServiceOwner(view.kind === 'permanent' ? user.id : undefined)
  return (
    <>
      <PageTitle eyebrow="✧ YOUR GIFTING SPACE ✧" title={view.title}>
        Your settings, features and helpful tools, all in one place.
      </PageTitle>
      <SectionTabs
        label="Account sections"
        tabs={[
          {
            value: 'account',
            label: (
              <>
                <Settings />
                Account
              </>
            ),
            content: <AccountTab view={view} isOwner={isOwner} />,
          },
          {
            value: 'features',
            label: (
              <>
                <LayoutGrid />
                Features
              </>
            ),
            content: <AccountFeaturesTab />,
          },
        ]}
      />
    </>
  )
}
