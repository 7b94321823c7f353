import { startApp } from './start'
import { answersAhead } from './utils/request'

// The home tab's first calls were sent before this file had arrived. If their answers are nearly here, the first frame
// shows them and not placeholders.
const soon = new Promise((resolve) => setTimeout(resolve, 100))
void Promise.race([answersAhead(), soon]).then(() => startApp())

if (!navigator.maxTouchPoints && matchMedia('(pointer: fine)').matches)
  void import('./framework/mouse').catch(() => {}) // the app works without
