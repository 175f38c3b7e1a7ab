/*
 * Builds the bar of round entrances that is swiped sideways, with a button for what does not fit.
 * The medals form one row, which is the content of a ScrollView whose window is anchored at the
 * right. Two entrances get extras before they join the row: one a slot and a label for a ranking,
 * the other a light. The topbar component then receives the row, the button and the nodes passed
 * in by the caller.
 */
import { emblem } from '../../../src/art/emblem';
import { type MedalRing, signMedal } from '../../../src/art/kit';
import { rankbeauty } from '../../../src/city/rankbeauty';
import { topbar } from '../../../src/city/topbar';
import { type Node, ScrollView } from '../../../src/engine';
import { add, group, pictureButton, row, window } from '../../../src/kit';
import buildLight from '../effect/ui/ui_light_1';
import { medal, smallNote } from './medal';

/**
 * The emblems are given as words parted by spaces, one picture for each: 'sword dagger' gives two,
 * 'chest' gives one.
 */
const entry = (name: string, text: string, emblems: string, ring: MedalRing = 'red') =>
  medal(name, { pictures: emblems.split(' ').map((each) => emblem(each)), text, ring, note: true });

/** Activities and offers, the newest at the right. `beside` stands to the left of the bar. */
export default (beside: Node = group(), guests: Node[] = []) => {
  const race = entry('btn_mainrankactive', '冲榜', 'bars', 'green');
  const slot = group({ name: 'beautyMainRankActivityicon', y: 1 });
  // Below what is left of the day.
  const lblBeauty = smallNote({ name: 'beautyMainRankActivitylab', y: -60, lines: 1 });
  // The slot goes inside the medal's face, while the label hangs from the medal itself, below it.
  // The lookup counts on medal() making a child named 'face'.
  add(race.getChild('face')!, slot);
  add(race, lblBeauty).with(rankbeauty, { slot, lblBeauty });
  // What must not be missed.
  const firstCharge = entry('btn_firstcharge', '首充', 'chest');
  add(firstCharge.getChild('face')!, buildLight());
  // The y of 36 undoes the -36 of the window around it, so the medals stay level with the middle
  // of the bar although the window reaches further down.
  const medals = row(
    { name: 'btn_top', anchor: [1, 0.5], height: 60, y: 36 },
    entry('btn_leaguewar', '联盟战', 'swords'),
    entry('btn_fans', '社区', 'people', 'blue'),
    entry('btn_slayergod', '请高手', 'sword dagger', 'plum'),
    entry('btn_limitedgift', '礼包', 'hourglass', 'plum'),
    entry('btn_beautyskin', '皮肤', 'silk', 'plum'),
    entry('btn_drawhigh', '撕榜赏', 'poster', 'blue'),
    entry('btn_limittimeactivity', '限时', 'lantern', 'blue'),
    race,
    entry('btn_singlecharge', '活动', 'star', 'teal'),
    entry('btn_wartoken', '巡夜令', 'token', 'blue'),
    entry('btn_vip', '充值', 'coins', 'green'),
    entry('btn_chargereturn', '返利', 'shell', 'teal'),
    entry('btn_goodCharge', '月卡', 'moon', 'plum'),
    entry('btn_dailyfirstcharge', '每日充', 'openchest', 'teal'),
    firstCharge,
    entry('btn_firstaward', '见面礼', 'pendant', 'green'),
    entry('btn_carnivaltask', '庆典', 'firecracker', 'plum'),
    entry('btn_sevendaylogin', '七日礼', 'gift', 'green'),
    entry('btn_signin', '签到', 'calendar'),
  );
  // Taller than what is swiped, so that dots and notes are seen but leave the touches to the column below.
  const view = window({ name: 'view', height: 172, y: -36, anchor: [1, 0.5] }, medals);
  // Refers to `node`, which is declared further down. That works because it runs only on a press,
  // when the bar is complete; calling it while building would throw.
  const turn = () => node.getComponent(topbar)!.turn();
  // Starts hidden, and the topbar component is given the node.
  const more = pictureButton('btnMore', signMedal('left', 26, 'wood'), { run: turn, active: false }).node;
  // The node is made wider than the 26 sized sign.
  more.width = 60;
  const node = group({ name: 'topbtns', height: 60, anchor: [1, 0.5] }, view, more);
  // The ScrollView sits on the root, while the window is its view and the row its content. Only
  // sideways movement is allowed.
  Object.assign(node.addComponent(ScrollView), { view, content: medals, vertical: false, horizontal: true });
  return node.with(topbar, { beside, medals, more, guests });
};
