import { useQueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'
import { conflictEvent } from './data-integrity'

/** After a lost race the pages show, and the next attempt sends, the latest version. */
export function DataIntegrityListener() {
  const queryClient = useQueryClient()
  useEffect(() => {
    const refresh = () => {
      for (const family of ['planning-space', 'planning', 'birthday-planning', 'traditions']) {
        void queryClient.invalidateQueries({ queryKey: [family] })
      }
    }
    window.addEventListener(conflictEvent, refresh)
    return () => window.removeEventListener(conflictEvent, refresh)
  }, [queryClient])
  return null
}
