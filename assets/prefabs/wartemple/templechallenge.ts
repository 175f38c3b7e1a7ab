/*
 * Builds the panel for challenging the keeper of a temple. The left side shows him in a niche with
 * head, name and skills; the right side lists the attributes he lends, three choices of how to
 * meet him, and the buttons. Everything is placed around the two column centres LEFT and RIGHT.
 * The templechallenge component gets the parts that change and fills them in; attributes start
 * hidden, and the first choice starts checked.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, stripPicture, togglePicture, wellPicture } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { playerHead } from '../../../src/common/cells';
import { generalnamelabel } from '../../../src/common/generalnamelabel';
import { templechallenge } from '../../../src/contests/temple/templechallenge';
import { Toggle } from '../../../src/engine';
import { upgradeskill } from '../../../src/generals/growth/upgradeskill';
import { button, group, image, label, oneOf, paperPanel, put, row, window } from '../../../src/kit';
import buildName from '../common/generalnamelabel';
import { medal } from '../mainscene/medal';
import buildSkill from '../pet/upgradeskill';

const SIZE = [1080, 560] as const;
/**
 * Centres of the two halves. Most positions are offsets from them, so a half can be moved by
 * changing one number.
 */
const [LEFT, RIGHT] = [-280, 240];
const VIEW = { width: 420, height: 330 };
const SKILLS = 5;

export default () => {
  // The keeper at the left.
  const petNode = group({ name: 'petNode', x: 20, y: -114, scale: 0.86 });
  // Cuts off whatever is larger than the niche: the scenery is 1664 * 1.25 = 2080 wide behind an
  // opening of 420, and petNode is clipped at the same edges.
  const view = window(
    { name: 'niche', ...VIEW, x: LEFT, y: 72 },
    image(flat(sceneryFor('WarTempleScene'), 1664, 720), { x: 0, y: -206, scale: 1.25 }),
    petNode,
  );
  const head = playerHead({ x: LEFT - 158, y: 190, size: 78 });
  const lblname = label({
    name: 'lblname',
    type: 'scenery',
    size: 23,
    anchor: [0, 0.5],
    align: 'left',
    x: LEFT - 108,
    y: 174,
    width: 200,
  });
  const caption = label({
    type: 'scenery',
    size: 20,
    color: '#FFD98A',
    anchor: [0, 0.5],
    x: LEFT - 108,
    y: 206,
    text: '当前占有者',
  });
  const lblevolutionnum = label({ name: 'lblevolutionnum', type: 'scenery', size: 21, x: LEFT + 136, y: 206 });
  // The niche ends at 72 - 165 = -93, and the strip behind this name, 46 high around -70, ends
  // there too. Moving the niche means moving both.
  const petname = put(buildName().getComponent(generalnamelabel)!, { x: LEFT, y: -70 });
  // Here `put` is given a component and gives it back, so the array holds components, which the
  // row accepts as well.
  const skills = Array.from({ length: SKILLS }, () => put(buildSkill().getComponent(upgradeskill)!, { scale: 0.86 }));

  // What he lends, and how he shall be met, at the right.
  const attributes = Array.from({ length: 6 }, (_, i) => {
    // Two columns and three rows, filled from left to right. For i = 3 the row is 1 and the column
    // 1: y is -30 and x is 240 - 196 + 220 = 264.
    const at = { y: -Math.floor(i / 2) * 30, active: false };
    const x = RIGHT - 196 + (i % 2) * 220;
    const name = label({
      ...at,
      name: 'attributename',
      size: 21,
      color: '#FFF0CC',
      anchor: [0, 0.5],
      align: 'left',
      x,
      width: 110,
    });
    const value = label({
      ...at,
      name: 'attributeadd',
      type: 'number',
      size: 21,
      color: '#B4FBA7',
      anchor: [0, 0.5],
      x: x + 112,
    });
    // Name and value stay together as a pair. The nodes bear the same names in each pair, so they
    // must be reached through this array and not by name; `flat` merely spreads them out for the
    // tree.
    return [name, value] as const;
  });
  const attributenode = group({ name: 'attributenode', y: 118 }, ...attributes.flat());
  // Three toggles 156 apart and 150 wide, so 6 units remain between neighbours. The result keeps
  // each toggle beside its text, and the two lists below share one index.
  const choices = [0, 1, 2].map((i) => {
    // Two pictures on the same spot, for on and for off; the Toggle receives both nodes.
    const [mark, unmark] = [true, false].map((on) => image(togglePicture(on), { x: -52 }).node);
    const text = label({ name: 'lblevolution', size: 21, anchor: [0, 0.5], align: 'left', x: -28, width: 104 });
    const toggle = group({ name: `toggle${i + 1}`, x: RIGHT + (i - 1) * 156, y: 8, width: 150, height: 56 }, unmark, mark, text);
    return { toggle: Object.assign(toggle.addComponent(Toggle), { mark, unmark }), text };
  });
  const options = choices.map(({ toggle }) => toggle);
  const lblevolution = choices.map(({ text }) => text);
  const togglecontainer = oneOf({ name: 'togglecontainer' }, ...options);
  // Set once oneOf has joined the toggles, so that the group starts with a choice made.
  options[0].checked = true;
  const tipslbl = label({ name: 'tipslbl', type: 'heading', size: 22, x: RIGHT, y: -112, width: 480 });
  const btnChallenge = button('btnchallenge', { tip: 'challenge_', width: 190, height: 58, size: 25, x: RIGHT + 138, y: -198 });
  // The strips and wells come just before the texts that lie on them, so keep this order when
  // adding something. The three buttons are not handed to the component as fields; their node
  // names are what tells them apart.
  return paperPanel(
    'templechallenge',
    { size: SIZE, title: 'wartemple', valance: 'lacquer' },
    image(cardPicture('normal', VIEW.width + 16, VIEW.height + 16), { x: LEFT, y: 72 }),
    view,
    head,
    caption,
    lblname,
    lblevolutionnum,
    image(stripPicture(VIEW.width, 46), { x: LEFT, y: -70 }),
    petname,
    row({ name: 'skillnode', gap: 10, x: LEFT, y: -170 }, ...skills),
    label({ name: 'lblattributebonus', type: 'heading', size: 23, tip: 'attributebonus', x: RIGHT, y: 204 }),
    image(stripPicture(480, 104), { x: RIGHT, y: 118 }),
    attributenode,
    image(wellPicture(480, 104), { x: RIGHT, y: -14 }),
    togglecontainer,
    label({ type: 'note', size: 19, x: RIGHT, y: -42, text: '注：额外奖励最多只能选择1个（难度大请谨慎）' }),
    tipslbl,
    button('mysteryshopbtn', { kind: 'wood', text: '前往竞技场', width: 170, height: 54, size: 21, x: RIGHT - 150, y: -198 }),
    medal('btnRecord', { pictures: [emblem('record')], tip: 'record', side: 54, size: 19, x: RIGHT - 12, y: -192 }),
    btnChallenge,
  ).with(templechallenge, {
    ...{ tipslbl, petNode, lblevolutionnum, skills, lblname, petname, head },
    ...{ options, lblevolution, attributenode, attributes },
  });
};
