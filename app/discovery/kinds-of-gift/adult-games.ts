/*
 * Tells from title and shelf whether something for sale is a game about undressing, or one about
 * drinking or meant for grown-ups. Both exported checks take the same path: first the thing must
 * be a game at all, then harmless phrases are cut from its title, and what is left is searched for
 * telling words. The shelf helps only with the first question and never makes a game an adult one
 * by itself. The cutting has to come before the search, since the telling words include plain ones
 * such as "strip" and "drinking".
 */
import { wordList } from '../words/word-list'

/**
 * The least that a product must offer to be judged here. Both fields are required, but an empty
 * category does no harm: it matches no shelf, and the title alone then decides whether it is a
 * game.
 */
interface Sold {
  /**
   * Read twice in different forms: untouched when asking whether this is a game, and with harmless
   * phrases cut out when looking for adult words.
   */
  title: string
  /**
   * A path of shelves whose steps may be parted by ">", "/" or "|". It isn't searched for adult
   * words, so a game isn't held back because of a shelf's name alone.
   */
  category: string
}

/** "Twister: Strip Edition", on whatever shelf. */
export const isStripGame = (sold: Sold) => isGame(sold) && undressing.test(withoutThings(sold.title))

/** Games that are about drinking, or that say themselves how they are meant. */
export const isAdultGame = (sold: Sold) => isGame(sold) && grownUp.test(withoutThings(sold.title))

/**
 * Either sign is enough. A shelf counts when a whole step is "Games", with at most one word before
 * it: "Teen/Games" and "Video Games > Accessories" match, but "Toys & Games" doesn't, so there the
 * title must name a game. The untouched title is used, which is why "Comic Strip Card Game" is
 * still a game here and is let off only later, when "comic strip" is cut.
 */
const isGame = ({ title, category }: Sold) => played.test(title) || shelfOfGames.test(category)

/**
 * Broad words such as "party" and "edition" are enough for a hit, because a hit settles nothing
 * alone: a title must also match one of the two lists of telling words below. Adding a word here
 * therefore widens both exported checks at once. The "strip or" and "or sip" forms let a title
 * that names no known game still count as one.
 */
const played = wordList(`
  game(s), edition, expansion, version, card(s), deck, dice, dare(s), truth, forfeit(s), party, poker, roulette, spinner, bingo, trivia, quiz, charades, challenge(s), question(s)
  never·have·i, would·you·rather, most·likely, jenga, twister, tumbling·tower, pong, uno, snap, monopoly, pictionary, scrabble, ludo, chess, darts, snakes, or·strip, strip·or, or·sip, sip·or, drinkopoly
`)
/** Anything may lie among "Toys & Games". */
const shelfOfGames = /(?:^|[>/|])\s*(?:[\w-]+ )?games\s*(?:$|[>/|])/i

/** A comic strip, strip lights, a team's strip, a drinking bottle and penalty shots are for anybody. */
const things = new RegExp(
  wordList(`
  [comic|cartoon|manga|story|film|photo|booth|picture|led|rgb|light|lighting|neon|magnet|magnetic|paper|fabric|sticker|velcro|wax|nail|test|power|landing|drag|air|race|vegas|sunset|football|rugby|cricket|team|club|home|away|england|scotland|wales]~strip
  strip~[light|lights|lighting|led|lamp|cartoon|comic|loom|weaving|quilt|quilting|lash|lashes|curtain|bookmark|of|the·willow]
  drinking~[bottle|cup|mug|straw|straws|flask|glass|glasses|water|fountain|bird|chocolate|yoghurt|horn]
  [basketball|football|hockey|penalty|trick|pool|golf|snap|screen|jump|free|long|chocolate|ginger]~shot(s)
`),
  'gi',
)
/**
 * Puts a space in place of each phrase, so that the words on either side cannot run together into
 * a new one. The pattern carries the global flag, without which only the first phrase would go.
 * Such a pattern remembers its position when used with test, so keep it to replace, which starts
 * from the beginning each time.
 */
const withoutThings = (title: string) => title.replace(things, ' ')

/**
 * Bare "strip" is on the list, so this must only see titles that have been through withoutThings.
 * "Twister: Strip Edition" keeps its "strip" and matches, while "Comic Strip Card Game" has lost
 * it by then and doesn't.
 */
const undressing = wordList(`
  strip, stripping, strip-tease, stripped·[down|off], undress(ed|ing), [clothes|kit|pants|bra]·off, get·naked, nudity, skinny-[dip|dipping|dippers]
`)

/**
 * The first row is about drinking, the second about hen and stag parties, the third and fourth
 * about how a game describes itself. "Drinking" and "shots" stand here unqualified, so a drinking
 * bottle or penalty shots are spared only by the phrases cut beforehand; a new harmless use
 * belongs in that list, not here. "Adult" counts only together with a word such as "edition" or
 * "humour", and "18" only in wordings such as "over 18", so titles like "18+ Party Game" have to
 * be recognised elsewhere.
 */
const grownUp = wordList(`
  drinking, drink·or, or·drink, drink·if, drinkopoly, drunk, drunken, drunkest, booze, boozy, boozed, boozing, tipsy, wasted, buzzed, sloshed, get·[hammered|smashed|plastered], hangover, hungover, drink·responsibly, sip(s), sipping, shots, shot·glass(es), [take|do]·a·shot, [pub|bar]·crawl
  hen·weekend, for·hens, stag·weekend, for·stags, bride·to·be, [team|tribe]·bride, bride·[tribe|squad]
  uncensored, unrated, not·safe·for·work, r-rated, rated·r, raunchy, risque, risqué, lewd, vulgar, profanity, inappropriate, offensive, politically·incorrect, seductive, hook-up(s), one·night·stand, [bedroom|spicy|steamy]·[dare(s)|truth|question(s)|dice|edition|version|card(s)], over·18(s), no·under·18(s), not·[suitable·]for·under·18(s), not·for·kids, grown-up(s)·only, strictly·adult(s), after·hours·edition
  adult(s)·[edition|version|expansion|humour|humor|content], couples
`)
