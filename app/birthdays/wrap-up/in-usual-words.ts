/** Says who gave what in the order that most people write: "From Nan a scooter" becomes "Nan gave a scooter". */
export const inUsualWords = (typed: string) =>
  typed
    .replace(opening, '')
    .replace(niceDay, '')
    .replace(unstopped, ', ')
    .replace(whoAlso, 'from $1, $1 ')
    .replace(wish, '$1 ')
    .replace(/^(?:it|that)\s+was\s+([^,]{1,40}?)\s+(?:who|that)\s+/i, '$1 ')
    .replace(/\b(?:paid for|bought|given|sent|chosen|donated) by\s/i, 'from ')
    .replace(/(\s[-–—]+\s+|\()also\s+/i, '$1')
    .replace(ours, (_, whose: string) => `${/^m/i.test(whose) ? 'I' : 'We'} gave `)
    .replace(thankedLast, 'from ')
    .replace(/\s*\(((?:both|all)\s+from\s+[^()]+)\)/i, ' $1')
    .replace(
      /(?<=^from\s.+[^\s,;&])(?<!\b(?:and|plus))\s+(?=from\s+\S+(?:\s\S+)?\s+(?:an?\s|some\s|£))/gi,
      ', ',
    )
    .replace(guess, '')
    .replace(onlyFrom, 'From $1: ')
    .replace(thanksFor, '$1 gave ')
    .replace(/\s+(?:courtesy of|thanks to)\s+/i, ' from ')
    .replace(fromNobody, '')
    .replace(/^from\s+([^,:]{1,60}?)\s+[-–—]+\s+/i, 'From $1: ')
    .replace(gotFrom, '$1 ')
    .replace(fromSomebody, '$1$2gave ')
    .replace(somebodysGift, '$1$2 gave ')
    .replace(presentFrom, '$1 gave ')
    .replace(praise, '')
    .replace(together, '')
    .replace(statement, '$1 ($2)')
    .replace(/\s*(?:→|[-=]+>)\s*|\s+(?:=|\p{Extended_Pictographic}\uFE0F?)\s+(?!from\b)/gu, ' - ')

/** "I think the kite was from Sam" */
const guess =
  /^(?:(?:i|we)(?:['’]m|['’]re)?\s+(?:\w+\s+)?(?:think|guess|believe|sure|guessing)|maybe|probably)\s+(?:that\s+)?/i
/** "Best of all, a train set", "For her birthday, Nan made a cake" */
const opening =
  /^(?:(?:best|most|first|last) of all|last but not least|finally|first(?:ly)?|as (?:usual|always)|of course|this year|for (?:her|his|their) (?:\w+ )?birthday|(?:on|in) the (?:day|morning|evening|end))\s*[,:]\s+/i
/** "Beth had a lovely day and got a kite" */
const niceDay =
  /^\S+\s+had\s+(?:an?|the)\s+(?:\w+\s+){0,2}(?:day|time|party|birthday|weekend)(?:\s*,|\s+and)\s+(?:\w+\s+)??(?=got\s)/i
/** "She asked for a drone and got a kite" */
const wish =
  /^(\S+)\s+(?:asked|hoped|was hoping|wished)\s+for\s.{1,60}?\s(?:and|but)\s+(?:\w+\s+)??(?=got\s)/i
/** "Kite from mum he loves it" */
const unstopped =
  /(?<=\sfrom\s[^,;]{1,40})(?<!\b(?:and|but|which|because|that|so|when|if|-|–))\s+(?=(?:she|he|they)\s+(?:\w+\s+)?(?:love|like|hate|adore)[sd]\s+(?:it|them)\b)/i
/** "Boots from Nan, who also knitted a scarf" */
const whoAlso = /\bfrom\s+((?:(?!\sfrom\s)[^,]){1,40}?),?\s+who\s+(?:also|then)\s+/i
/** "The swing from Mum and Dad is up already" */
const statement =
  /^([^,:(]+\sfrom\s[^,:(]{1,40}?)(?<!\b(?:which|that|who))\s+((?:is|are|was|were|has|have)\s(?!(?:an?|the|some|her|his|from)\s|£|.*(?:\sfrom\s|\sand\s|[,:(])).+)$/i
/** "Our present was the bike", "Mine was a hat" */
const ours = /^(ours?|my|mine)\s+(?:(?:\w+\s+)?(?:gift|present)s?\s*)?(?::|\b(?:was|were|is)\b)\s*/i
/** "A pogo stick! Thanks Grandad!" */
const thankedLast =
  /^(?:thanks|thank you)(?:\s+so much)?,?\s+(?:to\s+)?(?=(?!for\b|so\b)\S+(?:\s\S+){0,3}$)(?!.*\sfor\s)/i
/** "Not much from Tom, just a chocolate bar" */
const onlyFrom = /^(?:not|nothing)\s(?:\w+\s){0,2}from\s+([^,]{1,40}?)(?:,|\s+but)\s+(?:just|only)\s+/i
/** "Thanks to Nan for the jumper" */
const thanksFor =
  /^(?:(?:a|many|big|huge)\s+){0,2}(?:thanks|thank you)\s+(?:so much\s+)?(?:to\s+)?([^,]{1,40}?)\s+for\s+/i
/** "Can't remember who gave her the kite" */
const fromNobody =
  /^[^,]{0,20}\b(?:\w+n['’]?t|no idea|not sure|forgot(?:ten)?)\s[^,]{0,20}?\bwho\s+(?:gave|got|bought|sent)\s+(?:(?:her|him|them)\s+)?/i
/** "From Nan a scooter": the gift begins where somebody is named and something is counted. */
const fromSomebody =
  /(^|[,;]\s*|\b(?:and|plus)\s+|&\s+)from\s+((?:[^\s,:]+\s+){1,5}?)(?<!\b(?:and|with|in|for|of)\s|&\s)(?=(?:an?|some|two|three|four|five|six|lots|loads)\s|£|\d)/gi
/** "From Sam she got a mug" */
const gotFrom = /\b(from\s+[^,]{1,40}?)\s+(?:she|he|they|we|i)\s+(?:got|had|received)\s+/gi
/** "Sam's gift: gloves", "Ellie's present was a diary" */
const somebodysGift =
  /(^|,\s+|\band\s+)([^\s,][^,]{0,40}?)['’]s?\s+(?:(?:gift|present)s?(?:\s*[:=]|\s+(?:was|were|is|=|[-–—]+))|was|were)\s+/gi
/** "The main present from us was a bike" */
const presentFrom = /^(?:\w+\s+){0,3}(?:gift|present)\s+from\s+(.{1,40}?)\s+(?:was|is)\s+/i
/** "Her best present was the telescope", "There was a hat", "Gave her a globe" */
const praise =
  /^(?:(?:there|(?:\w+\s+){1,3}(?:gift|present|favou?rite|highlight|best|one))\s+(?:was|is|were|are)|(?:gave|got|bought|made|sent)\s+(?:her|him|them))\s+/i
/** "Tom and Sam clubbed together and got": what they did before it doesn't matter. */
const together =
  /\s+(?:all\s+)?(?:\w+\s+(?:together|in|halves|up|out|over|round|ahead)\s+and|(?:got|went)\s+together\s+to)(?=\s+(?:gave|got|get|bought|buy|sent)\b)/i
