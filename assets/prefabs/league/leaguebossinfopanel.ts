/*
 * Builds the guardian panel in two halves. The left shows the guardian in its tomb with skills,
 * level and health; the right holds two groups in one place, opennode for choosing a level and
 * fightnode for the ranking and the challenge. Awards and the small medals lie outside both
 * groups. All changing parts are handed to leaguebossinfopanel, which receives whole sets of
 * pictures and nodes to choose from.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { lampTomb } from '../../../src/art/lamptomb';
import { itemCell } from '../../../src/common/cells';
import { characterfullbody } from '../../../src/common/characterfullbody';
import {
  add,
  button,
  emptyNote,
  group,
  image,
  label,
  listView,
  paperPanel,
  pictureButton,
  progressBar,
  scrollList,
  window,
} from '../../../src/kit';
import { leaguebossinfopanel } from '../../../src/league/bosses/leaguebossinfopanel';
import { leaguebossskill } from '../../../src/league/bosses/leaguebossskill';
import buildFire from '../effect/scene/leaguebgani01';
import buildWood from '../effect/scene/leaguebgani02';
import buildWater from '../effect/scene/leaguebgani03';
import { medal } from '../mainscene/medal';
import buildFighter from './leaguebossinforankitem';
import buildSkill from './leaguebossskill';
import buildLevel from './leaguelevelitem';

const SIZE = [1080, 600] as const;
/**
 * Used for the window and the tomb pictures alike, so the picture fills the window; the card
 * behind is 20 larger, which leaves a rim of 10.
 */
const VIEW = { width: 470, height: 440 };
/** Middles of the guardian's half and of the fighters'. */
const [LEFT, RIGHT] = [-270, 264];

export default () => {
  // A child of the window, so y counts from the window's middle at 14: the node stands at -182 in
  // the panel, 24 above the window's lower edge.
  const figure = group({ name: 'figure', y: -196, scale: 1.1 }).with(characterfullbody);
  const fallen = image(sealPicture('胜', 110), { name: 'fallen', x: LEFT - 150, y: 70, angle: -12, active: false }).node;
  // The icons stand at y 190, 122, 54 and -14; at 62 high they are 6 apart.
  const skills = [0, 1, 2, 3].map((i) => buildSkill().setPosition(LEFT + 196, 190 - 68 * i));
  const lblLevel = label({ name: 'lblLevel', type: 'scenery', size: 24, x: LEFT - 181, y: 196, anchor: [0, 0.5] });
  // Has a size but no picture until one is set.
  const element = image(null, { name: 'element', width: 42, height: 42, x: LEFT - 206, y: 198 });
  const grounds = [1, 2, 3].map((of) => lampTomb(of, VIEW.width, VIEW.height));
  const ground = image(grounds[0], { name: 'ground' });
  // These are modules 03, 01 and 02, in that order. All three go into the window and reach the
  // component as an array, so reordering them changes what each index means.
  const airs = [buildWater(), buildFire(), buildWood()];
  // The panel also takes this bar's own label as lblHp, so the bar must be built with text.
  const bar = progressBar('red', { width: 440, height: 26, x: LEFT, y: -226, text: true });
  const fighters = listView({ name: 'fighters', width: 444, height: 230, x: RIGHT, y: 76, spaceY: 4, cell: buildFighter });
  const nobody = emptyNote({ name: 'nobody', size: 21, text: '还没有人来敲这盏灯', x: RIGHT, y: 80 }).node;
  const awards = scrollList({
    width: 330,
    height: 84,
    x: RIGHT + 54,
    y: -106,
    kind: 'row',
    gap: 4,
    // The list wants a node, while itemCell returns an object that holds one.
    cell: () => itemCell({ size: 80 }).node,
  });
  const lblAwards = label({ name: 'lblAwards', type: 'heading', size: 20, width: 100, x: RIGHT - 170, y: -106 });
  // One spot for three buttons: challenge, buy and open. The buy button starts hidden so that it
  // does not cover the challenge button.
  const action = { width: 220, height: 60, size: 24, x: RIGHT + 90, y: -216 };
  const challengebtn = button('challengebtn', { ...action, tip: 'challenge__' });
  const buybtn = button('buybtn', { ...action, kind: 'gold', active: false });
  add(buybtn, image(emblem('9'), { x: -82, y: 2, width: 34, height: 34 }));
  // The offsets passed in are the columns of the fighter row, -186, -40 and 142; move them
  // together.
  const head = (tip: string, x: number) => label({ type: 'note', size: 19, tip, x: RIGHT + x, y: 212 });
  const levels = listView({ name: 'levels', width: 330, height: 270, x: RIGHT, y: 78, spaceY: 4, cell: buildLevel });
  // Its list lies over the place of the fighters' list, so opennode and fightnode are
  // alternatives.
  const opennode = group({ name: 'opennode' }, levels, button('openchallengebtn', { ...action, text: '点醒旧灯' }));
  const selectbtn = button('selectbtn', { kind: 'wood', text: '三盏小灯', width: 140, height: 50, x: LEFT - 150, y: -170 }).node;
  // Without a position of its own, the group leaves its children in panel coordinates.
  const fightnode = group(
    { name: 'fightnode' },
    bar,
    head('rank', -186),
    head('leaguenormal', -40),
    head('damagevalue', 142),
    fighters,
    nobody,
    challengebtn,
    buybtn,
  );
  return paperPanel(
    'leaguebossinfopanel',
    { size: SIZE, title: 'imperialmausoleumtryrefine', valance: 'lantern' },
    image(cardPicture('normal', VIEW.width + 20, VIEW.height + 20), { x: LEFT, y: 14 }),
    window({ name: 'land', ...VIEW, x: LEFT, y: 14 }, ground, figure, ...airs),
    lblLevel,
    element,
    fallen,
    ...skills,
    selectbtn,
    opennode,
    fightnode,
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 54, x: RIGHT - 184, y: -210 }),
    medal('awardbtn', { pictures: [emblem('chest')], tip: 'awardtitle', side: 54, x: RIGHT - 88, y: -210 }),
    lblAwards,
    awards,
    pictureButton('questionbtn', signMedal('help', 46), { x: 8 - SIZE[0] / 2, y: SIZE[1] / 2 - 8 }),
  ).with(leaguebossinfopanel, {
    figure,
    ...{ ground, grounds, airs, element, lblAwards },
    skillicons: skills.map((skill) => skill.getComponent(leaguebossskill)!),
    opennode,
    fightnode,
    levels,
    selectbtn,
    fallen,
    lblLevel,
    lblHp: bar.label!,
    bar,
    fighters,
    nobody,
    awards,
    challengebtn,
    buybtn,
  });
};
