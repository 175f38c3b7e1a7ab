/*
 * Builds the loading scene: a figure in the scenery, a burning title, and a foot for progress,
 * tips and notices. Beside these it makes the group that is to outlast scenes, with a hidden
 * curtain and two hidden clouds, and puts persistroot and prototransmanager on it. All of it is
 * then handed to logoscene.
 */
import { cloudbank } from '../../src/art/effect';
import { shade } from '../../src/art/kit';
import { loadingScenery } from '../../src/art/scenery';
import { Align, Figure } from '../../src/engine';
import { add, group, image, label, pin, progressBar, put, sceneRoot } from '../../src/kit';
import { burningTitle } from '../../src/kit/gametitle';
import { prototransmanager } from '../../src/net/prototransmanager';
import { scenerybehind } from '../../src/shell/backdrop';
import { logoscene } from '../../src/shell/logoscene';
import { CURTAIN, persistroot } from '../../src/shell/persistroot';
import { progressbar } from '../../src/shell/widgets/progressbar';

/** What lives on above all scenes: the curtain of every change, and the clouds on the way to the campaign. */
function persistent() {
  const scenebg = image(shade(1), { name: 'scenebg', width: 1280, height: 720, zIndex: CURTAIN, active: false }).node;
  const cloud = (side: 'left' | 'right') => {
    // The two anchors mirror each other, as 0.898 + 0.102 = 1: about nine tenths of the left cloud
    // lie to the left of its position, and as much of the right one to the right.
    const anchor: [number, number] = [side === 'left' ? 0.898 : 0.102, 0.5];
    return image(cloudbank(side), { name: `${side}cloud`, anchor, zIndex: CURTAIN, active: false }).node;
  };
  const [leftcloud, rightcloud] = [cloud('left'), cloud('right')];
  return group({ name: 'persistrootnode', width: 1280, height: 720 }, scenebg, leftcloud, rightcloud)
    .with(persistroot, { scenebg, leftcloud, rightcloud })
    .with(prototransmanager, {});
}

export default () => {
  const persistrootnode = persistent();
  const walker = group({ name: 'walker', ...loadingScenery().places.ground, scale: 0.8 }).addComponent(Figure);
  // Her road shrinks on small screens, and she with it.
  const bg = add(put(scenerybehind(loadingScenery()), { name: 'bg' }), walker);
  const aninode = burningTitle(124, { name: 'aninode', ...loadingScenery().places.title });
  const fadeBG = image(shade(1), { name: 'fadeBG', width: 512, height: 512 });

  const bar = progressBar('gold', { width: 640, height: 28, y: 86 });
  const lab = label({ name: 'lab', type: 'number', size: 14, color: '#FFF0CC' });
  add(bar, lab);
  bar.node.with(progressbar, { progressBar: bar });
  // The widget gets the plain bar when it is added and the label just after. The foot and
  // logoscene both take this widget, not the bar inside it.
  const progress = bar.node.getComponent(progressbar)!;
  progress.lab = lab;

  // Both tips stand at 86, the same height as the bar, so they would cover it and each other if
  // shown together.
  const status = { type: 'scenery', size: 16, width: 600, y: 86 } as const;
  const hottipslab = label({ ...status, name: 'hottipslab' });
  const tipslab = label({ ...status, name: 'tipslab' });
  const noticelab = label({
    name: 'noticelab',
    type: 'note',
    color: '#E9CFA0',
    size: 14,
    width: 700,
    height: 68,
    lines: 3,
    y: 38,
  });
  const versionlab = label({ name: 'versionlab', type: 'note', color: '#E9CFA0', size: 14, align: 'right' });
  versionlab.node.addComponent(Align).set({ right: 20, bottom: 14 });

  // Heights in here count from the lower edge of the screen: the bar spans 72 to 100, and the
  // notice, 68 high around 38, ends at 72, right below it.
  const foot = pin(group({ name: 'foot' }, progress, hottipslab, tipslab, noticelab), { bottom: 0 });

  // fadeBG follows the scenery, title and foot so that it is drawn over them.
  return sceneRoot(bg, aninode, foot, versionlab, fadeBG, persistrootnode).with(logoscene, {
    persistrootnode,
    bg,
    walker,
    aninode,
    fadeBG,
    foot,
    progress,
    versionlab,
    hottipslab,
    tipslab,
    noticelab,
  });
};
