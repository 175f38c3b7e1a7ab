/*
 * Gives the shared clinic logic of patients what is special to rebirth: who may be chosen, what it
 * costs, and how the preview of returned things begins. The base class reads these through cure
 * and the overridden methods, which change nothing themselves.
 */
import { getGenaralRebornConsume, getNumberValue } from '../../data/configdata';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  ITEMID_SOUL_STONE,
  type TCommAward,
  type TGeneralDb,
} from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { patients } from './patients';
import { Cure } from './petdismissprivilegepanel';

/** Whether a general has anything to forget. */
function ifRebirthGeneral(general: TGeneralDb): boolean {
  const { iid, shlvl, shqualitylvl, iresonancelvl, stsectstudydb, vqualityconsume } = general;
  const born = getNumberValue('petbase', iid, 'quality');
  const { shclasslvl, shstarlvl, ihighwashingcount, iwashingcount, ignosisdancount } = general;
  // One reason is enough. The level counts only without a resonance level, and a resonance level
  // of 1 counts for nothing. One born purple who is now golden isn't listed for that alone.
  return (
    (!iresonancelvl && shlvl > 1) ||
    iresonancelvl > 1 ||
    [shclasslvl, shstarlvl, ihighwashingcount, iwashingcount, ignosisdancount].some((count) => count > 0) ||
    Object.keys(stsectstudydb?.msectsp ?? {}).length > 0 ||
    Object.keys(vqualityconsume).length > 0 ||
    (shqualitylvl !== born && !(born === GENERAL_PURPLE_LVL && shqualitylvl === GENERAL_GOLD_LVL))
  );
}

/** A general begins anew: he stays, and everything that he has learned with comes back. */
export class rebirthview extends patients {
  protected readonly cure = {
    mode: Cure.Rebirth,
    preview: cmd.CMD_GENERAL_REBORN_UI,
    request: cmd.CMD_GENERAL_REBORN,
    nobody: 'cannotrebirth',
    given: 'rebirthaward',
    currency: ITEMID_SOUL_STONE,
  };

  protected override accepts(general: TGeneralDb): boolean {
    return ifRebirthGeneral(general);
  }
  protected override priceOf([{ shqualitylvl }]: readonly TGeneralDb[]): number {
    // The table starts at 0, so quality 3 reads entry 2; a missing entry costs 0. At least one
    // general must be given.
    return Number(getGenaralRebornConsume()[shqualitylvl - 1]) || 0;
  }
  /** Where anything comes back, he himself is named first. */
  protected override withHimself(awards: readonly TCommAward[]): readonly TCommAward[] {
    const [general] = this.generals;
    if (!general || !awards.length) return awards;
    // Kind and quality share one number: kind 20010 gives 2001000 plus the quality, capped at
    // gold.
    return [makeCommAward(100 * general.iid + Math.min(general.shqualitylvl, GENERAL_GOLD_LVL), 1), ...awards];
  }
}
