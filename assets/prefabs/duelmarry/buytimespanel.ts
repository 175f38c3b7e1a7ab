/*
 * Builds the dialog in which the player sets an amount and sees its cost in shell money. The
 * controls are made first, laid out in two rows and a confirm button on a paper panel, and the
 * same objects then go to the buytimespanel component through `with`. Nothing here counts or
 * computes a price: both number labels start without text.
 */
import { currencyBar } from '../../../src/art/kit';
import { buytimespanel } from '../../../src/common/buytimespanel';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { add, button, image, label, paperPanel, row, stepButton } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';

const icon = { width: 34, height: 34 };

export default () => {
  const [button_Minus, button_Add] = [stepButton('button_Minus', 'minus', 44), stepButton('button_Add', 'plus', 44)];
  const button_Max = button('button_Max', { kind: 'wood', width: 84, height: 46, size: 18, tip: 'most' });
  const label_Amount = label({ name: 'label_Amount', type: 'number', size: 22, color: '#FFF0CC', width: 100, height: 30 });
  // Left aligned, so the cost keeps starting right beside the money icon however many digits it
  // has.
  const label_CostValue = label({ name: 'label_CostValue', type: 'number', size: 20, width: 150, height: 28, align: 'left' });
  const button_Confirm = button('button_Confirm', { tip: 'anotherconfirm', width: 170, height: 54, size: 23, y: -82 });
  return paperPanel(
    'buytimespanel',
    { size: [500, 290], title: 'buy', valance: 'lacquer' },
    row({ y: 56, gap: 14 }, button_Minus, add(image(currencyBar(120, 36)), label_Amount), button_Add, button_Max),
    row(
      { y: -6, x: 20, gap: 8 },
      label({ tip: 'consume' }),
      image(getItemSpriteFrame(ITEMID_SHELL_MONEY), icon),
      label_CostValue,
    ),
    button_Confirm,
  ).with(buytimespanel, { button_Minus, button_Add, button_Max, button_Confirm, label_Amount, label_CostValue });
};
