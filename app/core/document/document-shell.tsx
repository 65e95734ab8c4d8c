/*
 * Draws the html element around the page and puts the inline scripts into its head, ahead of the
 * application's own at the end of the body. Facts about the matched page become data attributes on
 * the root, where scripts and styles can read them without React.
 */
import { HeadContent, Scripts, useLocation, useMatches, useRouter } from '@tanstack/react-router'
import { type ReactNode, useState } from 'react'
import { earlyPage } from '../loading-code/early-page'
import { needSignIn, tellablePath, usePage } from '../routes/page-facts'
import { WebAnalyticsLoader } from '../web-analytics/web-analytics-loader'
import { AffiliateScript } from './affiliate-script'
import { configurationScript } from './configuration-script'
import { coverLockedPage } from './cover-locked-page'
import { fontsInTurn } from './fonts-in-turn'

/** The document around every page. */
export function DocumentShell({ children }: { children: ReactNode }) {
  const router = useRouter()
  const nonce = router.options.ssr?.nonce
  const path = useLocation({ select: ({ pathname }) => tellablePath(router, pathname) })
  const { address, gifts } = usePage()
  // Where this is false, the attribute is given undefined below and left out; React would write
  // false as the text "false".
  const isSignedIn = useMatches({ select: needSignIn })
  // State keeps the text of the first render. The semicolons matter: the second script opens with
  // a bracket, which would otherwise call the result of the first. The settings come first so that
  // later code finds them.
  const [configuration] = useState(() => ({
    __html: `${configurationScript()};${coverLockedPage};${earlyPage};${fontsInTurn}`,
  }))
  return (
    <html
      lang="en-GB"
      dir="ltr"
      // For code that runs before the application, or without it.
      data-path={path}
      data-public-path={address === 'public' ? path : undefined}
      data-signed-in={isSignedIn || undefined}
      data-gifts={gifts}
      suppressHydrationWarning
    >
      <head>
        <HeadContent />
        {/* biome-ignore lint/security/noDangerouslySetInnerHtml: our own script and settings, escaped */}
        <script nonce={nonce} dangerouslySetInnerHTML={configuration} suppressHydrationWarning />
        <WebAnalyticsLoader nonce={nonce} />
      </head>
      <body className="tov-boutique">
        {children}
        <Scripts />
        <AffiliateScript />
      </body>
    </html>
  )
}
