import { RouterClient } from '@tanstack/react-router/ssr/client'
import { StrictMode, startTransition } from 'react'
import { createRoot, hydrateRoot } from 'react-dom/client'
import { fetchFonts } from './core/document/fonts-in-turn'
import { isPrivacyLockAvailable } from './core/native/app-security'
import { getRouter } from './router'

fetchFonts()

// Start's own client would bring all that it takes to call functions of the server, which no page does at first.
const application = (
  <StrictMode>
    <RouterClient router={getRouter()} />
  </StrictMode>
)

// Behind a privacy lock nothing is taken over from the server: its page was taken out of the document.
if (!isPrivacyLockAvailable()) startTransition(() => void hydrateRoot(document, application))
else if (document.readyState !== 'loading') drawAfresh()
else document.addEventListener('DOMContentLoaded', drawAfresh)

function drawAfresh() {
  createRoot(document).render(application)
}
