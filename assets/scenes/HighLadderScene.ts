/*
 * Builds the node tree of the high ladder: a sideways list of pages over the scenery, a title and
 * a time bar above it, and a foot with the own rank, six medals and the challenge count. No values
 * are filled in here. The three labels and the list go to highladderscene at the end, which works
 * with them from then on.
 */
import { emblem } from '../../src/art/emblem';
import { currencyBar, signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { highladderscene } from '../../src/contests/highladder/highladderscene';
import { getTips } from '../../src/data/configdata';
import type { Label } from '../../src/engine';
import { group, image, label, listView, type Part, pictureButton, pin, row, sceneRoot, titleSign, wayBack } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildPage, { PAGE } from '../prefabs/highladder/highladderitem';
import { medal } from '../prefabs/mainscene/medal';

/** The ways from here, at the foot. */
const ways = [
  ['btnHerotemple', 'herotempletitle', 'kings'],
  ['btnRankList', 'ranktitle', 'rank'],
  ['btnAward', 'awardtitle', 'chest'],
  ['btnRecord', 'record', 'record'],
  ['btnDefFormation', 'defensiveformation', 'formation'],
  ['btnExchangeMarket', 'exchangemarket', 'shop'],
] as const;

const BAR = { width: 236, height: 46 };

/** A dark pill with a few words on it. */
const pill = (text: Label, ...more: Part[]) => group(BAR, image(currencyBar(BAR.width, BAR.height)), text, ...more);

export default () => {
  // Wider than a page, so that the flags of the next one show that there is more.
  const list = { name: 'listContent', width: 1280, height: PAGE.height, y: 6, horizontal: true } as const;
  // The padding centres a page: a PAGE.width of 1000 would give (1280 - 1000) / 2 = 140, so that
  // the first page starts in the middle. As there is no space between cells, the neighbour begins
  // right where a page ends.
  const pages = listView({ ...list, paddingX: (1280 - PAGE.width) / 2, spaceX: 0, cell: buildPage });
  const words = { type: 'number', size: 21, color: '#FFF0CC' } as const;
  const lblTime = label({ ...words, name: 'lblTime', width: 340 });
  const lblMyRank = label({ ...words, name: 'lblMyRank', width: 210 });
  // Moved 16 to the left to make room for the plus sign: the label ends at -16 + 90 = 74, and the
  // sign, 44 wide, begins at 104 - 22 = 82.
  const lblChallengeNum = label({ ...words, name: 'lblChallengeNum', width: 180, x: -16 });
  const btnAdd = pictureButton('btnAdd', signMedal('plus', 44, 'gold'), { x: 104 });
  // A finger needs more than the eye.
  btnAdd.node.setSize(66, 70);
  const time = group({ name: 'time', width: 370, height: 44 }, image(currencyBar(370, 44)), lblTime);
  const title = titleSign(getTips('highladdertitle'));
  const foot = row(
    { name: 'foot', gap: 38 },
    pill(lblMyRank),
    ...ways.map(([name, tip, picture]) => medal(name, { pictures: [emblem(picture)], tip, side: 62, size: 19 })),
    pill(lblChallengeNum, btnAdd),
  );
  const back = wayBack('btnClose');
  const help = pictureButton('btnHelp', signMedal('help', 58)).node;
  pin(help, { left: 88, top: 13 });
  pin(title, { top: 6 });
  pin(time, { right: 16, top: 18 });
  pin(foot, { bottom: 22 });
  return sceneRoot(scenerybehind(sceneryFor('HighLadderScene')), pages, title, time, foot, back, help).with(highladderscene, {
    lblTime,
    lblMyRank,
    lblChallengeNum,
    pages,
  });
};
