/** What somebody typed in one form. */
export interface TypedWords {
  form: string
  entries: { label: string; text: string }[]
}

type Field = HTMLInputElement | HTMLTextAreaElement

interface OpenForm {
  title: string
  fields: Map<Field, { label: string; text: string }>
  path: string
  /** Nothing that might close it was pressed since the last key. */
  isLast: boolean
}

/** The forms that somebody has typed in, until they are gone. */
const forms = new Map<Element, OpenForm>()
const listeners = new Set<() => void>()
/** Of forms that went away under somebody's hands. */
let lost: TypedWords[] = []
let watching: ReturnType<typeof setInterval> | undefined

/** For a field or a form whose words nobody would miss, or that are a secret: `<Input {...notKept} />`. */
export const notKept = { 'data-not-kept': '' }

/** For a button that leads on within its form: whoever then goes Back gets their words offered, as without it. */
export const staysOpen = { 'data-stays-open': '' }

/** Notes what is typed in forms and sheets, so that it outlives them where nobody has closed them. */
export function hearTyping() {
  if (typeof window === 'undefined') return
  addEventListener('input', ({ target }) => isWords(target) && note(target))
  addEventListener('popstate', notePress)
  addEventListener('click', ({ target }) => isChoice(target) || notePress(), true)
  addEventListener('keydown', ({ key }) => key === 'Enter' && notePress(), true)
}

/** What stands in open forms now. */
export const typedNow = () => [...forms].filter(([form]) => form.isConnected).map(([, form]) => wordsOf(form))

/** Whether somebody has typed in a form that is still open. */
export const isTyping = () => typedNow().some(({ entries }) => entries.length > 0)

export const lostWords = {
  read: () => lost,
  add(words: TypedWords[]) {
    const found = words.filter(({ entries }) => entries.length > 0)
    if (found.length > 0) change([...lost, ...found])
  },
  clear: () => change([]),
  subscribe(listener: () => void) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}

function change(next: TypedWords[]) {
  lost = next
  for (const tell of listeners) tell()
}

const notePress = () => {
  for (const form of forms.values()) form.isLast = false
}

function note(field: Field) {
  const place = field.closest('[role="dialog"], form') ?? field
  const fields = forms.get(place)?.fields ?? new Map()
  fields.set(field, { label: labelOf(field), text: field.value })
  forms.set(place, { title: titleOf(place), fields, path: location.pathname, isLast: true })
  watching ??= setInterval(look, 500)
}

function look() {
  for (const [place, form] of forms) {
    if (place.isConnected) continue
    forms.delete(place)
    // Whoever is on the same page, and pressed nothing that closes it, didn't close it: it was taken from them.
    if (form.isLast && form.path === location.pathname) lostWords.add([wordsOf(form)])
  }
  if (forms.size > 0) return
  clearInterval(watching)
  watching = undefined
}

function wordsOf({ title, fields }: OpenForm): TypedWords {
  const entries = [...fields].map(([field, { label, text }]) => ({
    label,
    // A form that was saved may have emptied its fields.
    text: (field.isConnected ? field.value : text).trim(),
  }))
  return { form: title, entries: entries.filter(({ text }) => text) }
}

const isWords = (target: EventTarget | null): target is Field =>
  (target instanceof HTMLTextAreaElement ||
    (target instanceof HTMLInputElement && kinds.includes(target.type))) &&
  !target.closest('[data-not-kept]')

/** What is pressed to say more, such as a field or one of several people, leaves its form open. */
const isChoice = (target: EventTarget | null) =>
  target instanceof Element &&
  !!target.closest(
    'input, textarea, select, label, summary, [aria-pressed], [aria-checked], [data-stays-open]',
  )

/** Passwords stay where they are typed, and what is searched for is no loss. */
const kinds = ['text', 'url', 'email', 'tel', 'number', 'date', 'month']

const labelOf = (field: Field) =>
  field.getAttribute('aria-label') ?? field.labels?.[0]?.textContent?.replace(/ \*$/, '') ?? ''

function titleOf(place: Element) {
  const heading = document.getElementById(place.getAttribute('aria-labelledby') ?? '')
  return (heading ?? place.closest('section, main')?.querySelector('h2, h1'))?.textContent ?? ''
}
