/** For `onOpenAutoFocus`: starts in a field, not at a button that stands above it and does something else. */
export const startInField =
  (wanted = 'input, select, textarea') =>
  (event: Event) => {
    const panel = event.currentTarget instanceof HTMLElement ? event.currentTarget : null
    const field = panel?.querySelector<HTMLElement>(wanted)
    if (!field) return
    event.preventDefault()
    field.focus()
    if (!(field instanceof HTMLInputElement)) return
    // An amount is typed anew. A name is only added to, and one key must not wipe it out.
    if (field.inputMode === 'decimal') field.select()
    else if (field.type === 'text') field.setSelectionRange(field.value.length, field.value.length)
  }
