/*
 * Builds tiny films as strings of nested boxes and checks that `videoWithoutPlace` blanks the
 * notes at both depths, inside the track and beside it, while other input comes back unchanged.
 */
import { expect, test } from 'vitest'
import { videoWithoutPlace } from './videoPlace'

/**
 * Big-endian. Bytes must stay below 128 here, since a Blob stores strings as UTF-8.
 */
const size = (length: number) => String.fromCharCode(0, 0, length >> 8, length & 255)
const box = (type: string, content = '') => size(8 + content.length) + type + content

test('a video for others loses the place, and nothing in it moves', async () => {
  const notes = [box('udta', '+31.49+120.31'), box('meta', 'ISO6709')]
  const film = (track: string, all: string) =>
    // A long box has its size in 8 bytes behind the type.
    size(1) +
    `mdat\0\0\0\0${size(20)}film` +
    box('moov', box('mvhd') + box('trak', box('tkhd') + track) + all)
  const file = new Blob([film(notes[0]!, notes[1]!)], { type: 'video/mp4' })
  const [track, all] = notes.map((note) => box('free', '\0'.repeat(note.length - 8)))
  const sent = await videoWithoutPlace(file)
  expect([await sent.text(), sent.type]).toEqual([film(track!, all!), 'video/mp4'])
})

// Empty, shorter than a header, reaching to the end, smaller than its header, longer than the
// file.
test.each(['', 'film', size(0) + 'moov', size(4) + 'moov', size(99) + 'moov'])(
  'what is no such video, as %j, stays as it is',
  async (text) => expect(await (await videoWithoutPlace(new Blob([text]))).text()).toBe(text),
)
