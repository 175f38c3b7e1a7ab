import { getMonsterCF, getWorldBossMonsterCF } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import {
  SCORE_RANK_BOSS_INTRUSION_GROUP,
  SCORE_RANK_BOSS_INTRUSION_HURT,
  SCORE_RANK_BOSS_INTRUSION_LEAGUE,
  type TBossIntrusionAwardUiInfo,
  type TBossIntrusionBossCF,
} from '../../proto';

/** The three rankings of the shadow: who has hurt it most, which league, which zone. */
interface Kind {
  readonly type: number;
  /** Key of the texts table. */
  readonly title: string;
  readonly awards: 'vhurtaward' | 'vleagueaward' | 'vgroupaward';
  readonly place: (places: TBossIntrusionAwardUiInfo) => number;
}
export const kinds: readonly Kind[] = [
  { type: SCORE_RANK_BOSS_INTRUSION_HURT, title: 'damagerank', awards: 'vhurtaward', place: ({ ihurtrankno }) => ihurtrankno },
  {
    type: SCORE_RANK_BOSS_INTRUSION_LEAGUE,
    title: 'leaugerank',
    awards: 'vleagueaward',
    place: ({ ileaguerankno }) => ileaguerankno,
  },
  {
    type: SCORE_RANK_BOSS_INTRUSION_GROUP,
    title: 'areaserverrank',
    awards: 'vgroupaward',
    place: ({ izonerankno }) => izonerankno,
  },
];
export const kindOf = (type: number): Kind | undefined => kinds.find((kind) => kind.type === type);

/** What the tables say of the shadow that is here. */
export const shadowConfig = (): TBossIntrusionBossCF | null => getWorldBossMonsterCF(getUserDb('worldbossinfo')?.ibossid);
/** Undefined until the server has told of one. */
export function shadowElement(): number | undefined {
  const boss = getMonsterCF(getUserDb('worldbossinfo')?.ibossid ?? 0);
  return boss ? Number(boss.attr_category) : undefined;
}
