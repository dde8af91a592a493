import { isLocked } from './lock'

const style = `
  dialog.host { margin: auto; width: min(300px, 84vw); padding: 20px; border: 0; border-radius: 12px; font-size: 15px;
    background: var(--qv_common-dark02); color: var(--qv_common-white01) }
  dialog.host::backdrop { background: rgb(0 0 0 / 0.5) }
  dialog.host h2 { margin: 0 0 12px; font-size: 16px; font-weight: 700; overflow-wrap: anywhere; user-select: text }
  dialog.host button, dialog.host label { box-sizing: border-box; display: flex; align-items: center; gap: 12px;
    width: 100%; min-height: 48px; margin-top: 8px; padding: 0 14px; border: 0; border-radius: 8px; font: inherit;
    text-align: start; overflow-wrap: anywhere; background: var(--qv_common-dark03); color: inherit }
  dialog.host input { width: 22px; height: 22px; flex: none; accent-color: var(--qv_common-main) }
  dialog.host input[type="search"] { box-sizing: border-box; width: 100%; height: 44px; padding: 0 14px; border: 0;
    border-radius: 22px; font: inherit; background: var(--qv_common-dark03); color: inherit }
`

/** Takes the second tap of a double tap, which would else reach what lay below a window that the first has closed. */
export function coverForMoment(): void {
  const cover = document.createElement('div')
  cover.style.cssText = 'position: fixed; inset: 0; z-index: 9999'
  const below = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body
  below.append(cover)
  setTimeout(() => cover.remove(), 300)
}

/** Asks the user, as the phone's own dialogs do. `fill` puts in the choices; turning away gives nothing. */
export function ask<T>(
  title: string,
  fill: (box: HTMLElement, choose: (value: T) => void) => void,
  { opensLock = false } = {},
) {
  return new Promise<T | undefined>((resolve) => {
    if (isLocked && !opensLock) return resolve(undefined)
    const dialog = document.createElement('dialog')
    const heading = document.createElement('h2')
    const sheet = document.createElement('style')
    dialog.className = 'host'
    dialog.ariaLabel = title
    heading.textContent = title
    sheet.textContent = style
    dialog.append(sheet, heading)
    const end = (value?: T) => {
      dialog.remove()
      coverForMoment()
      resolve(value)
    }
    fill(dialog, end)
    dialog.oncancel = () => end()
    dialog.onclick = ({ target, detail }) => {
      // The second tap of a double tap would close what the first has opened.
      if (target === dialog && detail < 2) end()
    }
    document.body.append(dialog)
    dialog.showModal()
  })
}

/** Lets the user choose one of several texts. */
export const choose = (title: string, options: string[], about?: Parameters<typeof ask>[2]) =>
  ask<string>(
    title,
    (box, answer) => {
      for (const option of options) {
        const button = document.createElement('button')
        button.textContent = option
        button.onclick = () => answer(option)
        box.append(button)
      }
    },
    about,
  )
