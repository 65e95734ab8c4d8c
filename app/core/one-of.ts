/** Reads one of these choices; anything else reads as none. */
export const oneOf =
  <const Choice extends string | boolean>(...choices: readonly Choice[]) =>
  (value: unknown): Choice | null =>
    choices.find((choice) => choice === value) ?? null
