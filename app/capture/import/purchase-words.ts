/** Begins as somebody says who has the gift: "got it in town", "all wrapped", "it's in the loft" */
export function isPurchase(part: string) {
  const said = part.replace(leadIn, '')
  return [deed, state, phrase, hidingPlace].some((words) => words.test(said)) && !isOpen.test(said)
}

const leadIn =
  /^(?:(?:(?:i|we)(?:['’]?ve)?|it['’]?s|they['’]?re|is|are|been|just|already|finally|safely|now|all|both|yes|yep|have(?= (?:already|bought|got|ordered)\b)) )+/i
const deed =
  /^(?:bought|purchased|(?:pre-?)?ordered|got|paid|collected|grabbed|nabbed|snagged|hidden|stashed)(?:$| (?:&|\d[^ ]*|already|and|at|away|behind|both|from|in|it|last|on|online|them|these|this|under|upstairs|\w*day)?(?: |$))/i
/** "Wrapped in paper" and "done in oils" say what it is like. */
const state =
  /^(?:done|sorted|tick|ticked|wrapped|arrived|here)(?:$| (?:already|and|last|this|up|\w*day)?(?: |$))/i
const phrase =
  /^(?:have (?:it|them|this|these|both)(?: already| now)?$|(?:bagged|booked|printed) (?:it|them|both)\b|(?:picked|snapped) (?:(?:it|them|both) )?up\b|(?:put|tucked) away\b|came (?:today|yesterday|this)\b|(?:bought|got|paid) for$|(?:crossed|ticked) off\b|on (?:its|their) way\b|needs? wrapping$)/i
/** But "In the Shed" is a title. */
const hidingPlace =
  /^(?:[Ii]n|[Uu]nder|[Bb]ehind) (?!an? ).{0,30}\b(?:loft|attic|wardrobe|cupboard|drawer|garage|shed|spare room|boot|bed|stairs)$/

/** A remark, or what goes on behind one: "coming Thursday", but not "mittens", which are another gift. */
export const isAboutPurchase = (part: string) => isPurchase(part) || goesOn.test(part)
const goesOn =
  /^(?:not (?:arrived|come|here|wrapped)|coming|collecting|arriving|due|waiting|order no|from|don['’]?t tell)\b/i

/** What is still to buy, or what somebody else has */
export const isOpen =
  /\b(?:no|nope|not|never|nothing|need(?!s? wrapping)\w*|want\w*|to (?:be|order)|get|buy|must|if|when|once|un?till?|before|ask|maybe|might|should|almost|nearly|ideas?|inspiration|he|she|(?:do|did|is|has|have|was)n['’]?t)\b/i
/** It may be somebody else's, from another year, sent back, or no more than chosen. */
export const isDoubted =
  /\?|\b(?:but|by|on the (?:day|morning)|every|cancel\w*|refund\w*|return\w*|sen[dt]|wrong|last year|birthday|(?:him|her)self|half|deposit|another|more|instead|mind|list|basket|trolley|cart|bag)\b/i
/** "Got the paint set", "doll we bought in York" and "dog bed delivered", but no "Collected Poems" and no "well done" */
export const mayTell =
  /^(?:already |finally |just |(?:i|we)(?:['’]?ve)? )*(?:got (?!to\b)|(?:collected|grabbed|hid|picked up|received|secured|sorted|wrapped) (?:the|an?|some|his|her|their|my) )|(?<!-)\b(?:bought|purchased|ordered|nabbed|snagged|bagged|\w+ed (?:it|them))\b|(?<!\b(?:well|gift|individually|foil|fully)[ -])\b(?:arrived|booked|collected|delivered|done|got|paid(?: for)?|sorted|wrapped)$|^in the bag\b/i
