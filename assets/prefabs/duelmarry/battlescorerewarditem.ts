/*
 * Builds one reward row: the packet at the left, three lines of text beside it and a button to
 * receive it at the right. The lines share one style, which keeps their left edges together at
 * -212.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { battlescorerewarditem } from '../../../src/contests/tournament/battlescorerewarditem';
import { button, group, image, label } from '../../../src/kit';

const ROW = { width: 650, height: 100 };

export default () => {
  const packet = itemCell({ size: 80, x: -270 });
  const text = { anchor: [0, 0.5], align: 'left', x: -212 } as const;
  const namelab = label({ ...text, name: 'namelab', type: 'heading', size: 22, y: 28, width: 300 });
  const detaillab = label({ ...text, name: 'detaillab', type: 'note', size: 19, y: -1, width: 340 });
  const ratelab = label({ ...text, name: 'ratelab', type: 'number', size: 20, y: -29, width: 300 });
  const receivebtn = button('receivebtn', { kind: 'jade', tip: 'othergetlab', width: 130, height: 54, size: 22, x: 238 });
  // The component needs the button's own text as well. It is looked up as the child named Label,
  // and without such a child building the row would fail here.
  const btnlab = receivebtn.node.getChild('Label')!.getComponent<battlescorerewarditem['btnlab']>('Label')!;
  const bg = image(rowPicture(false, ROW.width, ROW.height - 6), { name: 'bg' });
  return group({ name: 'battlescorerewarditem', ...ROW }, bg, packet, namelab, detaillab, ratelab, receivebtn).with(
    battlescorerewarditem,
    { packet, namelab, detaillab, ratelab, receivebtn, btnlab },
  );
};
