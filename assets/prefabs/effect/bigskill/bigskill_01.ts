import { cutin } from '../../../../src/battle/widgets/cutin';

/** A beauty's great skill. */
export default () =>
  cutin('bigskill_01', {
    tone: 'rose',
    petals: 'rose',
    size: 138,
    gap: 132,
    clips: { bigskill_01: { figures: [-400], name: 190 } },
  });
