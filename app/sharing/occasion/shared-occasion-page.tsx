import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { SharedPage } from '../shared-page'
import { sharedOccasionQuery } from './shared-occasion'
import { SharedOccasionView } from './shared-occasion-view'

/** An occasion of another household, for an account that its owner invited. */
export function SharedOccasionPage() {
  const { occasionId } = useParams({ from: '/shared-occasion/$occasionId' })
  const { isPermanent } = useAuth()
  const query = useQuery(sharedOccasionQuery(occasionId, isPermanent))
  return (
    <SharedPage
      shared="occasion"
      query={query}
      // Nobody types here: better nothing than what may have changed.
      answer={query.isError ? undefined : query.data}
      elsewhere={
        <Button asChild variant="outline">
          <Link to="/all-plans">My plans</Link>
        </Button>
      }
    >
      {(occasion) => <SharedOccasionView occasionId={occasionId} occasion={occasion} />}
    </SharedPage>
  )
}
