/*
 * Builds the detail page of a beauty: portrait, name and description on top, four charms in a
 * line, two skill rows and the embattle effects at the bottom. Types and values are parallel
 * arrays mapped from CHARMS, so one index addresses a pair. The heading and hint above the effects
 * are fixed and stay out of the component's fields.
 */
import { dividerPicture, ribbonPicture } from '../../../src/art/kit';
import { beautyskillitem } from '../../../src/beauties/own/beautyskillitem';
import { detailpanel } from '../../../src/beauties/own/detailpanel';
import { add, closeLines, group, image, label, left, put } from '../../../src/kit';
import buildSkill from './beautyskillitem';

const WIDTH = 560;
const CHARMS = [-262, -124, 14, 152];
const GIFTS = [-262, -60];

/** Stands on the lacquer of a general's page. */
export default () => {
  const beautyicon = group({ name: 'beautyicon', x: -218, y: 154 });
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 30, x: -150, y: 192, outline: true });
  // add gives back the ribbon it was called on, so hiding this node hides the text with it.
  const beautyadd = add(
    image(ribbonPicture(130, 38), { name: 'beautyadd', x: 206, y: 188 }),
    label({ name: 'beautyaddtext', type: 'board', tip: 'twiceadd', size: 22, width: 110 }),
  ).node;
  const desclab = label({
    ...left,
    name: 'desclab',
    size: 21,
    color: '#F2E2C0',
    x: -150,
    y: 136,
    width: 420,
    lines: 3,
    style: closeLines(21),
  });
  const typelab = CHARMS.map((x) => label({ ...left, name: 'typelab', type: 'heading', size: 23, color: '#E8C890', x, y: 68 }));
  // Columns are 138 apart; a value starts 50 in and is 78 wide, which leaves 10 before the next
  // type.
  const attlab = CHARMS.map((x) =>
    label({ ...left, name: 'attlab', type: 'number', size: 24, color: '#FFF0CC', x: x + 50, y: 68, width: 78 }),
  );
  // The rows are 112 tall and stand 113 apart, so a taller skill row would make them overlap.
  const skills = [-10, -123].map((y) => put(buildSkill(), { y }));
  const lblAbility = GIFTS.map((x) => {
    const name = label({ ...left, name: 'lblAbility', type: 'heading', size: 23, color: '#FFF0CC', x, y: -242 });
    // A child of the name label, so x 76 counts from that label and not from the panel. lblAbility
    // holds the names, and each value is reached through its parent.
    const value = label({ ...left, name: 'lblValue', type: 'number', size: 24, color: '#9EE08A', x: 76 });
    return add(name, value);
  });
  return group(
    { name: 'detailpanel', width: WIDTH, height: 500 },
    beautyicon,
    namelab,
    beautyadd,
    desclab,
    ...typelab,
    ...attlab,
    ...skills,
    image(dividerPicture(WIDTH - 20), { y: -183, width: WIDTH - 20, opacity: 150 }),
    label({ ...left, name: 'titlelab', type: 'heading', size: 24, color: '#FFE6A8', tip: 'embattleeffect', x: -262, y: -205 }),
    label({ ...left, name: 'tipslab', size: 21, color: '#C8B090', tip: 'beautydoubleattr', x: -130, y: -205, width: 280 }),
    ...lblAbility,
  ).with(detailpanel, {
    beautyicon,
    namelab,
    beautyadd,
    desclab,
    typelab,
    attlab,
    skills: skills.map((node) => node.getComponent(beautyskillitem)!),
    lblAbility,
  });
};
