import { cardPicture, dividerPicture } from '../../../src/art/kit';
import { beautydestinytemplateitem } from '../../../src/beauties/house/beautydestinytemplateitem';
import { beautyintroducepanel } from '../../../src/beauties/house/beautyintroducepanel';
import { heldskills } from '../../../src/beauties/house/heldskills';
import { button, group, image, label, paperPanel, put } from '../../../src/kit';
import { caption, FATES } from './beautydestinytemplate';
import buildFate from './beautydestinytemplateitem';
import buildSkills from './heldskills';

const LEFT = -196;

export default () => {
  const portrait = image(null, { name: 'portrait', x: -320, y: 34, width: 180, height: 262 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 34, x: -320, y: -128, width: 200 });
  const lblIntroduce = label({
    name: 'lblIntroduce',
    size: 22,
    x: LEFT,
    y: 192,
    anchor: [0, 1],
    align: 'left',
    valign: 'top',
    width: 600,
    lines: 3,
  });
  const cells = FATES.map((x) => put(buildFate(), { x, y: -5 }));
  const skills = put(buildSkills(), { x: 46, y: -164 });
  const gobtn = button('gobtn', { width: 180, height: 56, size: 25, x: -320, y: -190 });
  const rule = (y: number) => image(dividerPicture(590), { x: 100, y, width: 590, opacity: 180 });
  return paperPanel(
    'beautyintroducepanel',
    { size: [900, 500] },
    image(cardPicture('normal', 200, 282), { x: -320, y: 34, width: 200, height: 282 }),
    portrait,
    namelab,
    caption('beautyintroduce', LEFT, 212),
    lblIntroduce,
    rule(98),
    caption('societyassassin', LEFT, 72),
    group({ name: 'nodeDestinyAssassin', x: 20, y: -8 }, ...cells),
    rule(-76),
    caption('beautyskill', LEFT, -98),
    skills,
    gobtn,
  ).with(beautyintroducepanel, {
    portrait,
    namelab,
    lblIntroduce,
    nodeDestinyAssassin: cells.map((cell) => cell.getComponent(beautydestinytemplateitem)!),
    nodeBeautySkill: skills.getComponent(heldskills)!,
    gobtn,
  });
};
