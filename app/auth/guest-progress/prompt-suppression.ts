/** Keeps the save prompt away while something else has the guest's attention. */
export function setGuestPromptSuppression(name: string, on: boolean) {
  if (suppressors.has(name) === on) return
  if (on) suppressors.add(name)
  else suppressors.delete(name)
  window.dispatchEvent(new CustomEvent(GUEST_PROMPT_SUPPRESSION_EVENT))
}

export const GUEST_PROMPT_SUPPRESSION_EVENT = 'tov:guest-prompt-suppression'

export const isGuestPromptSuppressed = () => suppressors.size > 0

const suppressors = new Set<string>()
