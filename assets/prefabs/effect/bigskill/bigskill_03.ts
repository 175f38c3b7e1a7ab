import { cutin } from '../../../../src/battle/widgets/cutin';

/** A general's great skill, from the left or from the right. */
export default () =>
  cutin('bigskill_03', {
    tone: 'fire',
    petals: 'fire',
    burns: true,
    size: 138,
    gap: 132,
    clips: { bigskill_03: { figures: [-420], name: 320 }, bigskill_03_r: { figures: [420], name: -320 } },
  });
