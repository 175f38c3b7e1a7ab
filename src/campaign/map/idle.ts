import { concern } from './concern';

/** Idle income on the map: its two displays, the clock that moves them, and what a collection brings. */
export class idle extends concern {
  addChapterIdle(): void {}
  addChapterIdleRate(): void {}
  /** Starts the clock. */
  autoUpdateIdleChapter(): void {}
  /** The income has moved to another chapter. */
  updateIdleChapter(): void {}
  /** Takes what has come in. */
  collect(): void {}
  /** What a collection has brought. */
  showPveTrophyPanel(): void {}
}
