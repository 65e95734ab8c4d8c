/** A feed of 20,000 made-up offers from 400 shops, the same ones each time. */
export function offersFeed() {
  const things = [
    'Phone cases',
    'Toys',
    'Scented candles',
    'Board games',
    'Perfume',
    'Garden tools',
    'Novels',
  ]
  const rows = Array.from({ length: 20_000 }, (_, at) => {
    // Shops run from 1000 to 1399 and then start again, so each has 50 offers.
    const shop = 1000 + (at % 400)
    const thing = things[at % things.length]
    // Type and code both go by at % 3, so only vouchers have a code: 3 is a voucher with CODE3, 4
    // a promotion without. Cells hold commas but no quotes, so plain quoting is enough.
    return [
      at + 1,
      shop,
      `Shop ${shop}`,
      at % 3 ? 'promotion' : 'voucher',
      `${thing} for less, number ${at}`,
      `${thing} of all sizes and colours, for the people on your list and for yourself. While stocks last.`,
      `Valid on selected ${thing}. One use for each customer. Not with other offers. Delivery is extra.`,
      at % 3 ? '' : `CODE${at}`,
      at % 5 ? (at % 60) + 1 : '',
      at % 7 ? '' : 'yes',
      at % 4 ? '' : '2099-01-01',
      `https://shop-${shop}.example/offers/${at}`,
    ]
      .map((cell) => `"${cell}"`)
      .join()
  })
  // The names follow the order of the cells above.
  const columns =
    'offer_id,advertiser_id,advertiser_name,type,title,description,terms,code,discount_percent,up_to,ends_at,offer_url'
  return [columns, ...rows].join('\n')
}
