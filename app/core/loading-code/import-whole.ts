import { fetchWhole, LostCode } from './lost-code'

const arrivals = new Map<string, Promise<void>>()

/**
 * Stands around each import of the application's code, with the files that it needs. Browsers never ask again for a
 * module that once didn't arrive, however good the line is later. So its files are fetched before it begins: what got
 * lost then can be tried again.
 */
export async function importWhole<Module>(load: () => Promise<Module>, files: string[] = []) {
  await Promise.all(files.map((file) => arrivalOf(`/${file}`)))
  return load().catch((error: unknown) => {
    // The document itself asked for it before, in vain.
    if (error instanceof TypeError && /\bmodule\b/.test(error.message))
      return globalThis.__TOV_START_AGAIN__()
    throw error
  })
}

function arrivalOf(file: string) {
  const known = arrivals.get(file)
  if (known) return known
  const arrival = isInDocument(file)
    ? Promise.resolve()
    : file.endsWith('.css')
      ? addStylesheet(file)
      : fetchWhole(file)
  arrivals.set(file, arrival)
  arrival.catch(() => arrivals.delete(file))
  return arrival
}

const isInDocument = (file: string) =>
  !!document.querySelector(`link[href="${file}"]:is([rel=stylesheet],[rel=modulepreload])`)

const addStylesheet = (href: string) =>
  new Promise<void>((done, fail) => {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href })
    link.onload = () => done()
    link.onerror = () => {
      link.remove()
      fail(new LostCode(href))
    }
    document.head.append(link)
  })
