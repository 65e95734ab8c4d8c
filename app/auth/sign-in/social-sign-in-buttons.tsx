/*
 * Offers a button for each configured provider and sends the browser to that provider's page. A
 * click asks the backend for an address, with a callback on this origin that carries the goal, and
 * then leaves the page. Each button keeps its own state: idle, opening or failed.
 */
import { useEffect, useState } from 'react'
import { signIns } from '~/app/core/backend/sign-in'
import { publicConfig } from '~/app/core/configuration/public-config'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { GoogleLogo, MicrosoftLogo } from './provider-logos'

interface SocialSignInButtonProps {
  provider: keyof typeof providers
  /** Where to go after signing in, already sanitised. */
  redirectTo: string
}

/**
 * A missing setting counts as no providers, which also hides the divider on the sign-in page.
 */
const offered = () => publicConfig().signInProviders ?? []

export const offersSocialSignIn = () => offered().length > 0

/** One for each provider that is set up. */
export function SocialSignInButtons({ redirectTo }: { redirectTo: string }) {
  return (
    <div className="grid gap-2">
      {offered().map((provider) => (
        <SocialSignInButton key={provider} provider={provider} redirectTo={redirectTo} />
      ))}
    </div>
  )
}

function SocialSignInButton({ provider, redirectTo }: SocialSignInButtonProps) {
  // What remains after name and logo goes into the request as it is. The key and the sent provider
  // can differ: `microsoft` is requested as `azure`, with the `email` scope.
  const { name, Logo, ...request } = providers[provider]
  const [{ opening, error }, setState] = useState<Opening>(idle)

  // Coming back from the provider shows the page as it was left.
  useEffect(() => {
    // A page restored from the browser's back-forward cache keeps its React state and doesn't
    // mount again, so only `pageshow` can clear an old label or error.
    const reset = () => setState(idle)
    addEventListener('pageshow', reset)
    return () => removeEventListener('pageshow', reset)
  }, [])

  async function open() {
    setState({ opening: true })
    // After 12 seconds the busy label gives way to an error. The request itself isn't cancelled.
    const late = setTimeout(
      () => setState({ error: `We couldn't open ${name} sign-in. Please try again.` }),
      12_000,
    )
    try {
      const address = await signIns.startProvider({ ...request, redirectTo: returnAddress(redirectTo) })
      // Thrown into the `catch` below, so an absent address is told like a failed request.
      if (!address) throw new Error('Missing OAuth URL')
      setState(idle)
      location.assign(address)
    } catch (failure) {
      console.error(`[auth] ${provider} sign-in failed`, failure)
      setState({ error: `We couldn't start ${name} sign-in just now. Please try again.` })
    } finally {
      clearTimeout(late)
    }
  }

  return (
    <div>
      <Button
        type="button"
        variant="outline"
        className="w-full"
        busy={opening && `Opening ${name}…`}
        onClick={open}
      >
        <Logo />
        Continue with {name}
      </Button>
      {error && <FieldError>{error}</FieldError>}
    </div>
  )
}

interface Opening {
  opening?: boolean
  error?: string
}

const idle: Opening = {}

const providers = {
  google: { name: 'Google', Logo: GoogleLogo, provider: 'google' },
  microsoft: { name: 'Microsoft', Logo: MicrosoftLogo, provider: 'azure', scopes: 'email' },
} as const

function returnAddress(redirectTo: string) {
  const address = new URL('/auth/callback', location.origin)
  // `/christmas` is left out as the default. With `/birthdays` the address ends in
  // `/auth/callback?redirect=%2Fbirthdays`.
  if (redirectTo !== '/christmas') address.searchParams.set('redirect', redirectTo)
  return address.href
}
