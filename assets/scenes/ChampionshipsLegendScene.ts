/*
 * Builds the scene with the best three on a podium at the left and a scrolling list of ranks at
 * the right. Each entry of STEPS becomes a figure with a face, a name and a board, and these
 * bundles go to the podium component. The scene component then gets that podium, the list and the
 * widgets of the shared stage frame.
 */
import { legendSteps, STEPS, STEPS_Y } from '../../src/art/championships/legends';
import { nameBoard } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { characterfullbody } from '../../src/common/characterfullbody';
import { championshipslegendscene } from '../../src/contests/championships/championshipslegendscene';
import { podium } from '../../src/contests/rankings/podium';
import { Align, stage as screen } from '../../src/engine';
import { answersAt, group, image, label, listView, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildCard, { CARD } from '../prefabs/championships/championshipslegenditem';
import { frame } from '../prefabs/championships/stageframe';
import { roundFace } from '../prefabs/ranking/roundface';

const FIGURE = 300;
/** From the feet down to the board with the name. */
const BOARD = 32;

/** The best three, each with his face and name before him. */
function best() {
  const steps = STEPS.map(({ x, y, tall }, i) => {
    // The first step gets the wider board, and its name has 236 - 66 = 170 to fill, the others
    // 134.
    const width = i ? 200 : 236;
    const box = { width: 260, height: FIGURE, anchor: [0.5, 0], active: false } as const;
    // Anchored at the feet, so x and y say where the figure stands and scaling lets it grow
    // upwards only. It starts hidden, as the face does.
    const body = group({ ...box, name: `body${i + 1}`, x, y, scale: tall / FIGURE }).with(characterfullbody);
    const { head, face } = roundFace(i ? 46 : 54, { x: x - width / 2 + 20, y: y - BOARD, active: false });
    const name = label({
      ...{ name: `lblTop${i + 1}`, type: 'board', size: i ? 21 : 23, style: { shortens: true } },
      ...{ x: x + 20, y: y - BOARD, width: width - 66 },
    });
    const board = image(nameBoard(width, 44), { x, y: y - BOARD, width, height: 44 });
    answersAt(body, board);
    return { body: body.getComponent(characterfullbody)!, head, face, name, board };
  });
  // The board comes before its face and name, which would otherwise be covered by it.
  const parts = steps.flatMap(({ body, board, face, name }) => [body, board, face, name]);
  return group({ name: 'podium', x: -290, y: -36 }, image(legendSteps(), { y: STEPS_Y }), ...parts).with(podium, { steps });
}

export default () => {
  const stage = best();
  const ranks = listView({
    name: 'ranks',
    x: 352,
    width: CARD.width + 8,
    height: screen.isSmall ? 412 : 520,
    spaceY: CARD.gap,
    cell: buildCard,
  });
  ranks.node.addComponent(Align).set({ middle: screen.isSmall ? 16 : 22 });
  const { widgets, parts } = frame();
  const behind = scenerybehind(sceneryFor('ChampionshipsLegendScene'));
  return sceneRoot(behind, stage, ranks, ...parts).with(championshipslegendscene, {
    ...{ ...widgets, podium: stage.getComponent(podium)!, ranks },
  });
};
