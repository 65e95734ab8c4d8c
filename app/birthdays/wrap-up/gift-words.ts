import type { ReceivedGiftReaction } from './received-gift'

/** How people write about presents, for `splitReceivedGifts`. */
export const sentenceEnd = /(?<!\b(?:mrs?|ms|dr|st|no))[.!?]+(?:\s+|$)/i
export const separator =
  /\s*,(?!\d{3}\b)\s*(?:(?:and|plus|then)\s+)?|\s+(?:and|(?<!nothing\s+)but|plus|&|\+)\s+(?:also\s+|then\s+)?/gi
export const determiner =
  /^(?:an?|the|some|two|three|four|five|six|lots|loads|his|her|their|another|£|\d)(?:\b|(?<=£))/i
/** Starts a gift, and no name. */
export const amount = /^(?:an?|some|\d+)\s|^£/i
export const leadingWord = /^(?:(?:just|only)\s+)?(?:an?|the|some|his|her|their|my|our)\s+/i
/** With words behind it that no other verb has: "drew her a picture". */
const withReceiver = String.raw`\s(?:her|him|them)\s(?:(?:an?|some|the|two|three)\b|£|\d)`
const makes =
  'knitted|baked|sewed|crocheted|painted|drew|built|wrote|cooked|chose|picked(?: out)?|ordered|booked|organised'
const gave = [
  `gave|got|bought|brought(?: (?:round|over))?|dropped (?:round|off|in)|took|sent|posted|gifted|treated|${makes}`,
  'clubbed together for|chipped in for|paid for',
  '(?:(?:came|popped|called|dropped) (?:round|over|by|in)|came|turned up) with',
  // "Made her laugh"
  String.raw`made(?!\s(?:her|him|them)\s)`,
  String.raw`\w+(?=${withReceiver})`,
].join('|')
/** "Nan's knitted a hat", but neither "Nan's knitted hat" nor "Kite (he got two)". */
const giver = String.raw`((?:[^(]|\([^)]*\))+?)(?:['’]s(?=\s+\S+\s+(?:her|him|them|me|us|an?|the|some|£\S+)\s)|(?<!['’]s))`
export const giving = new RegExp(
  String.raw`^(?!from\b)${giver}\s+(?:(?:has|have|also|very|all|both|each|even|then|just|\w+ly)\s+)*(?:${gave})\s+(.+)$`,
  'i',
)
/** What somebody in the family did with a gift, without their name: "painted a pot", "went halves on a scooter". */
export const doing =
  /^(?!(?:was|were|is|are|has|had|have|and|want|need|ask|look|wait|hope|wish|us)(?:s|ed)?\b)(?:\w+ed(?:\s(?:up|out))?|\w+(?:\s(?!(?:an?|the|some)\s)\w+){0,3}?\s(?:with|on|for))\s+((?:an?|some|two|three)\s.+|£.+|(?<=^\w+\s(?:her|him|them)\swith\s).+)$/i
/** "Sam found the fossil for her" */
export const doingFor =
  /^\w+(?:\s(?:up|out))?\s+((?:an?|some|two|three|the|his|her|their)\s.+\sfor\s(?:her|him|them))$/i
/** "The earrings Ellie gave her", "a hat Nan knitted for him" */
export const givenBefore = new RegExp(
  String.raw`^(.+?)\s+(?:(?:gave|got|bought|brought|made|sent|chose|\w+ed)\s+(?:for\s+)?(?:her|him|them|me|us)(?:\s+((?:is|are|was|were|has|had|needs?|broke|fits?|(?:do|does|did|is|are|was|were)n['’]?t)\b.*))?|made|bought|${makes})$`,
  'i',
)
/** "She cried", "He was so surprised" */
export const feeling =
  /^(?:[Ss]he|[Hh]e|[Tt]hey|[Ww]e|[Ii]t|(?:[Ee]very|[Nn]o)(?:one|body))(?:['’]\w+)?(?:\s(?!(?:an?|some|from|got|had|has|have|wants?|wanted)\b)\p{Ll}+){1,4}$/u
/** Goes on about what was named before it: "same as every year", "with a bow on". */
export const goesOn = (text: string) => clauseStart.test(text) && !/.\p{Lu}/u.test(text)
const clauseStart =
  /^(?:same|as|like|to go|with|without|for|when|if|even|again|still|never|always|really|very|since|until|after|before|although|though|while|where|how|why|what|at|in|on|hence|maybe|probably|not|far|too|so|quite|rather|nowhere|\w+(?:ad|ck[iy]|ful|ent|ous|ate|al)ly)(?:\s|$)/i
/** Stands before gifts and is no name: "Clothes: a hat" */
export const category =
  /^(?:toys|clothes|books|games|money|cash|vouchers?|cards?|sweets|food|others?|also|extras?|plus|wanted|got|received|opened|(?:the )?(?:main|big|small|best|worst|funniest)(?: \w+)?)$/i
/** "Mum is furious", behind the name */
export const state =
  /^(?:(?:is|was|are|were)(?:n['’]t)?|not|says|said|thinks|looked)(?!.*\b(?:an?|some|getting|giving|buying)\b)\s/i
/** Says when, and nothing of the gift: "a desk this year" */
export const occasion =
  /\s+(?:this year|(?:for|on) (?:her|his|their) (?:\w+ )?birthday|as well|as usual|as always|afterwards|instead|again|too|today|yesterday)$/i
/** A clause behind a gift: "money so we bought a scooter" */
export const clause =
  /^(.+?)\s+(which\s.+|(?:so|because|but|as|when|while|until|though|although|if)\s(?:she|he|they|it|we|i|her|his|their|nobody)\b.+)$/i
/** A side of a gift, and no gift. */
export const aspect =
  /^(?:the|its|their|how|that)\s+(?:\w+\s+)?(?:colou?rs?|size|fit|shape|style|design|pattern|smell|taste|sound|noise|feel|idea|wrapping|packaging|box|bits?|parts?)$/i
/** "The tent that Tom", "not sure who": no name of a giver. */
export const noGiver = /[()]|\b(?:she|he|they|it|was|were|is|that|who|which|not|nobody|so)\s/i
export const receiver = /^(?:her|him|them|me|us)\s+(?:(?:to|with)\s+)?/i
export const colour =
  /\b(?:red|blue|green|yellow|pink|purple|orange|black|white|grey|brown|navy|cream|gold|silver|lilac|size|age)\b/i
export const story =
  /\b(?:she|he|they|we|it|was|were|went|came|made|had|has|is|thanks?|thank|\w+n['’]t|\w{2,}ed\s(?:an?|the|her|him|them)|\w+['’]s\s(?:an?|the|so|such)|\w+ing\s(?:her|him|them|it))\b/i

export const reactions: [ReceivedGiftReaction, string][] = [
  [
    'disliked',
    "(?:didn['’]?t|doesn['’]?t|did not|does not) (?:really |much )?(?:like|love)|hate[sd]|disliked|wasn['’]?t (?:too |very |that )?keen(?: on)?|not keen(?: on)?",
  ],
  ['neutral', "wasn['’]?t (?:fussed|bothered)(?: about)?|not (?:fussed|bothered)(?: about)?"],
  [
    'loved',
    "love[sd]|adore[sd]|(?:(?:was|is|['’]s) )?(?:(?:really|so|very|absolutely|totally) )?(?:over the moon|thrilled|delighted|obsessed|chuffed)(?: with)?|(?:was|is|were|are) (?:her|his|their) (?:\\w+ )?favou?rite(?: (?:thing|one|present|gift))?",
  ],
  ['liked', "like[sd]|(?:was|is|['’]s) (?:(?:really|so|very|quite) )?(?:pleased|happy)(?: with)?"],
]

/** Says something of what was named before. */
export const refersBack =
  /^(?:she|he|they|it|we|i)\s\w+n['’]?t\b|^(?:guess|spot the|ask|return|exchange|swap|keep|remember|please|don['’]?t|thanks|bless|typical|oops|lol|blame|ha ha|which|but|because|so|nobody|no one|no idea|not sure|needs?|wrong|too|already|missing|both)\b|^(?:do|does|did|will|would|can|could|might|must|should|has|have|is|are|was|were)(?:n['’]?t)?\s+\w|\b(?:already|it|them|they|another|who)\b/i
/** "Nan baked a cake and gave her a hat" */
export const givingToo =
  /^(?:also\s+)?(?:gave|bought|sent|(?:made|knitted)(?=\s(?:her|him|them|an?|some|the|two)\s))\s+(.+)$/i
/** What somebody's name goes no further than: "Nan, which", "Auntie Jo in the wrong size", "Gran £20". */
export const afterName =
  /\s+(?=(?:which|who|that|but|because|so|in|for|with|to|and\s+(?:it|she|he|they))\s|£)/i
/** Says that there was something, but not what. */
export const unnamed =
  /\b(?:presents?|gifts?|something|things?|stuff|loads|lots)$|^(?:him|her|them|it|one|everything|(?:the )?(?:best|winner|star|hit|lot))$/i
export const listTitle = /^(?:\w+\s+){0,2}(?:presents|gifts)(?:\s+from\s+([^:]{1,40}))?:?$/i
/** "What did she get?", "Wanted: a phone" */
export const question = /^wanted:\s|^(?:(?:so|right)\s+)?what\s(?:did|has|was|were)\s[^,:]+$/i
