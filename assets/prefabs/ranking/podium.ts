import { nameBoard } from '../../../src/art/kit';
import { podiumStage, STEPS } from '../../../src/art/ranking';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { podium } from '../../../src/contests/rankings/podium';
import { group, image, label } from '../../../src/kit';
import { roundFace } from './roundface';

const STAGE = { width: 380, height: 600 };
/** From the feet down to the middle of the board with the name. */
const BOARD = 38;
const FIGURE = 300;

/** The stage of the first three; each has a board with head and name at the foot. */
export default () => {
  const steps = STEPS.map(({ x, y, tall }, i) => {
    const width = i ? 166 : 206;
    const body = group({ name: `body${i + 1}`, x, y, scale: tall / FIGURE });
    const { head, face } = roundFace(44, { x: x - width / 2 + 22, y: y - BOARD, active: false });
    const name = label({
      name: `lblTop${i + 1}`,
      type: 'board',
      size: i ? 18 : 20,
      x,
      y: y - BOARD + 1,
      width: width - 62,
      style: { shortens: true },
    });
    const board = image(nameBoard(width, 42), { x, y: y - BOARD, width, height: 42 });
    return { body: body.with(characterfullbody).getComponent(characterfullbody)!, head, face, name, board };
  });
  // Those in front stand before the higher step.
  const parts = steps.flatMap(({ body, board, face, name }) => [body, board, face, name]);
  return group({ name: 'podium', ...STAGE }, image(podiumStage(STAGE.width, STAGE.height)), ...parts).with(podium, { steps });
};
