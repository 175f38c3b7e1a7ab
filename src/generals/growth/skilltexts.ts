import { getDataBy2Keys, getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { getSkillPicUrl } from '../../data/datamanager';
import type { Label, Node, Picture, RichText } from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** What the tables say of a skill at a level; nothing beyond its last one. */
export const skillAt = (id: number, level: number) => getDataBy2Keys('petskilllv', 'skill_lvl', id, level) ?? null;

export const skillPicture = (id: number): Picture | null =>
  resmanager.picture('skill', getSkillPicUrl(getNumberValue('petskillbase', id, 'skill_pic') || id));

/** The ring around the picture tells how great the skill is. */
export const skillRing = (id: number): Picture | null =>
  resmanager.picture('frame', `circle_${getNumberValue('petskillbase', id, 'skill_class') || 1}`);

/** With whom a skill is better still, and against whom. */
const RELATIONS = [
  ['[combine]', 'co_desc'],
  ['[restrain]', 'counter_desc'],
] as const;

/** A skill's effect at a level, with `begin` before it; null where the tables have none. `mark` dresses the headings. */
export function skillText(id: number, level: number, begin = '', mark: (heading: string) => string = (heading) => heading) {
  const row = skillAt(id, level);
  if (!row) return null;
  const relations = RELATIONS.flatMap(([heading, column]) => {
    const text = getStringValue('petskillbase', id, column);
    return text && text !== '0' ? [`\n${mark(getTips(heading))}${text}`] : [];
  });
  return begin + row.current_desc + relations.join('');
}

/** The heading's height, the air below the text, and the height of a short row. */
const [HEAD, FOOT, LEAST] = [42, 16, 112];

/** Makes a row as high as its text; what it is called stays on top. */
export function fitRow(row: Node, bg: Node, headings: readonly Label[], { runs, node }: RichText): void {
  const height = Math.max(LEAST, HEAD + Math.max(0, ...runs.map((run) => run.y + run.height)) + FOOT);
  row.height = height;
  bg.height = height - 8;
  for (const heading of headings) heading.node.y = (height - HEAD) / 2;
  node.y = height / 2 - HEAD;
}
