/*
 * Builds the attribute page: a profession heading, five main rows, a divider, and below it nine
 * small rows that share their ground with a hidden washing board. The rows come from their own
 * builders and are handed on as components, in order, in mainrows and subrows. The page component
 * gets these together with the nodes it has to switch.
 */
import { emblem } from '../../../../src/art/emblem';
import { dividerPicture, signMedal } from '../../../../src/art/kit';
import { lacquerWell } from '../../../../src/art/limelight';
import { type Node, RichText } from '../../../../src/engine';
import { abilitymainitem } from '../../../../src/generals/detail/abilitymainitem';
import { abilitysubitem } from '../../../../src/generals/detail/abilitysubitem';
import { petabilityattinfo } from '../../../../src/generals/detail/petabilityattinfo';
import { button, checkBox, group, image, label, pictureButton, redDot, toOwner, touchable } from '../../../../src/kit';
import buildMain from './abilitymainitem';
import buildSub from './abilitysubitem';

/**
 * The main count equals the number of icons that abilitymainitem holds.
 */
const [MAIN, SUB] = [5, 9];

/** What a wash takes, and the button for it. */
function washing() {
  // Gives back the picture and its amount as a pair. The amount starts 28 units right of the
  // picture's middle: 23 for half the picture and 5 of air, so the picture at -190 has its number
  // at -162.
  const item = (picture: string, x: number) => {
    const amount = label({ type: 'number', size: 24, x: x + 28, y: 62, anchor: [0, 0.5], align: 'left', width: 80 });
    return [image(emblem(picture), { x, y: 62, width: 46, height: 46 }), amount] as const;
  };
  const [[icona, lblItemAamount], [iconb, lblItemBamount]] = [item('item_18', -190), item('item_19', 40)];
  const tip = group({ name: 'rchTip', y: 12, width: 480, height: 30 }).addComponent(RichText);
  Object.assign(tip, { size: 22, align: 'center' });
  tip.node.color = '#E8C890';
  const high = { type: 'heading', tip: 'elaboratelywashpolish', color: '#FFF0CC' } as const;
  const tglHighWash = checkBox('tglHighWash', { ...high, x: -255, y: -54, anchor: [0, 0.5], scale: 1.5 }).onClick(toOwner);
  const btnWashPulp = button('btnWashPulp', { tip: 'washpulp', x: 124, y: -54, width: 200, height: 66, size: 28 });
  // With a height of 190 around -184 the board covers about -89 to -279, the same ground as
  // nodeExtraAbility. It starts hidden so that the small rows are seen first.
  const node = group(
    { name: 'nodeWashPulp', y: -184, active: false },
    image(lacquerWell(560, 190)),
    icona,
    lblItemAamount,
    iconb,
    lblItemBamount,
    tip,
    tglHighWash,
    btnWashPulp,
  );
  return { node, lblItemAamount, lblItemBamount, tip, tglHighWash };
}

export default (): Node => {
  // Rows are 52 high and 54 apart, at 108, 54, 0, -54 and -108 within their group.
  const mainrows = Array.from({ length: MAIN }, (_, i) => {
    const row = buildMain()
      .setPosition(0, 108 - 54 * i)
      .getComponent(abilitymainitem)!;
    // Only rows 0, 2 and 4 keep their sheen, which gives the list its stripes.
    row.background.node.active = i % 2 === 0;
    return row;
  });
  // Filled by twos from left to right: row 0 is at (-124, 74), row 1 at (136, 74), and row 8 at
  // (-124, -72). Nine is odd, so the last place on the right stays free, and the help button
  // stands near there.
  const subrows = Array.from(
    { length: SUB },
    (_, i) =>
      buildSub()
        .setPosition(i % 2 ? 136 : -124, 74 - 36.5 * Math.floor(i / 2))
        .getComponent(abilitysubitem)!,
  );
  const professionIcon = image(null, { name: 'professionIcon', x: -250, y: 234, width: 50, height: 50 });
  const professionText = label({
    name: 'professionText',
    type: 'heading',
    size: 28,
    color: '#FFF0CC',
    x: -214,
    y: 234,
    anchor: [0, 0.5],
  });
  const toggle = button('btnWashMode', { kind: 'jade', tip: 'washpulp', width: 132, height: 50, size: 24 });
  // Shares its place with awardnode, which starts hidden; the two are meant for the same corner
  // and would overlap if both were shown.
  const nodeWashMode = group({ name: 'nodeWashMode', x: 206, y: 232 }, toggle);
  // No picture is set here, only the red dot in the upper right corner. Its zIndex of 2 keeps it
  // above children with a lower one.
  const award = group({ name: 'btnAward', x: 20, width: 74, height: 74 }, redDot({ x: 31, y: 31, zIndex: 2 }));
  touchable(award);
  const awardnode = group(
    { name: 'awardnode', x: 206, y: 232, active: false },
    award,
    label({ type: 'board', tip: 'clickcollect', size: 22, x: -64 }),
  );
  const nodeBaseAbility = group({ name: 'nodeBaseAbility', y: 66 }, ...mainrows);
  const nodeExtraAbility = group(
    { name: 'nodeExtraAbility', y: -176 },
    ...subrows,
    pictureButton('btnHelp', signMedal('help', 44), { x: 250, y: -66 }),
  );
  const { node: nodeWashPulp, tip: rchTip, tglHighWash, lblItemAamount, lblItemBamount } = washing();
  const parts = [
    professionIcon,
    professionText,
    nodeWashMode,
    awardnode,
    nodeBaseAbility,
    image(dividerPicture(560), { y: -78 }),
    nodeExtraAbility,
    nodeWashPulp,
  ];
  // The component gets the caption inside the wash button, found through the child named Label, so
  // it can change the words without knowing the button. Renaming that child breaks the lookup.
  return group({ name: 'petabilityattinfo', width: 616, height: 580 }, ...parts).with(petabilityattinfo, {
    mainrows,
    subrows,
    professionIcon,
    professionText,
    nodeWashMode,
    lblWashPulp: toggle.node.getChild('Label')!.getComponent('Label')!,
    nodeExtraAbility,
    nodeWashPulp,
    tglHighWash,
    rchTip,
    lblItemAamount,
    lblItemBamount,
    awardnode,
  });
};
