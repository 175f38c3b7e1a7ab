/*
 * Arranges the formation panel in three columns: the list of formations, the chosen one with its
 * five places and promotion controls, and the formations it restrains or is restrained by. Rows,
 * places and restraint entries have builders of their own; the places are made at once, while the
 * other two builders are handed on. The same objects serve as children of the panel and as
 * references for its component.
 */
import { redDot, signMedal, wellPicture } from '../../../src/art/kit';
import { embattlegeneralitem } from '../../../src/battle/lineup/embattlegeneralitem';
import { embattlepanel } from '../../../src/battle/lineup/embattlepanel';
import type { Label } from '../../../src/engine';
import { add, button, group, image, label, listView, paperPanel, pictureButton, row, valueBar } from '../../../src/kit';
import buildSlot from './embattlegeneralitem';
import buildRow from './embattlepanelitem';
import buildRestrain from './embattlerestrainitem';

const [LIST, SIDE] = [
  { width: 240, height: 456 },
  { width: 206, height: 456 },
];

/** Of what stands between the formations and the restraints. */
const MIDDLE = 16;

/** All formations, the one in view with its five places, and whom it fears. */
export default () => {
  // A row is 62 high with 8 between, so each takes 70 and the view of 456 shows about six.
  const formations = listView({
    ...LIST,
    name: 'scrollViewAllEmbattles',
    x: -414,
    y: -22,
    spaceY: 8,
    paddingY: 8,
    cell: buildRow,
  });
  // The places step down by 65, from 76 to -184. Each is 60 high, which leaves 5 between
  // neighbours. Their array order is the order from top to bottom.
  const slots = [0, 1, 2, 3, 4].map(
    (i) =>
      buildSlot()
        .setPosition(MIDDLE, 76 - 65 * i)
        .getComponent(embattlegeneralitem)!,
  );
  const embattleIcon = image(null, { name: 'embattleIcon', x: MIDDLE - 238, y: 194, width: 60, height: 60 });
  const lblEmbattleName = label({ type: 'heading', size: 26 });
  const lblEmbattleLv = label({ type: 'number', size: 18 });
  const title = row({ gap: 14, x: MIDDLE - 196, y: 206, anchor: [0, 0.5] }, lblEmbattleName, lblEmbattleLv);
  const progressBarEmbattleExp = valueBar('gold', { x: MIDDLE - 101, y: 176, width: 190, height: 12 });
  // This tip starts at the same point as the experience bar above, x -180 and y 176, so the two
  // would overlap if both were shown.
  const lblLearnTip = label({ type: 'note', size: 17, x: MIDDLE - 196, y: 176, anchor: [0, 0.5], width: 260 });
  const learnRedPoint = image(redDot(), { x: 56, y: 22, active: false }).node;
  const btnPromote = add(
    button('btnPromote', { kind: 'jade', x: MIDDLE + 204, y: 194, width: 126, text: ' ' }),
    learnRedPoint,
  ).node;
  // Label is imported only as a type, so the lookup goes by class name. The button starts with a
  // blank text, and this reference lets the real words be set later.
  const promotelab = btnPromote.getComponentsInChildren<Label>('Label')[0];
  const lblCurrentViewLv = label({ type: 'heading', size: 20, x: MIDDLE - 176, y: 136, width: 90 });
  const levels = group(
    { name: 'levels' },
    pictureButton('btnPrev', signMedal('left', 34, 'jade'), { x: MIDDLE - 246, y: 136, width: 50, height: 50 }),
    pictureButton('btnNext', signMedal('right', 34, 'jade'), { x: MIDDLE - 106, y: 136, width: 50, height: 50 }),
    lblCurrentViewLv,
  );
  const [iconRestrain, iconBeRestrain] = [184, -44].map((y) => image(null, { x: 352, y, width: 34, height: 34 }));
  const caption = (tip: string, y: number) =>
    label({ tip, type: 'note', size: 16, x: 376, y, anchor: [0, 0.5], width: 130, lines: 2 });
  // Restraint entries are anchored at their top and hang down from these points. From 158 to the
  // top of the second icon at -44 + 17 = -27 there are 185, enough for three entries of 56.
  const [nodeRestrainPos, nodeBeRestrainPos] = [158, -70].map((y) => group({ x: 430, y }));
  // btnSaveEmbattle is created inside this object, so the child list below has to take it from
  // parts and not build a second one.
  const parts = {
    formations,
    slots,
    embattleIcon,
    lblEmbattleName,
    lblEmbattleLv,
    progressBarEmbattleExp,
    lblLearnTip,
    btnPromote,
    promotelab,
    learnRedPoint,
    levels,
    lblCurrentViewLv,
    btnSaveEmbattle: button('btnSaveEmbattle', { tip: 'saveembattle', x: MIDDLE, y: -246, width: 180 }).node,
    nodeRestrainPos,
    nodeBeRestrainPos,
    iconRestrain,
    iconBeRestrain,
    restrainPrefab: buildRestrain,
  };
  // Each well is 8 wider and 16 higher than what it frames. Both come first among the children,
  // since they would otherwise hide the list and the restraints.
  const well = ({ width, height }: typeof LIST, x: number) =>
    image(wellPicture(width + 8, height + 16), { x, y: -22, width: width + 8, height: height + 16 });
  return paperPanel(
    'embattlepanel',
    { size: [1120, 560], title: 'embattles' },
    well(LIST, -414),
    well(SIDE, 430),
    formations,
    embattleIcon,
    title,
    progressBarEmbattleExp,
    lblLearnTip,
    btnPromote,
    levels,
    label({ tip: 'clickchangeembattleposition', type: 'note', size: 16, x: MIDDLE + 268, y: 128, anchor: [1, 0.5] }),
    ...slots,
    parts.btnSaveEmbattle,
    iconRestrain,
    caption('restrainfollowingembattles', 184),
    nodeRestrainPos,
    iconBeRestrain,
    caption('berestrainedbyfollowingembattles', -44),
    nodeBeRestrainPos,
  ).with(embattlepanel, parts);
};
