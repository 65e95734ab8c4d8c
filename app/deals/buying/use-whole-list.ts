import { useDeferredValue } from 'react'

/** Whether a long list shows all that it has. It begins with what a screen holds; the rest follows without a pause. */
export const useWholeList = () => useDeferredValue(true, false)
