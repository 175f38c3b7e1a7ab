import { dividerPicture, wellPicture } from '../../../src/art/kit';
import { maintaskpanel } from '../../../src/career/maintaskpanel';
import { button, dialogPanel, group, image, label } from '../../../src/kit';

const caption = (tip: string, y: number) => label({ type: 'heading', size: 20, tip, x: -168, y, width: 110, align: 'left' });

export default () => {
  const text = { x: 62, width: 300, align: 'left' } as const;
  const taskdesclab = label({ ...text, name: 'taskdesclab', y: 96, lines: 2, size: 18 });
  const progresslab = label({ ...text, name: 'progresslab', type: 'number', y: 42 });
  const awardnode = group({ name: 'awardnode', y: -50 });
  const okbtn = button('okbtn', { kind: 'jade', y: -142, width: 160 });
  return dialogPanel(
    'maintaskpanel',
    { size: [500, 370], title: 'maintask' },
    caption('missiondescription', 96),
    caption('missionprogress', 42),
    taskdesclab,
    progresslab,
    image(dividerPicture(420), { y: 14 }),
    image(wellPicture(400, 92), { y: -50 }),
    awardnode,
    okbtn,
  ).with(maintaskpanel, { taskdesclab, progresslab, okbtn, awardnode });
};
