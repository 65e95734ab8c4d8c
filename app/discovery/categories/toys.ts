/*
 * Decides from a product's title whether it is a toy to give, and sorts gifts into a group with a
 * priority. classifyToy trims the title, asks the exclusions in noToys, and only then asks the toy
 * rules listed here. A title that neither list knows is sent to review instead of being turned
 * down. Nothing is stored between calls, and all outcomes have the same shape, so callers tell
 * them apart by status.
 */
import { openingWords, wordList } from '../words/word-list'
import { noToys } from './no-toys'
import { allOf, anyOf, firstRuleFor, type GiftClassification, type WordRule } from './word-rules'

/**
 * The value unknown belongs to results that aren't gifts; no rule in the table below uses it.
 */
type ToyGroup =
  | 'lego-building'
  | 'board-games'
  | 'remote-control'
  | 'dolls-figures'
  | 'soft-toys'
  | 'arts-crafts'
  | 'educational-toys'
  | 'outdoor-toys'
  | 'musical-toys'
  | 'other-toys'
  | 'unknown'

interface ToyClassification extends GiftClassification {
  group: ToyGroup
}

/**
 * A group may have several entries with their own reason and priority: other-toys appears with 80,
 * 79 and 75. The priority is only copied into the result; classifyToy doesn't compare it, and the
 * entries aren't sorted by it. Where allOf joins two lists, both must hit. For soft toys the first
 * list accepts "puppet" but the second doesn't, so "Hand puppet" fails, while "Cuddly dinosaur
 * plush" passes both. The brand entries work the same way: "Brio railway bridge" has the brand and
 * "railway", and the brand alone wouldn't do.
 */
const toys: (WordRule & { group: ToyGroup; priority: number })[] = [
  {
    group: 'educational-toys',
    priority: 82,
    reason: 'interactive-educational-toy',
    words: wordList('Lexibook Bluey Starcam Print Camera, Buki Day·[&|and]·Night Globe'),
  },
  {
    group: 'educational-toys',
    priority: 82,
    reason: 'learning-astronomy-gift',
    words: wordList(`
      [science|kid(s)|junior|my discovery|build your own|beginner|educational] telescope(s)
    `),
  },
  {
    group: 'lego-building',
    priority: 94,
    reason: 'building-play',
    words: wordList(`
      lego, playmobil, duplo, building·[set|block|brick](s), construction [toy|set|block](s), magnetic·tile(s)
      brick·set(s), meccano, k(')nex
    `),
  },
  {
    group: 'board-games',
    priority: 87,
    reason: 'physical-puzzle',
    words: wordList(`
      jigsaw(s), puzzle(s), board·game(s), card·game(s), family·game(s), tabletop·game(s), top·trumps, connect·4
      uno, rubik(')s, speed·cube(s), magic·cube(s), escape·room·game(s), playing·card(s), gundam card game(s)
    `),
  },
  {
    group: 'remote-control',
    priority: 88,
    reason: 'remote-toy',
    words: wordList(`
      remote-control(led)·[car|truck|boat|toy|robot|drone](s), rc·[car|truck|vehicle|robot|toy](s), robot·toy(s)
    `),
  },
  {
    group: 'dolls-figures',
    priority: 85,
    reason: 'doll-or-figure',
    words: wordList(`
      barbie, doll(s), action·figure(s), playset(s), sylvanian families, schleich
      mojo [white|black|brown|deer|horse|tiger|lion|zebra|giraffe|animal|elephant|rhino|wolf|bear|dinosaur|wild]
      figure(s) [set|pack](s), funko(s), dollhouse(s), baby·born, bratz, monster·high, polly·pocket
      peppa·pig [car|figure(s)|playset]
    `),
  },
  {
    group: 'soft-toys',
    priority: 82,
    reason: 'soft-toy',
    words: allOf(
      wordList(`
        plush, plushies, soft·toy(s), stuffed·animal(s), stuffed·toy(s), teddy, teddies, cuddly·toy(s)
        cuddly·friends, squishmallow(s), jellycat, steiff, beanie·boo(s), puppet(s), palm·pal(s)
        aurora spudsters, aurora palm·pals
      `),
      wordList(`
        plush·[toy|animal|doll|bear](s), stuffed·animal(s), stuffed·toy(s), soft·toy(s), cuddly·toy(s)
        cuddly·friends, teddy, teddies, squishmallow(s), jellycat, steiff, beanie·boo(s), palm·pal(s), puffies
        [pokemon|pokémon|charmander|disney|sonic|super·mario|numberblocks|minecraft|bluey|stitch] {65} plush
        [winnie·the·pooh|marvel|snoopy|sanrio|hello·kitty] {65} plush
        [cat|dog|fox|bear|capybara|bunny|rabbit|dinosaur|dragon|unicorn|tiger|lion] {35} plush
      `),
    ),
  },
  {
    group: 'arts-crafts',
    priority: 84,
    reason: 'creative-play',
    words: anyOf(
      wordList(`
        craft·set(s), craft·kit(s), art(s)·[and|&]·craft(s), create·[your|my]·own, make·[your|my]·own
        painting·set(s), painting·kit(s), colouring·kit(s), colouring·set(s), sticker·by·number, hama·bead(s)
        loom·band(s), bracelet·making, play·doh, slime·kit(s), slime·set(s), origami·kit(s), origami·set(s)
      `),
      /\beugy\s/i,
    ),
  },
  {
    group: 'educational-toys',
    priority: 82,
    reason: 'learning-play',
    words: wordList(`
      educational·toy(s), educational·game(s), stem·toy(s), stem·kit(s), science·toy(s)
      science·(experiment·)kit(s), chemistry·(experiment·)kit(s)
      sensory·[toy(s)|play|station|bottle(s)|strip(s)|mat(s)], playmat(s), learning·toy(s), montessori·toy(s)
      montessori·set(s), playfoam, playgro, leapfrog, vtech, magnetic·pen·fidget, busy·board(s)
      tummy·time·toy(s), tummy·time·activity, teether(s), phonics·toy(s), phonics·game(s)
      wooden·activity·centre(s)
    `),
  },
  {
    group: 'outdoor-toys',
    priority: 79,
    reason: 'outdoor-play',
    words: wordList(`
      outdoor·play, outdoor·toy(s), trampoline(s), ride-on·toy(s), ride-on·car(s), balance·bike(s)
      scooter(s) for kid(s), water·[gun|blaster|toy](s), splash·pad(s), splash·toy(s), garden·playset(s)
    `),
  },
  {
    group: 'musical-toys',
    priority: 78,
    reason: 'musical-play',
    words: wordList(`
      musical·toy(s), musical·instrument(s), toy·[keyboard|piano|drum|guitar](s), baby·[musical|music]·toy(s)
    `),
  },
  {
    group: 'other-toys',
    priority: 80,
    reason: 'brio-railway-toy',
    words: allOf(openingWords('brio'), wordList('train, railway, farm, world')),
  },
  {
    group: 'other-toys',
    priority: 79,
    reason: 'fisher-price-play-toy',
    words: allOf(openingWords('fisher-price'), wordList('thomas, mini, engine, motori[s|z]ed')),
  },
  {
    group: 'dolls-figures',
    priority: 81,
    reason: 'mojo-animal-figure',
    words: allOf(openingWords('mojo'), wordList('squirrel, deer, moose, horse, animal, bird')),
  },
  {
    group: 'soft-toys',
    priority: 82,
    reason: 'ty-stuffed-toy',
    words: allOf(openingWords('ty'), wordList('beanie, puffies, squishy')),
  },
  {
    group: 'other-toys',
    priority: 75,
    reason: 'real-toy-title',
    words: wordList(`
      model car(s)·toy(s), toy·[car|vehicle|train|kitchen|robot|set|truck|stroller](s), hot·wheels, brio world
      hamleys·tube·train, hamleys·train·set, fisher·price, little·tikes, nerf·blaster(s), nerf·gun(s)
      fidget·[toy|cube|spinner](s), pop·it·toy(s), pretend·play, role-play·set(s), role-play·toy(s)
      train·set(s), train·track(s), dinosaur·toy(s), dinosaur·figure(s), play·kitchen(s), doctor·play·set(s)
      rattle(s)
    `),
  },
]

/** Whether something filed under toys is one to give, and of which kind. */
export function classifyToy(product: { title?: string | null }): ToyClassification {
  // A missing, null or blank title ends up empty here, so the next check catches them all, and the
  // rules get the text without outer spaces.
  const title = product.title?.trim() ?? ''
  if (!title) return noGift('unrelated', 'missing-title')
  // This has to run before the toy rules, because unwanted titles can hold toy words too: "LEGO
  // mug" would otherwise come back as lego-building with priority 94.
  const exclusion = firstRuleFor(title, noToys)
  // The status is taken from the rule because exclusions differ: "LEGO mug" is unrelated, while
  // "Party bag fillers" is filler.
  if (exclusion) return noGift(exclusion.status, exclusion.reason)
  const toy = firstRuleFor(title, toys)
  // No exclusion spoke against the title and no toy rule spoke for it, so it stays open as review
  // and isn't marked unrelated.
  if (!toy) return noGift('review', 'insufficient-toy-evidence')
  return { status: 'gift', group: toy.group, priority: toy.priority, reason: toy.reason }
}

/**
 * Keeps group and priority the same for every result that isn't a gift, so only status and reason
 * tell these apart. As a const it is set after classifyToy is declared, which works because it is
 * read only when classifyToy runs.
 */
const noGift = (status: GiftClassification['status'], reason: string): ToyClassification => ({
  status,
  group: 'unknown',
  priority: 0,
  reason,
})
