import { createServer } from 'node:http'

/** A small shop for the journeys of those who find a gift in one. Its origin has to be known before it starts. */
const port = Number(process.env.PORT)

const teapot = (size, price) => ({
  '@type': 'Product',
  name: `Stoneware teapot - ${size}`,
  size,
  offers: { '@type': 'Offer', url: `/teapots/${size}`, price, priceCurrency: 'GBP' },
})

const products = {
  '/fox': {
    '@type': 'Product',
    name: 'Wooden fox game',
    description: 'Twelve beech animals to stack.',
    offers: { '@type': 'Offer', price: '18.50', priceCurrency: 'GBP' },
  },
  '/teapots': {
    '@type': 'ProductGroup',
    name: 'Stoneware teapot',
    variesBy: ['https://schema.org/size'],
    hasVariant: [teapot('Small', 32), teapot('Large', 42)],
  },
  '/teapots/Large': teapot('Large', 42),
}

createServer(({ url }, response) => {
  const { pathname, searchParams } = new URL(url, 'http://shop')
  const product = products[pathname]
  const data = JSON.stringify({ '@context': 'https://schema.org/', ...product })
  const answer = () => {
    response.writeHead(product ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
    response.end(`<!doctype html><title>Shop</title><script type="application/ld+json">${data}</script>`)
  }
  // A busy shop, where an address asks for one.
  setTimeout(answer, Number(searchParams.get('wait')))
}).listen(port, 'localhost', () => console.log('The shop is open.'))
