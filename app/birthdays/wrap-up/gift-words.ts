import type { ReceivedGiftReaction } from './received-gift'

/** How people write about presents, for `splitReceivedGifts`. */
export const sentenceEnd = /(?<!\b(?:mrs?|ms|dr|st|no))[.!?]+(?:\s+|$)/i
export const separator =
  /\s*,(?!\d{3}\b)\s*(?:(?:and|plus|then)\s+)?|\s+(?:and|but|plus|&|\+)\s+(?:also\s+|then\s+)?/gi
export const kin =
  /^(?:(?:great|step)[- ]?)?(?:nan|nana|nanna|nanny|gran|granny|grandma|grandmother|grandad|granddad|grandpa|grandfather|grandparents|gramps|pops?|mum|mummy|mam|mom|mother|dad|daddy|father|parents|aunt|aunty|auntie|uncle|cousins?|brothers?|sisters?|siblings?|husband|wife|partner|boyfriend|girlfriend|son|daughter|nephews?|nieces?|kids|children|godmother|godfather|godparents|friends?|mates?|neighbours?|teachers?|colleagues|family|everyone|mr|mrs|ms|miss|dr)(?:-in-law)?$/i
export const determiner =
  /^(?:an?|the|some|two|three|four|five|six|lots|loads|his|her|their|another|£|\d)(?:\b|(?<=£))/i
/** Starts a gift, and no name. */
export const amount = /^(?:an?|some|\d+)\s|^£/i
export const leadingWord = /^(?:an?|the|some|his|her|their|my|our)\s+/i
export const giving =
  /^(?!from\b)(.+?)\s+(?:(?:has|have|also|very|kindly|all)\s+)*(?:gave|got|bought|brought(?: (?:round|over))?|took|sent|made|knitted|baked|posted|gifted|treated|clubbed together for|chipped in for|paid for)\s+(.+)$/i
export const receiver = /^(?:her|him|them|me|us)\s+(?:(?:to|with)\s+)?/i
export const colour =
  /\b(?:red|blue|green|yellow|pink|purple|orange|black|white|grey|brown|navy|cream|gold|silver|lilac|size)\b/i
export const story = /\b(?:she|he|they|we|it|was|were|went|came|had|has|is|thanks?|thank)\b/i

export const reactions: [ReceivedGiftReaction, string][] = [
  [
    'disliked',
    "(?:didn['’]?t|doesn['’]?t|did not|does not) (?:really |much )?(?:like|love)|hate[sd]|disliked|wasn['’]?t (?:too |very |that )?keen(?: on)?|not keen(?: on)?",
  ],
  ['neutral', "wasn['’]?t (?:fussed|bothered)(?: about)?|not (?:fussed|bothered)(?: about)?"],
  ['loved', 'love[sd]|adore[sd]|was (?:over the moon|thrilled)(?: with)?'],
  ['liked', 'like[sd]'],
]
