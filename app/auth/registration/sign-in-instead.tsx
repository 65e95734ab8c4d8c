import { Link } from '@tanstack/react-router'
import type { PostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { goalSearch } from '../go-on'

/** The way out of a registration page for people who have been here before. */
export function SignInInstead({ goal }: { goal?: PostAuthRedirect }) {
  return (
    <>
      Already have an account?{' '}
      <Link to="/login" search={goal && goalSearch(goal)} className="text-link">
        Sign in
      </Link>
    </>
  )
}
