import { isWorldBossActivityOpen, isWorldBossMonsterOnline, sessionState } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { checkWorldBossAwardRedPoint } from './worldboss.dots';

/** The end of the world boss that the player has last seen alive. */
const seen = sessionState(() => ({ goes: 0 }));

/** The way to the shadow is open while it lives, and until it goes for whoever has seen it alive or still has something to collect. */
export function isShadowHere(): boolean {
  const boss = getUserDb('worldbossinfo');
  if (!boss || !isWorldBossActivityOpen() || !isWorldBossMonsterOnline()) return false;
  if (boss.icurhp > 0 && boss.icurhp <= boss.ifullhp) seen.goes = boss.ibosslifetime;
  return seen.goes === boss.ibosslifetime || checkWorldBossAwardRedPoint();
}
