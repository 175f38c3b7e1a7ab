import { create, TAbilitySchema, TEsotericaDbSchema, type TGeneralDb } from '../../src/proto';
import { aptitudesOf } from './strength';

/** How a general's gifts and skills follow when his quality, or who he is, changes. */

/** Aptitudes move with their range, and each keeps its place in it. */
export function regrow(general: TGeneralDb, change: () => void): void {
  const ends = () => [aptitudesOf(general, 0), aptitudesOf(general, 1)] as const;
  const [low, high] = ends();
  change();
  const [lowest, highest] = ends();
  const own = (general.stabilily ??= create(TAbilitySchema, low));
  for (const name of Object.keys(low) as (keyof typeof low)[]) {
    const place = (own[name] - low[name]) / (high[name] - low[name] || 1);
    own[name] = Math.floor(0.5 + lowest[name] + (highest[name] - lowest[name]) * place);
  }
}

/** The skill that comes with a quality takes the next free place. */
export function learn(general: TGeneralDb, skill: number): void {
  if (!skill) return;
  const position = Object.keys(general.mskill).length + 1;
  general.mskill[position] = create(TEsotericaDbSchema, {
    iesotericaid: skill,
    shlvl: 1,
    igeneralid: general.iid,
    igeneralinsid: general.igeneralinsid,
    ipos: position,
  });
}
