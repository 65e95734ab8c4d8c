import { type QueryKey, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { shareFromDevice } from '../hand-on'
import type { SharingOutcome } from './share-access'

/** What is shared read-only, and what its sheet says about it. */
interface SharedThing {
  /** Who has access to it. */
  queryKey: QueryKey
  create: () => Promise<SharingOutcome & { link?: string; expiresAt?: string }>
  revoke: (viewerUserId: string) => Promise<SharingOutcome>
  cancel: (inviteId: string) => Promise<SharingOutcome>
  message: { title: string; text: string }
  texts: { shareFailed: string; removed: string; removeFailed: string }
}

/** Makes one-time links to something, hands them on, and ends the access they gave. */
export function useShareAccess({ queryKey, create, revoke, cancel, message, texts }: SharedThing) {
  const queryClient = useQueryClient()
  const refresh = () => queryClient.invalidateQueries({ queryKey })
  const [made, setMade] = useState<{ link: string; expiresAt?: string } | null>(null)
  const [isCreating, once] = useOnce()
  const [isCopied, setCopied] = useState(false)
  /** The viewer or the unused link that is being removed: one at a time. */
  const [removing, setRemoving] = useState<string | null>(null)

  function forgetLink() {
    setMade(null)
    setCopied(false)
  }

  async function createLink() {
    forgetLink()
    try {
      const { ok, link, expiresAt, error } = await create()
      if (ok && link) setMade({ link, expiresAt })
      else toast.error(error || "Couldn't create a sharing link")
    } catch (error) {
      tellFailedChange("Couldn't create a sharing link", error)
    }
    // Also after a failure: it may have been made all the same, and can be cancelled then.
    void refresh()
  }

  async function copyLink() {
    if (!made) return
    try {
      await navigator.clipboard.writeText(made.link)
      setCopied(true)
      toast.success('Single-use link copied')
    } catch {
      toast.error("Couldn't copy the sharing link")
    }
  }

  async function shareLink() {
    if (!made) return
    try {
      if (!(await shareFromDevice({ ...message, url: made.link }))) await copyLink()
    } catch {
      toast.error(texts.shareFailed)
    }
  }

  async function remove(id: string, end: () => Promise<SharingOutcome>, said: Removal) {
    if (removing) return
    setRemoving(id)
    try {
      const { ok, error } = await end()
      if (!ok) throw refused(error || said.refused)
      said.after?.()
      await refresh()
      toast.success(said.done)
    } catch (error) {
      tellFailedChange(said.failed, error)
      // It may have happened all the same.
      void refresh()
    }
    setRemoving(null)
  }

  return {
    made,
    isCreating,
    isCopied,
    removing,
    createLink: () => once(createLink),
    copyLink,
    shareLink,
    removeViewer: (viewerUserId: string) =>
      remove(viewerUserId, () => revoke(viewerUserId), {
        refused: "Couldn't remove that access.",
        done: texts.removed,
        failed: texts.removeFailed,
      }),
    cancelLink: (inviteId: string) =>
      remove(inviteId, () => cancel(inviteId), {
        refused: "Couldn't cancel that invitation.",
        done: 'Unused sharing link cancelled',
        failed: "Couldn't cancel the sharing link",
        // It may be the one on show.
        after: forgetLink,
      }),
  }
}

interface Removal {
  refused: string
  done: string
  failed: string
  after?: () => void
}

export type ShareAccess = ReturnType<typeof useShareAccess>
