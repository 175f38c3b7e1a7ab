import { currencyBar, signMedal } from '../../../src/art/kit';
import { itemlabel } from '../../../src/common/itemlabel';
import { group, image, label, pictureButton } from '../../../src/kit';

const buttons = [signMedal('plus', 28), signMedal('plus', 28, 'gold'), signMedal('help', 28)];

/** A currency's icon and amount on a dark pill, with a plus; also the looks of the city's labels, which are a little larger. */
export const resourceLabel = (width: number, height: number) => {
  const nodeBg = image(currencyBar(width, height), { name: 'nodeBg', width, height });
  const icon = image(null, { name: 'icon', x: -width / 2 + 8, width: height + 14, height: height + 14 });
  const lblValue = label({
    name: 'lblValue',
    type: 'number',
    color: '#FFF0CC',
    size: height * 0.58,
    x: -2,
    width: width - 70,
    height,
    text: '0',
  });
  const btnAdd = pictureButton('btnAdd', buttons[0], { x: width / 2 - 13 });
  // A finger that lands a little to its left means the plus, too: at its right the next label may begin.
  btnAdd.node.setSize(66, 44).setAnchor(2 / 3, 0.5);
  btnAdd.sprite = btnAdd.node.getChild('bg')!.getComponent('Sprite');
  return group({ name: 'itemlabel', width: width + 20, height: 46 }, nodeBg, icon, lblValue, btnAdd).with(itemlabel, {
    nodeBg,
    icon,
    lblValue,
    btnAdd,
    sprfButton: buttons,
  });
};

export default () => resourceLabel(164, 32);
