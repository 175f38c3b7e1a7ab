import { dividerPicture, medalPicture, rowPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { pveleveluppanel } from '../../../src/campaign/level/pveleveluppanel';
import { pvelvuptaskitem } from '../../../src/campaign/level/pvelvuptaskitem';
import { column, group, image, label } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const PAPER = { width: 760, height: 268 };
const ROW = { width: 720, height: 82 };

function feature() {
  const icon = image(null, { name: 'icon', x: -310, width: 34, height: 34 });
  const text = { align: 'left', x: -120, width: 300 } as const;
  const titlelab = label({ ...text, name: 'titlelab', size: 23, y: 15 });
  const tiplabe = label({ ...text, name: 'tiplabe', type: 'note', size: 17, y: -15 });
  const lvlab = label({ name: 'lvlab', type: 'note', size: 17, x: 200, width: 130, align: 'right' });
  const seal = image(sealPicture('开', 46), { name: 'seal', x: 308, width: 46, height: 46, active: false }).node;
  const xiantiao = image(dividerPicture(660), { name: 'xiantiao', y: -41, width: 660 }).node;
  const plate = image(medalPicture('red', 56), { x: -310 });
  return group({ name: 'pvelvuptaskitem', ...ROW }, plate, icon, titlelab, tiplabe, lvlab, seal, xiantiao).with(pvelvuptaskitem, {
    icon,
    titlelab,
    tiplabe,
    lvlab,
    seal,
    xiantiao,
  });
}

export default () => {
  const light = effectPrefab('effect/shengji');
  light.y = 130;
  const beforelvlab = label({ name: 'beforelvlab', type: 'number', size: 46, color: '#F0D8A8', outline: true, x: -110, y: -6 });
  const curlvLab = label({ name: 'curlvLab', type: 'number', size: 74, color: '#FFE08A', outline: true, x: 116 });
  const caption = (x: number) => label({ type: 'scenery', tip: 'level__', size: 18, x, y: -48 });
  const topnode = group(
    { name: 'topnode', y: 130 },
    label({ type: 'title', text: '升级', size: 50, y: 88 }),
    beforelvlab,
    image(signMedal('right', 40, 'gold'), { width: 40, height: 40 }),
    curlvLab,
    caption(-110),
    caption(116),
  );
  const underbg = image(rowPicture(false, PAPER.width, PAPER.height), PAPER).node;
  const tasknode = column({ name: 'tasknode', width: ROW.width, spaceY: 2 });
  const undernode = group({ name: 'undernode', y: -116 }, underbg, tasknode);
  return group({ name: 'pveleveluppanel', width: 780, height: 520 }, light, topnode, undernode).with(pveleveluppanel, {
    tasknode,
    beforelvlab,
    curlvLab,
    topnode,
    undernode,
    underbg,
    aninode: light.getComponent(simpleani)!,
    buildItem: feature,
  });
};
