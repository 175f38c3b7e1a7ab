/*
 * Builds the dialog that shows three dice and a button to confirm; the dicepointpanel component
 * gets the dice and all six faces.
 */
import { dieFace } from '../../../src/art/map/dice';
import { dicepointpanel } from '../../../src/campaign/level/dicepointpanel';
import { button, dialogPanel, image } from '../../../src/kit';

const SIDE = 92;

/** The cup is lifted. */
export default () => {
  // The middle die sits 12 higher, at y 46; the outer ones lean by 7 in opposite directions.
  const dice = [-1, 0, 1].map((i) =>
    image(dieFace(1), { name: 'die', x: i * 116, y: 34 + (i ? 0 : 12), width: SIDE, height: SIDE, angle: i * -7 }),
  );
  return dialogPanel(
    'dicepointpanel',
    { size: [440, 270], title: '开盅', close: false },
    ...dice,
    button('closebtn', { tip: 'confirm', y: -82, width: 150 }),
  ).with(dicepointpanel, { dice, faces: [1, 2, 3, 4, 5, 6].map(dieFace) });
};
