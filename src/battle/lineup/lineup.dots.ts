import { getAllEmbattleData } from '../../data/datamanager';
import type { DotRules } from '../../shell/dots';

export const dots: DotRules = {
  // A book lies ready that teaches another formation.
  'pvelinepanel/linebtn': () =>
    (getAllEmbattleData(0) ?? []).some(({ auraDB, aura_id, itemAmount }) => !auraDB && aura_id !== '0' && Boolean(itemAmount)),
};
