import { useEffect, useState } from 'react'

const REST_MS = 700

/**
 * For what appears by itself and takes the focus: turns true only once nobody is in a field or is asked something
 * else, and no key or pointer was pressed for a moment. A press meant for the page would otherwise land on it.
 */
export function useQuietMoment(isWanted: boolean) {
  const [isQuiet, setQuiet] = useState(false)
  useEffect(() => {
    if (!isWanted) return
    let rest: ReturnType<typeof setTimeout>
    let isOver = false
    const wait = () => {
      clearTimeout(rest)
      if (!isOver) rest = setTimeout(look, REST_MS)
    }
    const look = () => {
      isOver = !isOccupied()
      if (isOver) setQuiet(true)
      else wait()
    }
    wait()
    for (const act of acts) window.addEventListener(act, wait, true)
    return () => {
      clearTimeout(rest)
      for (const act of acts) window.removeEventListener(act, wait, true)
      setQuiet(false)
    }
  }, [isWanted])
  return isWanted && isQuiet
}

const acts = ['keydown', 'keyup', 'pointerdown', 'pointerup', 'focusout']

const isOccupied = () =>
  !!document.activeElement?.matches('input, select, textarea') ||
  // What is being done may open a question of its own.
  !!document.querySelector('[role=dialog], [role=alertdialog], [role=menu], [aria-busy=true]')
