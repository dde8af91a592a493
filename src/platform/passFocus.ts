import { type RefObject, useLayoutEffect } from 'react'

/**
 * For a row that the user can take out of its list, or a button that leaves its row: the focus goes on to the next row,
 * or else to the list.
 */
export function usePassedFocus(leaving: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const { current } = leaving
    return () => {
      if (!current?.contains(document.activeElement)) return
      const list = current.closest<HTMLElement>('[role=tabpanel], main')
      const row = current.closest('article, li') ?? current
      const rows = [...(list?.querySelectorAll(row.tagName) ?? [])]
      const at = rows.indexOf(row)
      const next = (rows[at + 1] ?? rows[at - 1])?.querySelector('button') ?? list
      if (next === list) list?.setAttribute('tabindex', '-1')
      next?.focus({ preventScroll: true })
    }
  }, [leaving])
}
