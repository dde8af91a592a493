import { expect, test } from 'vitest'
import { currentNotice, NoticeReply } from './Notice'

test('the first activity that is on is the one shown', () => {
  const popup = { showInPopup: true, showTime: '100', offTime: 200 }
  const { notifyMap } = NoticeReply({
    notifyMap: {
      notifyList: [
        { ...popup, id: 1, showInPopup: false },
        { activityCenter: { ...popup, id: 2, showTime: 150 } },
        { activityCenter: { ...popup, id: 3 }, showTime: 999 },
        { ...popup, id: 4 },
      ],
    },
  })
  const shown = (now: number) => currentNotice(notifyMap.notifyList, now)?.id
  expect([100, 101, 150, 151, 199, 200].map(shown)).toEqual([undefined, '3', '3', '2', '2', undefined])
})
