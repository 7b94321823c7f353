// Friends and groups as entries of a directory.
import { listChats, type ChatGroup, type ChatPerson } from '@/phone/chat'
import type { DirectoryEntry } from './Directory.vue'

export const personEntry = ({ _id, nickname, avatar }: ChatPerson): DirectoryEntry => ({
  id: _id,
  name: nickname,
  avatar,
})

export const groupEntry = ({ _id, name, avatar, members }: ChatGroup): DirectoryEntry => ({
  id: _id,
  name,
  avatar,
  note: `${members}人`,
})

/**
 * Compares by the Chinese collation, not by character codes.
 */
const byName = (a: DirectoryEntry, b: DirectoryEntry) => a.name.localeCompare(b.name, 'zh')

/**
 * Without an answer the whole chain gives `undefined`, which stays distinct from an empty list.
 * The sort works in place, but on the new array from `map`.
 */
export const loadFriends = async () => (await listChats('friends'))?.people.map(personEntry).sort(byName)

export const loadGroups = async () => (await listChats('groups'))?.groups.map(groupEntry).sort(byName)
