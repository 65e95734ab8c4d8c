/** A page on its way to a browser, at a third of its size. The files that it needs can be named ahead of it. */
export function pageAnswer(page: Response, files: string[], request: Request) {
  // What a server function found is for whoever asked, not for the disk of their browser.
  const isOfFunction = page.headers.has('x-tss-serialized') || page.headers.has('x-tss-raw')
  if (isOfFunction && !page.headers.has('cache-control')) page.headers.set('cache-control', 'no-store')
  if (!page.headers.get('content-type')?.startsWith('text/html')) return page
  const headers = new Headers(page.headers)
  if (files.length > 0) headers.set('link', files.join())
  headers.append('vary', 'accept-encoding')
  const isGzipRead = /\bgzip\b/.test(request.headers.get('accept-encoding') ?? '')
  if (!isGzipRead || !page.body) return new Response(page.body, { status: page.status, headers })
  headers.set('content-encoding', 'gzip')
  headers.delete('content-length')
  return new Response(page.body.pipeThrough(new CompressionStream('gzip')), { status: page.status, headers })
}
