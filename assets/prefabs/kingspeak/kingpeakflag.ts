/*
 * Builds a title flag in two forms, a standard and a pennant, through one shared builder that
 * takes the painter, the measures and the look of the label.
 */
import { PENNANT, STANDARD, titlePennant, titleStandard } from '../../../src/art/kingspeak';
import { kingpeakflag } from '../../../src/contests/kingspeak/kingpeakflag';
import { group, image, label } from '../../../src/kit';

/** Of those who hold no title yet. */
const COMMONER = '白身';

function flag(
  paint: typeof titleStandard,
  { width, height, name }: typeof STANDARD | typeof PENNANT,
  look: Parameters<typeof label>[0],
) {
  const sprfFlag = image(paint(0), { name: 'sprfFlag' });
  const lblName = label({ name: 'lblName', text: COMMONER, ...look, ...name });
  // Paints on request instead of holding a set of ready frames: title '3' becomes paint(3).
  const sprfKingFlag = { getSpriteFrame: (title: string) => paint(Number(title)) };
  const node = group({ name: 'kingpeakflag', width, height }, sprfFlag, lblName);
  // The highlight is set last, once the component has been given its fields.
  node.with(kingpeakflag, { sprfFlag, lblName, sprfKingFlag }).getComponent(kingpeakflag)!.setHighLight(true);
  return node;
}

/** Beside a name. */
export const buildPennant = () => flag(titlePennant, PENNANT, { type: 'number', size: 50 });

/** On its pole, as it stands on a summit. */
export default () => flag(titleStandard, STANDARD, { type: 'heading', size: 27 });
