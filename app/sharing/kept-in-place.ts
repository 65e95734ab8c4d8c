import { useCallback, useLayoutEffect, useRef, useState } from 'react'

/**
 * A list in which a row stays where it is while somebody has a form open in it, also when others take the row off the
 * list: the form can then say what happened, and keeps its words.
 */
export function useKeptInPlace<Row extends { id: string }>(listed: readonly Row[]) {
  const [open, setOpen] = useState<{ row: Row; place: number }[]>([])
  const isListed = ({ id }: Row) => listed.some((row) => row.id === id)
  const rows = [...listed]
  for (const { row, place } of open.toSorted((one, other) => one.place - other.place))
    if (!isListed(row)) rows.splice(place, 0, row)

  const shown = useRef(rows)
  useLayoutEffect(() => {
    shown.current = rows
  })
  /** Stays the same, for rows that are drawn again only for their own sake. */
  const keep = useCallback((id: string, isOpen: boolean) => {
    const place = shown.current.findIndex((row) => row.id === id)
    const row = shown.current[place]
    setOpen((before) => [
      ...before.filter((other) => other.row.id !== id),
      ...(isOpen && row ? [{ row, place }] : []),
    ])
  }, [])
  return { rows, isListed, keep }
}
