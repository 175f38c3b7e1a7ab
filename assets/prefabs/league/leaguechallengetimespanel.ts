/*
 * Builds the dialog for choosing a number of challenges, with buttons for one step, the least and
 * the most. Only the two labels are handed over as fields; the buttons carry just their names.
 */
import { currencyBar } from '../../../src/art/kit';
import { button, dialogPanel, image, label, stepButton } from '../../../src/kit';
import { leaguechallengetimespanel } from '../../../src/league/hunt/leaguechallengetimespanel';

/**
 * Keeps the whole row level. On each side the step button spans 85 to 139 and the end button 154
 * to 238, inside the dialog's half width of 270.
 */
const ROW_Y = 34;

export default () => {
  const lblValue = label({ name: 'lblValue', type: 'number', size: 30, color: '#FFF0CC', width: 110, y: ROW_Y });
  const lblRemain = label({ name: 'lblRemain', type: 'note', size: 21, width: 420, y: -24 });
  const end = (name: string, tip: string, x: number) =>
    button(name, { kind: 'wood', tip, size: 20, width: 84, height: 54, x, y: ROW_Y });
  return dialogPanel(
    'leaguechallengetimespanel',
    { size: [540, 300], title: 'challengetimes' },
    image(currencyBar(136, 46), { y: ROW_Y }),
    lblValue,
    stepButton('btnMinus', 'minus', 54, { x: -112, y: ROW_Y }),
    stepButton('btnAdd', 'plus', 54, { x: 112, y: ROW_Y }),
    end('btnMinmun', 'min', -196),
    end('btnMaxmun', 'max', 196),
    lblRemain,
    button('btnConfirm', { tip: 'anotherconfirm', width: 190, height: 60, size: 24, y: -90 }),
  ).with(leaguechallengetimespanel, { lblValue, lblRemain });
};
