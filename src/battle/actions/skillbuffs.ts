/*
 * Builds what is seen of the buffs that one skill puts on the attacker or the target, from at most
 * three effects. Each effect is read from the skill's row at its level and dropped unless it
 * lasts, was triggered by the record and meets its condition. What is left plays together: an
 * arrow followed by the text and the lasting effect, and beside it the call that adds the icon.
 */
import { getNumberValue } from '../../data/configdata';
import { heroStatus } from '../../data/constants';
import { getCurBeautyEmbattleEffectValue, skillIsBeautyfieldSkill } from '../../data/datamanager';
import { type Action, call, sequence, together } from '../../engine';
import { EFFECT_ADJUST_PROP, type TAttackData, VAL_ADJUST_TYPE_ATTACK_RATIO } from '../../proto';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createPreBuffAction } from './arrows';
import { createIncDecAction } from './numbers';
import { buffsOf, numberIn, skillLevel } from './skills';
import { pause } from './steps';
import { heroOf } from './units';

/** What one side gains, the other loses. */
const TRANSFER = 2;
/** Holds somebody; its value is no amount. */
const STUN = 11;
/** Of the beauties' strike nobody is told how much it gives. */
const STRIKE_SKILL = 2001;

/** The buffs that a skill puts up: an arrow, the attribute, a lasting effect, and an icon in the side's row. */
export function createBuffAction(factory: actionfactory, attacker: hero, target: hero, record: TAttackData): Action {
  const { iskillid: skill, shskilllvl, vtrigbuff, shimmunecontrol } = record;
  const buffs = buffsOf(skill);
  const row = skillLevel(skill, shskilllvl);
  if (!buffs.length || !row || shimmunecontrol === 1) return pause();
  // Taken from level 1 whatever the skill's level is. It decides only for effects with buff id 0,
  // and when it is no number the buff table is asked instead.
  const firstDirection = Number.parseInt(skillLevel(skill, 1)?.skill_direct ?? '', 10);

  const pieces = buffs.slice(0, 3).flatMap((buff, i) => {
    const part = (name: string) => numberIn(row, `effect${i + 1}_${name}`);
    const turns = part('turn');
    // The record counts its triggered effects from 1, so the effect at index 0 is looked up as 1.
    if (turns <= 0 || !vtrigbuff.includes(i + 1) || !isMet(factory, part('condition'), attacker, target)) return [];
    const [adjustType, valueType, type] = [part('adjusttype'), part('valtype'), part('type')];
    const value = skillIsBeautyfieldSkill(skill) ? getCurBeautyEmbattleEffectValue() : part('adjustval');
    const direction = buff || Number.isNaN(firstDirection) ? getNumberValue('buff', buff, 'effect_direct') : firstDirection;
    const own = direction === 0;
    // Direction 0 puts the effect on the attacker, every other value on the target.
    const [unit, other] = own ? [attacker, target] : [target, attacker];
    const [side, otherSide] = [unit.getIsMe(), other.getIsMe()];

    const banner = (who: hero, amount: number) =>
      createIncDecAction(factory, who.node, who.getIsMe(), valueType, adjustType, amount);
    // A transfer of 30 shows 30 over the unit and -30 over the other; its icon below goes to the
    // other's side, also with -30.
    const change =
      type === TRANSFER
        ? together(banner(unit, value), banner(other, -value))
        : type === EFFECT_ADJUST_PROP && adjustType !== VAL_ADJUST_TYPE_ATTACK_RATIO
          ? banner(unit, value)
          : pause();
    const arrow = createPreBuffAction(factory, side, own);
    const lasting = factory.buffs.createBuffAni(unit, side, buff);
    const [iconSide, iconValue] = type === TRANSFER ? [otherSide, -value] : [side, valueType === STUN ? 0 : value];
    const icon = call(() => factory.fightScene.createBuffItem(iconSide, skill, buff, turns, adjustType, iconValue));
    // The icon is a piece of its own, so it does not wait for the arrow. Buff id 0 has none.
    return [sequence(arrow, skill === STRIKE_SKILL ? lasting : together(change, lasting)), ...(buff ? [icon] : [])];
  });
  return pieces.length ? together(...pieces) : pause();
}

/** Some effects ask for something: an element, a shield, more life or less than the attacker's, or an ally in the team. */
function isMet({ fightScene }: actionfactory, condition: number, attacker: hero, target: hero): boolean {
  if (condition <= 0) return true;
  // Up to 10 the number is compared with the target's type; above 13 it is the id of a hero who
  // must be on the attacker's side and not dead.
  if (condition <= 10) return target.getType() === condition;
  if (condition === 11) return target.getHudunValue() > 0;
  if (condition === 12) return target.getMaxHp() < attacker.getMaxHp();
  if (condition === 13) return target.getMaxHp() > attacker.getMaxHp();
  return fightScene.getFightHeroList(attacker.getIsMe()).some((node) => {
    const ally = heroOf(node);
    return ally?.getHeroId() === condition && ally.getHeroStatus() !== heroStatus.Dead;
  });
}
