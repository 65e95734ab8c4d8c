import { useEffect, useState } from 'react'

/** Whether this is the operator of the service. Without an answer, nobody is. */
export function useIsOwner() {
  const [isOwner, setOwner] = useState(false)
  useEffect(() => {
    let isHere = true
    const ask = async () => {
      const { getPrivacyOperationsAccess } = await import(
        '~/app/site/enquiries/privacy/privacy-requests.functions'
      )
      const { owner } = await getPrivacyOperationsAccess()
      if (isHere) setOwner(owner)
    }
    ask().catch(() => {})
    return () => {
      isHere = false
    }
  }, [])
  return isOwner
}
