/** Words that sentences are made of, and names of products hardly ever. An author's initial ends none. */
export const sentencePattern =
  /\b(?:i|you|your(?! own)|we|our|us|he|she|it|is|are|was|were|has|have|will|would|this|these|they|ago)\b|(?<!\.)[.!?]$|(?<!\.|\b[a-z])[.!?]\s/i
