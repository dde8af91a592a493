import { expect, test, vi } from 'vitest'
import { testHost } from '../../../../host/forTests'
import { overlay } from '../widgets/overlay'
import { ImagePickerHandler } from './ImagePickerHandler'
import { QVActionDialog } from './QVActionDialog'

test.each([
  ['camera', ['/80.jpg', '/30.jpg', '/70.jpg', '/photo.jpg']],
  ['gallery', ['/60.jpg', '/20.jpg']],
])('from the %s, the device keeps no picture that was made for the client', async (source, removed) => {
  vi.spyOn(QVActionDialog, 'show').mockResolvedValue(source)
  const sizes: Record<string, number> = { '/30.jpg': 300_000, '/20.jpg': 300_000 }
  const { calls } = testHost({
    qv_device: { requestPermissions: () => ({ camera: 'granted', storage: 'granted' }) },
    qv_common: {
      getImageFromCamera: () => '/photo.jpg',
      getImageFromGallery: () => '/photo.jpg',
      getCompressionImg: ({ quality }) => `/${quality}.jpg`,
    },
    qv_files: { read: ({ path }) => ({ bytes: new Uint8Array(sizes[path] ?? 1) }) },
  })
  const picked = await ImagePickerHandler.showDialog()
  expect([picked?.larger?.name, picked?.smaller?.name]).toEqual(
    [removed[0], removed[source === 'camera' ? 2 : 1]].map((path) => path?.slice(1)),
  )
  expect(calls.flatMap(([, method, args]) => (method === 'remove' ? (args as { path: string }).path : []))).toEqual(
    removed,
  )
})

test.each(['camera', 'gallery'])(
  'a picture from the %s that cannot be read counts as none, and is told of',
  async (source) => {
    vi.spyOn(QVActionDialog, 'show').mockResolvedValue(source)
    testHost({
      qv_device: { requestPermissions: () => ({ camera: 'granted', storage: 'granted' }) },
      qv_common: { getImageFromCamera: () => '/photo.jpg', getImageFromGallery: () => '/photo.jpg' },
      qv_files: { read: () => undefined },
    })
    overlay.dismiss()
    expect(await ImagePickerHandler.showDialog()).toBeUndefined()
    expect(overlay).toMatchObject({ shown: true, content: { text: 'The picture could not be read' } })
  },
)
