/*
 * Lays out the wishing page: a lantern in the middle with eight prizes hung around it, a line
 * about the guarantee, two draw buttons and a foot of small texts. The wished head appears twice,
 * large on the lantern and small beside the guarantee, and both start hidden while the plus sign
 * shows. The drawing figure comes last among the children and waits hidden. wishcallmodule gets
 * the parts by reference, with slots and buttons as ordered arrays.
 */
import { currencyBar, signMedal, stageFrame } from '../../../src/art/kit';
import { cityScenery, flat } from '../../../src/art/scenery';
import { wishCord, wishDraw, wishLantern } from '../../../src/art/wishes';
import { itemCell } from '../../../src/common/cells';
import { Button, Figure, RichText } from '../../../src/engine';
import { pethead } from '../../../src/generals/pethead';
import { add, group, image, label, type Place, pictureButton, put, row, toOwner } from '../../../src/kit';
import { wishcallmodule } from '../../../src/offers/wishes/wishcallmodule';
import { spinectrl } from '../../../src/shell/widgets/spinectrl';
import buildHead from '../pet/pethead';
import { drawButton } from '../wantedscene/drawbutton';
import { PAGE } from './goodchargepanel';

/** Where prizes hang around the lantern. */
const places = [
  [-186, 118],
  [186, 118],
  [-300, 62],
  [300, 62],
  [-190, -16],
  [190, -16],
  [-304, -64],
  [304, -64],
] as const;
const LANTERN_Y = 70;
const LIGHT = '#FFF0CC';

/** A head that is looked at, and leaves touches to what it lies on. */
function wishedHead(place: Place): pethead {
  const node = put(buildHead(), { ...place, active: false });
  // Removed so that the head has no Button of its own inside btnadd. The assertion relies on
  // buildHead having put one on this very node.
  node.removeComponent(node.getComponent(Button)!);
  return node.getComponent(pethead)!;
}

export default () => {
  const slots = places.map(([x, y]) => {
    const cell = itemCell({ size: 70, x, y });
    // Put in at index 0 so the cord comes before the cell's own children and lies behind them.
    cell.node.insertChild(image(wishCord(), { y: 72 }).node, 0);
    return cell;
  });
  const head = wishedHead({ scale: 1.12 });
  const nodePlus = image(signMedal('plus', 76, 'gold')).node;
  const lantern = image(wishLantern(), { anchor: [0.5, 0.545], scale: 0.92 });
  const btnadd = group({ name: 'btnadd', y: LANTERN_Y, width: 216, height: 216 }, lantern, head.node, nodePlus);
  // The Button sits on the group, so lantern, head and plus sign form one target of 216 by 216.
  btnadd.addComponent(Button).onClick(toOwner).zoom = 1;

  const smallHead = wishedHead({ scale: 0.4 });
  const note = { type: 'scenery', size: 19, color: LIGHT } as const;
  const lblMinimumGuarantee = label({ ...note, name: 'lblMinimumGuarantee', size: 23 });
  // btnTip is the RichText component, not its node. That is why the colour is set on btnTip.node
  // and the size on btnTip itself.
  const btnTip = group({ name: 'btnTip' }).addComponent(RichText);
  btnTip.node.color = LIGHT;
  Object.assign(btnTip, { size: 21 });
  // The small head is scaled to 0.4, so it goes into a group of fixed size, which gives the row a
  // definite 44 by 44 to place.
  const promise = row({ y: -90, gap: 10 }, group({ width: 44, height: 44 }, smallHead), lblMinimumGuarantee, btnTip);
  const lbltips1 = label({ ...note, name: 'lbltips1', size: 17 });
  const lblTips2 = label({ ...note, name: 'lblTips2', size: 17 });
  // The order of the pairs matters: the first becomes `one`, the second `ten`, and the component
  // receives them as [one, ten]. Centred at -134 and 134 with a width of 226, they leave 42
  // between them.
  const [one, ten] = (
    [
      ['btnAdvanceTear1', 'gold', '许愿一次', -134],
      ['btnAdvanceTear10', 'red', '许愿十次', 134],
    ] as const
  ).map(([name, kind, text, x]) => drawButton(name, { kind, text, x, y: -156, width: 226, height: 76 }));
  const lblYubeiNum = label({ ...note, name: 'lblYubeiNum', size: 18 });
  const foot = row({ y: -212, gap: 16 }, lbltips1, lblYubeiNum, lblTips2);
  const lblTime = label({ ...note, name: 'lblTime', size: 18, x: 158, y: 194, width: 300, align: 'right' });
  const moneyItem = group({ name: 'moneyItem', x: -258, y: 194 });

  const figure = group({ name: 'anim', active: false });
  // Figure and spinectrl share this node, and the component is given the spinectrl to work with.
  figure.addComponent(Figure).data = wishDraw();
  const anim = figure.addComponent(spinectrl);

  const { width, height } = PAGE;
  return add(
    group({ name: 'wishcallmodule', ...PAGE }),
    image(flat(cityScenery(true), width, height), { width, height }),
    image(stageFrame(width, height), { width, height }),
    ...slots,
    btnadd,
    image(currencyBar(470, 42), { y: -90, width: 470, height: 42 }),
    promise,
    one,
    ten,
    foot,
    lblTime,
    moneyItem,
    pictureButton('btnHelp', signMedal('help', 46, 'gold'), { x: 338, y: 194 }),
    figure,
  ).with(wishcallmodule, {
    ...{
      moneyItem,
      slots,
      head,
      smallHead,
      nodePlus,
      lblMinimumGuarantee,
      lbltips1,
      lblTips2,
      btnTip,
      lblYubeiNum,
      lblTime,
      anim,
    },
    buttons: [one, ten],
  });
};
