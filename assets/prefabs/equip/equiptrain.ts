/*
 * Builds the training page from a row of six slots, a sheet about the chosen piece, and a smith
 * with a hint for when there is none. The sheet is a component of its own, and so are the row and
 * the effect; the page component holds all three and ties them together. Helpers build the
 * repeated parts, and each hands back the labels or nodes that its caller must pass on as fields.
 */
import { trainingPaper } from '../../../src/art/armoury/papers';
import { trayPicture } from '../../../src/art/awards';
import { barPicture, emptyTile, signMedal, starPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { type Node, ProgressBar } from '../../../src/engine';
import { equipattitem } from '../../../src/items/equipattitem';
import { equiptrain } from '../../../src/items/equipment/equiptrain';
import { traineffect } from '../../../src/items/equipment/traineffect';
import { trainsheet } from '../../../src/items/equipment/trainsheet';
import { wornrow } from '../../../src/items/equipment/wornrow';
import { add, button, group, image, label, left, right, touchable, valueBar } from '../../../src/kit';
import { hostRoom } from '../beauty/hostroom';

/**
 * The tray reaches from 25 down to -165, and six lines at a step of 29 have to fit into it.
 */
const LINES = { y: -70, width: 440, height: 190, step: 29 };
const SMITH = 30_015;
/**
 * The smith's room hangs below the hint in the tree, so its y of 40 - HINT = 266 cancels this
 * offset and puts it at 40 on the page.
 */
const HINT = -226;

/** An attribute as it is, and at the right what it becomes. */
function line(name: string, y: number): equipattitem {
  const text = { size: 19, height: 26 } as const;
  const lblName = label({ ...text, ...left, name: 'lblName', type: 'board', color: '#F0D4A4', x: -196, width: 150 });
  const lblValue = label({ ...text, ...right, name: 'lblValue', type: 'number', color: '#FFF8E6', x: 60, width: 100 });
  // The columns run from -196 to -46, -40 to 60 and 76 to 196, so the longest allowed texts do not
  // touch.
  const lblAdd = label({ ...text, ...right, name: 'lblAdd', type: 'number', color: '#B4FBA7', x: 196, width: 120 });
  const node = group({ name, y, width: 400, height: 28 }, lblName, lblValue, lblAdd);
  return node.with(equipattitem, { lblName, lblValue, lblAdd }).getComponent(equipattitem)!;
}

/**
 * A function, because a node can hang in one place only and two areas need an arrow.
 */
const arrow = (x: number) => image(signMedal('right', 30), { name: 'arrow', x, y: 136, width: 30, height: 30 }).node;

/**
 * Returns the node with trainsheet already attached, so the caller can fetch the component from
 * it.
 */
function sheet(): Node {
  const cell = itemCell({ name: 'target', size: 108, x: -160, y: 138, tells: false });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 26, outline: true, x: -90, y: 172, width: 220 });
  const profession = image(null, { name: 'profession', x: 196, y: 172, width: 36, height: 36 });
  const takeouttip = label({
    name: 'takeouttip',
    text: '点击装备可卸下',
    type: 'note',
    size: 17,
    y: 228,
    width: 300,
  }).node;

  const value = { type: 'number', size: 30, y: 136, width: 96, outline: true } as const;
  const curvalue = label({ ...value, name: 'curvalue', x: -42 });
  const nextvalue = label({ ...value, name: 'nextvalue', x: 92 });
  const valuenode = group({ name: 'valuenode' }, curvalue, arrow(24), nextvalue);
  const [curstars, nextstars] = [-38, 138].map((x, i) => group({ name: `stars${i}`, x, y: 136, width: 110, height: 30 }));
  // Lies on the same spot as valuenode, so it starts hidden; with both active, numbers and stars
  // would overlap.
  const stararea = group({ name: 'stararea', active: false }, curstars, arrow(50), nextstars);
  const lblNote = label({ ...left, name: 'lblNote', size: 17, color: '#7A5A38', x: -90, y: 100, width: 300 });
  const lblDescription = label({ name: 'lblDescription', size: 17, color: '#7A5A38', y: 65, width: 430 });

  const bar = valueBar('gold', { name: 'bar', y: 42, width: 430, height: 20, text: true });
  const coming = image(barPicture('jade', 'fill', 430, 20), { name: 'coming', width: 430, height: 20, mode: 'fill' });
  // A second progress bar of the same size, with a jade fill, that lives inside the gold one.
  const front = group({ name: 'front', width: 430, height: 20 }, coming).addComponent(ProgressBar);
  front.bar = coming;
  // Index 0 puts it before the children that the bar already has, so they are drawn over it.
  bar.node.insertChild(front.node, 0);
  bar.frontprogress = front;

  // Works out as 2 - 29 * i: the first line is at 2 and the sixth at -143, where its lower edge of
  // -157 still lies inside the tray.
  const lineAt = (i: number) => LINES.y + LINES.height / 2 - 23 - i * LINES.step;
  const mainlines = [0, 1].map((i) => line(`main${i}`, lineAt(i)));
  // Counted on from the two main lines, so the first of these is at 2 - 58 = -56.
  const sidelines = [0, 1, 2, 3].map((i) => line(`side${i}`, lineAt(i + 2)));
  const tray = image(trayPicture(LINES.width, LINES.height), { ...LINES, name: 'tray' });

  // One price, as icon and number on a small tray. Icon and text are returned too, since the
  // component sets them separately from the node.
  const cost = (name: string, x: number) => {
    const icon = image(null, { name: 'icon', x: -40, width: 34, height: 34 });
    const text = label({ ...left, name: 'text', type: 'number', size: 20, color: '#FFF8E6', x: -18, width: 92 });
    const board = image(trayPicture(140, 38), { width: 140, height: 38 });
    return { node: group({ name, x }, board, icon, text), icon, text };
  };
  // Trays 140 wide end at 6 and begin at 26, which leaves 20 between the two prices.
  const [coins, second] = [cost('coins', -64), cost('second', 96)];
  const caption = label({ ...right, name: 'caption', type: 'body', size: 19, x: -146, text: '消耗：', width: 76 });
  const costnode = group({ name: 'costnode', y: -190 }, caption, coins.node, second.node);

  const trainbtn = button('trainbtn', { kind: 'red', y: -242, width: 216, height: 58, size: 24 });
  // Climbs from the cell to the sheet and from there to the page, which carries equiptrain. With
  // another group in between, the lookup would find nothing and the tap would do nothing, without
  // an error.
  touchable(cell.node, () => cell.node.parent?.parent?.getComponent(equiptrain)?.takeOut());
  const parts = [lblDescription, valuenode, stararea, lblNote, bar, tray, ...mainlines, ...sidelines, costnode, trainbtn];
  // The button's text is found by the child name Label; if that child were missing, building the
  // sheet would fail here.
  return group({ name: 'trainsheet' }, cell, lblName, profession, takeouttip, ...parts).with(trainsheet, {
    cell,
    lblName,
    profession,
    takeouttip,
    lblDescription,
    valuenode,
    curvalue,
    nextvalue,
    stararea,
    curstars,
    nextstars,
    starFrames: [starPicture(false, 26), starPicture(true, 26)],
    lblNote,
    bar,
    mainlines,
    sidelines,
    costnode,
    coinicon: coins.icon,
    coinlab: coins.text,
    secondcost: second.node,
    secondicon: second.icon,
    secondlab: second.text,
    trainlab: trainbtn.node.getChild('Label')!.getComponent('Label')!,
  });
}

/** The smith waits for something to hammer; what she asks for is written below. */
const forge = () =>
  add(
    label({ name: 'emptyhint', type: 'heading', size: 24, width: 420, y: HINT }),
    hostRoom(SMITH, { width: 436, height: 450, y: 40 - HINT, tall: 372, stands: -40, open: true }),
  );

/** As large as the board on which it lies. */
const PAPER = [460, 556] as const;

/** The worn pieces in a row, the chosen one with what becomes of it, the price and one red button. */
export default () => {
  // Tiles of 66 at a step of 74 leave 8 between them; the row runs from -185 to 185 around the
  // middle.
  const slots = [0, 1, 2, 3, 4, 5].map((i) =>
    group({ name: `slot${i}`, x: (i - 2.5) * 74 }, image(emptyTile(66), { width: 66, height: 66 })),
  );
  const worn = group({ name: 'worn', y: 228 }, ...slots).with(wornrow, { slots });
  const effect = group({ name: 'effect', x: -150, y: 151 }).with(traineffect);
  const emptyhint = forge();
  const content = sheet();
  // Built without picture or size; the component gets the three papers in the order of their
  // kinds, so kind 1 is at index 0.
  const paper = image(null, { name: 'paper' });
  // The effect comes last so that it plays over the sheet.
  return group({ name: 'equiptrain' }, paper, emptyhint, worn, content, effect).with(equiptrain, {
    paper,
    papers: [1, 2, 3].map((kind) => trainingPaper(kind, ...PAPER)),
    sheet: content.getComponent(trainsheet)!,
    worn: worn.getComponent(wornrow)!,
    effect: effect.getComponent(traineffect)!,
    emptyhint,
  });
};
