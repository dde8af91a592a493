import { ask } from './dialog'

const texts: Record<string, [title: string, box: string]> = {
  zh: ['安全验证', '我不是机器人'],
  en: ['Security check', 'I am not a robot'],
  id: ['Pemeriksaan keamanan', 'Saya bukan robot'],
  vi: ['Kiểm tra bảo mật', 'Tôi không phải là người máy'],
}

export const initNTEVerifyCode = () => {}

/** The captcha: a box to tick. Whoever closes it has given up. */
export async function openNTEVerifyCode(): Promise<string | undefined> {
  const [title, text] = texts[document.documentElement.lang] ?? ['Security check', 'I am not a robot']
  const ticked = await ask<true>(title, (box, answer) => {
    const label = document.createElement('label')
    const tick = document.createElement('input')
    tick.type = 'checkbox'
    tick.onchange = () => setTimeout(answer, 300, true)
    label.append(tick, text)
    box.append(label)
  })
  if (!ticked) return
  const random = () => crypto.randomUUID().replaceAll('-', '')
  return JSON.stringify({
    lot_number: random(),
    pass_token: random(),
    gen_time: String(Math.floor(Date.now() / 1000)),
    captcha_output: random(),
  })
}
