import { toast } from '../notices/toast'

/** Fields stop at their length. Whoever types notices that, but what is pasted would lose its end without a word. */
export function hearCutPaste() {
  if (typeof window === 'undefined') return
  addEventListener('paste', ({ target, clipboardData }) => {
    const isField = target instanceof HTMLTextAreaElement || target instanceof HTMLInputElement
    if (!isField || target.maxLength < 0) return
    const pasted = clipboardData?.getData('text').replaceAll('\r\n', '\n') ?? ''
    const replaced = (target.selectionEnd ?? 0) - (target.selectionStart ?? 0)
    if (target.value.length - replaced + pasted.length <= target.maxLength) return
    toast.error('Not all of that fits here', {
      description: `The end was left out: this field holds ${target.maxLength.toLocaleString('en-GB')} characters.`,
    })
  })
}
