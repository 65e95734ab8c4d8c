// Answers page loads that can't reach the server, and keeps images, icons and fonts at hand. Pages, data,
// scripts and stylesheets always come from the network: none of them may be old, or outlive a sign-out.
const CACHE_NAME = 'tovera-static-v3'
const OFFLINE_PAGE = '/offline.html'
const STATIC_ASSETS = [
  OFFLINE_PAGE,
  '/manifest.webmanifest',
  '/icons/app-icon-192.webp',
  '/icons/app-icon-512.webp',
]

self.addEventListener('install', (event) => {
  event.waitUntil(caches.open(CACHE_NAME).then((cache) => cache.addAll(STATIC_ASSETS)))
  self.skipWaiting()
})

self.addEventListener('activate', (event) => {
  event.waitUntil(removeOtherCaches().then(() => self.clients.claim()))
})

self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.method !== 'GET') return
  if (request.mode === 'navigate') event.respondWith(fetch(request).catch(offlinePage))
  else if (isCacheableStaticAsset(request.url)) event.respondWith(keptOrFresh(event))
})

async function removeOtherCaches() {
  const names = await caches.keys()
  await Promise.all(names.filter((name) => name !== CACHE_NAME).map((name) => caches.delete(name)))
}

async function offlinePage() {
  return (await caches.match(OFFLINE_PAGE)) ?? Response.error()
}

function isCacheableStaticAsset(address) {
  const { origin, pathname } = new URL(address)
  return origin === self.location.origin && /\.(png|jpe?g|webp|svg|ico|woff2?)$/i.test(pathname)
}

async function keptOrFresh(event) {
  const cache = await caches.open(CACHE_NAME)
  const fresh = fetch(event.request).then((response) => {
    if (response.ok) event.waitUntil(cache.put(event.request, response.clone()))
    return response
  })
  const kept = await cache.match(event.request)
  if (!kept) return fresh
  event.waitUntil(fresh.catch(() => {}))
  return kept
}
