import { getWorldBossMonsterCF } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { DotRules } from '../../shell/dots';

/** The boss has taken enough from the player for an award that he hasn't fetched. */
export function checkWorldBossAwardRedPoint(): boolean {
  const boss = getUserDb('worldbossinfo')?.ibossid ?? 0;
  const states = getProfileDb()?.stbossintrusiondb?.mbossdb[boss]?.maward;
  // States are kept from 1 on, 0 for an award that waits.
  return getWorldBossMonsterCF(boss)?.vreachaward.some((_, i) => states?.[i + 1] === 0) ?? false;
}

export const dots: DotRules = { 'worldbosspanel/boxbtn': checkWorldBossAwardRedPoint };
