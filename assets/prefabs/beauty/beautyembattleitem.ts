/*
 * Builds the card of one constellation programme: its icon on a stage, its name, a progress bar,
 * and at the foot either a button or a ribbon that says it is active. Touching the card calls
 * onChosen on its beautyembattleitem component, which also holds the pictures for both looks of
 * the card.
 */
import { programmeStage } from '../../../src/art/constellations';
import { emblem } from '../../../src/art/emblem';
import { cardPicture, ribbonPicture } from '../../../src/art/kit';
import { beautyembattleitem } from '../../../src/beauties/stars/beautyembattleitem';
import { add, button, group, image, label, touchable, valueBar } from '../../../src/kit';

export const CARD = { width: 310, height: 306 } as const;
const STAGE = { width: 274, height: 138 } as const;

export default () => {
  // Index 0 is the normal look and index 1 the chosen one; the card starts with the first, and the
  // component gets both in this order.
  const sprfBg = (['normal', 'chosen'] as const).map((state) => cardPicture(state, CARD.width, CARD.height));
  const sprBg = image(sprfBg[0], { name: 'sprBg', ...CARD });
  const sprIcon = image(null, { name: 'sprIcon', width: 104, height: 104 });
  const stage = add(image(programmeStage(STAGE.width, STAGE.height), { name: 'stage', y: 36, ...STAGE }), sprIcon);
  const lblName = label({ name: 'lblName', type: 'heading', size: 28, y: 126, width: CARD.width - 40 });
  const progressExp = valueBar('gold', { name: 'progressExp', y: -56, width: 250, height: 26 });
  // It is a child of the card and not of the bar, so it must come after the bar among the children
  // to lie over it.
  const lblProgress = label({ name: 'lblProgress', type: 'number', size: 22, y: -55, color: '#FFF0CC', outline: true });
  const btnUse = button('btnUse', { tip: 'doactive_', size: 24, y: -110, width: 170, height: 58 });
  // It has the same place as the button and starts inactive, so the button is what shows first.
  // Whoever shows one has to hide the other.
  const nodeActived = add(
    image(ribbonPicture(170, 44), { name: 'nodeActived', y: -110, active: false }),
    label({ type: 'board', tip: 'alreadyactive', size: 23, x: -6, y: 2, width: 130 }),
  ).node;
  const node = group(
    { name: 'beautyembattleitem', ...CARD },
    sprBg,
    stage,
    lblName,
    progressExp,
    lblProgress,
    btnUse,
    nodeActived,
  );
  const widgets = { sprIcon, sprBg, lblName, lblProgress, progressExp, btnUse, nodeActived };
  // The atlas field gets a plain object whose getSpriteFrame is emblem, so a frame asked for by
  // name comes from that function.
  node.with(beautyembattleitem, {
    ...widgets,
    sprfBg,
    spraIcon: { path: 'beauty/embattle', getSpriteFrame: emblem },
  });
  // The component is looked up at the moment of the touch, not while the card is being built.
  touchable(node, () => node.getComponent(beautyembattleitem)!.onChosen());
  return node;
};
