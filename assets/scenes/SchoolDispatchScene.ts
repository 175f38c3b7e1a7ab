/*
 * Builds a school's study room, which has two states in the same place: an empty desk with the
 * dispatch button, and a general at study with a countdown and two buttons. Helpers make the
 * prestige bar, the flower count and the student, and each returns the references that the logic
 * needs. The default function stacks them over the backdrop and passes them to
 * schooldispatchscene. The room opens with the desk, since the student's node starts inactive.
 */
import { emblem } from '../../src/art/emblem';
import { closeMedal, nameBoard, noticeBand, sealPicture, signMedal } from '../../src/art/kit';
import { emptyDesk } from '../../src/art/schools';
import { roomScenery } from '../../src/art/schools/room';
import { generalnamelabel } from '../../src/common/generalnamelabel';
import { getItemSpriteFrame } from '../../src/data/datamanager';
import { atFoot, button, group, image, label, pictureButton, pin, row, sceneRoot, touchable, valueBar } from '../../src/kit';
import { schooldispatchscene } from '../../src/outings/schools/schooldispatchscene';
import { schoolnameitem } from '../../src/outings/schools/schoolnameitem';
import { ITEMID_SHELL_MONEY, ITEMID_WENMO_VALUE } from '../../src/proto';
import { backdrop } from '../../src/shell/backdrop';
import { CommOnItemClick } from '../../src/shell/factories';
import buildGeneralName from '../prefabs/common/generalnamelabel';
import buildLight from '../prefabs/effect/scene/studylight';
import { medal } from '../prefabs/mainscene/medal';
import buildName from '../prefabs/schools/schoolnameitem';

const BAR = 560;
/** Where the cushion lies before the desk. */
const SEAT = -130;
/** Where the titles stand on the bar of prestige. */
const MARKS = [0.2, 0.385, 0.62, 1];

/** How the school thinks of the player. */
function standing() {
  // With text: true the bar has the label that is moved next: ((0.62 + 1) / 2 - 0.5) * 560 = 173.6
  // to the right of the bar's middle.
  const bar = valueBar('gold', { width: BAR, height: 26, text: true });
  // Between the last two titles there is room for the number.
  bar.lab!.node.x = ((MARKS[2] + MARKS[3]) / 2 - 0.5) * BAR;
  // A mark's share of the bar becomes an offset from its middle: 0.2 gives -168, 0.62 gives 67.2
  // and 1 gives 280, the right end. flatMap lays seals and titles out in one flat list of
  // children. The string of numerals has four characters, one for each mark, and the tips are
  // numbered from 1, so a further mark needs both.
  const marks = MARKS.flatMap((at, i) => {
    const x = (at - 0.5) * BAR;
    return [
      image(sealPicture('一二三四'[i], 34), { x }),
      label({ type: 'scenery', size: 20, tip: `prestige${i + 1}`, x, y: -32 }),
    ];
  });
  const caption = label({ name: 'prestigelab', type: 'scenery', size: 22, tip: 'prestige', x: -BAR / 2 - 36 });
  return { bar, node: group({ name: 'prestige', width: BAR + 110, height: 60 }, bar, caption, ...marks) };
}

/** What there is to study by. */
function flowers() {
  const wenmolab = label({ name: 'wenmolab', type: 'number', size: 21, color: '#FFF0CC', x: 18, width: 100 });
  const icon = image(getItemSpriteFrame(ITEMID_WENMO_VALUE), { x: -58, width: 40, height: 40 });
  const node = group({ name: 'wenmo', width: 168, height: 44 }, image(nameBoard(), { width: 168, height: 40 }), icon, wenmolab);
  // A touch anywhere on the strip, icon and number included, opens the item's own information.
  touchable(node, () => CommOnItemClick(ITEMID_WENMO_VALUE));
  return { node, wenmolab };
}

/** The general over his books, and the two ways to end it. */
function student() {
  const petpos = group({ name: 'petpos', y: -158, scale: 1.02 });
  const petname = buildGeneralName().getComponent(generalnamelabel)!;
  const named = group({ name: 'named', x: 296, y: -60 }, image(noticeBand(330, 50)), petname);
  const countdownlab = label({ name: 'countdownlab', type: 'scenery', size: 27, color: '#FFE6A8', y: -186 });
  const finishlab = label({ name: 'lblFinish', type: 'button', size: 23, y: 2 });
  const lblSpeedUpCoinNum = label({ name: 'lblSpeedUpCoinNum', type: 'number', size: 21, color: '#FFF0CC', outline: true });
  // The price of a speed-up sits at y 44 on a button whose upper edge is at 29, so it stands over
  // that edge. It stays hidden until there is something to pay.
  const nodeSpeedUpCoin = row(
    { name: 'nodeSpeedUpCoin', gap: 4, y: 44, active: false },
    image(getItemSpriteFrame(ITEMID_SHELL_MONEY), { width: 32, height: 32 }),
    lblSpeedUpCoinNum,
  );
  const complete = button('completebtn', { width: 168, height: 58, x: 100, y: -246 });
  // This button shows its own label and the price in place of the standard content. The old
  // children must go before the new ones are added, or those would be destroyed as well, and text
  // is cleared so that the button keeps no reference to a destroyed label.
  complete.node.destroyAllChildren();
  complete.text = null;
  for (const part of [finishlab.node, nodeSpeedUpCoin]) complete.node.addChild(part);
  const giveup = button('giveupbtn', {
    kind: 'wood',
    tip: 'giveupstudytour',
    width: 168,
    height: 58,
    size: 22,
    x: -100,
    y: -246,
  });
  // The two buttons are 168 wide at -100 and 100, which leaves 32 between them. They share their
  // height, y -246, with the dispatch button of the empty desk, so this node and emptynode must
  // not be active together.
  const petnode = group({ name: 'petnode', active: false }, petpos, named, countdownlab, complete, giveup);
  // These names are the field names of the scene component, because the whole object is spread
  // into it. Renaming one here means renaming it there.
  return {
    petnode,
    petpos,
    petname,
    countdownlab,
    finishlab,
    nodeSpeedUpCoin,
    lblSpeedUpCoinNum,
    completebtn: complete.node,
    giveupbtn: giveup.node,
  };
}

export default () => {
  // The backdrop is made without a picture. It goes to the scene component together with
  // roomScenery, so the room can be chosen once the school is known.
  const behind = group({ name: 'backdrop' }).addComponent(backdrop);
  const [prestige, wenmo, here] = [standing(), flowers(), student()];
  const dispatchbtn = button('dispatchbtn', { tip: 'dispatch', width: 190, height: 62, size: 26, y: -246 }).node;
  const light = buildLight().setPosition(SEAT, -190);
  const emptynode = group({ name: 'emptynode' }, image(emptyDesk(), { y: -120 }), light, dispatchbtn);
  const nameitem = buildName().getComponent(schoolnameitem)!;
  // The order counts: the second entry, ways[1], is handed on as esotericabtn.
  const ways = [
    medal('givebtn', { pictures: [emblem('gift')], tip: 'give', side: 84, size: 22, x: -490, y: -232 }),
    medal('esotericabtn', { pictures: [emblem('esoterica')], tip: 'esoterica', side: 84, size: 22, x: -370, y: -232 }),
    medal('menkebtn', { pictures: [emblem('people')], tip: 'menke', side: 84, size: 22, x: 490, y: -232 }),
  ];
  const canvas = sceneRoot(
    behind,
    atFoot(here.petnode, emptynode, ...ways),
    pin(prestige.node, { top: 14 }),
    pin(nameitem.node, { left: 40, top: 96 }),
    pin(wenmo.node, { right: 86, top: 84 }),
    pin(pictureButton('btnHelp', signMedal('help', 54)).node, { right: 20, top: 78 }),
    pin(pictureButton('closebtn', closeMedal(56)).node, { right: 16, top: 12 }),
  );
  return canvas.with(schooldispatchscene, {
    nameitem,
    bar: prestige.bar,
    wenmolab: wenmo.wenmolab,
    esotericabtn: ways[1],
    emptynode,
    ...here,
    scenery: { behind, of: roomScenery },
  });
};
