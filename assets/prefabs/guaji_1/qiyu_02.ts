import { announcement } from './qiyu_01';

/** Announces what has no name of its own among the events: puzzles, letters and bosses. */
export default () =>
  announcement('qiyu_02', [
    { clip: 'baozang', emblem: 'mysterybox', tip: 'eventpuzzle' },
    { clip: 'mixin', emblem: 'mail', tip: 'intelligencetitle' },
    { clip: 'boss', emblem: 'boss', tip: 'limitedtimeboss', blinks: true },
  ]);
