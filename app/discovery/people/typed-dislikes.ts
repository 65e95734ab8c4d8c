import { eitherOf } from '../words/word-list'
import { articles, aversions, needsIn, saysAllBut, tokensOf } from './dislikes'
import { isNeed } from './needs'

/** What a search says that it must not be, as in "dairy free chocolate" and "wallet not leather", and the rest of it. */
export function typedDislikes(typed: string) {
  const avoids: string[] = typed.match(saysWhoTheyAre) ?? []
  const rest = typed.replace(saysWithout, (said) => {
    if (needsIn(said).length === 0) return said
    avoids.push(said)
    return said
      .split(/[^a-z]+/i)
      .filter((word) => !aroundNeeds.test(word) && needsIn(word).length === 0)
      .join(' ')
  })
  return { avoids: avoids.join(', '), rest: rest.replace(/\s+/g, ' ').trim() || typed }
}
const saysWithout =
  /\b(?:[a-z]+(?:\s*[,/&]\s*|\s+(?:and|or)\s+))*[a-z]+[\s-]free\b(?! from| of)|\b(?:not|no|non|without|free from|free of|allergic to)[\s-](?:(?:any|made|of|from|with|in|containing)\s)*[a-z]+(?:(?:\s*[,/&]\s*|\s+(?:and|or)\s+)[a-z]+)*/gi
const aroundNeeds = /^(?:not|no|non|without|free|from|of|allergic|to|any|made|with|in|containing|and|or|)$/i
const saysWhoTheyAre =
  /\b(?:vegan|vegetarian|veggie|c(?:o?e)liac|halal|unscented|muslim|kosher|diabetic|pregnant|sober|teetotal|[a-z]+ (?:allergy|intoleran(?:t|ce)))\b/gi

/** What a note warns of, as in "Allergic to nuts" and "Hates candles", and what else it says: something to look for. */
export function readNote(note: string) {
  const avoids: string[] = []
  const wishes = note
    .split(/[\n,;|•]+|[.!?](?:\s|$)|(?<!thing)\sbut\s/i)
    .map((part) => part.trim())
    .filter((part) => {
      const disliked = part.replace(saysAllBut, '').replace(warns, '')
      // "Vegan" and "nut free" warn; "wool" and "fish" are wishes.
      const isNeeded =
        /\ballerg|intoleran|anaphyla/i.test(part) ||
        ((/\sfree$|-free$/i.test(part) || part.search(saysWhoTheyAre) >= 0) && tokensOf(part).every(isNeed))
      if (part && (disliked !== part || isNeeded)) avoids.push(disliked)
      return part && disliked === part && !isNeeded
    })
  return { avoids: avoids.join(', '), wish: avoids.length > 0 ? wishes.join(', ') : note }
}

const warns = new RegExp(
  `^(?:\\w+(?:\\s+(?:is|has|have)|['’]s)?\\s+)??(?:${eitherOf(`
    ${aversions}, [can't|cant|can’t|cannot] [have|eat]
  `)})\\s+${articles}`,
  'i',
)
