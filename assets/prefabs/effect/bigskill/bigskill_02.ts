import { cutin } from '../../../../src/battle/widgets/cutin';

/** Two generals strike together. */
export default () =>
  cutin('bigskill_02', {
    tone: 'gold',
    petals: 'rose',
    size: 96,
    gap: 94,
    clips: { bigskill_02: { figures: [-440, 440], name: 40 } },
  });
