/*
 * Builds a task slip: paper, stars, texts, three rewards and, at the foot, either a start button
 * or a progress bar with a time. Papers and stars are made for grades 1 to 5, and the icon of the
 * third reward is left empty. leaguetaskitem receives the parts that depend on a task, so a slip
 * can be filled again without being rebuilt.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { SLIP, slipPicture } from '../../../src/art/leagueslips';
import { add, button, group, image, label, progressBar, put, redDot, row } from '../../../src/kit';
import { leaguetaskitem } from '../../../src/league/leaguetaskitem';
import buildStar from '../equip/equipstar';

const GRADES = [1, 2, 3, 4, 5];
const AWARD = { width: 34, height: 34 };

export default () => {
  // A grade's paper is at grade - 1, so grade 3 has papers[2]; a new slip shows grade 1.
  const papers = GRADES.map(slipPicture);
  const paper = image(papers[0], { name: 'paper', ...SLIP });
  const stars = GRADES.map(() => put(buildStar(), { width: 24, height: 24 }));
  const lblName = label({ name: 'lblName', type: 'heading', size: 23, width: 220, y: 84 });
  const lblText = label({ name: 'lblText', size: 17, lines: 2, width: 214, y: 46 });
  const lblDuration = label({ name: 'lblDuration', type: 'note', size: 17, width: 200, y: 12 });
  // The term (i - 1) * 72 gives x -72, 0 and 72, the same as the icons above the labels.
  const [lblSkillMoney, lblShopMoney, lblAward] = ['lblSkillMoney', 'lblShopMoney', 'lblAward'].map((name, i) =>
    label({ name, type: 'number', size: 17, width: 66, x: (i - 1) * 72, y: -64 }),
  );
  const awardIcon = image(null, { name: 'awardIcon', ...AWARD, x: 72, y: -36 });
  const startbtn = button('startbtn', { tip: 'startmission', width: 160, height: 52, y: -118 });
  add(startbtn, redDot({ x: 72, y: 20 }));
  const bar = progressBar('jade', { width: 204, height: 18, y: -106 });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 19, width: 200, y: -132 });
  // The bar at y -106 and the time at -132 lie where the start button is, from -144 to -92, so one
  // of the two has to be hidden.
  const progress = group({ name: 'progress' }, bar, lblTime);
  return group(
    { name: 'leaguetaskitem', ...SLIP },
    paper,
    row({ name: 'stars', y: 118, width: 140, height: 24, gap: 2 }, ...stars),
    lblName,
    lblText,
    lblDuration,
    image(dividerPicture(200), { y: -8 }),
    image(emblem('item_54'), { ...AWARD, x: -72, y: -36 }),
    image(emblem('item_53'), { ...AWARD, y: -36 }),
    awardIcon,
    lblSkillMoney,
    lblShopMoney,
    lblAward,
    startbtn,
    progress,
  ).with(leaguetaskitem, {
    paper,
    papers,
    stars,
    lblName,
    lblText,
    lblDuration,
    lblSkillMoney: lblSkillMoney!,
    lblShopMoney: lblShopMoney!,
    awardIcon,
    lblAward: lblAward!,
    startbtn: startbtn.node,
    progress,
    bar,
    lblTime,
  });
};
