/*
 * Assembles the introduction dialog: a framed stage with room, figure and petals on the left, and
 * three blocks of facts on the right. Nested builders supply the fate cells and the skills, and
 * their components are fetched from the placed nodes and passed on with everything else. The facts
 * array serves twice, as children of the panel and as a field of the component, so its order
 * matters in both places.
 */
import { dividerPicture, STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import { beautydestinytemplateitem } from '../../../src/beauties/house/beautydestinytemplateitem';
import { beautyintroducepanel } from '../../../src/beauties/house/beautyintroducepanel';
import { heldskills } from '../../../src/beauties/house/heldskills';
import { scatter } from '../../../src/common/moment';
import { Figure, Label } from '../../../src/engine';
import { button, group, image, label, paperPanel, put, titleSign, window } from '../../../src/kit';
import { caption, FATES } from './beautydestinytemplate';
import buildFate from './beautydestinytemplateitem';
import buildSkills from './heldskills';

const SIZE = [940, 530] as const;
const LEFT = -100;
const STAGE = { x: -292, y: -4, width: 320, height: 470 };
/**
 * The frame takes STAGE_FRAME from both sides, so the window inside shrinks by twice that in width
 * and height.
 */
const INSIDE = { width: STAGE.width - STAGE_FRAME * 2, height: STAGE.height - STAGE_FRAME * 2 };

export default () => {
  const room = image(null, { name: 'room' });
  const figure = group({ name: 'figure', y: -186, scale: 1.22 }).addComponent(Figure);
  const joy = scatter(22, 'petals');
  const gobtn = button('gobtn', { width: 190, height: 56, size: 25, y: -188 });
  // Children are positioned from the stage's own centre, so gobtn at y -188 ends up at -192 in the
  // panel. The frame image follows the window so that it lies over the window's edges.
  const stage = group(
    { name: 'stage', ...STAGE },
    window({ name: 'inside', ...INSIDE }, room, figure, joy),
    image(stageFrame(STAGE.width, STAGE.height)),
    gobtn,
  );
  // Anchored at its top left corner, so longer text grows downward from y 184, just below the
  // caption at 204.
  const lblIntroduce = label({
    ...{ name: 'lblIntroduce', size: 22, x: LEFT, y: 184, anchor: [0, 1], align: 'left', valign: 'top', width: 540, lines: 3 },
  });
  // The cells keep the order of FATES, and nodeDestinyAssassin below is mapped from them in that
  // same order.
  const cells = FATES.map((x) => put(buildFate(), { x, y: -5 }));
  const skills = put(buildSkills(), { x: 150, y: -176 });
  const rule = (y: number) => image(dividerPicture(520), { x: 168, y, width: 520, opacity: 180 });
  const facts = [
    group({ name: 'story' }, caption('beautyintroduce', LEFT, 204), lblIntroduce),
    group(
      { name: 'fates' },
      rule(88),
      caption('societyassassin', LEFT, 64),
      group({ name: 'nodeDestinyAssassin', x: 110, y: -16 }, ...cells),
    ),
    group({ name: 'skills' }, rule(-88), caption('beautyskill', LEFT, -112), skills),
  ];
  const sign = titleSign('芳名', { y: SIZE[1] / 2 - 2 });
  return paperPanel('beautyintroducepanel', { size: SIZE, valance: 'silk' }, stage, ...facts, sign).with(beautyintroducepanel, {
    ...{ room, figure, joy, facts, lblIntroduce, gobtn },
    namelab: sign.getComponentInChildren(Label)!,
    nodeDestinyAssassin: cells.map((cell) => cell.getComponent(beautydestinytemplateitem)!),
    nodeBeautySkill: skills.getComponent(heldskills)!,
  });
};
