/*
 * Holds the vocabulary by which products are recognised, as plain data with no logic of its own.
 * Every department has a display label, a family, its subjects, names for the department as a
 * whole, and a block of text with one kind of thing per row; some also have a shelf for browsing.
 * The text is a small notation that is read elsewhere, so the compiler checks the shelf and the
 * family but not a misspelt subject, a lost bar or a wrong age. The same name may stand in several
 * rows or departments, and then has several meanings.
 */
import type { GiftFamily } from '../categories/gift-family'
import type { ShoppingCategory } from '../categories/subcategories'

/**
 * What shops sell as presents. A line holds the names of one kind of thing, what those are into who get it, and how old
 * they are:
 *
 *     slipper, house shoe, ~mule | cosy | 14+
 *
 * The first name stands for all. After ~ comes one that may also mean something else, after ! one that settles what a
 * thing is, whatever else its title names, and after @ one that counts only on the shelves of its department.
 */
export const DEPARTMENTS: {
  /**
   * Text for people, such as "Pets" or "Garden". It isn't what identifies a department: the tests
   * know these two as "pet" and "garden", after the first entry in their names. A label can
   * therefore differ freely from that id, as "Toys" does from "toy" and "Sport & Fitness" from
   * "sport". No two departments share a label at present, which lets a reader tell "Games &
   * Puzzles" from "Games & Tech".
   */
  label: string
  /** Where people browse them. */
  shelf?: ShoppingCategory
  /**
   * Required, unlike the shelf, which is left out for fashion, travel, baby things, Christmas and
   * some others. Several departments share a family: jewellery counts as "fashion", baby things
   * and puzzles as "toys", and food and wine both as "food_cooking". It therefore cannot be used
   * to find the way back to a department. Nor does it say anything about age: "For Adults" has the
   * family "home", just like stationery and Christmas, so whether something suits a child has to
   * come from the ages in the rows, not from here.
   */
  family: GiftFamily
  /**
   * Interests that go with the department as a whole, parted by spaces and not by commas, so each
   * has to be a single word; that is why there are spellings such as "kidsbooks", "softtoys" and
   * "outdoorplay" in the rows. Jewellery, for example, has two: "jewellery" and "fashion". An
   * empty text is allowed where the rows have too little in common: under "Films & Music" a record
   * is for "vinyl music" and a DVD for "films", and neither would be true of the whole department.
   * Narrower interests belong in the middle column of a row.
   */
  subjects: string
  names: string
  /**
   * Each row needs both bars, even with nothing between them. The first name becomes the id, "wine
   * glass" giving "wine-glass", so changing it affects whatever refers to it. The last column is a
   * range or an open start, optionally followed by "for her", "for him" or "everyday", the last
   * standing with goods such as rice, nappies and cables. For example, "Mens Sheepskin Mules"
   * under slippers meets "~mule" in the row of "slipper" and gets its 14+, read as 14 to 99.
   * Everything between the backticks is data, so a code comment written there would become part of
   * it.
   */
  kinds: string
}[] = [
  {
    label: 'Fashion & Accessories',
    subjects: 'fashion',
    family: 'fashion',
    names: `clothing, clothes, fashion, menswear, womenswear, ladieswear, kidswear, childrenswear, outfit, footwear, shoe
      nightwear, knitwear, outerwear, hosiery, small leather goods`,
    kinds: `
      slipper, slipper boot, house shoe, moccasin, ~mule, ~bootie | cosy | 14+
      slipper sock, bed sock, sock | cosy | 8+
      dressing gown, bathrobe, robe, housecoat, kimono | cosy | 14+
      pyjama, pajama, pj, pjs, nightdress, nightie, nightshirt, sleepwear, loungewear, lounge set, onesie | cosy | 14+
      jumper, sweater, pullover, cardigan, roll neck, polo neck, fair isle, ~knit | | 14+
      hoodie, hoody, sweatshirt, tracksuit, jogger | | 11+
      scarf, scarves, shawl, pashmina, snood, ~wrap, ~stole | | 8+
      glove, mitten, ~mitt | | 8+
      hat, beanie, flat cap, baseball cap, bobble hat, beret, fedora, trilby, bucket hat, ~cap | | 8+
      handbag, shoulder bag, crossbody bag, crossbody, tote bag, tote, clutch bag, clutch, bucket bag, hobo bag, satchel, shopper, evening bag, grab bag, ~bag | | 14+ for her
      purse, coin purse | | 14+ for her
      wallet, card holder, cardholder, card case, money clip, billfold | | 14+
      belt | | 14+
      tie, bow tie, necktie, pocket square, handkerchief, cravat, ~braces | | 14+ for him
      umbrella, parasol | | 3+
      sunglasses, sunglass, shades | travel | 14+
      hair clip, hair slide, scrunchie, hair band, hairband, headband, hair bow, hair accessory, tiara, bobble | | 4-13 for her
      coat, jacket, parka, anorak, raincoat, gilet, bodywarmer, fleece, overcoat, trench coat | | 14+
      dress, skirt, jumpsuit, playsuit, ballgown | | 14+ for her
      t shirt, tshirt, tee, ~top | | 11+
      shirt, polo shirt, blouse, overshirt | | 14+
      jeans, trouser, chino, legging, shorts, dungaree | | 14+
      trainer, sneaker, pump, plimsoll | sport | 13+
      boot, ankle boot, ~shoe, sandal, loafer, brogue, flip flop, thong sandal, heel, espadrille | | 14+
      clog | | 8+
      wellington, welly, wellies, welly boot | | 3+
      swimwear, swimsuit, swimming costume, bikini, tankini, swim short, boardshort, beachwear, sarong | swimming | 14+
      underwear, boxer, boxer short, trunk, vest, thermal | | 16+
      bra, knicker, shapewear, panty, ~brief, ~tight | | 18+ everyday
      lingerie, babydoll, ~basque, !suspender, suspender belt, negligee, chemise, corset, ~bodysuit, lace teddy, satin teddy, ~garter, thong, stockings and suspenders | rude romance | 18+ for her
    `,
  },
  {
    label: 'Jewellery & Watches',
    shelf: 'jewellery',
    subjects: 'jewellery fashion',
    family: 'fashion',
    names: 'jewellery, jewelry, jeweller',
    kinds: `
      necklace, pendant, locket, choker | | 8+ for her
      earring, hoop earring, stud earring, drop earring, huggie | | 8+ for her
      bracelet, bangle, anklet, charm bracelet, friendship bracelet | | 8+ for her
      ring, signet ring, eternity ring, stacking ring | | 14+ for her
      cufflink, tie clip, tie pin, tie bar | | 16+ for him
      brooch, lapel pin | | 14+ for her
      watch, wristwatch, chronograph, pocket watch | | 8+
      jewellery box, jewelry box, trinket box, trinket dish, ring dish, ring holder, jewellery stand, jewellery case, watch box, watch winder | home jewellery | 5+
    `,
  },
  {
    label: 'Beauty & Fragrance',
    shelf: 'beauty',
    subjects: 'beauty',
    family: 'beauty',
    names: 'beauty, toiletry, cosmetic, make up, makeup, skincare, skin care, fragrance, grooming, haircare',
    kinds: `
      perfume, eau de parfum, eau de toilette, edp, edt, parfum, body mist, fragrance mist, ~fragrance, ~scent | fragrance | 13+ for her
      aftershave, cologne, mens fragrance, pour homme | fragrance grooming | 14+ for him
      bath set, bath salt, bath oil, bath soak, bath melt, shower gel, body lotion, body butter, body scrub, body wash, shower set, soap, pamper set, pamper hamper, pamper box, pamper kit, toiletry set, ~pamper, ~bath | wellness skincare | 13+ for her
      bath bomb, bubble bath | wellness skincare | 8+ for her
      hand cream, hand balm, hand lotion, foot cream, hand care | skincare | 14+
      lip balm | skincare | 8+
      skincare set, moisturiser, face mask, sheet mask, face cream, facial set, facial, cleanser, toner, face brush, jade roller, face roller | skincare wellness | 14+ for her
      serum, facial kit, gua sha, face oil, night cream, eye cream, ~glow | skincare wellness | 18+ for her
      make up, makeup, lipstick, eyeshadow, mascara, palette, blusher, lip gloss, lip kit, highlighter, nail polish, nail varnish, nail set, make up brush, makeup brush, compact mirror, eyeliner | makeup | 13+ for her
      nail kit, foundation, manicure set | makeup | 18+ for her
      hair dryer, hairdryer, straightener, hair straightener, curling wand, curler, curling tong, hair styler, hot air styler, styler, hot brush, airwrap | hair technology | 14+ for her
      shaving set, shaving kit, shave kit, shaving brush, razor, safety razor, shaver, beard oil, beard kit, beard balm, beard trimmer, beard, moustache wax, shave soap, shaving soap, shaving cream, grooming kit, grooming set, hair clipper, trimmer | grooming | 18+ for him
      wash bag, washbag, toiletry bag, cosmetic bag, make up bag, makeup bag, vanity case, dopp kit, sponge bag | travel | 8+
      shampoo, conditioner, hair dye, hair treatment, deodorant, toothpaste, toothbrush, sunscreen, sun cream | hair | 18+ everyday
    `,
  },
  {
    label: 'Food & Hampers',
    shelf: 'food_hampers',
    subjects: 'food',
    family: 'food_cooking',
    names: 'food, food and drink, pantry, grocery, deli, larder, confectionery, treat, snack',
    kinds: `
      store cupboard, porridge oat, flour, rice, pasta, cooking oil, sunflower oil, tinned tomato, chopped tomato | | 18+ everyday
      hamper, gift basket, food basket, gift crate, picnic hamper, food box, pamper hamper | food | 18+
      chocolate, choc, truffle, praline, ferrero rocher, ballotin, chocolate box, box of chocolates, chocolatier, hot chocolate, cocoa, ~cacao | chocolate sweets | 4+
      sweet, confectionery, fruit drop, wine gum, fudge, toffee, marshmallow, jelly bean, pick and mix, liquorice, gummy, gummies, candy, candy cane, nougat, brittle, marzipan, haribo, strawberry lace, cola bottle, turkish delight, sherbet, lollipop, custard, humbug, bonbon, jelly baby,  boiled sweet | sweets | 4+
      biscuit, shortbread, cookie, florentine, cake, brownie, cupcake, panettone, stollen, mince pie, macaron, flapjack, fruit cake, wafer | sweets | 4+
      cheese, cheese selection, cheddar, stilton, cheese truckle, brie | cheese | 14+
      tea, loose leaf tea, tea bag, teabag, tea caddy, tea selection, earl grey, green tea, chai, matcha, herbal tea, flowering tea, fruit tea | tea drinks | 13+
      coffee, coffee bean, ground coffee, coffee selection, coffee pod, espresso | coffee drinks | 16+
      hot sauce, chilli sauce, chilli jam, chilli, chutney, bbq rub, spice, spice set, seasoning, olive oil, mustard, relish, condiment, pickle, sauce, truffle oil, biltong, jerky | cooking spicy | 14+
      jam, marmalade, honey, popcorn, nut, crisp | cooking | 5+
      soft drink, ginger beer, lemonade, cordial, elderflower presse, tonic water, root beer | drinks | 5+
      alcohol free, non alcoholic, alcohol free gin, alcohol free wine, alcohol free beer, kombucha, mocktail | drinks | 18+
    `,
  },
  {
    label: 'Wine, Beer & Spirits',
    shelf: 'food_hampers',
    subjects: 'drinks',
    family: 'food_cooking',
    names: 'wine and spirits, drink, drinks cabinet, alcohol, bws, off licence, spirit',
    kinds: `
      whisky, whiskey, scotch, single malt, malt whisky, bourbon, malt | whisky alcohol | 18+
      gin, sloe gin, gin liqueur | gin alcohol | 18+
      rum, vodka, tequila, brandy, cognac, liqueur, kirsch, bellini, mezcal, schnapps, limoncello, absinthe | rum alcohol | 18+
      wine, red wine, white wine, rose wine, rioja, merlot, malbec, shiraz, sauvignon, sauvignon blanc, chardonnay, pinot noir, pinot grigio, cabernet, claret, burgundy wine, mulled wine, sherry, port wine, tawny port, vintage port, dessert wine | wine alcohol | 18+
      champagne, prosecco, cava, sparkling wine, fizz, brut, cremant | wine alcohol | 18+
      beer, ale, craft beer, lager, ipa, stout, cider, pale ale, porter ale, home brew, beer making, mead | beer alcohol | 18+
      cocktail, cocktail set, cocktail kit, cocktail mixer, margarita, mojito, negroni, espresso martini, cosmopolitan, pornstar martini | gin hosting alcohol | 18+
    `,
  },
  {
    label: 'Home & Living',
    shelf: 'home',
    subjects: 'home',
    family: 'home',
    names: `home, homeware, kitchen, kitchenware, dining, cookshop, tableware, barware, glassware, drinkware, decor
      furnishing, soft furnishing, bedroom, living room, interior, lighting`,
    kinds: `
      candle, scented candle, wax melt, tealight, tea light, candle set, candle holder, candlestick, candle jar | candles wellness cosy | 14+
      diffuser, reed diffuser, room spray, incense, oil burner, essential oil, aroma diffuser, home fragrance | candles wellness | 16+
      mug, mug set, cup, cup and saucer, teacup, espresso cup, beaker | tea coffee | 8+
      travel mug, travel cup, keep cup, reusable cup, thermos, flask, coffee cup | coffee tea travel | 8+
      hip flask, hipflask | whisky | 18+ for him
      water bottle, drinks bottle, sports bottle, insulated bottle, ~bottle | sport outdoors | 3+
      lunch box, lunch bag, lunchbox | school | 3+
      teapot, tea set, tea cosy, tea strainer, tea infuser, kettle, tea for one | tea | 16+
      coffee maker, cafetiere, french press, coffee press, aeropress, espresso maker, moka pot, coffee machine, coffee grinder, milk frother, pour over, ~barista | coffee technology | 16+
      wine glass, gin glass, whisky glass, champagne flute, champagne glass, flute, tumbler, pint glass, beer glass, cocktail glass, tankard, wine goblet, gin balloon glass, balloon glass, glass set, shot glass, decanter, carafe, stein, ~glass | wine gin whisky beer hosting | 18+
      cocktail shaker, bar set, bar tool, ice bucket, corkscrew, bottle opener, wine rack, wine cooler, wine stopper, wine aerator, beer tap, bar cart, wine accessory | wine gin hosting | 18+
      chopping board, cheese board, serving board, bread board, serving platter, grazing board, platter, serving bowl, serving dish, cheese knife, salad bowl, cake slice | cooking hosting cheese | 16+
      kitchen knife, chefs knife, chef knife, carving knife, santoku knife, knife block, knife set, steak knife, bread knife, paring knife, ~knife | cooking blade | 18+
      cookware, casserole, casserole dish, saucepan, frying pan, griddle pan, wok, pan set, roasting tin, pestle and mortar, pizza stone, pizza cutter, pizza oven, skillet, pasta machine, salt and pepper mill, salt and pepper, pepper mill, utensil, utensil set, spice rack, tagine, fondue set, fondue, bbq tool, barbecue tool, bbq set, barbecue set, ~pan, ~grill | cooking | 16+
      baking set, cake tin, baking tin, bundt tin, rolling pin, mixing bowl, cake stand, piping set, cake decorating, baking tray, bakeware, proving basket, banneton, sourdough kit, sourdough, bread making, muffin tin, cake carrier, measuring cup | baking | 14+
      cookie cutter, biscuit cutter, icing set, cake mix, baking kit, cupcake kit | baking | 8+
      apron, tea towel, oven glove, oven mitt | cooking baking | 14+
      kitchen appliance, stand mixer, mixer, hand mixer, air fryer, slow cooker, waffle maker, ice cream maker, blender, toaster, juicer, food processor, bread maker, smoothie maker, popcorn maker, soup maker, toastie maker, vacuum cleaner, robot vacuum, pizza maker | cooking baking technology | 18+
      throw, blanket, weighted blanket, bedspread, quilt, ~fleece throw | cosy | 8+
      cushion, pillow, draught excluder, cushion cover, bean bag, pouffe, footstool | cosy | 5+
      hot water bottle, hottie, heat pad, hand warmer, heated blanket, wheat bag, foot warmer, microwaveable | cosy wellness | 13+
      photo frame, picture frame, photo album, scrapbook, photo book, ~frame | keepsake photography | 8+
      vase, bud vase, jug, ornament, sculpture, bowl, lantern, mirror, trinket, candle lantern, bookend, door stop, doorstop, coaster, placemat, tray, basket, doormat, coat hook, letter rack | | 16+
      clock, wall clock, mantel clock, alarm clock, carriage clock | | 8+
      lamp, strip light, led strip, led light, table lamp, night light, nightlight, fairy light, light box, bedside lamp, desk lamp, floor lamp, neon light, neon sign, lava lamp, ~light | | 8+
      wall art, art print, framed print, canvas, canvas print, painting, picture print, wall hanging, photo print, framed picture, sign, plaque, ~print, ~map print | art | 14+
      poster | art | 8+
      hooded towel, rug, wall sticker, wall decal, bunting, beanbag, height chart, toy box, room decor, bed canopy, ~teepee | | 2-12
      sleep mask, eye mask, pillow spray, silk pillowcase, sleep set, sleep spray, bath pillow, self care box, crystal set, journal card | wellness cosy | 14+
      massager, foot spa | wellness | 18+
      bathroom scale, toilet roll, toilet tissue, duvet cover, duvet, bedding, bed linen, sheet, pillowcase, pillow protector, mattress, towel, bath mat, curtain, blind, net curtain, storage box, laundry basket, ironing board, bin, shelf, furniture, chair, table, sofa, desk, stool, wardrobe | | 16+ everyday
    `,
  },
  {
    label: 'Flowers & More',
    shelf: 'flowers',
    subjects: 'flowers plants',
    family: 'gardening',
    names: 'flower, florist, plant, bouquet',
    kinds: `
      bouquet, flower, rose bouquet, red rose, hand tied, letterbox flower, dried flower, lily, tulip, carnation, sunflower bouquet, amaryllis, wreath, flower arrangement, everlasting rose, ~rose, ~peony | flowers plants | 14+
      houseplant, house plant, indoor plant, orchid, succulent, cactus, cacti, bonsai, peace lily, monstera, aloe vera, terrarium, fern, air plant, yucca, spider plant, lavender plant, olive tree, rose bush, patio plant, plant subscription, bay tree, lemon tree | plants gardening | 8+
    `,
  },
  {
    label: 'Garden',
    shelf: 'hobbies',
    subjects: 'gardening',
    family: 'gardening',
    names: 'garden, gardening, garden centre, wildlife',
    kinds: `
      gardening tool, garden tool, secateur, pruning shear, shear, trowel, hand fork, trowel and fork, gardening glove, garden glove, kneeler, garden kneeler, watering can, trug, dibber, garden apron, garden shear, pruner, spade, hoe, garden fork, loppers, twine, garden twine, gardening set, potting bench, hose | gardening | 18+
      seed, seed tin, !grow your own, growing kit, bulb, wildflower, seed kit, herb kit, seed ball, grow kit, propagation, mushroom kit | gardening plants | 8+
      plant pot, planter, pot, hanging basket, window box, plant stand, flower pot | gardening plants | 16+
      bird feeder, bird house, birdhouse, bird box, nest box, nesting box, bird bath, bird table, bird seed, bird food, bee house, bug hotel, bee hotel, insect hotel, hedgehog house, bat box, squirrel feeder, wildlife camera, seed feeder, peanut feeder, butterfly house | birds gardening animals | 8+
      garden ornament, wind chime, sundial, solar light, solar lantern, garden stake, gnome, garden gnome, water feature, garden sign, garden light, rain gauge, weather station, weather vane, fire pit, chiminea, garden bench, hammock, deck chair, garden sculpture, bird bath, garden mirror | gardening | 16+
      greenhouse, cold frame, compost, compost bin, fertiliser, lawn feed, weed killer, slug killer, slug pellet, lawn mower, fence, shed, paving, plant feed, grass seed, fence panel | gardening | 18+ everyday
    `,
  },
  {
    label: 'Toys',
    shelf: 'toys',
    subjects: 'toys',
    family: 'toys',
    names: 'toy, playtime, childrens toy, kids toy, toys and games, dressing up, plaything',
    kinds: `
      building set, lego, brick, building brick, building block, brick set, brick model, construction set, construction toy, magnetic tile, marble run, meccano, building toy, building kit, block, stickle brick | building toys | 4-12
      !duplo | building toys | 1-5
      soft toy, teddy, teddies, teddy bear, cuddly toy, cuddly, plush, plushie, plush toy, stuffed animal, stuffed toy, soft toy animal, puppet, hand puppet, cuddlies | softtoys toys | 0+
      doll, dolls house, doll house, dollhouse, baby doll, rag doll, fashion doll, l o l surprise, doll pram, dolls pram, doll clothes, doll cot, barbie | dolls toys roleplay | 3-10
      action figure, figure, funko pop, playset, toy figure, figurine set, knight, robot toy, transformer | fandom toys | 4-12
      toy car, toy truck, digger, dumper truck, die cast, fire engine, tractor, toy tractor, train set, toy train, wooden train, wooden railway, race track, racing track, car track, garbage truck, remote control car, rc car, monster truck, toy vehicle, toy garage, toy plane, ride on car, remote control boat, remote control truck, remote control, toy boat, ~truck | vehicles toys | 3-10
      @dinosaur toy, @dinosaur figure, dinosaur set, dig kit, dino, fossil kit | dinosaurs toys science | 3-11
      pretend play, play kitchen, toy kitchen, play food, doctors case, doctors set, vet set, vet playset, toy till, cash register, toy shop, market stall, tool bench, toy tool, role play, play tent, den kit, den making kit, tea set tin, toy tea set, toy cleaning set, play house | roleplay toys | 3-8
      costume, dressing up, dress up, fancy dress, dressing up set, cape, fairy wing, tutu, superhero outfit, foam sword, wooden sword, princess dress, dressing up box, pirate outfit, knight outfit, ~outfit, ~wand, ~mask | dressup toys | 3-12
      craft kit, craft set, !make your own, !paint your own, !create your own, !design your own, !decorate your own, friendship bracelet kit, bracelet maker, bead set, bead kit, loom band, slime kit, slime, clay kit, modelling clay, play dough, play doh, sticker set, sticker book, colouring set, sewing kit for kids, sequin art, scratch art, pottery wheel, mosaic kit, origami, spin art, stamp set, slime making, tie dye kit, hama bead, diamond painting kit, make and do | craft toys | 5-12
      science kit, science set, chemistry set, volcano kit, crystal growing, crystal kit, microscope, robot kit, robotics kit, electronic kit, circuit kit, stem kit, stem toy, slime lab, ant farm, solar system kit, coding kit, coding robot, science lab, experiment kit, globe, ~lab | science educational toys | 7-15
      learning toy, educational toy, flash card, wooden clock toy, alphabet puzzle, number puzzle, abacus, shape sorter, phonics, learning tablet, spelling game, counting game, montessori | educational toys | 2-7
      scooter, stunt scooter, kick scooter, pogo stick | outdoorplay toys | 3-12
      skateboard, roller skate, skates, roller blade, hoverboard | outdoorplay toys | 6-17
      electric scooter, e scooter | outdoorplay | 18+
      balance bike, tricycle, trike, kids bike, go kart, ride on, ride on hopper | outdoorplay vehicles toys | 2-10
      bike, bicycle, hybrid bike, mountain bike, road bike, bmx, electric bike | cycling outdoorplay | 10+
      @outdoor toy, trampoline, swing, slide, climbing frame, paddling pool, water table, sand pit, sandpit, bubble machine, bubble, water gun, water pistol, water blaster, foam dart blaster, garden game, giant jenga, skipping rope, swing set, swingball, space hopper, foam blaster, bouncy castle, mud kitchen, garden toy, water toy, bucket and spade, nerf | outdoorplay toys games | 3-12
      kite, frisbee, boomerang | outdoorplay toys games | 5+
      magic set, magic kit, magic trick, magic | games toys | 6-13
      @unicorn toy, fairy garden, @mermaid toy, mermaid tail, @fairy toy | unicorns toys | 3-10
      farm set, toy farm, horse stable, stable playset, toy horse, hobby horse, plush pony, pony, farm animal, safari animal, animal figure, noahs ark, pony set, rocking horse | animals horses toys | 2-10
      toy, interactive pet, electronic pet, fidget toy, spinning top, slinky, jack in the box, novelty toy, collectable toy, surprise egg, musical toy, toy drum, xylophone, toy keyboard, toy guitar, spy kit, dress up set | toys | 3-10
      walkie talkie, yo yo, money box, piggy bank, karaoke machine, karaoke microphone, karaoke, walkie talkies | toys | 5-15
      kids make up, play make up, washable make up, make up set for girls, childrens make up, girls make up | dressup beauty toys | 5-10 for her
    `,
  },
  {
    label: 'Games & Puzzles',
    shelf: 'toys',
    subjects: 'games',
    family: 'toys',
    names: 'game, tabletop, game and puzzle, board game, parlour game, puzzle',
    kinds: `
      !jigsaw, !jigsaw puzzle, puzzle, floor puzzle, wooden jigsaw, wooden puzzle, 1000 piece puzzle | puzzles | 5+
      board game, connect 4, jenga, guess who, hungry hippos, twister, operation game, family game, strategy game, quiz game, trivia game, escape room game, monopoly, scrabble, cluedo, tabletop game, warhammer, d and d, dungeons and dragons, domino, dominoes, charades, bingo, bingo set, lotto, family board game, quiz, trivia | games | 5+
      memory game | games | 3-10
      dice game, party game, murder mystery game | games party | 18+
      chess, chess set, chess board, draughts, backgammon, solitaire, cribbage, mahjong, classic game, compendium, games compendium, checkers | games | 6+
      card game, playing card, deck of cards, pack of cards, trivia card, conversation card, tarot card | games | 18+
      !uno, !top trumps, !dobble, !exploding kittens, ~snap, happy families | games | 5+
      brain teaser, metal puzzle, puzzle box, puzzle cube, rubiks cube, speed cube, 3d puzzle, logic puzzle, escape puzzle, escape room in a box, escape game, wooden brain teaser, sudoku | puzzles games | 8+
      drinking game, drinking roulette, shot game, shot glass roulette, cards against humanity, adult party game, !adult game, beer pong, adult card game, !adult party game | party games rude alcohol | 18+
      poker set, poker chip, dart, dartboard, dart board, snooker cue, roulette | games sport | 18+
      pool table, table football, table tennis, air hockey | games sport | 6+
      tooth fairy, party bag | | 3-10
    `,
  },
  {
    label: 'Books',
    shelf: 'books',
    subjects: 'reading',
    family: 'book',
    names: '!paperback, !hardback, !hardcover, book, bookshop, bookstore, fiction, non fiction, literature',
    kinds: `
      crime novel, crime book, @crime, ~thriller, whodunnit, whodunit, @detective, @murder mystery, murder mystery book, true crime, ~novel | crime | 18+
      fantasy novel, fantasy book, @fantasy, science fiction, sci fi, @dystopian, ~novel | fantasy | 18+
      horror novel, horror book, @horror, romantasy | fantasy | 18+
      romance novel, @romance, romance book, romantic fiction, romcom, love story, ~novel | romance | 18+
      dark romance, fifty shades, mature reader, steamy romance, strip poker, mafia romance, spicy romance, spicy read, erotica, erotic novel, erotic fiction, smut | rude romance | 18+
      biography, autobiography, memoir, my autobiography, life story | history | 14+
      history book, military history, @history, @politics, @war, world war | history | 14+
      cookbook, cook book, cookery book, recipe book, @cookery, @recipe, baking book, @food and drink | cooking baking | 14+
      gardening book, @home and garden, garden book | gardening | 16+
      wellbeing book, @self help, self help book, mindfulness book, @mind and body, mind body spirit, yoga book, @health, @wellbeing | wellness | 14+
      travel book, travel guide, guidebook, atlas, walking guide, bucket list, @road trip | travel walking | 14+
      hobby book, craft book, knitting book, nature book, bird book, art book, photography book, music book, sport book, humour book, joke book, field guide, film book, football book, car book, @humour, @art and photography | | 13+
      puzzle book, @crossword, crossword book, sudoku book, word search, wordsearch, @brain training, quiz book, cryptic crossword | puzzles | 10+
      picture book, board book, story book, storybook, bedtime story, bedtime stories, nursery rhyme, lift the flap, sound book, early reader, @little one | kidsbooks | 0-7
      children's book, childrens book, childrens story, childrens fiction, kids book, childrens novel, @annual, @childrens, @children, @kids, chapter book, middle grade, 9 12 fiction | kidsbooks | 5-12
      children's non fiction, encyclopedia, encyclopaedia, fact book, activity book, colouring book, young explorer, facts and activity, childrens non fiction | kidsbooks educational science | 5-12
      teen book, young adult, ya fiction, ya book, ya, @teen, teenage fiction, teen fiction | | 12-17
      !manga, graphic novel | | 18+
      textbook, revision guide, workbook, key stage, gcse, a level, study guide, !revision | school | 5+ everyday
      novel, @fiction, audiobook, book box, @book set, book subscription, poetry, @poem, box set, classic fiction | reading | 18+
    `,
  },
  {
    label: 'Films & Music',
    shelf: 'hobbies',
    subjects: '',
    family: 'music',
    names:
      'film, film and tv, dvd and blu ray, music, music room, cd and vinyl, musical instrument, entertainment',
    kinds: `
      !vinyl, !vinyl record, !lp, vinyl album, record | vinyl music | 13+
      !cd, album, cd box set | music | 13+
      !dvd, !blu ray, !bluray, box set dvd, complete series | films | 18+
      guitar, ukulele, keyboard piano, piano, digital piano, drum kit, drum, drum pad, violin, recorder, harmonica, flute instrument, saxophone, trumpet, kalimba, cajon, tambourine, musical instrument, instrument, electric guitar, acoustic guitar, bongo, glockenspiel, bass guitar, hand drum, tongue drum, banjo, mandolin, ~keyboard | music guitar instrument | 6+
      guitar strap, guitar stand, plectrum, guitar pick, guitar wall hanger, music stand, capo, metronome, guitar accessory, tuner, guitar pedal, drumstick, record storage, record crate, vinyl storage, record cleaning | music guitar | 8+
      popcorn hamper, film quiz, clapperboard, film poster, movie poster, cinema light box | films | 13+
    `,
  },
  {
    label: 'Games & Tech',
    shelf: 'games_tech',
    subjects: 'technology',
    family: 'technology',
    names: `electronic, electrical, tech, technology, gadget, audio, computing, gaming, video game, wearable, optic
      computer, phone`,
    kinds: `
      headphone, earphone, earbud, headset, wireless earbud, over ear headphone, ear defender, headfone | music | 8+
      speaker, bluetooth speaker, soundbar, smart speaker, party speaker, shower speaker, portable speaker | music | 8+
      radio, dab radio, clock radio, alarm radio | music | 8+
      record player, turntable | music vinyl | 13+
      camera, instant camera, action camera, digital camera, camcorder, polaroid, film camera, disposable camera, dash cam, trail camera | photography | 8+
      camera bag, tripod, camera strap, lens, lens kit, photo printer, ring light, memory card, selfie stick, photo album kit, camera lens mug, gorilla pod, phone lens, lighting kit | photography | 13+
      drone, quadcopter, racing drone | gadgets photography | 13+
      smartwatch, smart watch, fitness tracker, fitness watch, activity tracker, fitness band, running watch, wearable tech | fitness running | 8+
      video game, console game, ps5 game, ps4 game, xbox game, switch game, pc game, playstation, xbox, ~ps5, ~ps4, ~switch, nintendo switch | gaming | 18+
      games console, game console, console, retro console, handheld console, nintendo switch lite, nintendo switch oled, nintendo switch console, xbox console, arcade machine, steam deck, ps5 console, retro game | gaming | 7+
      gaming headset, controller, game controller, gaming keyboard, gaming mouse, gaming chair, gaming desk, racing wheel, gamepad, joystick, gaming accessory, mouse mat, gaming light, vr headset | gaming | 8+
      ~tablet, e reader, ereader, ebook reader, kindle, ipad | reading | 8+
      laptop, computer, monitor, printer, tv, television, phone, smartphone, mobile phone, webcam, router | | 13+
      metal detector | history outdoors gadgets | 8+
      binoculars, binocular, telescope, spotting scope, monocular, magnifier, night vision | birds outdoors | 8+
      gadget, projector, key finder, smart plug, smart light, smart bulb, digital photo frame, digital notebook, smart notebook, smart home, translator, charging station, charging stand, video doorbell, smart doorbell, usb gadget, multi tool pen, phone sanitiser, label maker, 3d printer | gadgets | 18+
      power bank, handheld fan, phone stand, wireless charger, levitating, plasma ball, desk fan, digital clock, star projector, galaxy projector, light projector, galaxy light, 3d pen | gadgets | 8+
      phone case, screen protector, phone cover, charger, cable, hdmi lead, lead hdmi, battery, batteries, adapter, memory stick, usb stick, extension lead, @toner, ink cartridge, cartridge, plug, bulb led, wallet phone case, light bulb | | 13+ everyday
    `,
  },
  {
    label: 'Sport & Fitness',
    shelf: 'hobbies',
    subjects: 'sport',
    family: 'sports_fitness',
    names: 'sport, sport and leisure, fitness, gym, team kit, club shop, racket sport',
    kinds: `
      football, football goal, pop up goal, goal set, football rebounder, shin pad, goalkeeper glove, match ball, football boot, training cone, football training, foot ball | football outdoorplay | 3+
      football shirt, home shirt, away shirt, replica shirt, retro football shirt, training top, football kit, home kit, away kit, ~kit shirt | football | 5+
      stadium print, football scarf, stadium tour, subbuteo, football mug, team scarf, football programme, football book set | football | 5+
      golf ball, golf glove, golf club, putter, putting mat, putting green, golf tee, golf towel, golf bag, golf umbrella, golf set, golf accessory, golf trolley, golf polo, rangefinder, divot tool, ~golf | golf | 8+
      cricket bat, cricket ball, cricket set, rugby ball, rugby shirt, cricket, rugby, rugby kit, cricket pad | cricket rugby | 6+
      tennis racket, tennis racquet, tennis ball, badminton set, badminton racket, squash racket, padel racket, padel bat, pickleball, table tennis bat, tennis bag, ~racket, ~racquet | tennis | 6+
      bike light, cycling glove, cycling jersey, cycle helmet, bike helmet, bike pump, bike lock, bike repair, bike stand, bike tool, bike bag, cycling cap, handlebar bag, pannier, cycling multi tool, bike bell, saddle bag, cycle light, bike computer, bike rack, cycling sock, cycling sunglasses, puncture repair kit, cycling, turbo trainer, bike accessory | cycling | 8+
      running vest, running belt, running light, running shoe, running top, medal display, medal hanger, running cap, running bottle, running jacket, running glove, head torch for runners, armband, hydration vest, running sock, running | running | 12+
      swim goggle, swimming goggle, goggle, swim cap, tow float, snorkel, snorkel set, swim bag, changing robe, swim robe, dry robe, swim towel, microfibre towel, wetsuit, bodyboard, swim fin, pull buoy, swim, surfboard, paddle board, kickboard | swimming | 5+
      yoga mat, yoga block, resistance band, pilates ring, yoga bag, yoga set, yoga, exercise ball, pilates ball, meditation cushion, yoga wheel, yoga strap, pilates | yoga wellness | 8+
      dumbbell, kettlebell, weight set, gym bag, foam roller, massage gun, punch bag, boxing glove, exercise bike, treadmill, gym equipment, skipping rope speed, gym towel, pull up bar, ab roller, rowing machine, weight bench, trampoline fitness, protein shaker, weighted vest, hula hoop fitness, fitness dice | fitness | 16+
      climbing gear, chalk bag, climbing shoe, climbing harness, bouldering | climbing | 13+
      basketball, basketball hoop, netball, hockey stick, volleyball, ice skate, ski goggle, ski, snowboard, sledge, bowling set, boules, petanque, croquet, croquet set, riding hat, riding boot, horse riding, karate | sport | 6+
    `,
  },
  {
    label: 'Outdoors',
    shelf: 'hobbies',
    subjects: 'outdoors',
    family: 'outdoors',
    names: 'outdoor, camping, camp, outdoor living, hiking, walking, angling, fishing',
    kinds: `
      camping stove, camp stove, camping plate, camp cookware, cool box, survival kit, fire starter, bushcraft kit, firepit | camping outdoors | 18+
      torch, head torch, headtorch | camping outdoors | 3+
      tent, sleeping bag, camping lantern, camping chair, camping mug, cool bag, camping light, airbed, picnic blanket, picnic rug, camping set, camping mat, roll mat, picnic set, picnic basket, mess tin, solar shower, tarp, camping | camping outdoors | 5+
      walking pole, trekking pole, compass, walking sock, hiking sock, walking stick, gaiter, hiking boot, walking boot, map case, hydration pack, os map, walking map, boot bag, hiking, walking | hiking walking outdoors | 8+
      fishing rod, fishing reel, fishing lure, fly fishing, tackle box, fishing chair, fishing set, fishing kit, fishing net, lure, fly box, carp rod, fishing fly, fishing tackle, bait box, angler, fishing | fishing outdoors | 8+
      rucksack, backpack, daypack, day pack, roll top backpack, school bag, kitbag, bum bag | travel hiking | 3+
      pocket knife, penknife, leatherman, multi tool, multitool, axe, hatchet, bushcraft knife, swiss army knife, machete, kukri, dagger, tomahawk, hunting knife, crossbow, catapult, air rifle, air pistol | outdoors camping blade | 18+
    `,
  },
  {
    label: 'Travel',
    subjects: 'travel',
    family: 'travel',
    names: 'luggage, travel, luggage and travel',
    kinds: `
      suitcase, cabin case, cabin bag, hard shell case, carry on, trolley case, luggage set, trolley bag, cabin suitcase | travel | 5+
      holdall, weekend bag, weekender, duffle bag, duffel bag, overnight bag, gym holdall | travel | 8+
      passport holder, passport cover, passport wallet, luggage tag, document holder | travel | 8+
      travel accessory, packing cube, travel pillow, neck pillow, travel adapter, travel organiser, scratch map, travel journal, travel wallet, travel set, luggage scale, travel bottle, travel blanket, world map, push pin map, luggage strap, travel steamer | travel | 8+
    `,
  },
  {
    label: 'Arts & Crafts',
    shelf: 'hobbies',
    subjects: '',
    family: 'arts_crafts',
    names: 'art and craft, craft, craft cupboard, art supply, haberdashery, hobby, art, needlecraft, wool',
    kinds: `
      knitting kit, knitting, crochet kit, crochet set, crochet, wool, yarn, cross stitch, cross stitch kit, embroidery kit, embroidery, tapestry kit, needle felting, felting kit, punch needle, macrame kit, knitting needle, knitting bag, latch hook, needlepoint, wool bundle, knitting set, macrame, weaving loom | knitting craft sewing | 10+
      sewing box, sewing basket, sewing kit, sewing machine, dressmaking scissors, fabric, fabric bundle, fat quarter, pin cushion, pincushion, quilting, dressmaking, tape measure sewing, sewing set, thread set, sewing, sewing pattern, mannequin | sewing craft | 13+
      art set, paint set, paint, marker pen, ~marker, crayon, finger paint, face paint, face and body paint, acrylic paint, watercolour, watercolour set, oil paint, easel, sketchbook, sketch pad, sketching set, drawing set, drawing pencil, colouring pencil, coloured pencil, pastel, paint by number, paintbrush set, brush pen, calligraphy set, calligraphy, artist set, lino printing kit, pencil set, marker set, felt tip, diamond art, diamond painting | art craft | 5+
      candle making kit, soap making kit, candle making, soap making, jewellery making kit, jewellery making, pottery kit, resin kit, craft box, craft kit for adults, leather craft kit, wreath making kit, mosaic, wood carving kit, whittling kit, bookbinding, terrarium kit, cutting machine, craft | craft | 18+
      air dry clay, beading kit, paper craft, flower press, rubber stamp, scrapbooking | craft | 8+
      model kit, !scale model, model railway, model train, model ship, model plane, model car kit, airfix, model aircraft, tank kit, model set, train model, wooden model, 3d wooden model, metal model, miniature kit, model locomotive | models collecting trains planes | 8+
      collectable, collectible, collectors, trading card, stamp album, coin set, stamp collecting, coin collecting, coin, commemorative coin, figurine, trading card binder, stamp | collecting | 8+
      glue, tape, masking tape, copier paper, paper pack, craft paper, glue stick, glue gun | craft | 5+ everyday
    `,
  },
  {
    label: 'Stationery',
    shelf: 'hobbies',
    subjects: '',
    family: 'home',
    names: 'stationery, paper goods, office, desk',
    kinds: `
      notebook, journal, diary, planner, five year diary, gratitude journal, bullet journal, writing set, writing paper, notepaper, organiser, address book, notepad, letter set, notecard, stationery set, to do list, stationery, recipe journal | stationery | 5+
      ~pen, fountain pen, ballpoint, ballpoint pen, rollerball pen, pen set, fineliner, gel pen, pencil case, pencil, pen holder, highlighters, ink pen | stationery | 5+
      calendar, wall planner, desk calendar, perpetual calendar, year planner | stationery | 5+
      desk organiser, desk tidy, paperweight, desk accessory, mouse pad, laptop stand, laptop bag, desk mat, document wallet, briefcase, laptop sleeve, newtons cradle, desk toy, letter opener, pen pot, monitor stand, cable tidy, sand timer, leather mouse mat | stationery | 8+
      bookmark, reading light, book light, book stand, reading journal, book sleeve, book lamp, book embosser, page holder, book holder, book nook, library kit, book accessory, book cushion, ~book lover | reading stationery | 8+
      gift wrap, wrapping paper, gift bag, tissue paper, gift tag, ribbon, greeting card, birthday card, christmas card, thank you card, envelope, gift wrap and card, balloon, sparkler, party decoration, party supply | | 5+ everyday
    `,
  },
  {
    label: 'Pets',
    shelf: 'hobbies',
    subjects: 'pets animals',
    family: 'pets',
    names:
      'pet, pet shop, pet supply, @dog, @puppy, @cat, @kitten, @hamster, @rabbit, @parrot, @budgie, small animal',
    kinds: `
      dog bed, dog toy, dog collar, dog lead, dog coat, dog jumper, dog bandana, dog treat, dog bowl, dog harness, dog biscuit, dog birthday, dog advent calendar, dog towel, snuffle mat, lick mat, puppy set, chew toy, dog tag, dog walking bag, dog blanket, dog raincoat, dog ball, ball launcher, dog tug, @dog, @puppy | dogs | 18+
      cat toy, cat bed, cat collar, cat tree, cat tunnel, cat treat, cat bowl, scratching post, cat scratcher, catnip, catnip toy, cat teepee, teaser wand, cat cave, cat hammock, cat advent calendar, cat flap toy, cat igloo, @cat | cats | 18+
      rabbit hutch, @rabbit toy, hamster cage, hamster wheel, guinea pig, rabbit hide, small animal, fish tank, aquarium tank, hay box, small pet, hamster, bird cage, tortoise table, fish tank starter, small animals and fish, reptile, horse treat, horse grooming, grooming brush set for horses | rabbits | 18+
      pet portrait, pet bed, pet camera, pet bowl, pet blanket, pet carrier, paw print kit, pet bandana, pet tag, pet memorial, pet toy, interactive pet toy, pet treat | dogs cats | 18+
      pet food, dog food, cat food, cat litter, flea treatment, wormer, poo bag, litter tray, worming tablet, puppy pad, pet shampoo, flea | | 18+ everyday
    `,
  },
  {
    label: 'Baby',
    subjects: 'baby',
    family: 'toys',
    names: 'baby, baby and toddler, infant, nursery, newborn, little one gift',
    kinds: `
      baby toy, rattle, teether, baby gym, play mat, playmat, stacking cup, stacking ring, stacker, cot mobile, baby mobile, activity cube, activity centre, sensory toy, crinkle book, cloth book, bath toy, push along, pull along, sensory card, sensory ball, sensory set, comfort blanket, comforter, baby walker, jumperoo, baby toy set, touch and feel | sensory toys | 0-2
      baby gift set, baby hamper, baby grow, babygrow, baby bodysuit, baby blanket, muslin, swaddle, baby keepsake, hand and footprint kit, milestone card, baby memory book, baby record book, baby bootie, first year book, baby robe, baby towel, baby bib, bib, cellular blanket, christening bracelet, silver money box, baby shoe, baby hat, sleepsuit, baby outfit, baby memory, memory book, footprint kit, baby grow and hat | baby keepsake | 0-1
      pregnancy pillow, mum to be, bump balm, maternity, pregnancy journal, maternity pyjama, new mum | wellness | 18+ for her
      nappy, nappies, wipe, baby wipe, formula, steriliser, bottle steriliser, breast pump, baby monitor, car seat, pushchair, pram, cot, highchair, stair gate, changing mat, baby bottle, nappy bin, baby food | | 0+ everyday
    `,
  },
  {
    label: 'Personalised Gifts',
    shelf: 'personalised',
    subjects: 'personalised',
    family: 'home',
    names: 'personalised, personalized, engraved, personal touch',
    kinds: `
      name puzzle, wooden name, name train, birth print, height chart | keepsake | 0-8
      star map, name sign, personalised print, family print, family tree print, song lyric print, keyring, key ring, keychain, photo block, photo tile, message in a bottle, photo magnet, hand casting kit, handprint kit, love token, memory jar, memory box, keepsake box | keepsake | 8+
      thank you teacher, best teacher, teaching assistant | thanks keepsake | 14+
      anniversary, wedding, mr and mrs, ~couple, engagement, valentine, date night box | romance keepsake | 18+
    `,
  },
  {
    label: 'Cars & DIY',
    shelf: 'hobbies',
    subjects: '',
    family: 'diy',
    names: 'diy, tool, workshop, motoring, motor, car, automotive, hardware',
    kinds: `
      screwdriver set, screwdriver, tool set, tool kit, toolkit, tool box, toolbox, drill, cordless drill, socket set, hammer, spirit level, tape measure, spanner set, spanner, workbench, tool belt, tool bag, magnetic wristband, tool roll, wood carving, @saw, multi cutter, heat gun, laser level, plier, sander, work glove, soldering kit, rotary tool, allen key, hand tool, power tool | diy | 16+
      car cleaning kit, car care kit, car care, car wash kit, car cleaning, tyre inflator, tyre pump, car detailing kit, car detailing, car air freshener, car vacuum, driving glove, car organiser, car tool kit, breakdown kit, car blanket, motorbike glove, car phone holder, car key holder, @car | cars motoring | 16+
      engine oil, wiper blade, car mat, car battery, screenwash, brake pad, car bulb, headlight bulb, number plate, antifreeze, de icer, car part, tyre | cars | 18+ everyday
      sandpaper, screw, nail pack, wall plug, paint roller, emulsion, filler, sealant, door handle, toilet seat, tap washer, ladder, varnish, hinge, fixing, decorating | diy | 18+ everyday
    `,
  },
  {
    label: 'Christmas',
    subjects: 'christmas',
    family: 'home',
    names: 'christmas, xmas, christmas shop, festive',
    kinds: `
      !advent calendar, advent house | christmas | 3+
      bauble, christmas decoration, christmas wreath, christmas tree, nutcracker, tree decoration, garland, snow globe, christmas light, christmas ornament, nativity set, nativity, tree topper, christmas village, christmas garland, christmas candle, gonk, tree skirt, christmas eve box, elf, snowman | christmas | 5+
      santa sack, christmas stocking | christmas | 0-12
      christmas cracker, cracker | christmas | 6+
      !stocking filler, !secret santa gift, !stocking stuffer | christmas funny | 5+
    `,
  },
  {
    label: 'Funny Gifts',
    subjects: 'funny',
    family: 'home',
    names: '@funny gift, @novelty, @joke gift, @cheeky gift, @fun gift, @humorous gift, @quirky gift',
    kinds: `
      novelty gift, punch bag desktop, novelty, stress ball, desk vacuum, desktop game, potato, decision maker, bad hair day, novelty mug, toilet golf, toilet, office game | funny | 18+
      whoopee cushion, prank, joke, joke set, screaming goat, magic 8 ball, talking toilet roll, farting, wind up toy, yodelling pickle | funny | 5+
    `,
  },
  {
    label: 'For Adults',
    subjects: 'rude',
    family: 'home',
    names: `@mature, @adults only, @adult only, @adult toy, @adult gift, @erotic, @sex, @sexual wellness, @sexual health, @sexual pleasure
      @intimate, @intimacy, @fetish, @hen party, @hen night, @hen do, @stag party, @stag do, @bachelorette, @rude, @naughty`,
    kinds: `
      rude, durex, cannabis, bullet massager, game for lovers, massage candle, see you next tuesday, twat, topless, nude calendar, hunk, ~dick, ~cock, ~tit, ~arse, ~piss, ~pleasure, ~stimulator, ~restraint, ~climax, cunt, bellend, clit, clitoral, kegel, foreplay, ~naked, ~naughty, ~dirty, ~stripper, ~anal, ~lubricant, ~lube, ~after dark, erotic, erotica, explicit, sexy, ~saucy, adults only, x rated, kinky, sweary, swearing, bollocks, shit, bitch, wanker, arsehole, bastard, fuck, fucking, willy, boob, boobie, pecker, edible underwear, edible knicker, g string, g spot, swear word, sex, sex toy, vibrator, dildo, butt plug, masturbator, cock ring, love egg, condom, ~handcuff, filthy, penis, orgasm, kama sutra, sensual, truth or dare couples, date night dice, position of the day, bondage, sexual wellness, nsfw, crotchless, body paint, bodystocking, adult toy, adult gift, adult novelty, adult party edition, hen party, hen do, hen night, bachelorette, stag do, stag party, stag night | rude funny | 18+
    `,
  },
  {
    label: 'Gift Cards & Charity',
    subjects: '',
    family: 'experience',
    names: 'gift card, virtual gift, charity, gift voucher',
    kinds: `
      !gift card, !gift voucher, !e gift card | | 13+
      charity gift, adopt an animal, animal adoption, adoption, adopt, sponsor, for a village, goat for a village, tree planting, plant a tree, name a star, virtual gift, adopt a beehive, sponsorship | charity animals | 5+
      subscription, subscription box, magazine subscription, membership | | 18+
    `,
  },
  {
    label: 'Experiences & Days Out',
    shelf: 'experiences',
    subjects: 'experience',
    family: 'experience',
    names: 'experience, experience day, day out, days out, days to remember, activity day, getaway, ticket',
    kinds: `
      spa day, !spa break, spa treatment, pamper day, spa evening, ~massage, spa, ~facial treatment, pamper experience, half day pamper, wellness day, float tank, spa for two, ~pamper | wellness beauty | 16+
      !afternoon tea, champagne tea, tea for two, cream tea | food tea | 18+
      tasting, masterclass for two, chocolate making workshop, vineyard tour, distillery tour, brewery tour, gin making class, gin making experience, gin school, dining experience, three course meal, brunch, food tour, sushi making, cookery class, cooking class, cookery course, dinner for two, tasting menu, cocktail masterclass, meal for two, steak dinner, chefs table | food | 18+
      driving experience, drive a, driving a, !supercar, !supercar driving, track day, rally driving, driving day, hot lap, ~ferrari, ~lamborghini, classic car hire, go karting, off road driving, motorsport, passenger ride, tank driving, quad biking, 4x4 driving, race car, ~laps | cars | 18+
      young driver, !junior driving, !junior driving lesson, young driver lesson, junior supercar | cars | 10-17
      skydive, skydiving, bungee jump, bungee, hot air balloon, balloon flight, helicopter flight, helicopter tour, flying lesson, white water rafting, paragliding, coasteering, wing walk, wing walking, flight simulator, canyoning, abseil, gliding, scuba diving, caving | adventure outdoors | 18+
      indoor skydiving, zip wire, zip line, zipline, climbing experience, surf lesson, kayaking, treetop adventure, wakeboarding, sailing lesson, surfing lesson | adventure outdoors | 8+
      zoo, zoo keeper, keeper for a day, zoo keeper experience, falconry, animal encounter, alpaca walk, alpaca trekking, wildlife park, ~safari, ~aquarium, owl encounter, ~meerkat, penguin encounter, meet the animals, sheepdog, birds of prey, farm experience, bird of prey, ~beekeeping, ~husky, wolf walk, llama trekking, meerkats, safari park | animals | 6+
      workshop, ~class, masterclass, ~lesson, ~course, pottery class, ~pottery, painting class, photography course, ring making, glass blowing, flower arranging class, silver clay, dance lesson, singing lesson, golf lesson, life drawing, online course, learn something, craft class, willow weaving, blacksmith, jewellery making workshop, baking class, bread making class, recording studio | craft | 18+
      short break, night stay, one night, two night, overnight stay, overnight break, hotel break, weekend away, getaway, city break, hotel stay, mini break, glamping, country inn, treehouse stay, night break, weekend break, ~hotel, inn break, cottage stay, bed and breakfast, staycation, night away | travel | 18+
      theatre ticket, ticket to a show, ticket for a show, ~theatre, west end, comedy club, comedy night, concert ticket, ballet ticket, @ballet, cinema ticket, show ticket, musical ticket, opera, cinema trip, theatre and music, ~concert, theatre break, comedy show, ~musical | theatre music films | 13+
      river cruise, thames cruise, sightseeing, escape room, axe throwing, stadium tour, train journey, lunch cruise, day trip, treasure hunt, studio tour, ~tour, city tour, ~cruise, escape game, boat hire, murder mystery night, shard, football stadium tour, ~distillery | family | 18+
      theme park, theme park ticket, ~bowling, mini golf, museum, family day out, adventure golf, ~steam train, steam train ride, boat trip, ~attraction | family | 5+
      experience voucher, @experience day, experience for two, @day out | | 18+
    `,
  },
]
