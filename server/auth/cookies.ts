import { cookieName } from '~/app/core/backend/key-cookie'
import { addressIn } from '~/app/core/navigation/web-address'

/** As long as browsers allow. */
export const cookieDays = 400

const rules = {
  /** Half of a sign-in's key, out of reach of scripts. */
  '': 'HttpOnly; SameSite=Lax',
  /** The other half: our pages read it and send it in a header that no other site can send. */
  '-key': 'SameSite=Strict',
  /** By which a browser is known again after signing out. */
  '-device': 'HttpOnly; SameSite=Lax',
  /** Both halves of a guest's key, while somebody with an account uses their device. */
  '-guest': 'HttpOnly; SameSite=Lax',
}
type Kind = keyof typeof rules

/** Sets cookies in the browser that asked; an empty value removes one. */
export function withCookies(response: Response, request: Request, values: Partial<Record<Kind, string>>) {
  // The page's own address tells whether it came over https, also behind a proxy that ends the encryption.
  const page = addressIn(request.headers.get('origin') ?? '') ?? new URL(request.url)
  const secure = page.protocol === 'https:' ? '; Secure' : ''
  for (const [kind, value] of Object.entries(values) as [Kind, string][]) {
    const seconds = value ? cookieDays * 86_400 : 0
    const cookie = `${cookieName(kind, page)}=${value}; Path=/; ${rules[kind]}; Max-Age=${seconds}${secure}`
    response.headers.append('set-cookie', cookie)
  }
  return response
}

/** The cookies of one kind. Browsers also send those of other copies of Tovera on the same machine. */
export function cookiesOf({ headers }: Request, kind: Kind) {
  const name = new RegExp(`(?:^|; )(?:__Host-tovera${kind}|tovera${kind}-\\d+)=([\\w.-]+)`, 'g')
  return [...(headers.get('cookie') ?? '').matchAll(name)].map((match) => match[1] ?? '')
}
