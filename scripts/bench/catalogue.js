import { join } from 'node:path'
import { runnerImport } from 'vite'
import { writeShopFeed } from './shop-feed.js'

/**
 * How people search and filter a large catalogue, each beside the barest query for the same products.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 * @param {{ products: number, folder: string }} size
 */
export async function catalogue({ service }, { products, folder }) {
  const { database } = await service()
  const { importProducts } = await load('../../server/products/import-products.ts')
  const { pageOfCatalogue } = await load('../../app/discovery/catalogue/catalogue.server.ts')
  const feed = join(folder, 'products.csv')
  await writeShopFeed(feed, products)
  await importProducts(database, [feed])
  /** @param {string} condition */
  const bare = (condition) => () =>
    database.asServer((query) =>
      query(`select json_agg(found)::text from (
        select title, image, page, price from products where ${condition} order by rank desc, id limit 24) found`),
    )
  return {
    search: () => pageOfCatalogue({ ...everything, search: 'scented candle' }),
    bareSearch: bare(`words @@ 'scented & candle'`),
    filter: () => pageOfCatalogue({ ...everything, filter: 'toys', priceBand: '10-25' }),
    bareFilter: bare(`words @@ '''c=toys''' and price between 10 and 25`),
  }
}

/** What a server function calls: its address is another in each build. @param {string} file */
export async function load(file) {
  const path = new URL(file, import.meta.url).pathname
  const { module } = await runnerImport(path, { configFile: false, resolve: { tsconfigPaths: true } })
  return /** @type {any} */ (module)
}

const everything = {
  search: '',
  filter: 'all',
  subcategory: 'all',
  platform: 'all',
  category: 'all',
  priceBand: 'all',
  giftSort: 'recommended',
  shopId: 'all',
  bundlesOnly: false,
  occasion: 'christmas',
  cursor: 0,
}
