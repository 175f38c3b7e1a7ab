/*
 * Builds a fixed confirm dialog with a picture, one text and a button; leaguesummonconfirmpanel
 * gets an empty object, as no part is handed to it.
 */
import { emblem } from '../../../src/art/emblem';
import { button, dialogPanel, image, label } from '../../../src/kit';
import { leaguesummonconfirmpanel } from '../../../src/league/hunt/leaguesummonconfirmpanel';

export default () =>
  dialogPanel(
    'leaguesummonconfirmpanel',
    { size: [500, 320], title: 'summonconfirm' },
    image(emblem('52'), { y: 62, width: 96, height: 96 }),
    label({ type: 'heading', size: 23, tip: 'summonassassintip', y: -20, width: 440 }),
    button('btnConfirm', { tip: 'anotherconfirm', width: 180, height: 58, size: 23, y: -94 }),
  ).with(leaguesummonconfirmpanel, {});
