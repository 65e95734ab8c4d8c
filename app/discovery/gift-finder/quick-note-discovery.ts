/** The quick note from which somebody came here to look for something. */
export function readQuickNoteDiscovery() {
  if (typeof window === 'undefined') return null
  const { noteId, noteText } = Object(window.history.state?.quickNoteDiscovery)
  if (typeof noteId !== 'string' || typeof noteText !== 'string') return null
  const text = noteText.trim()
  return noteId.trim() && text ? { noteId, noteText: text } : null
}
