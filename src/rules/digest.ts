// Passwords leave the device only as this digest.
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

export const digest = (text: string) => bytesToHex(md5(utf8ToBytes(text)))
