import { closeMedal, PANEL_SHADOW, panelShadow, STAGE_FRAME, stageFrame } from '../../art/kit';
import { getTips } from '../../data/configdata';
import type { Node } from '../../engine';
import { group, image, type Part, pictureButton, titleSign, window } from '../../kit';

/** All small games have the same house; what is on its stage is each one's own. */
const HOUSE = { width: 1000, height: 476 };

interface House {
  /** Key of the texts table, or the text itself. */
  readonly title: string;
  /** Back to front, seen through the frame. */
  readonly stage: readonly Part[];
}

/** A panel that is a lit stage in the house's frame; "backbtn" leaves it. */
export function playhouse(name: string, { title, stage }: House, ...over: Part[]): Node {
  const { width, height } = HOUSE;
  const inside = { width: width - STAGE_FRAME * 2, height: height - STAGE_FRAME * 2 };
  const shadow = { width: width + PANEL_SHADOW * 2, height: height + PANEL_SHADOW * 2, y: -4 };
  return group(
    { name, width, height },
    image(panelShadow(), { name: 'shadow', ...shadow }),
    window({ name: 'stage', ...inside }, ...stage),
    image(stageFrame(width, height), { name: 'bg', width, height }),
    ...over,
    titleSign(getTips(title) || title, { y: height / 2 - 2 }),
    pictureButton('backbtn', closeMedal(), { x: width / 2 - 8, y: height / 2 - 8 }),
  );
}
