/*
 * Turns the lines of a typed list into found gifts, and marks the unsure ones doubtful instead of
 * dropping them. The text is first judged as a whole: chat, capitals, things to buy, errands.
 * Those answers steer one pass from top to bottom, which carries along the last heading, the
 * purchase state told further up and whether errands are being listed, so the lines have to be
 * read in order. An amount on its own line may still give its price to the gift found before it.
 */
import { sentencePattern } from '~/app/core/text/sentence'
import { onlyPrice } from '../shared-text/shared-price'
import { type ForWhom, markPattern } from './for-whom'
import type { FoundGift } from './found-gift'
import { nameAndShop } from './gift-name'
import { giftsApart, isPriced } from './gifts-apart'
import { type PurchaseInText, purchaseBelow, withoutPurchase } from './purchase-in-text'
import { isAmountAlone, isSumAlone, sumPattern } from './shop-lines'
import { isTalk, whatIsSaid } from './talk'
import { purchaseInTicks } from './ticked-lines'

/** Every line that may be a gift. Headings, remarks and what else may be none are doubtful. */
export function giftsOfList(lines: readonly string[], whom: ForWhom): FoundGift[] {
  // Shares such as "more than half" count filled lines alone. The loop walks the unfiltered ones,
  // because `whom.heads` and `place` are positions that include the blanks.
  const filled = lines.filter(Boolean)
  const isMentioned = isTalk(filled)
  const isLoudList = filled.every(isLoud)
  const isToBuy = filled.filter((line) => /^\W*buy\s/i.test(line)).length > filled.length / 2
  const gifts: FoundGift[] = []
  let head: number | undefined
  let above: PurchaseInText
  const purchaseOf = purchaseInTicks(lines, whom.heads)
  // Among errands, gifts have a price, a person or a heading.
  const isList = isToBuy || whom.heads.size > 0 || headingPattern.test(lines[0] ?? '')
  const areErrands = lines.slice(1).some(isPart) || (!isList && filled.some(isJob))
  let areJobs = areErrands
  for (const [place, line] of lines.entries()) {
    // A line such as "Gifts" ends the errands until the next blank line, which brings them back.
    // In "Call vet", "Gifts", "Scarf", "", "Stamps", the scarf is no errand but the stamps are.
    if (!line || isPart(line)) areJobs = !line && areErrands
    const said = (isMentioned ? whatIsSaid(line, whom.isPerson) : line)
      .replace(markPattern, '')
      .replace(countPattern, '')
    if (isAmountAlone(said)) {
      const gift = gifts.at(-1)
      // "Scarf" and then "£8.00" makes a scarf for £8. A price that is already there stays, and
      // after "Delivery" the amount is passed over, as it would otherwise land on the last gift.
      if (gift && !gift.price && !sumPattern.test(lines[place - 1] ?? '')) gift.price = onlyPrice(said)
      continue
    }
    const isHead = whom.heads.has(place)
    if (isHead) head = place
    areJobs ||= /\b(?:to[- ]do|jobs)\b|\bto (?:post|send|write):$/i.test(said)
    above = purchaseBelow(said, isHead ? undefined : above)
    const isHeading = whom.isPerson(said) || ((isHead || place === 0) && headingPattern.test(said))
    if (isHeading || isSumAlone(said) || !/\p{L}{2}/u.test(said)) continue
    for (const gift of giftsApart(said, whom)) {
      const { text, purchase = purchaseOf(line) ?? above } = withoutPurchase(gift.text)
      const isSentence = sentencePattern.test(text)
      const isOdd = isMentioned || isSentence || (isLoud(text) && !isLoudList)
      // What stands apart from a list is its title.
      const isTitle = place === 0 && !lines[1] && !!lines[3]
      const isErrand = !isPriced(text) && ((areJobs && !gift.person) || (!isToBuy && /^buy\s/i.test(text)))
      const isBeside = isHead || isTitle || sumPattern.test(text) || isJob(text) || isErrand
      // A list mark clears a line that is loud or reads like a sentence, but "Wrap presents" stays
      // doubtful with or without one.
      const isDoubtful = isBeside || (isOdd && !markPattern.test(line))
      // Much is mentioned in a long sentence, and the price is that of one thing.
      const isLong = isSentence && text.split(' ').length > 12
      const about = isLong ? { name: text, price: '' } : { ...nameAndShop(text), price: onlyPrice(text) }
      // With no heading so far this reads `lines[-1]`, which is undefined, so the person stays
      // open.
      const person = gift.person ?? lines[head ?? -1]
      gifts.push({ ...about, line: gift.line, place, head, person, purchase, isDoubtful })
    }
  }
  return gifts
}

const isJob = (text: string) => jobPattern.test(text) || (!isPriced(text) && dayPattern.test(text))
const isLoud = (text: string) => text === text.toUpperCase() && !isPriced(text)

/** "2 x mug", "Mug × 2" */
export const countPattern = /^(?:qty:?\s*)?\d{1,2}\s?[x×]\s+|\s[x×]\s?\d{1,2}$/i
/**
 * "Christmas list for Nan" and "Mum's birthday 2026" match, "Christmas jumper" doesn't. The loop
 * asks this of the first line and of known heads alone, since a gift further down may end in the
 * same words.
 */
export const headingPattern =
  /^(?:things|gifts|presents|ideas)\s[^£]*$|\b(?:ideas|lists?|gifts|presents|fillers|wish(?:es|list)|birthdays?|bday|christmas|xmas)\b(?:\s+(?:(?:for|from|by|[-–—])\s.*|\([^()]*\)))?[\W\d]*$|:$/i
const isPart = (line: string) => /^\W*(?:(?:christmas|xmas) )?(?:gifts|presents|pressies)\W*$/i.test(line)
/** "Nothing yet", "ring vet", "wrap presents", "thx to send:", but no "ring light" and no "Call of Duty" */
const jobPattern =
  /^\W*(?:\(|(?:qty|size:|colou?r:|not|nothing|no idea|don['’]?t|thanks)\b|(?:ask|call|cancel|clean|collect|defrost|email|need|pay|remember|remind|renew|return|send|tidy|write)\s(?!of\b|for\b)|(?:book|check|drop|get|order|phone|pick|post|ring|sort|take|text|wrap)\s(?:the|my|a|off|out|up|vets?|doctor|dentist|school|parcels?|presents|cards?|letters?|table|tickets?)\b)|\bto (?:call|do|post|ring|send|wrap|write)\b/i
/** "pick up turkey 23rd", "parents evening Thursday" */
const dayPattern =
  /\b(?:\d{1,2}(?:st|nd|rd|th)(?: \p{L}+)?|(?:mon|tues|wednes|thurs|fri|satur|sun|boxing )day|tues|thurs|\d{1,2}[ap]m|please)\W*$/iu
