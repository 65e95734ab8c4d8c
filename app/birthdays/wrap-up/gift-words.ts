import type { ReceivedGiftReaction } from './received-gift'

/** How people write about presents, for `splitReceivedGifts`. */
export const sentenceEnd = /(?<!\b(?:mrs?|ms|dr|st|no))[.!?]+(?:\s+|$)/i
export const separator =
  /\s*,(?!\d{3}\b)\s*(?:(?:and|plus|then)\s+)?|\s+(?:and|but|plus|&|\+)\s+(?:also\s+|then\s+)?/gi
export const determiner =
  /^(?:an?|the|some|two|three|four|five|six|lots|loads|his|her|their|another|£|\d)(?:\b|(?<=£))/i
/** Starts a gift, and no name. */
export const amount = /^(?:an?|some|\d+)\s|^£/i
export const leadingWord = /^(?:(?:just|only)\s+)?(?:an?|the|some|his|her|their|my|our)\s+/i
/** "Nan's knitted a hat" and "Nan's bought her a hat", but neither "Nan's knitted hat" nor "Kite (he got two)". */
export const giving =
  /^(?!from\b)((?:[^(]|\([^)]*\))+?)(?:['’]s(?=\s+\S+\s+(?:her|him|them|me|us|an?|the|some|£\S+)\s)|(?<!['’]s))\s+(?:(?:has|have|also|very|kindly|all|both|just|actually)\s+)*(?:gave|got|bought|brought(?: (?:round|over))?|took|sent|made(?!\s(?:her|him|them)\s(?!an?\b|some\b|the\b|two\b))|knitted|baked|posted|gifted|treated|clubbed together for|chipped in for|paid for|(?:(?:came|popped|called|dropped) (?:round|over|by|in)|came|turned up) with|dropped round|\w+(?=\s(?:her|him|them)\s(?:(?:an?|some|the|two|three)\b|£|\d)))\s+(.+)$/i
/** "The tent that Tom", "not sure who": no name of a giver. */
export const noGiver = /[()]|\b(?:she|he|they|it|was|were|is|that|who|which|not|nobody|so)\s/i
export const receiver = /^(?:her|him|them|me|us)\s+(?:(?:to|with)\s+)?/i
export const colour =
  /\b(?:red|blue|green|yellow|pink|purple|orange|black|white|grey|brown|navy|cream|gold|silver|lilac|size|age)\b/i
export const story = /\b(?:she|he|they|we|it|was|were|went|came|made|had|has|is|thanks?|thank|\w+n['’]t)\b/i

export const reactions: [ReceivedGiftReaction, string][] = [
  [
    'disliked',
    "(?:didn['’]?t|doesn['’]?t|did not|does not) (?:really |much )?(?:like|love)|hate[sd]|disliked|wasn['’]?t (?:too |very |that )?keen(?: on)?|not keen(?: on)?",
  ],
  ['neutral', "wasn['’]?t (?:fussed|bothered)(?: about)?|not (?:fussed|bothered)(?: about)?"],
  [
    'loved',
    "love[sd]|adore[sd]|(?:was|is|['’]s) (?:(?:really|so|very|absolutely) )?(?:over the moon|thrilled|delighted)(?: with)?",
  ],
  ['liked', "like[sd]|(?:was|is|['’]s) (?:(?:really|so|very|quite) )?(?:pleased|happy)(?: with)?"],
]

/** "From Nan a scooter": the gift begins where somebody is named and something is counted. */
export const fromSomebody =
  /(^|[,;]\s*|\b(?:and|plus)\s+|&\s+)from\s+((?:[^\s,:]+\s+){1,5}?)(?<!\b(?:and|with|in|for|of)\s|&\s)(?=(?:an?|some|two|three|four|five|six|lots|loads)\s|£|\d)/gi
/** "From Sam she got a mug" */
export const gotFrom = /\b(from\s+[^,]{1,40}?)\s+(?:she|he|they|we|i)\s+(?:got|had|received)\s+/gi
/** "Sam's gift: gloves", "Ellie's present was a diary" */
export const somebodysGift =
  /(^|,\s+|\band\s+)([^\s,][^,]{0,40}?)['’]s?\s+(?:(?:gift|present)s?(?:\s*[:=]|\s+(?:was|were|is|=|[-–—]+))|was|were)\s+/gi
/** "The main present from us was a bike" */
export const presentFrom = /^(?:\w+\s+){0,3}(?:gift|present)\s+from\s+(.{1,40}?)\s+(?:was|is)\s+/i
/** "Her best present was the telescope", "Her favourite was the boots" */
export const praise =
  /^(?:(?:there|(?:\w+\s+){1,3}(?:gift|present|favou?rite|highlight))\s+(?:was|is|were|are)|(?:gave|got|bought|made|sent)\s+(?:her|him|them))\s+/i
/** "Tom and Sam clubbed together and got": what they did before it doesn't matter. */
export const together =
  /\s+(?:all\s+)?(?:(?:clubbed|got|went|chipped|put|joined)\s+(?:together|in|halves)\s+and|(?:got|went)\s+together\s+to)(?=\s+(?:gave|got|get|bought|buy|sent)\b)/i
/** Says something of what was named before. */
export const refersBack =
  /^(?:which|but|because|so|nobody|no one|no idea|not sure|needs?|wrong|too|already|missing|both)\b|^(?:do|does|did|will|would|can|could|might|must|should|has|have|is|are|was|were)(?:n['’]?t)?\s+\w|\b(?:already|it|them|they|another|who)\b/i
/** "Nan baked a cake and gave her a hat" */
export const givingToo = /^(?:also\s+)?(?:gave|bought|made|knitted|sent)\s+(.+)$/i
/** What somebody's name goes no further than: "Nan, which", "Auntie Jo in the wrong size", "Gran £20". */
export const afterName =
  /\s+(?=(?:which|who|that|but|because|so|in|for|with|to|and\s+(?:it|she|he|they))\s|£)/i
/** Says that there was something, but not what. */
export const unnamed = /\b(?:presents?|gifts?|something|things?|stuff|loads|lots)$|^(?:him|her|them|it|one)$/i
export const listTitle = /^(?:\w+\s+){0,2}(?:presents|gifts)(?:\s+from\s+([^:]{1,40}))?:?$/i
