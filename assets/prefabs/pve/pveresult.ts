/*
 * Builds the screen after a battle: a dark band with experience and awards or ways to grow
 * stronger, and the buttons below it. Helpers build the parts that belong together and return
 * their node with the labels inside, except duel, which returns its resultduel component. Parts
 * for winning, losing, duels and contests are all created here and partly overlap, so pveresult
 * gets them all to choose from. Order in the last group is depth, from the click area at the back
 * to the hint in front.
 */
import { awardBand } from '../../../src/art/awards';
import { cornerFlag } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, type MedalRing, medalPicture } from '../../../src/art/kit';
import { pveresult } from '../../../src/battle/result/pveresult';
import { resultduel } from '../../../src/battle/result/resultduel';
import { DESIGN, type Label, RichText } from '../../../src/engine';
import {
  add,
  button,
  EVERYWHERE,
  group,
  image,
  label,
  listView,
  pictureButton,
  row,
  touchable,
  valueBar,
} from '../../../src/kit';
import buildItem from '../item/item_new';

/** Light text on the dark band. */
const LIGHT = { type: 'board', color: '#FFE6A8' } as const;
const AWARDS = { width: 760, height: 84 };
const BAND = { width: 1240, height: 198 };

/**
 * The caption hangs at -42, clear of the plate of 62, whose lower edge is at -31.
 */
function way(name: string, text: string, sign: string, ring: MedalRing) {
  const plate = medalPicture(ring, 62);
  const icon = image(emblem(sign), { width: 39, height: 39 });
  return pictureButton(name, plate, {}, icon, label({ ...LIGHT, text, size: 22, y: -42 }));
}

function duel() {
  const block = (name: string, x: number) => {
    const lblName = label({ ...LIGHT, name: 'lblName', size: 20, y: -52, width: 220 });
    const score = group({ name: 'score', y: -77, width: 260, height: 24 }).addComponent(RichText);
    Object.assign(score, { size: 18, align: 'center' });
    score.node.color = '#FFE6A8';
    return { node: group({ name, x, width: 160, height: 160 }, lblName, score), lblName, score };
  };
  const blocks = [block('left', -360), block('right', 360)];
  // resultduel gets three parallel arrays in the order of blocks: index 0 is the left side in each
  // of them, index 1 the right.
  const node = group({ name: 'playerpart', y: -118 }, ...blocks.map((each) => each.node)).with(resultduel, {
    blocks: blocks.map((each) => each.node),
    names: blocks.map((each) => each.lblName),
    scores: blocks.map((each) => each.score),
  });
  return node.getComponent(resultduel)!;
}

function gains() {
  const lvlab = label({ ...LIGHT, size: 23, x: -270, width: 100 });
  const levelbar = valueBar('jade', { name: 'levelbar', x: -70, width: 290, height: 20, text: true });
  const explab = label({ type: 'number', color: '#B4FBA7', size: 23 });
  const coinlab = label({ type: 'number', color: '#FFE6A8', size: 23 });
  // The row is anchored at its left end, so longer numbers push to the right and leave the bar
  // alone. The bare group of 8, with a gap of 8 on both sides, parts experience from coins by 24.
  const node = group(
    { name: 'gains' },
    lvlab,
    levelbar,
    row(
      { x: 112, anchor: [0, 0.5], gap: 8 },
      label({ ...LIGHT, text: '经验', size: 23 }),
      explab,
      group({ width: 8 }),
      image(emblem('coin'), { width: 26, height: 26 }),
      coinlab,
    ),
  );
  return { node, lvlab, levelbar, explab, coinlab };
}

function contest() {
  const labs: Label[] = [0, 1, 2, 3].flatMap((i) => [
    label({ ...LIGHT, size: 19, x: -20, y: 43 - 24 * i, anchor: [1, 0.5] }),
    label({ type: 'number', color: '#FFF6DC', size: 19, x: 20, y: 43 - 24 * i, anchor: [0, 0.5] }),
  ]);
  return { node: group({ name: 'contest', y: -176 }, ...labs), labs };
}

export default () => {
  const level = gains();
  const players = duel();
  const lines = contest();
  const awardlist = listView({ ...AWARDS, name: 'awardlist', horizontal: true, spaceX: 12, cell: buildItem });
  const awardroot = group({ ...AWARDS, name: 'awardroot' }, awardlist);
  const growth = group(
    { name: 'growth', y: 6 },
    way('linebtn', '阵', 'formation', 'red'),
    way('equipbtn', '兵器', 'weapon', 'blue'),
    way('petbtn', '刺客', 'general', 'red'),
    way('beautybtn', '美人', 'beauty', 'plum'),
    way('groupbtn', '撕榜', 'scroll', 'green'),
  );
  const exppart = group({ name: 'exppart', y: -60 }, level.node);
  // Takes the same place as resultfailnode, with awards in this one and the ways to grow in the
  // other.
  const resultwinnode = group({ name: 'resultwinnode', y: -172 }, awardroot);
  const resultfailnode = group({ name: 'resultfailnode', y: -172 }, growth);
  const tipslab = label({ ...LIGHT, size: 28, y: -105, width: 1120 });
  const advices = [0, 1].map((i) => button(`advice${i}`, { kind: 'wood', y: -107, width: 540, height: 46, size: 25 }));
  const small = { y: -262, width: 156, height: 58, size: 25 };
  const hurtlistbtn = button('hurtlistbtn', { ...small, kind: 'wood' }).node;
  // Two buttons are built for the sake of their pictures. The wood one goes on the screen; of the
  // red one pveresult gets the pictures, as index 1 of faces, and its node joins no group here.
  const again = (['wood', 'red'] as const).map((kind) => button('fightagainbtn', { ...small, kind }));
  const fightagainbtn = again[0].node;
  const goonbtn = button('goonbtn', { kind: 'red', y: -329, width: 340, height: 54 }).node;
  const hintlab = label({ ...LIGHT, size: 24, y: -327 });
  const doubleNode = add(
    image(cornerFlag(86, 32), { x: -330, y: -130, active: false }),
    label({ type: 'button', size: 18, text: '×2', x: -4 }),
  ).node;
  // Comes first in the tree, which leaves the buttons in front of it.
  const clickarea = group({ name: 'clickarea', ...EVERYWHERE });
  touchable(clickarea);
  const aniNode = group({ name: 'aniNode' });
  const band = image(awardBand(BAND.width, BAND.height), { ...BAND, name: 'band', y: -130 });
  // Takes the last child of a button's node as its caption, so a child added to hurtlistbtn or
  // fightagainbtn before parts is built would be taken instead. A node without children throws
  // here.
  const caption = (node: typeof hurtlistbtn) => node.children.at(-1)!.getComponent<Label>('Label')!;
  const parts = {
    aniNode,
    playerpart: players.node,
    exppart,
    gains: level.node,
    duel: players,
    levelbar: level.levelbar,
    lvlab: level.lvlab,
    explab: level.explab,
    coinlab: level.coinlab,
    resultwinnode,
    resultfailnode,
    contestnode: lines.node,
    contestlabs: lines.labs,
    tipslab,
    advices,
    awardlist,
    awardroot,
    growth,
    hurtlistbtn,
    fightagainbtn,
    faces: again.map(({ pictures }) => pictures),
    goonbtn,
    captions: [caption(hurtlistbtn), caption(fightagainbtn)] as const,
    hintlab,
    doubleNode,
    clickarea,
  };
  return group(
    { name: 'pveresult', width: DESIGN.width, height: DESIGN.height },
    clickarea,
    band,
    aniNode,
    image(dividerPicture(420), { y: -84 }),
    exppart,
    players,
    lines.node,
    tipslab,
    ...advices,
    resultwinnode,
    resultfailnode,
    doubleNode,
    hurtlistbtn,
    fightagainbtn,
    goonbtn,
    hintlab,
  ).with(pveresult, parts);
};
