/*
 * Builds one row of a ranking as a group of ready-made parts. Rank, head and name run from the
 * left, the caption and its value stand at the right, and a sign lies behind those two. The
 * function creates the parts, adds them to the group from back to front and then passes them by
 * name to the row's component, together with the banners for places 1 to 3.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { nightpeakaltarrankitem } from '../../../src/contests/nightpeak/nightpeakaltarrankitem';
import { group, image, label, left } from '../../../src/kit';

/**
 * Exported because the list that shows these rows takes its own width from it.
 */
export const ROW = { width: 500, height: 78 };

export default () => {
  /** The sign of what is counted stands behind the value. */
  const sign = (name: string, motif: string) => image(emblem(motif), { name, x: 216, width: 48, height: 48 }).node;
  // Both signs take the same place at x 216 and start active, so whoever fills the row decides
  // which one is seen.
  const altarbg = sign('altarbg', 'lamp_9');
  const combobg = sign('combobg', 'sword_1');
  // It starts without a picture and shares x -216 with lblRank, which is added later and so lies
  // over it.
  const sprRank = image(null, { name: 'sprRank', x: -216, width: 54, height: 64 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 22, x: -216, width: 60 });
  const head = playerHead({ size: 62, x: -146 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 20, x: -104, width: 186, ...left });
  const lblCaption = label({ name: 'lblCaption', type: 'note', size: 18, x: 134, y: 15, width: 96 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 22, color: '#B8391C', x: 134, y: -13, width: 96 });
  return group(
    { name: 'nightpeakaltarrankitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[altarbg, combobg, sprRank, lblRank, head, lblName, lblCaption, lblScore],
  ).with(nightpeakaltarrankitem, {
    ...{ altarbg, combobg, sprRank, silkbanners: [1, 2, 3].map(silkBanner), lblRank, head, lblName, lblCaption, lblScore },
  });
};
