import { useLocation, useNavigate } from '@tanstack/react-router'
import { type PostAuthRedirect, sanitisePostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { pageAfterSignIn } from './sign-in/way-back'

/** Where the page's address says to go on to after signing in. */
export const useGoal = () =>
  useLocation({
    select: ({ searchStr }) => sanitisePostAuthRedirect(new URLSearchParams(searchStr).get('redirect')),
  })

/** What a link to another sign-in page carries, so that the way on isn't lost. */
export const goalSearch = ({ href }: Pick<PostAuthRedirect, 'href'>) =>
  href === '/christmas' ? {} : { redirect: href }

/** Goes on; Back then doesn't lead to the sign-in page again. */
export function useGoOn() {
  const navigate = useNavigate()
  return (goal: PostAuthRedirect) => {
    const page = pageAfterSignIn(goal.href)
    return goal.kind === 'route' && goal.to === page
      ? navigate({ to: goal.to, replace: true })
      : location.replace(page)
  }
}
