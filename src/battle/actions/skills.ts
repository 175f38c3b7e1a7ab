import { getNumberValue, getStringValue, getValueListWithNoUniKey, type RowObject } from '../../data/configdata';

const SPECIAL = 2;
const EFFECTS = [1, 2, 3] as const;
const PARTS = ['type', 'valtype', 'adjusttype', 'adjustval', 'turn', 'condition'] as const;
const COLUMNS = ['trigger_type', 'skill_direct', ...EFFECTS.flatMap((k) => PARTS.map((part) => `effect${k}_${part}`))];

export const twoDigits = (number: number): string => String(number).padStart(2, '0');

const cell = (skill: number, column: string): number => getNumberValue('petskillbase', skill, column) || 0;
/** Numbers of the effects and sounds that a skill is played with; 0 for none. */
export const attackEffectOf = (skill: number): number => cell(skill, 'atteff');
export const hurtEffectOf = (skill: number): number => cell(skill, 'hurteff');
export const soundOf = (skill: number): number => cell(skill, 'sound');
/** Whoever is hit staggers, and the stage shakes. */
export const isHeavy = (skill: number): boolean => skill > 0 && cell(skill, 'isbighurt') !== 0;
/** Comes with a picture across the whole screen. */
export const isBigSkill = (skill: number): boolean => cell(skill, 'skilltype') === SPECIAL;

/** Ids of the buffs that a skill's effects put up, in their order. */
export function buffsOf(skill: number): number[] {
  const list = getStringValue('petskillbase', skill, 'buffid');
  return list && list !== '0' ? list.split('|').map((id) => Number.parseInt(id, 10) || 0) : [];
}

/** What a skill does at a level; the lowest is 1. */
export const skillLevel = (skill: number, level: number): RowObject | null =>
  getValueListWithNoUniKey('petskilllv', skill, Math.max(1, level) - 1, COLUMNS);

export const numberIn = (row: RowObject | null, column: string): number => Number.parseInt(row?.[column] ?? '', 10) || 0;
