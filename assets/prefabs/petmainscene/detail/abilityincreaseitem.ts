/*
 * Builds one line of a comparison: the name of an ability, its old value, an arrow and its new
 * value, with a ribbon for a new entry and a padlock. The ribbon and the padlock start hidden.
 */
import { lockPicture, ribbonPicture } from '../../../../src/art/kit';
import { growthArrow, rowSheen } from '../../../../src/art/limelight';
import { abilityincreaseitem } from '../../../../src/generals/detail/abilityincreaseitem';
import { add, group, image, label } from '../../../../src/kit';

export default () => {
  const text = { type: 'number', size: 22, color: '#FFF0CC' } as const;
  const sprLineBg = image(rowSheen(460, 44), { name: 'sprLineBg' }).node;
  const lblName = label({
    name: 'lblName',
    type: 'heading',
    size: 22,
    color: '#E8C890',
    x: -214,
    anchor: [0, 0.5],
    align: 'left',
    width: 140,
  });
  const lblOldValue = label({ ...text, name: 'lblOldValue', x: -20, width: 110 });
  const lblNewValue = label({ ...text, name: 'lblNewValue', color: '#8FE08A', x: 150, width: 110 });
  // The two values and the arrow share one node, so a single switch hides the whole comparison.
  const nodeNewAblt = group(
    { name: 'nodeNewAblt' },
    lblOldValue,
    image(growthArrow(true), { x: 64, angle: -90, width: 22, height: 24 }),
    lblNewValue,
  );
  // The word sits inside the ribbon and is shown and hidden with it.
  const nodeIsNew = add(
    image(ribbonPicture(40, 24), { name: 'nodeIsNew', x: 212, active: false }),
    label({ type: 'button', size: 17, text: '新', x: -3, y: 1 }),
  ).node;
  // Stands at 64, exactly where the arrow is, so it fits the row when nodeNewAblt is hidden.
  const nodeLock = image(lockPicture(), { name: 'nodeLock', x: 64, active: false }).node;
  return group(
    { name: 'abilityincreaseitem', width: 460, height: 44 },
    sprLineBg,
    lblName,
    nodeNewAblt,
    nodeIsNew,
    nodeLock,
  ).with(abilityincreaseitem, { lblName, lblOldValue, lblNewValue, nodeNewAblt, nodeLock, nodeIsNew, sprLineBg });
};
