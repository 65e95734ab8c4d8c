/*
 * Shows the apps that can reach the user's plans, and lets each be cut off. The list comes from a
 * query that runs only where the configuration turns connected apps on. Each row ends its own
 * app's access and then has the shared list fetched again, so a row disappears because the server
 * no longer reports it and not because the row removes itself.
 */
import { useQuery } from '@tanstack/react-query'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { publicConfig } from '~/app/core/configuration/public-config'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { Button } from '~/app/ui/button'
import { LoadError } from '~/app/ui/notices/load-error'
import { toast } from '~/app/ui/notices/toast'
import { Section } from '~/app/ui/page/section'
import { SettingRows, SettingText } from '~/app/ui/page/setting-row'
import { useOnce } from '~/app/ui/use-once'

/** The applications that somebody let into their plans, each with the way to end that. */
export function ConnectedApps() {
  // Part of the query key, so the lists of two accounts on one device stay apart in the cache.
  const { id: userId } = useSignedInUser()
  const { data, isLoadingError, isFetching, refetch } = useQuery({
    queryKey: ['connected-apps', userId],
    enabled: publicConfig().connectsApps === true,
    queryFn: async () => (await import('./connected-apps.functions')).listConnectedApps(),
  })
  // Nothing appears while the list is loading, switched off or empty. isLoadingError is true only
  // when the first load failed; a failed later fetch leaves the known list on the page.
  if (!isLoadingError && !data?.length) return null
  return (
    <Section title="Connected apps">
      {isLoadingError && (
        <LoadError title="Your connected apps couldn't load" isTrying={isFetching} onRetry={refetch}>
          They keep their access until you end it.
        </LoadError>
      )}
      <SettingRows>
        {data?.map((app) => (
          <ConnectedApp key={app.id} app={app} onEnded={refetch} />
        ))}
      </SettingRows>
    </Section>
  )
}

function ConnectedApp({
  app,
  onEnded,
}: {
  app: { id: string; name: string }
  onEnded: () => Promise<unknown>
}) {
  const [isEnding, once] = useOnce()
  async function end() {
    try {
      const { disconnectApp } = await import('./connected-apps.functions')
      await disconnectApp({ data: { id: app.id } })
      toast.success(`${app.name} can't reach your plans any more`)
    } catch (error) {
      tellFailedChange(`Couldn't end the access of ${app.name}`, error)
    }
    // Outside the try, so it runs after a failure too. If the access ended but the answer got
    // lost, the fresh list shows that. Awaiting it keeps end unfinished until the fetch is over.
    await onEnded()
  }
  return (
    <div className="setting-row cursor-auto">
      <SettingText title={app.name} detail="Can view your plans and add to them." />
      <Button
        variant="outline"
        size="sm"
        aria-label={`End access of ${app.name}`}
        busy={isEnding && 'Ending…'}
        onClick={() => once(end)}
      >
        End access
      </Button>
    </div>
  )
}
