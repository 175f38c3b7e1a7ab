/*
 * Shows a skill's name and level on a ribbon, green for a cure and blue for the rest. The colour
 * comes from the skill's table row, or from the row of its sub-skill when its own effects don't
 * cure. setData fills and colours the ribbon; the action from createEnterAction then shows it,
 * slides it, holds it for a second and hides it.
 */
import { getTips, getValueListWithNoUniKey, type RowObject } from '../../data/configdata';
import { getSkillName } from '../../data/datamanager';
import { type Action, Component, call, delay, type Label, moveTo, type Node, type Point, sequence } from '../../engine';
import { DIRECT_SELF, EFFECT_ADJUST_PROP, PROP_HP } from '../../proto';

const CURE = '#355A26';
const STRIKE = '#4C69AD';
const OUTLINE = 4;

const effects = ['1', '2', '3'];
const columns = [
  'sub_skill',
  ...effects.flatMap((k) => ['type', 'direct', 'valtype', 'adjustval'].map((part) => `effect${k}_${part}`)),
];
/**
 * A blank cell parses to NaN, which fails the comparisons made with it, so an unused effect never
 * counts as a cure.
 */
const whole = (row: RowObject, column: string): number => Number.parseInt(row[column], 10);
const cures = (row: RowObject | null): boolean =>
  row !== null &&
  effects.some(
    (k) =>
      whole(row, `effect${k}_type`) === EFFECT_ADJUST_PROP &&
      whole(row, `effect${k}_direct`) === DIRECT_SELF &&
      whole(row, `effect${k}_valtype`) === PROP_HP &&
      whole(row, `effect${k}_adjustval`) > 0,
  );

/** Whether a skill, or the one that comes with it, gives life back to its own side. */
function isCure(skill: number, level: number): boolean {
  // Levels count from 1 and rows from 0, so level 1 reads row 0.
  const rowOf = (id: number) => getValueListWithNoUniKey('petskilllv', id, level - 1, columns);
  const row = rowOf(skill);
  if (!row || cures(row)) return row !== null;
  // One step deep: the sub-skill's own sub_skill isn't followed.
  const further = whole(row, 'sub_skill');
  return further > 0 && cures(rowOf(further));
}

/** The name of the skill that comes now, on a ribbon that slides in. */
export class skillnamectrl extends Component {
  namelab!: Label;
  lvlab!: Label;
  bgblue!: Node;
  bggreen!: Node;

  setData(skill: number, level = 1, _ignored?: unknown): void {
    // Level 0 counts as 1; otherwise the row index would be -1.
    const shown = level || 1;
    this.namelab.text = getSkillName(skill);
    this.lvlab.text = getTips('skillleveltips', shown);
    this.lvlab.node.active = skill > 0;
    const cure = isCure(skill, shown);
    this.bggreen.active = cure;
    this.bgblue.active = !cure;
    const outline = { color: cure ? CURE : STRIKE, width: OUTLINE };
    for (const lab of [this.namelab, this.lvlab]) lab.setStyle({ outline });
  }
  showSkill(_ignored: unknown, visible: boolean): void {
    this.node.active = visible;
  }

  /** Large beside a fighter, smaller beside a beauty. */
  createEnterAction(isLeft: boolean, point: Point, atFighter: boolean): Action {
    // At a fighter the left ribbon travels to x + 180, the right one to x + 20 - 180 = x - 160.
    const [y, scale, way] = atFighter ? [165, 1, 180] : [210, 0.7, 130];
    this.node.setPosition(point.x, y);
    this.node.scale = scale;
    return sequence(
      call(() => this.showSkill(null, true)),
      moveTo(0.18, point.x + (isLeft ? way : 20 - way), y),
      delay(1),
      call(() => this.showSkill(null, false)),
    );
  }
}
