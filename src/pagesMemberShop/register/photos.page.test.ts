import { expect, onTestFinished, test, vi } from 'vitest'
import { useCardReader } from '@/components/forms/readCard'
import { uploadFile } from '@/phone/files'
import { config } from '@/utils/config'
import { openApp } from '~test/app'
import { calls, next, picture } from '~test/phone'
import { recognise } from './photos'

test('whoever reads a card gets its photo drawn anew, without what the camera wrote into the file', async () => {
  await openApp('pages/index/index', { as: 101 })
  const fetched = vi.spyOn(globalThis, 'fetch')
  onTestFinished(() => fetched.mockRestore())

  await useCardReader()('idFront', picture())
  const forms = fetched.mock.calls.flatMap(([, init]) =>
    init?.body instanceof URLSearchParams ? init.body.get('image') : [],
  )
  expect(forms).toEqual([expect.stringMatching(/^\/9j\//)]) // a JPEG begins like this

  config.aiBaiduSessionKey = 'key'
  next(uploadFile, '{}')
  await recognise('bankcard', picture())
  expect(calls(uploadFile)).toMatchObject([[expect.anything(), { image: { type: 'image/jpeg' } }, {}]])
})
