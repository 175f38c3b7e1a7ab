import { rowPicture, signMedal, starPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { group, image, label, pictureButton } from '../../../src/kit';
import { lineHeads, starRow } from '../../../src/league/war/cells';
import { type AttackSlot, leaguewarattackitem } from '../../../src/league/war/leaguewarattackitem';

const ROW = { width: 1060, height: 104 };

/** Caption, attacker, stars and the way to the battle, side by side. */
function slot(name: string, tip: string, x: number): AttackSlot {
  const nick = label({ type: 'heading', size: 19, width: 130, x: -16, y: 4 });
  const { node: starlayout, stars } = starRow({ side: 24, x: -16, y: -26 });
  const play = pictureButton(name, signMedal('right', 44, 'jade'), {
    x: 74,
    y: -10,
    run: ({ target }) => target.parent?.parent?.parent?.parent?.getComponent(leaguewarattackitem)?.onBtnClick(target),
  }).node;
  const notuse = label({ type: 'note', size: 19, tip: 'notuse', x: -4, y: -10 }).node;
  const done = group({ name: 'done' }, nick, starlayout, play);
  const node = group({ name: 'slot', x }, label({ type: 'note', size: 17, tip, x: -16, y: 30 }), done, notuse);
  return { node, done, nick, stars, play, notuse };
}

export default () => {
  const lblrank = label({ name: 'lblrank', type: 'number', size: 22, width: 44, x: -504 });
  const itemHeadImage = playerHead({ name: 'head', size: 70, x: -444 });
  const lblnick = label({ name: 'lblnick', type: 'heading', size: 21, align: 'left', width: 148, x: -322, y: 26 });
  const lblscore = label({ name: 'lblscore', type: 'number', size: 18, align: 'left', width: 100, x: -306, y: -4 });
  const lblstar = label({ name: 'lblstar', type: 'number', size: 19, align: 'left', width: 50, x: -338, y: -32 });
  const starnode = group({ name: 'starnode' }, image(starPicture(true, 24), { x: -382, y: -31 }), lblstar);
  const { node: linelayout, heads } = lineHeads({ side: 66, gap: 3, x: -72 });
  const slots = [
    slot('playrecord1', 'firstattack', 206),
    slot('playrecord2', 'secondattack', 414),
    slot('defenceplayrecord', 'leaguebestattack', 206),
  ];
  const attacknode = group({ name: 'attacknode' }, slots[0].node, slots[1].node);
  const lbldefencetimes = label({ name: 'lbldefencetimes', type: 'number', size: 24, x: 420, y: -10 });
  const defencenode = group(
    { name: 'defencenode' },
    slots[2].node,
    label({ type: 'note', size: 17, tip: 'defencesucc', x: 420, y: 32 }),
    lbldefencetimes,
  );
  return group(
    { name: 'leaguewarattackitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    label({ type: 'note', size: 16, text: '战力', x: -378, y: -4 }),
    ...[lblrank, itemHeadImage, lblnick, lblscore, starnode, linelayout, attacknode, defencenode],
  ).with(leaguewarattackitem, {
    ...{ itemHeadImage, lblrank, lblnick, lblscore, lblstar, starnode, heads, attacknode, defencenode, slots, lbldefencetimes },
  });
};
