import { parentPort } from 'node:worker_threads'
import { productOnPage } from '../pages/product-on-page.server'
import { readPage } from '../pages/read-page.server'

export interface ShopPage {
  html: string
  address: string
  /** All that led here. */
  links: string[]
}

export type PageProduct = ReturnType<typeof productOnPage>

/** Plenty for three hundred versions with their pictures. More would keep busy whoever passes it on. */
const longestAnswer = 2_000_000

parentPort?.on('message', async (page: ShopPage) => {
  const answer = await read(page).then(
    (found) => ({ found }),
    (error) => ({ problem: String(error) }),
  )
  parentPort?.postMessage(answer)
})

async function read({ html, address, links }: ShopPage): Promise<PageProduct> {
  const product = productOnPage(await readPage(html), address, links)
  if (JSON.stringify(product).length > longestAnswer) throw new Error('This page says too much.')
  return product
}
