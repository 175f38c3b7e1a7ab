import { getNumberValue, getStringValue } from '../../data/configdata';

/** Text and strength of the programmes that the beauties play in battle. */

const [METEORS, LOTUS] = [1, 3];
const WHOLE = 10_000;
/** More groups than any text has. */
const GROUPS = 99;

interface Programme {
  readonly study_condition: number;
  readonly external_value: number;
  readonly max_value: number;
  readonly pvp_damage_ratio: number;
}
const programmeOf = (id: number): Programme => {
  const number = (column: string) => getNumberValue('beautybattlefield', id, column) || 0;
  return {
    study_condition: number('study_condition'),
    external_value: number('external_value'),
    max_value: number('max_value'),
    pvp_damage_ratio: number('pvp_damage_ratio'),
  };
};

/** What the friends beyond the condition add. */
export function getSkillIncrease({ study_condition, external_value, max_value }: Programme, courted: number): number {
  const increase = Math.max(0, courted - study_condition) * external_value;
  return max_value ? Math.min(max_value, increase) : increase;
}

type Values = Readonly<Partial<Record<string, number>>>;

export function valuesOf(id: number, programme: Programme, courted: number): Values {
  const increase = getSkillIncrease(programme, courted);
  if (id === METEORS) {
    const ratio = programme.pvp_damage_ratio;
    const scaled = ratio > 0 && ratio < WHOLE ? Math.trunc((increase * ratio) / WHOLE) : increase;
    return { value1: courted - programme.study_condition, value2: scaled };
  }
  return { value1: id === LOTUS ? Math.round(increase / 100) : increase };
}

/** Puts the values into their groups, "{value1}"; any other group goes. */
export function fillText(text: string, values: Values): string {
  let filled = text;
  for (let i = 0; i < GROUPS && filled.includes('{'); i++) {
    const name = /\{([^}]*)\}/.exec(filled)?.[1] ?? '';
    const next = filled.replace(/\{\/?.+?\}/, () => String(values[name] ?? ''));
    if (next === filled) break;
    filled = next;
  }
  return filled;
}

/** What friends add is told as soon as there is something. */
export function effectOf(id: number, courted: number): string {
  const values = valuesOf(id, programmeOf(id), courted);
  const text = getStringValue('beautybattlefield', id, 'skill_desc');
  return fillText((values.value1 ?? 0) > 0 ? text : text.replace(/[，。][^，。]*\{[^，。]*/g, ''), values);
}
