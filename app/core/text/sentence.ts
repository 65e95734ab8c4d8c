/** Words that sentences are made of, and names of products hardly ever. */
export const sentencePattern =
  /\b(?:i|you|your|we|our|us|he|she|it|is|are|was|were|has|have|will|would|this|these|they|ago)\b|(?<!\.)[.!?]$|(?<!\.)[.!?]\s/i
