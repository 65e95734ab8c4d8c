import { StartClient } from '@tanstack/react-start/client'
import { StrictMode, startTransition } from 'react'
import { createRoot, hydrateRoot } from 'react-dom/client'
import { isPrivacyLockAvailable } from './core/native/app-security'

const application = (
  <StrictMode>
    <StartClient />
  </StrictMode>
)

// Behind a privacy lock nothing is taken over from the server: its page was taken out of the document.
if (!isPrivacyLockAvailable()) startTransition(() => void hydrateRoot(document, application))
else if (document.readyState !== 'loading') drawAfresh()
else document.addEventListener('DOMContentLoaded', drawAfresh)

function drawAfresh() {
  createRoot(document).render(application)
}
