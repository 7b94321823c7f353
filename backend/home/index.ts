/*
 * Joins the home tab and the partners' offers in one list.
 */
import type { Topic } from '../core/topic'
import { home } from './home'
import { partners } from './partners'

export const homeTopics: Topic[] = [home, partners]
