/*
 * Builds the window for an event met while travelling: a framed view at the left, the story at the
 * right and the answers below. The view stacks a letter sign, a picture and a stage for figures in
 * one place, and the component gets the picture and the stage to fill. The panel has no close
 * button, so it is left through its answers.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, wellPicture } from '../../../src/art/kit';
import { pvetraveleventpanel } from '../../../src/campaign/travel/pvetraveleventpanel';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { button, group, image, label, paperPanel, window } from '../../../src/kit';

const VIEW = { width: 400, height: 225 };
const CHOICE = { width: 210, height: 56, size: 24, y: -152 };

export default () => {
  const sprBg = image(null, { name: 'picture', ...VIEW });
  const stage = group({ name: 'stage', x: 80, y: -170, scale: 0.92 }).with(characterfullbody);
  const picture = group(
    { name: 'view', x: -178, y: 28 },
    image(cardPicture('normal', VIEW.width + 20, VIEW.height + 22), { width: VIEW.width + 20, height: VIEW.height + 22, y: -1 }),
    image(wellPicture(VIEW.width, VIEW.height), VIEW),
    image(emblem('mail'), { name: 'letter', width: 130, height: 130 }),
    sprBg,
    window({ name: 'people', ...VIEW }, stage),
  );
  const lblDesc = label({ name: 'lblDesc', size: 25, x: 220, y: 28, width: 304, height: 230, lines: 6, align: 'left' });
  const btnSelectionA = button('btnSelectionA', { ...CHOICE, x: -130 });
  const btnSelectionB = button('btnSelectionB', { ...CHOICE, x: 130, kind: 'wood' });
  // This button stands in the middle and spans -105 to 105, while the two choices end at -25 and
  // begin at 25. It would cover part of both, so it is meant to stand in for the pair, not beside
  // it.
  const btnConfirm = button('btnConfirm', CHOICE);
  return paperPanel(
    'pvetraveleventpanel',
    { size: [830, 432], title: 'eventname2', close: false, valance: 'bamboo' },
    picture,
    lblDesc,
    btnSelectionA,
    btnSelectionB,
    btnConfirm,
  ).with(pvetraveleventpanel, { lblDesc, sprBg, stage, btnSelectionA, btnSelectionB, btnConfirm });
};
