/*
 * Runs pasted texts through pastedGifts and compares the gifts that come out, from typed lists and
 * tables to order mails, baskets and shop pages. The reader may answer in two ways: with a gift it
 * is sure of, or with a doubtful one that is shown but not ticked. Tests that go through the
 * helper found see the sure ones alone; the others look at the drafts or make rows of them. The
 * texts pull against each other, so a rule that is loosened for one layout tends to show up as a
 * wrong name or price in another.
 */
import { expect, test } from 'vitest'
import { toQueueRows } from './import-queue'
import { pastedGifts } from './listed-gifts'

/** What is imported unless somebody says otherwise. */
const found = (text: string) =>
  pastedGifts(text).flatMap(({ name, price, isDoubtful }) => (isDoubtful ? [] : [[name, price]]))

// Each case holds a text and the gifts that must come out, in this order and with none besides. An
// empty price means that the text leaves it open, as £80-£100 does, while was £60 now £45 gives
// 45. Prices are for one piece where the text tells: an apron at £26.00, taken twice for £52.00,
// costs 26. Expected amounts are put through Number, so 18.50 is compared as 18.5, and an empty
// one is left out of that because it would turn into 0. An empty list of gifts says that nothing
// is sure, not that nothing was found.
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
    'gifts with something beside them',
    'Tea £5, mug £8 and biscuits\nDad: whisky £30 & glass, socks\nPen £4 and ink £3',
    [
      ['Tea', '5'],
      ['mug and biscuits', '8'],
      ['whisky & glass', '30'],
      ['socks', ''],
      ['Pen', '4'],
      ['ink', '3'],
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
    '- Headphones £80-£100\n- Radio was £60 now £45\n- Mug £8ish\n- Pen approx £5',
    [
      ['Headphones', ''],
      ['Radio', '45'],
      ['Mug', '8'],
      ['Pen', '5'],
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
    'an order with its prices behind the products',
    'Your order is confirmed\nCollection from: Leeds\n1 x Velvet cushion £14.00\n2 x Wooden kitchen £55.00\nSubtotal £69.00\nPoints earned: 69',
    [
      ['Velvet cushion', '14'],
      ['Wooden kitchen', '55'],
    ],
  ],
  [
    'a list that says behind each gift whom it is for',
    'Jumper (Dad) £30\nBath bombs (Ella)\nPerfume (Mum) up to £50\nDrum -> Jake',
    [
      ['Jumper', '30'],
      ['Bath bombs', ''],
      ['Perfume', '50'],
      ['Drum', ''],
    ],
  ],
  [
    'an order mail in lines',
    'Order confirmation\nRecipe box\nColour: pale green\nQty: 1\n£38.00\nTea towel\nQty: 2\n£9.00\nDelivery\nFREE\nTotal\n£47.00',
    [
      ['Recipe box', '38'],
      ['Tea towel', '9'],
    ],
  ],
  [
    'a list with its total',
    'Scarf\nTrain £9\nDelivery £3.99\nTotal £42.99',
    [
      ['Scarf', ''],
      ['Train', '9'],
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
      ['Socks', '9'],
      ['Mug', '8'],
    ],
  ],
  [
    'a copied product page',
    `Sale\nHome / Kitchen / Pans\nCast Iron Griddle Pan\n4.4 out of 5 stars\nWas £39.99 Now £29.99
or 3 payments of £9.99\nColour: Black\nIn stock\nAdd to trolley\nSears at any heat, and lasts for good.
You may need\nPan scraper £4.00`,
    [['Cast Iron Griddle Pan', '29.99']],
  ],
  [
    'a copied basket',
    `Basket (2 items)\nGarnet Earrings\nRef: 8841\n£48.00\nEdit | Remove\nCord Slippers\nRef: 2201\nWas £36 Now £27
Edit | Remove\nSubtotal £75.00\nDelivery\n£3.50\nCheckout`,
    [
      ['Garnet Earrings', '48'],
      ['Cord Slippers', '27'],
    ],
  ],
  [
    'a copied page with its prices first',
    '£25.00\nRocking horse\n£60.00\nMountain bike',
    [
      ['Rocking horse', '25'],
      ['Mountain bike', '60'],
    ],
  ],
  [
    'a copied page with its prices first and a line above them',
    'Showing 3 of 3 results\n£34.00\nRose Locket\nQuick add\n£28.00\nFeather Bangle\nQuick add\n£19.00\nPearl Studs\nQuick add',
    [
      ['Rose Locket', '34'],
      ['Feather Bangle', '28'],
      ['Pearl Studs', '19'],
    ],
  ],
  [
    'a copied page with its menu and buttons above prices that stand first',
    'Rings\n4 items\nHome\nQuick view\n£38.00\nSilver Hoops\nGold plated\nQuick view\n£45.00\nAcorn Necklace\nBrass\nQuick view\nLoad more',
    [
      ['Silver Hoops', '38'],
      ['Acorn Necklace', '45'],
    ],
  ],
  [
    'a basket with earlier prices and one thing above the other',
    'My Bag\n£28.00\nCheck Pyjama Set\nNavy\nSave for later\n£16.00\n£22.00\nLined Slippers\nTan\nSave for later',
    [
      ['Check Pyjama Set', '28'],
      ['Lined Slippers', '16'],
    ],
  ],
  [
    'a mail with the number of each product behind it',
    'Order number: 48213\n\nHoop, 8 inch × 1\n£6.50\n\nEmbroidery Kit × 2\n£48.00\n\nTotal £54.50',
    [
      ['Hoop, 8 inch', '6.5'],
      ['Embroidery Kit', '48'],
    ],
  ],
  [
    'a page with a price for a book in each format',
    'Fiction\nEvents\nGift vouchers\nThe Clockmaker of Saltmarsh Street\nPaperback\n£9.99\nHardback\n£18.99\neBook\n£5.99\nAdd to basket',
    [['The Clockmaker of Saltmarsh Street', '']],
  ],
  [
    'a page with its price without tax',
    'Ratchet Set\n£19.99 INC VAT\n£16.66 EX VAT\nIn stock',
    [['Ratchet Set', '19.99']],
  ],
  [
    'a list with pence',
    'bouncy balls 99p\nNOT more felt tips\nkite 4.00',
    [
      ['bouncy balls', '0.99'],
      ['kite', '4'],
    ],
  ],
  [
    'a copied page with a line above its products',
    'Showing 3 of 3 results\nRose Locket\n£34.00\nFeather Bangle\n£28.00\nPearl Studs\n£19.00',
    [
      ['Rose Locket', '34'],
      ['Feather Bangle', '28'],
      ['Pearl Studs', '19'],
    ],
  ],
  [
    'a list of products with other prices for some',
    'Shop\nVisit\nPrints\nMoon Scarf\n£65.00 Members £58.50\nTidal Clock\n£8.00 Members £7.20\nCork Globe\n£22.00 Members £19.80',
    [
      ['Moon Scarf', '58.5'],
      ['Tidal Clock', '7.2'],
      ['Cork Globe', '19.8'],
    ],
  ],
  [
    'a supermarket page with prices for a weight',
    'Mint Crisps 200G\nRest of shelf\n£3.50\n£1.75/100g\nQuantity\nSalted Truffles 320G\nRest of shelf\n£9.00\n£2.81/100g\nQuantity',
    [
      ['Mint Crisps 200G', '3.5'],
      ['Salted Truffles 320G', '9'],
    ],
  ],
  [
    'a mail whose fields are in another language',
    'Ciao Carla\nMoka in alluminio\nQuantità: 1\nPrezzo: € 27,50\nGrembiule a righe\nQuantità: 1\nPrezzo: € 19,00',
    [],
  ],
  [
    'a page in a language that we know no buttons of',
    'Startseite\nSpielzeug\nHolzeisenbahn mit Tunnel\n★★★★★ 44 Bewertungen\n39,90 €\nIn den Warenkorb',
    [],
  ],
  [
    'a page with its menu and what others bought',
    `Women\nMen\nHome\nRecycled Cashmere Beanie\n£32.00\nColour: Heather\nOne size\nPop it in your bag
Customers also viewed\nCable Knit Mittens\n£18.00\nFair Isle Socks\n£12.00`,
    [['Recycled Cashmere Beanie', '32']],
  ],
  [
    'a basket that calls its total something else',
    'Mammoth Plush\n£16.00\nGlow Stars\n£4.50\nFossil Kit\n£12.00\nAll in\n£32.50',
    [
      ['Mammoth Plush', '16'],
      ['Glow Stars', '4.5'],
      ['Fossil Kit', '12'],
    ],
  ],
  [
    'a typed list with prices on their own lines',
    'things Mum mentioned\nlego\n£20\nsocks\nbook\nring vet\nlead\n£9',
    [
      ['lego', '20'],
      ['socks', ''],
      ['book', ''],
      ['lead', '9'],
    ],
  ],
  [
    'a basket whose rows begin with a button',
    'Product\tPrice\tQuantity\tSubtotal\n×\tBrass Pencil\t£22.00\t1\t£22.00\nRemove item\tWashi Tape\t£8.00\t3\t£24.00',
    [
      ['Brass Pencil', '22'],
      ['Washi Tape', '8'],
    ],
  ],
  [
    'a list with a remark that has a price below it',
    'Head torch\n£18\nChalk bag\n£14.50\nWoolly hat (not grey, he has two of them)\n£12',
    [
      ['Head torch', '18'],
      ['Chalk bag', '14.5'],
    ],
  ],
  [
    'a table with its head',
    'Who\tGift\tCost\nIvy\tMagic set\t£19.50\nHugo\tPaints\t£11',
    [
      ['Magic set', '19.5'],
      ['Paints', '11'],
    ],
  ],
  [
    'a file with quoted cells, links and prices without signs',
    'Who for;Gift idea;Price;Link\r\nMum;"Scarf; 2 m";24,99;\r\nDad;"Mug ""Best\nDad""";1.250,00;https://shop.example/mug',
    [
      ['Scarf; 2 m', '24.99'],
      ['Mug "Best Dad"', '1250'],
    ],
  ],
  [
    'a spreadsheet of our own',
    '\ufeff"Item","Destination","Status","Price","Actual paid","URL"\r\n"Scarf, red","Mum & Dad","bought","30","25","https://shop.example/scarf"\r\n"Kite","Ellie","received","","",""',
    [['Scarf, red', '25']],
  ],
  [
    'a mail with links to more than its products',
    'Your order number is 334455\nhttps://shop.example/orders/334455\nOak board\nQuantity: 1\nPrice: £28.50\nhttps://shop.example/p/oak-board\nOrder total: £28.50\nQuestions? https://shop.example/help',
    [['Oak board', '28.5']],
  ],
  [
    'a list with the shops',
    'Air fryer – Tollgate – £80\nSocks – Argos\nMug, Brackenway, £9',
    [
      ['Air fryer', '80'],
      ['Socks', ''],
      ['Mug', '9'],
    ],
  ],
  [
    'a list with headings',
    'xmas ideas\nbird feeder 12.99\ncheese board, £25, Thistlewick\nbook',
    [
      ['bird feeder', '12.99'],
      ['cheese board', '25'],
      ['book', ''],
    ],
  ],
  [
    'a list that begins like a greeting',
    'Hello Kitty plush\nsocks\npurple nail varnish',
    [
      ['Hello Kitty plush', ''],
      ['socks', ''],
      ['purple nail varnish', ''],
    ],
  ],
  [
    'a table with gifts that are called like costs or have no price',
    'Item\tPrice\tFor\nUkulele\t£32\tMaya\nGift wrap set\t\tall\nChess set\t\tGrandad\nDelivery\t£3.99\t',
    [
      ['Ukulele', '32'],
      ['Gift wrap set', ''],
      ['Chess set', ''],
    ],
  ],
  [
    'a copied page with badges and reduced prices',
    `Sort by: Price\nNEW\nFelt garland\n£14 £9\nBESTSELLER\nBeeswax candle pair\n£20 £11.50\nSOLD OUT
Star paper lantern\n£12 £6\nLoad more`,
    [
      ['Felt garland', '9'],
      ['Beeswax candle pair', '11.5'],
      ['Star paper lantern', '6'],
    ],
  ],
  [
    'a basket with several of one thing',
    'Pie dish\n£18.00\n1\n£18.00\nRemove\nTicking apron\n£26.00\n2\n£52.00\nRemove\nTotal\n£70.00',
    [
      ['Pie dish', '18'],
      ['Ticking apron', '26'],
    ],
  ],
  [
    'what an app shares',
    'Check out what I found on Shop! Little Train Set https://shop.example/1\nhttps://shop.example/products/tin-drum',
    [
      ['Little Train Set', ''],
      ['Tin Drum', ''],
    ],
  ],
  [
    'a page with other prices beside its own',
    'Fig Perfume\n£68.00 £136.00 per 100ml\nYou save £5\n+ £2.80 P&P\nAdd to basket',
    [['Fig Perfume', '68']],
  ],
  [
    'a page with a lower price for now',
    'Copper Bowl\n£120.00\nSale £95.00\nAdd to basket',
    [['Copper Bowl', '95']],
  ],
  [
    'a basket with a sum for each product',
    'Notebook\nPrice £9.99\nTotal £9.99\nBrass Cat\nPrice £24.00\nTotal £24.00\nRemove',
    [
      ['Notebook', '9.99'],
      ['Brass Cat', '24'],
    ],
  ],
  [
    'a list with a budget for each person',
    'Dad £40\n- glasses\n- slippers\nElla £25\n- art pad',
    [
      ['glasses', ''],
      ['slippers', ''],
      ['art pad', ''],
    ],
  ],
  [
    'a list on one line',
    'Socks £6 each | Mug £9; Dad - belt £22',
    [
      ['Socks', '6'],
      ['Mug', '9'],
      ['belt', '22'],
    ],
  ],
  [
    'a page of results with its prices first, between a menu and a footer',
    `Filter\nAges\n£24.99\nFoxes of Fenmoor\nAdd to trolley\n£17.50\nLantern Harbour: Second Tide\nAdd to trolley
£9.99\nPocket Puffins\nAdd to trolley\nStore finder\nNext`,
    [
      ['Foxes of Fenmoor', '24.99'],
      ['Lantern Harbour: Second Tide', '17.5'],
      ['Pocket Puffins', '9.99'],
    ],
  ],
  [
    'a page with choices around its name, and others below that have the same button',
    `Toys\nDoll Carriage with Hood\nWrite a review\n£44.99\n£40 with a club card\nAdd to basket\nAges: 3+\nCare guide\nWarranty\nStore finder\nHelp
Oak Cradle\n£20\nAdd to basket\nFelt Blanket\n£9\nAdd to basket`,
    [['Doll Carriage with Hood', '44.99']],
  ],
  [
    'a page whose price stands on several lines',
    'Home > Games\nBadger Post Deluxe Edition\n4.8 (12)\n£\n34\n.99\nRRP £44.99\nAdd to basket',
    [['Badger Post Deluxe Edition', '34.99']],
  ],
  [
    'a page that sells once or by subscription',
    'Moonrise Coffee Beans\n4.7 (81)\nSubscribe & save 10%\n£9.00\nOne-time purchase\n£10.00\nQuantity: 1\nAdd to basket\nFree returns',
    [['Moonrise Coffee Beans', '10']],
  ],
  [
    'a page whose chosen price stands at the button, too',
    'Oak Picture Frame\n4.7 (81)\nSmall\n£9\nLarge\n£14\nYour price: £14\nAdd to basket\nFree returns',
    [['Oak Picture Frame', '14']],
  ],
  [
    'a page with its details in a table',
    'Model\tFerry Field Watch\nCase\t38mm steel\nStrap\tOlive canvas\nPrice\t£145.00\nDelivery\t£3\nReturns\t30 days',
    [['Ferry Field Watch', '145']],
  ],
  [
    'a basket with the same lines around each product',
    `Deselect all items\nHeron Wool Blanket, Grey\n£42.00\nIn stock\nColour: Grey\nDelete\nSave for later
Marsh Kite with Two Tails\n£16.50\nIn stock\nDelete\nSave for later\nSubtotal (2 items): £58.50`,
    [
      ['Heron Wool Blanket, Grey', '42'],
      ['Marsh Kite with Two Tails', '16.5'],
    ],
  ],
  [
    'a basket of which one product has a longer name',
    `Paint By Numbers Kit\n£51.50\nRemove\nCheese Board\n£81.00\nRemove\nSlow cooker 3.5L\n£42.00\nRemove`,
    [
      ['Paint By Numbers Kit', '51.5'],
      ['Cheese Board', '81'],
      ['Slow cooker 3.5L', '42'],
    ],
  ],
  [
    'what a shop found',
    `Results for "teapot"\n38 products\nMoor Stoneware Teapot, Blue\n£42.00\n★★★★★ (27)\nGlass Teapot with Infuser\n£20.00
★★★★☆ (114)\nToadstool Novelty Teapot\n£35.00\nShow more`,
    [
      ['Moor Stoneware Teapot, Blue', '42'],
      ['Glass Teapot with Infuser', '20'],
      ['Toadstool Novelty Teapot', '35'],
    ],
  ],
  [
    'products below their makers',
    'Hollin\nWool Throw in Moss\n£32\n4.5 (22)\nAcme\nTin Bread Bin, Large\n£18\n4.1 (9)\nDelivery from £3',
    [
      ['Wool Throw in Moss', '32'],
      ['Tin Bread Bin, Large', '18'],
    ],
  ],
  [
    'a page with a price for each size',
    'Fig Perfume\n£58.00\n30ml\n£42.00\n50ml\n£58.00\nAdd to basket',
    [['Fig Perfume', '58']],
  ],
  [
    'a page that leaves open which size it names',
    'Fig Perfume\n30ml\n£42.00\n50ml\n£58.00\nAdd to basket',
    [['Fig Perfume', '']],
  ],
  [
    'a mail with a label before each name',
    'Track my parcel\nItem: Waxed Cap\nColour: Olive\nPrice: £29.95\n\nItem: Hip Flask\nPrice: £25.00\nOrder total: £54.95',
    [
      ['Waxed Cap', '29.95'],
      ['Hip Flask', '25'],
    ],
  ],
  [
    'a basket copied as a table',
    'Product\tPrice\tQuantity\nMerino Buff\t£21.00\t1\nHead Torch\t£34.95\t1\nCoupon code\tApply coupon',
    [
      ['Merino Buff', '21'],
      ['Head Torch', '34.95'],
    ],
  ],
  [
    'a list with prices first',
    '£15 candle\n£9.99 reindeer socks\nNeed wrapping paper too',
    [
      ['candle', '15'],
      ['reindeer socks', '9.99'],
    ],
  ],
  [
    'a list of things to do',
    'To do this weekend\n- buy stamps\n- card game £22\n- book train to York\n- take the car for MOT',
    [['card game', '22']],
  ],
  [
    'a list of things to buy',
    'buy lego £20\nbuy a candle\npick up turkey 23rd\nbuy slippers',
    [
      ['buy lego', '20'],
      ['buy a candle', ''],
      ['buy slippers', ''],
    ],
  ],
  [
    'a list of gifts that are called like jobs',
    'ring light\nbook about trains\npick and mix\nTake That tickets',
    [
      ['ring light', ''],
      ['book about trains', ''],
      ['pick and mix', ''],
      ['Take That tickets', ''],
    ],
  ],
  [
    'a basket with buttons between names and prices',
    'Your trolley\nBeeswax Candles, Box of 6\nRemove | Save for later\n£12.00\t2\t£24.00\nButter Dish\nRemove | Save for later\n£28.00\t1\t£28.00\nLinen Apron\nRemove | Save for later\n£22.50\t1\t£22.50\nWINTER10 applied\nTotal to pay\n£74.50',
    [],
  ],
  [
    'a page with a monthly price and things to go with it',
    'Watches\nHarbour Automatic 40mm Men’s Watch\n£395.00\nFrom £16.46 per month\nAdd to bag\nBook an appointment\nFree gift wrapping\nSpecification\nRecently viewed\nField Quartz 36mm\n£180.00',
    [['Harbour Automatic 40mm Men’s Watch', '395']],
  ],
  [
    'a list with whole prices beside one with pence',
    'LUCY\nyoga mat 22\ntea sampler 9.50\nslippers size 5',
    [
      ['yoga mat', '22'],
      ['tea sampler', '9.5'],
      ['slippers size 5', ''],
    ],
  ],
  [
    'a list of errands with a part for presents',
    'milk, bread, cat food\nlibrary books back\n\nPRESENTS\nearrings £19\ngardening gloves\n\nhaircut 3pm',
    [
      ['earrings', '19'],
      ['gardening gloves', ''],
    ],
  ],
  [
    "a list with somebody's name among relatives",
    'Mum\nsilk scarf\n£30\nDad\nnew flask\n£22\nEllie\nroller skates\n£45',
    [
      ['silk scarf', '30'],
      ['new flask', '22'],
      ['roller skates', '45'],
    ],
  ],
])('%s becomes gifts with their own prices', (_what, text, gifts) =>
  // An amount may be written with or without its last noughts.
  expect(found(text)).toEqual(gifts.map(([name, price]) => [name, price && String(Number(price))])),
)

// Where a text cannot be taken apart, all of it becomes the name of one doubtful gift, with line
// breaks and tabs turned into single spaces. Its price stays empty even though amounts occur: £35
// belongs to one of two wishes, and £68.99 and £69.99 are two shops’ prices for the same unnamed
// thing.
test.each([
  [
    'a tale',
    'Mum would love a tea cosy and Dad has been going on about a bread knife, the one in town is £35',
  ],
  ['a table of shops', 'Shop\tPrice\tDelivery\nBrackenway\t£68.99\tFree\nTollgate\t£69.99\t£3.50'],
])('%s stays one gift, as it was written', (_what, text) =>
  expect(pastedGifts(text)).toMatchObject([{ name: text.replace(/\s+/g, ' '), price: '', isDoubtful: true }]),
)

// Texts in which names, prices or the gifts themselves can be read in more than one way. In the
// first, £28 stands between two lines and either could be the product. The recipe and the address
// are lists by their form only, and Stalls from £28 is the price of a seat and not of a product. A
// wrong guess would be ticked and saved with the rest, so such texts may only give doubtful rows.
test.each([
  [
    'a page that may name its product above or below the price',
    'Hand made in Whitby\n£28\nOak keyring, engraved\nAdd to basket',
  ],
  [
    'a page that may name its products above or below the prices',
    'Gifts\n£33.00\nWool Throw\n£17.00\nMerino Socks\n£68.50\nPocket Puffins\nContact us',
  ],
  ['a page about a show', 'The Nutcracker\nTheatre Royal\n19 December 2026\nStalls from £28\nFind tickets'],
  [
    'a basket that ends with a button',
    'Basket\nScrabble\nColour: Green\n£20.50\nSalt & Pepper Mill\nColour: Green\n£26.50\nCheckout',
  ],
  [
    'a menu around names with their prices',
    'Shop home\nPrints\nJewellery\nGifts under £30\nRoman Jigsaw – £18.00\nRubber Stamps – £12.50\nEnamel Pin – £8.00\nPage 1 of 1\nOpening times',
  ],
  [
    'a part of a page without a price',
    'Home > Books\nThe Otter Who Mended the Moon\n★★★★★\nOtter finds a moon in the reeds.\nPaperback\n32 pages',
  ],
  ['a recipe', 'Gingerbread\n350g plain flour\n1 tsp soda\n125g butter\n1 egg'],
  ['an address', 'Mr & Mrs Holt\n22 Beacon Road\nSY3 7PQ'],
])('of %s, nothing is imported unless somebody says so', (_what, text) => {
  // The check below would also pass if the text gave nothing at all, so this one makes sure that
  // something is there to choose from.
  expect(pastedGifts(text)).not.toEqual([])
  // The helper leaves doubtful gifts out, so an empty result here means that all of them are
  // doubtful.
  expect(found(text)).toEqual([])
})

// A gift comes out as bought, as unclear, or with nothing said. In the column, yes and a date such
// as 12/11 count as bought, half is unclear, and no or an empty cell says nothing. Words count by
// where they stand: Jigsaw £9 paid is bought, Collected Poems is a title. Ticks tell something
// only if some gifts lack them; before every gift they are mere list marks. The heading Bought
// makes the gifts below it unclear and not bought, and the next heading ends that.
test.each([
  [
    'a column',
    'Gift\tPrice\tBought?\nKite\t£9\tyes\nBall\t£3\t\nDrum\t£8\tno\nTent\t£40\t12/11\nBoat\t£6\thalf',
    ['Kite bought', 'Ball', 'Drum', 'Tent bought', 'Boat unclear'],
  ],
  [
    'a status',
    'Item,Status,Price\nKite,bought,9\nBall,need_to_get,3\nDrum,Ordered,8\nTent,refunded,40',
    ['Kite bought', 'Ball', 'Drum bought', 'Tent unclear'],
  ],
  [
    'more than a yes',
    'Gift\tBought\nKite\tyes - get receipt\nBall\tOrdered, arriving before Xmas\nDrum\tnot yet\nTent\tget in May',
    ['Kite bought', 'Ball bought', 'Drum', 'Tent'],
  ],
  ['what was paid', 'Who\tGift\tPaid\nMum\tKite\t£9\nDad\tBall\t', ['Kite unclear', 'Ball']],
  [
    'words behind gifts',
    '- Kite £9 bought ✔\n- Boots bought £30, belt £9\n- Car already ordered\n- Ball (ordered) £3\n- Drum - got it\n- Tent ✅\n- Boat, not bought\n- Doll we bought in York\n- Well done stickers\n- Shop-bought jam',
    [
      ...['Kite bought', 'Boots bought', 'belt', 'Car bought'],
      ...['Ball bought', 'Drum bought', 'Tent bought', 'Boat, not bought'],
      ...['Doll we bought in York unclear', 'Well done stickers', 'Shop-bought jam'],
    ],
  ],
  [
    'what somebody writes who has a gift',
    `Slippers £12 (got it from the market, hidden in loft)\nGloves - got them from Next Door\nJigsaw £9 paid
Chess set, picked up in town\nTent £40 - ordered, not arrived yet\nPuzzle (in the wardrobe)\nMum: hat, sorted, pen`,
    ['Slippers', 'Gloves', 'Jigsaw', 'Chess set', 'Tent', 'Puzzle', 'hat']
      .map((name) => `${name} bought`)
      .concat('pen'),
  ],
  [
    'what only sounds like that',
    `Poems - Collected Works\nGloves - got to get in town\nKite (Dad's got one already)\nTent - not got yet
Soap, wrapped in paper\nHat, buy when paid\nDrum (ordered but cancelled)\nScarf - bought, mittens`,
    [
      ...['Poems - Collected Works', 'Gloves - got to get in town', "Kite (Dad's got one already)"],
      ...['Tent - not got yet', 'Soap, wrapped in paper', 'Hat, buy when paid'],
      ...['Drum (ordered but cancelled) unclear', 'Scarf - bought, mittens unclear'],
    ],
  ],
  [
    'what may mean that, or not',
    `Got the kite\nBall delivered\nDrum - got it last year\nTent, have it delivered\nSpa day (all booked up)
Collected Poems\nDone & Dusted game\nHidden Figures DVD\nTruffles, individually wrapped\nFred the Bear`,
    [
      ...['Got the kite unclear', 'Ball delivered unclear', 'Drum - got it last year unclear'],
      ...[
        'Tent, have it delivered unclear',
        'Spa day (all booked up)',
        'Collected Poems',
        'Done & Dusted game',
      ],
      ...['Hidden Figures DVD', 'Truffles, individually wrapped', 'Fred the Bear'],
    ],
  ],
  ['ticks before some gifts', 'Kite\n✓ Ball\nDrum', ['Kite', 'Ball unclear', 'Drum']],
  ['boxes', '- [x] Kite\n- [ ] Ball', ['Kite bought', 'Ball']],
  ['ticks before every gift', '✓ Kite\n✓ Ball', ['Kite', 'Ball']],
  ['words in a table', 'Dad\tMum\nKite ✔\tBall', ['Kite bought', 'Ball']],
  ['a heading', 'Bought:\nKite\nBall\n\nTo buy:\nDrum', ['Kite unclear', 'Ball unclear', 'Drum']],
])('%s says what is bought, and what that leaves open is for somebody to decide', (_what, text, gifts) => {
  // Made into rows, and not left as drafts, because the tick that the last check looks at is first
  // set there.
  const rows = toQueueRows(pastedGifts(text), 'bulk_import')
  // Name and purchase are joined into one text, so a case shows at once whether a word such as
  // bought was taken out of the name. Where nothing is said, the trim removes the space that would
  // be left behind.
  expect(rows.map(({ name, purchase = '' }) => `${name} ${purchase}`.trim())).toEqual(gifts)
  // Only the unclear ones wait without a tick. As toQueueRows also leaves doubtful drafts
  // unticked, this proves besides that none of the other gifts here is taken for doubtful.
  for (const { selected, purchase } of rows) expect(selected).toBe(purchase !== 'unclear')
})

// Two layouts of a table: in one, a link stands beside the name it belongs to; in the other, the
// columns are people and a link is all that a cell holds. In both, the links must keep their order
// and must not be swapped between gifts.
test('in a table, each link goes with the gift beside it, or stands for one', () => {
  const [scarf, belt] = ['https://shop.example/s', 'https://shop.example/b']
  // Matching against a list also fixes its length. Two gifts are allowed, so neither a link beside
  // its name nor the heads Mum and Dad may become rows of their own.
  for (const text of [`Scarf\t${scarf}\nBelt\t${belt}`, `Mum\tDad\n${scarf}\t${belt}`])
    expect(pastedGifts(text)).toMatchObject([{ url: scarf }, { url: belt }])
})

// Here the products stand side by side and their features below them, so a reader that expects one
// gift in each row could take the first column and drop the rest.
test('of products that are compared, none is lost', () => {
  const text =
    'Compare\nMarsh Mini Speaker\tHeron Go Speaker\tHollin Speaker\nPrice\t£40\t£59\t£64\nColour\tBlue\tRed\tGreen'
  const names = pastedGifts(text).map(({ name }) => name)
  // Asks only that the three names are among the results. Other rows, such as one for the colours,
  // would not fail, and neither the prices nor whether the gifts are doubtful is settled here.
  expect(names).toEqual(expect.arrayContaining(['Marsh Mini Speaker', 'Heron Go Speaker', 'Hollin Speaker']))
})

// Somebody may paste the address above the text of the page or below it. Read separately, the two
// would give the same teapot twice, once with its price and once with its link.
test('a copied page and its link are one gift', () => {
  const page =
    'Home > Kitchen\nFern Enamel Teapot\n4.6 (31)\n£24.00\nColour: Moss\nAdd to basket\nDelivery from £3\nFree returns'
  const link = 'https://shop.example/fern-enamel-teapot'
  // One gift has to carry all three: the name and price from the page and the url from the line
  // beside it. The 3 of the delivery must not end up as its price, nor the link as a second row.
  for (const text of [`${page}\n${link}`, `${link}\n${page}`])
    expect(pastedGifts(text)).toMatchObject([{ name: 'Fern Enamel Teapot', price: '24', url: link }])
})

// Finding the person and cleaning the name are two results. Mum is nobody on the list, so the
// scarf gets null, yet her name is taken off it all the same. Sam’s slippers goes the other way:
// Sam is chosen and the name stays whole.
test('whom a gift is for is chosen for it where somebody is called so, and stands in no name', () => {
  // Two people are called Ada, so the drum for Ada is left to somebody to decide, while Ellie is
  // enough for Ellie Holt because nobody shares that first name. Ids equal the names, which lets
  // the expected rows be read without a lookup.
  const people = ['Ellie Holt', 'Sam', 'Ada Holt', 'Ada Price'].map((name) => ({ id: name, name }))
  const forWhom = (text: string) => pastedGifts(text, people).map(({ name, roomId }) => [name, roomId])
  // The ways to say whom a gift is for: before a colon, after a for, in brackets, as a heading, in
  // a column, as the head of a column and as an owner. In the table, the empty cell before Ball
  // takes over Ellie from the row above. The last text checks where a heading ends: drum and pen
  // belong to Sam, the lines that open with a name of their own do not.
  const texts = [
    'Ellie: kite, ball\nLego for Sam £20\nMum - scarf\nDrum (Ada)',
    'Sam\ndrum\n\nEllie Holt (£30)\nkite',
    'Who\tGift\tPrice\nEllie\tKite\t12,50\n\tBall\t3\nEllie & Sam\tTent\t40',
    'Ellie\tSam\nKite\tDrum',
    'Ellie:\n- kite\n\nSam’s slippers £9',
    'Sam\ndrum\npen\nnana: slippers\nzoe: hat',
  ]
  // One list for each text, in the same order. Tent has null because it is for two people and a
  // row can hold one. The hat keeps zoe: in its name, since nothing here shows that she is a
  // person, while nana is taken off the slippers.
  expect(texts.map(forWhom)).toEqual([
    [
      ['kite', 'Ellie Holt'],
      ['ball', 'Ellie Holt'],
      ['Lego', 'Sam'],
      ['scarf', null],
      ['Drum', null],
    ],
    [
      ['drum', 'Sam'],
      ['kite', 'Ellie Holt'],
    ],
    [
      ['Kite', 'Ellie Holt'],
      ['Ball', 'Ellie Holt'],
      ['Tent', null],
    ],
    [
      ['Kite', 'Ellie Holt'],
      ['Drum', 'Sam'],
    ],
    [
      ['kite', 'Ellie Holt'],
      ['Sam’s slippers', 'Sam'],
    ],
    [
      ['drum', 'Sam'],
      ['pen', 'Sam'],
      ['slippers', null],
      ['zoe: hat', null],
    ],
  ])
})

// Guards the cost and not the outcome: going through all people again for each gift would make a
// long paste slower with each row and each member of the household.
test('however many gifts name somebody, the people of a household are looked through once', () => {
  let looks = 0
  const person = {
    id: 'ellie',
    // A getter in place of a plain field, so each time the name is read is counted, whatever part
    // of the reader does it.
    get name() {
      looks++
      return 'Ellie Holt'
    },
  }
  const looksFor = (rows: number) => {
    // Set back for each call, or the second count would include the first and the two could never
    // be equal.
    looks = 0
    // The rows are the same on purpose. Reading a text does not merge equal gifts, that is left to
    // the queue, so the number of gifts must match the number of rows.
    const gifts = pastedGifts(`Who\tGift\n${'Ellie\tKite\n'.repeat(rows)}`, [person])
    // Without this, a reader that no longer recognised Ellie would read her name just as seldom in
    // both runs and pass.
    expect(gifts.filter(({ roomId }) => roomId === 'ellie')).toHaveLength(rows)
    return looks
  }
  // Compares two lengths of paste and names no number, so the reader may look at a name several
  // times while it prepares, as long as 98 more rows add nothing.
  expect(looksFor(100)).toBe(looksFor(2))
})

// Brackets around a name mark it as doubtful; those in the row for Gran’s slippers are partly its
// own. What is plainly no gift gives no row, such as a total, a price on its own line or Dad as a
// heading. Poppy might be a person or a gift, so she stays as a doubtful row while the mat and
// pens below her are sure. One odd line can also cast doubt on the rest: with a heading that reads
// like a product, the whole shopping list waits for somebody.
test.each([
  [
    'a list with a link and remarks',
    'slippers\nhttps://shop.example/slippers\nnerf gun\nshe would love a scarf\nfelt tips',
    ['slippers', 'nerf gun', '(she would love a scarf)', 'felt tips'],
  ],
  [
    'gifts that begin like lines of an order',
    'Track suit\nDelivery van £9\nHat\nTotal £42.99',
    ['Track suit', '(Delivery van)', 'Hat'],
  ],
  ['what is to pay', 'Toy train £12\nRibbon £2.50\nTO PAY £14.50', ['Toy train', 'Ribbon']],
  [
    'whom a part of a list is for',
    'Dad\nbike lights\n\nPoppy\nyoga mat £20\npens',
    ['bike lights', '(Poppy)', 'yoga mat', 'pens'],
  ],
  [
    'headings',
    'BOUGHT\nLego 42115\nthat is for Dad\nslippers £9',
    ['(BOUGHT)', 'Lego 42115', '(that is)', 'slippers'],
  ],
  [
    'a letter',
    'Dear Father Christmas,\nI have been good. Please can I have\n- roller skates\n- a kite\nLove from Maisie',
    ['(I have been good. Please can I have)', 'roller skates', 'a kite'],
  ],
  [
    'a chat',
    '03/12/2026, 19:25 - Rob: a drone, about £22\n03/12/2026, 19:30 - Jess: a kite',
    ['(a drone)', '(a kite)'],
  ],
  [
    'a list with jobs',
    'Dad\nring light\nring vet\nCall of Duty\n\nthx to send:\nnana\npetra\n\nMum: scarf',
    ['ring light', '(ring vet)', 'Call of Duty', '(petra)', 'scarf'],
  ],
  [
    'a conversation',
    'Jo: what does he want\nMe: maybe a watch\nJo: which one',
    ['(what does he want)', '(maybe a watch)', '(which one)'],
  ],
  [
    'a message with a list',
    "Hi love, here's the list x\nGrandad: whisky, slippers\nJess: scarf",
    ["(here's the list x)", '(whisky)', '(slippers)', '(scarf)'],
  ],
  [
    'a spreadsheet that names no columns',
    'Alfie\tBeth\nScooter\tJewellery box\nPuzzle\t',
    ['(Alfie)', '(Beth)', '(Scooter)', '(Jewellery box)', '(Puzzle)'],
  ],
  [
    'a wish list with something that is sold out',
    'Saved\nBedside Lamp\n£36.00\nAdd to basket\nVelvet Footstool\n£85.00\nAdd to basket\nRibbed Glass Vase\nCurrently unavailable\nSee similar',
    ['Bedside Lamp', 'Velvet Footstool', '(Ribbed Glass Vase)'],
  ],
  [
    'a list whose heading looks more like a name than its gifts',
    'Christmas Shopping List 2026\nLego Castle Set\n£49\nScented Candle\n(Gran) Slippers',
    ['(Christmas Shopping List 2026)', '(Lego Castle Set)', '(Scented Candle)', '((Gran) Slippers)'],
  ],
  [
    'an order without prices',
    'Order 5521\nWaxed hat, olive\nRib sweater, navy',
    ['(Order 5521)', '(Waxed hat, olive)', '(Rib sweater, navy)'],
  ],
])(
  'in %s, every line that may be a gift is a row, and doubtful ones wait for somebody',
  (_what, text, rows) =>
    expect(pastedGifts(text).map(({ name, isDoubtful }) => (isDoubtful ? `(${name})` : name))).toEqual(rows),
)
