/** A short number for a text, the same everywhere: FNV-1a, 32 bits. */
export function fnv1a(text: string) {
  let hash = 2166136261
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619)
  return hash >>> 0
}
