/**
 * What people are into, and the words by which they and shops name it. The first word stands for all. Where a title
 * has one, the gift is about it, whatever kind of thing it is.
 */
export const SUBJECTS = `
  gardening: gardening, gardener, garden lover, green fingered, allotment, garden, horticulture, veg patch
  birds: bird, birdwatching, bird watching, birdwatcher, birder, twitcher, robin, owl, puffin, garden bird, kingfisher, blue tit, great tit, coal tit, tailed tit
  dogs: dog, puppy, puppies, doggy, canine, labrador, spaniel, dachshund, sausage dog, collie, terrier, whippet, pug, cockapoo, greyhound, retriever, corgi, schnauzer
  cats: cat, kitten, kitty, feline, moggy
  horses: horse, pony, ponies, horse riding, equestrian, horsey, unicorn pony
  rabbits: rabbit, bunny, bunnies, hamster, guinea pig
  bees: bee, bumblebee, beekeeping, honey bee
  animals: animal, wildlife, safari, elephant, giraffe, sloth, highland cow, fox, hedgehog, penguin, otter, panda, koala, farm animal, lion, tiger, monkey, llama, alpaca
  dinosaurs: dinosaur, dino, jurassic, t rex, tyrannosaurus, triceratops, stegosaurus, velociraptor, diplodocus
  unicorns: unicorn
  mermaids: mermaid
  princess: princess, fairy, fairies, ballerina
  sharks: shark, sea life, under the sea, ocean
  superheroes: superhero, super hero
  pirates: pirate, treasure map
  space: space, telescope, rocket, astronaut, astronomy, stargazing, planet, solar system, moon landing
  football: football, footballer, soccer, footie
  golf: golf, golfer, golfing
  rugby: rugby
  cricket: cricket, cricketer
  tennis: tennis, badminton, padel, squash racket
  running: running, runner, jogging, jogger, marathon
  cycling: cycling, cyclist, biking
  swimming: swimming, swimmer, wild swimming, open water
  yoga: yoga, pilates, yogi
  fitness: fitness, gym, workout, exercise, weightlifting
  sport: sport, sporty
  fishing: fishing, angler, angling, fisherman, fly fishing
  hiking: hiking, hiker, rambler, walking, hillwalking, trekking
  climbing: climbing, climber, bouldering, mountaineering
  camping: camping, camper, bushcraft, campervan, caravan
  outdoors: outdoor, outdoorsy
  adventure: adventure, adventurous, thrill seeker, adrenaline
  travel: travel, traveller, travelling, backpacking, globetrotter
  baking: baking, baker, bake off, cake maker
  cooking: cooking, cook, chef, foodie, bbq, barbecue, hot dog, culinary
  food: food, snack, treat box
  spicy: spicy, chilli, hot sauce
  cheese: cheese
  chocolate: chocolate, chocoholic, choc
  sweets: sweet tooth, candy
  vegan: vegan, plant based
  tea: tea, tea drinker
  coffee: coffee, barista, caffeine
  whisky: whisky, whiskey, malt whisky, scotch
  gin: gin, gin and tonic, g and t
  wine: wine, wine lover, sommelier, vineyard
  beer: beer, ale, home brewing, brewing, brewery, cider
  rum: rum, vodka, tequila
  alcohol: alcohol, booze, tipple, prosecco, champagne, irish cream, cocktail, liqueur, brandy, spirit, boozy, baileys, aperol, campari, pimms, malibu, disaronno, amaretto, smirnoff, jagermeister, scrumpy, guinness, jack daniels, bacardi, kahlua, cointreau, sambuca, tipsy, bartender, bartending, drunk, drunken
  hosting: hosting, entertaining, dinner party, host, hostess
  candles: candle
  beauty: beauty
  skincare: skincare, skin care
  makeup: make up, makeup, cosmetic
  fragrance: fragrance, perfume
  hair: hair, hairdresser, hairstyling
  grooming: grooming, beard, shaving, barber
  wellness: wellness, wellbeing, relaxation, relaxing, self care, pampering, mindfulness, meditation, sleep, relax, pamper, calm
  cosy: cosy, snuggly, warm
  fashion: fashion, stylish
  jewellery: jewellery, jewelry
  home: home, interior, home decor, decorating
  art: art, artist, painting, drawing, sketching, arty, painter
  craft: craft, crafting, crafty, crafter, creative
  knitting: knitting, knitter, crochet, crocheting, wool
  sewing: sewing, sewer, dressmaking, quilting, embroidery, needlework, cross stitch
  stationery: stationery, journaling, journalling, bullet journal
  reading: reading, reader, bookworm, book lover, book club, bibliophile
  crime: crime, detective, murder mystery, whodunit
  horror: horror, slasher, serial killer, killer clown, zombie, gore, gory, demon, demonic, satanic, splatter
  fantasy: fantasy, dragon, wizard
  history: history, historical, war history, medieval
  science: science, scientist, experiment, stem, chemistry, physics, biology
  educational: educational, learning, education
  music: music, sex pistols, never mind the bollocks, musician, musical, band, singer, singing
  drums: drum, drummer, drumming, percussion
  guitar: guitar, guitarist
  piano: piano, pianist
  vinyl: vinyl, record collector
  theatre: theatre, ballet, west end, musical theatre
  films: film, movie, movies, cinema, film buff, tv, willy wonka
  gaming: gaming, gamer, video game, video games, esports
  technology: technology, tech, gadget, techie, geek, electronic
  photography: photography, photographer, photo taking
  puzzles: puzzle, crossword, jigsaw, sudoku, brain teaser
  games: board game, games night, game night, game, family game
  magic: magic, magician
  collecting: collecting, collector, stamp collecting, coin collecting
  models: model making, model maker, airfix
  trains: train, steam train, railway, trainspotting, locomotive
  planes: aviation, aeroplane, plane, pilot, spitfire, aircraft
  cars: car, classic car, supercar, petrolhead, motor racing, formula 1, f1, motorsport, motoring, racing car
  motorbikes: motorbike, motorcycle, motorcycling
  vehicles: vehicle, truck, digger, tractor, lorry, fire engine, construction vehicle
  diy: diy, handyman, woodwork, woodworking, tinkering, carpentry
  toys: toy
  building: lego, construction, building
  dolls: doll
  roleplay: role play, pretend play
  dressup: dressing up, fancy dress, dress up
  outdoorplay: outdoor play, garden play
  softtoys: soft toy, cuddly toy, teddy
  sensory: sensory
  baby: new baby, baby, christening, baby shower, newborn, new arrival, new parent, baby boy, baby girl, naming day
  kidsbooks: childrens book, picture book, kids book
  personalised: personalised, personalized, engraved, monogrammed, custom made, bespoke, name on
  keepsake: keepsake, sentimental, memory, memories, thoughtful, meaningful
  funny: funny, novelty, joke, silly, hilarious, humorous, humour, quirky, fun, cheeky
  rude: rude
  romance: romantic, romance, valentine, anniversary, love, date night, couple, mr and mrs
  party: party, partying, hen party, hen do, stag do, stag party
  christmas: christmas, xmas, festive
  charity: charity, charitable
  thanks: thank you, teacher, leaving
`

/** The same as people say it of somebody. In a title, such words are about something else: "Cold Harbour, a thriller". */
export const SAID_OF_PEOPLE = `
  cosy: cold, chilly, freezing, keep warm, keeping warm, feel the cold
  tea: brew, cuppa
  gardening: shed
  diy: shed, man cave
  cars: new driver, learner driver, driving test, first car
  fitness: keep fit, keeping fit, get fit, getting fit
  wellness: stress, stressed, tired, exhausted, insomnia, unwind
  home: room, bedroom, uni room
  romance: for couples, date night
  family: whole family, as a family, family time, family night
  student: student, uni, university, college, fresher, halls of residence
  newhome: housewarming, new home, new house, new flat, first home, first flat, moving house, moving in, moved house, wedding, engagement
  thanks: thankyou, neighbour, host
  unwell: get well, poorly, unwell, in hospital, operation, surgery, recovering, cheer up, broken leg
`

/** The interests that the Gift Finder offers, by the subjects of their gifts. */
export const SUBJECTS_OF_INTEREST: Record<string, string> = {
  Nature: 'birds animals gardening outdoors hiking',
  Gaming: 'gaming',
  Technology: 'technology gadgets gaming',
  'Sports & Fitness': 'sport fitness running cycling football swimming golf tennis yoga rugby cricket',
  Football: 'football',
  Music: 'music vinyl guitar',
  'Books & Reading': 'reading',
  'Arts & Crafts': 'craft art knitting sewing',
  'Beauty & Skincare': 'beauty skincare makeup',
  'Fashion & Accessories': 'fashion jewellery',
  'Food & Cooking': 'cooking food',
  Baking: 'baking',
  Gardening: 'gardening',
  DIY: 'diy',
  'Cars & Motoring': 'cars motoring',
  Travel: 'travel',
  'Outdoors & Adventure': 'outdoors camping hiking adventure fishing',
  'Animals & Pets': 'pets dogs cats horses rabbits birds animals',
  Photography: 'photography',
  'Films & TV': 'films',
  Collecting: 'collecting models',
  'Home & Interiors': 'home candles',
  'Wellness & Relaxation': 'wellness yoga',
  'LEGO & Building': 'building',
  'Dolls & Role Play': 'dolls roleplay',
  Vehicles: 'vehicles',
  Dinosaurs: 'dinosaurs',
  Animals: 'animals softtoys horses',
  'Science & Experiments': 'science',
  'Games & Puzzles': 'games puzzles',
  'Creative & Craft': 'craft art',
  'Outdoor Play': 'outdoorplay',
  'Characters & Fandoms': 'fandom superheroes princess',
  Educational: 'educational science',
  'Sensory Play': 'sensory baby',
}
