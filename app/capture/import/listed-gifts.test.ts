import { expect, test } from 'vitest'
import { pastedGifts } from './listed-gifts'

const found = (text: string) => pastedGifts(text).map(({ name, price }) => [name, price])

test.each([
  [
    'a plain list',
    'Christmas list\nLego racing car £24.99\nWool scarf\nPerfume £1,250',
    [
      ['Lego racing car', '24.99'],
      ['Wool scarf', ''],
      ['Perfume', '1250'],
    ],
  ],
  [
    'a list with boxes to tick',
    'For Mum:\n☐ Garden gloves - £12\n☐ Enamel mugs, pair £18.50\nremember wrapping paper',
    [
      ['Garden gloves', '12'],
      ['Enamel mugs, pair', '18.50'],
    ],
  ],
  [
    'a numbered list',
    '1. Puzzle 1000 pieces £15\n2. Board game\n3) Book token £20',
    [
      ['Puzzle 1000 pieces', '15'],
      ['Board game', ''],
      ['Book token', '20'],
    ],
  ],
  [
    'prices below their names',
    'Bath towels\n£48\n\nCandle\n£26.00',
    [
      ['Bath towels', '48'],
      ['Candle', '26'],
    ],
  ],
  [
    'numbers that are no prices',
    '- Lego 42115\n- Shoes size 9\n- Kite 3 m',
    [
      ['Lego 42115', ''],
      ['Shoes size 9', ''],
      ['Kite 3 m', ''],
    ],
  ],
  [
    'a price that is left open',
    '- Headphones £80-£100\n- Radio was £60 now £45\n- Mug £8',
    [
      ['Headphones', ''],
      ['Radio', ''],
      ['Mug', '8'],
    ],
  ],
  [
    'an order mail',
    'Hi Anna,\nThank you for your order\nOrder number: 204-11\n1 x Marble run £32.00\nSize: large\n2 x Wool socks £24.00\nSubtotal £56.00\nDelivery\n£3.99\nOrder total: £59.99\nArriving Thursday\nKind regards, the team',
    [
      ['Marble run', '32'],
      ['Wool socks', '24'],
    ],
  ],
  [
    'an order mail in lines',
    'Order confirmation\nRecipe box\nQty: 1\n£38.00\nTea towel\nQty: 2\n£9.00\nDelivery\nFREE\nTotal\n£47.00',
    [
      ['Recipe box', '38'],
      ['Tea towel', '9'],
    ],
  ],
  ['one gift with its shop', 'Bluey playset £24.99 from Argos', [['Bluey playset', '24.99']]],
  [
    'links, each with its line',
    'Socks £9 https://shop.example/socks\nhttps://shop.example/mug?utm_source=x',
    [
      ['Socks', '9'],
      ['Shared product', ''],
    ],
  ],
  [
    'links below their names, between gifts without one',
    'Anna found these\nSocks\nhttps://shop.example/socks\n£9\nMug £8\nWhat do you think?',
    [
      ['Socks', ''],
      ['Mug', '8'],
    ],
  ],
])('%s becomes gifts with their own prices', (_what, text, gifts) =>
  // An amount may be written with or without its last noughts.
  expect(found(text)).toEqual(gifts.map(([name, price]) => [name, price && String(Number(price))])),
)
