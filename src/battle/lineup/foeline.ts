import { getMonsterCF, getNumberValue } from '../../data/configdata';
import { setCurSearchUin } from '../../data/datamanager';
import { Component } from '../../engine';
import { reqGetLineUpTeam } from '../../net/requestprotocol';
import {
  GENERAL_GOLD_LVL,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_FRIEND_PK,
  LINEUP_GENERAL_TEAM_PVE,
  type TGeneralDb,
  type THotDataInfo,
} from '../../proto';
import type { Order } from '../order';
import type { pvelinehead } from './pvelinehead';

/** One of those whom the player will meet. */
interface Fighter {
  readonly general: number;
  readonly quality: number;
  readonly strength: number;
  /** A monster may have another one than the general whose face it wears. */
  readonly element?: number;
}
/** Whom the player lines up against: somebody by his card, or those who are known to stand there, the first to fight first. */
export type Foe = Pick<THotDataInfo, 'izoneid' | 'suin'> | readonly Fighter[];

/** The team of a list "id|id" in the tables. */
export const monsterFoes = (ids: string | number): Fighter[] =>
  String(ids)
    .split('|')
    .flatMap((id) => {
      const row = getMonsterCF(Number(id));
      if (!row) return [];
      const [general, quality, strength] = [row.general_id, row.quality_lvl, row.score].map(Number);
      return { general, quality, strength, element: Number(row.attr_category) };
    });
/** The element that a general is born with. */
export const elementOf = (general: number): number => getNumberValue('petbase', general, 'attr_category');
export const generalFoes = (generals: readonly TGeneralDb[]): Fighter[] =>
  generals.map(({ iid, shqualitylvl, iscore }) => ({ general: iid, quality: shqualitylvl, strength: iscore }));

/** Which of somebody's teams meets the one that attacks, where that isn't one of the same kind. */
const guards: Readonly<Record<number, number>> = {
  // Rivals on the campaign's road defend themselves with their battlefield guards.
  [LINEUP_GENERAL_TEAM_PVE]: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  [LINEUP_GENERAL_TEAM_FRIEND_PK]: LINEUP_GENERAL_TEAM_PVE,
  [LINEUP_GENERAL_CROSS_LADDER_ATTACK]: LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  [LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK]: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  [LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK]: LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
};

/** The foe's team above the player's own places, in the order in which it steps forward. */
export class foeline extends Component {
  heads!: readonly pvelinehead[];
  /** Those who are known. */
  order: Order = [];
  private foe: Foe | null = null;
  private onKnown = (): void => {};

  /** `onKnown` runs whenever other people stand there. */
  show(foe: Foe, lineUpType: number, onKnown: () => void): void {
    this.foe = foe;
    this.onKnown = onKnown;
    if (!('suin' in foe)) return this.fill(foe);
    this.fill([]);
    const { izoneid, suin } = foe;
    setCurSearchUin(`${izoneid}_${suin}`);
    const show = ({ stlineupteaminfo }: Parameters<NonNullable<Parameters<typeof reqGetLineUpTeam>[3]>>[0]) => {
      if (!this.isValid || this.foe !== foe) return;
      const team = Object.entries(stlineupteaminfo?.mgeneralteam ?? {}).sort(([a], [b]) => Number(a) - Number(b));
      this.fill(generalFoes(team.flatMap(([, { stgeneraldb }]) => stgeneraldb ?? [])));
    };
    reqGetLineUpTeam(guards[lineUpType] ?? lineUpType, izoneid, suin, show, { waiting: false });
  }
  private fill(fighters: readonly Fighter[]): void {
    for (const [i, head] of this.heads.entries()) {
      const fighter = fighters[i];
      head.node.active = fighter !== undefined;
      if (!fighter) continue;
      head.setData(fighter.general);
      // Qualities above gold are shown by stars, for which there is no room here.
      head.setQuality(Math.min(GENERAL_GOLD_LVL, fighter.quality));
      head.setCategory(fighter.element ?? 0);
      head.showLevel(false);
      head.hideProgress();
    }
    this.order = fighters.map(({ general, element, strength }) => ({ element: element || elementOf(general), strength }));
    this.onKnown();
  }
}
