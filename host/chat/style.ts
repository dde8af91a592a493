/** The colours come from the client, under the names of `setParleySDKColor`. */
export const style = `
  dialog.chat { display: flex; flex-direction: column; width: min(100vw, 480px); max-width: none; height: 100dvh; max-height: none;
    margin: 0 auto; padding: 0; border: 0; font-size: 16px; background: var(--livenessRootColor); color: var(--livenessChatTitleColor) }
  dialog.chat button { border: 0; background: none; color: inherit; font: inherit }
  dialog.chat header { display: grid; grid-template-columns: 48px 1fr 48px; align-items: center; height: 48px; text-align: center;
    border-bottom: 1px solid var(--livenessChatTopLineColor) }
  dialog.chat header button { height: 48px; font-size: 28px }
  dialog.chat h1 { overflow: hidden; font-weight: 700; text-overflow: ellipsis; white-space: nowrap }
  dialog.chat aside { display: flex; justify-content: space-between; padding: 12px 16px; font-size: 14px;
    background: var(--livenessInfoFrameBgColor); color: var(--livenessChatTopOrderInfoColor) }
  dialog.chat aside:empty { display: none }
  dialog.chat aside button { color: var(--red) }
  dialog.chat ul { display: flex; flex: 1; flex-direction: column; gap: 16px; overflow-y: auto; margin: 0; padding: 16px; list-style: none }
  dialog.chat li { max-width: 80%; align-self: start }
  dialog.chat li.own { align-self: end }
  dialog.chat small { display: block; margin-bottom: 4px; font-size: 12px; color: var(--livenessSecondaryTitleColor) }
  dialog.chat li > :last-child { margin: 0; padding: 10px 14px; border-radius: 12px; overflow-wrap: anywhere; text-align: start;
    background: var(--livenessContentLayoutLeftColor); color: var(--livenessContentTxtLeftColor) }
  dialog.chat li.own > :last-child { background: var(--main); color: var(--livenessContentTxtRightColor) }
  dialog.chat li > img:last-child { max-width: 100%; max-height: 300px; padding: 0 }
  dialog.chat li > .link { text-decoration: underline }
  dialog.chat li > .packet { min-width: 200px; padding: 20px 14px; background: #e91c41; color: #fadeae }
  dialog.chat .envelope::before, dialog.chat .packet::before { content: ''; display: inline-block; width: 18px; height: 24px;
    margin-right: 10px; border-radius: 3px; vertical-align: middle; background: radial-gradient(circle at 50% 40%, #fadeae 4px, #c3122f 4.5px) }
  dialog.chat .envelope::before { margin: 0 }
  dialog.chat form { display: flex; gap: 8px; padding: 8px; background: var(--livenessBottomRootColor) }
  dialog.chat form button { width: 44px; height: 44px; font-size: 20px }
  dialog.chat input { flex: 1; min-width: 0; padding: 0 14px; border: 0; border-radius: 22px; font: inherit;
    background: var(--livenessEtInputBoxBgColor); color: var(--livenessEtInputBoxTxtColor) }
  dialog.chat input::placeholder { color: var(--livenessSecondaryTitleColor) }
`
