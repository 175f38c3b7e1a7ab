import { getUserDb } from '../../data/userdata';
import type { Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_NO_SKIP_PK,
  CAVE_SPRING_PK_RECORD,
  CAVE_SPRING_REVENGE_PK,
  ParamWrapper_SORP as cmd,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  type TCaveSpringInfo,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import { BATTLEFIELD, CHAMPIONSHIPS, HIGH_LADDER } from './contests';
import type { FightRecord, RecordRow } from './darknightbattlefieldrecordpanelitem';

/** The battlefield lets the player pay somebody back: it asks who fights, and fights when that has been confirmed. */
interface RecordsOwner extends PanelOwner {
  showPanel_PveLine?(lineUpType: number): void;
}

/** What each contest asks for, and where the answer lies. */
const sources: Readonly<
  Record<number, readonly [command: RecordCommand, read: () => readonly FightRecord[] | null | undefined]>
> = {
  [BATTLEFIELD]: [cmd.CMD_CAVE_SPRING_INFO, () => getUserDb('caveSpringInfoList')],
  [CHAMPIONSHIPS]: [cmd.CMD_CHAMPIONSHIPS_RECORD, () => getUserDb('championShipsInfoList')],
  [HIGH_LADDER]: [cmd.CMD_CROSS_LADDER_RECORD, () => getUserDb('highLadderRecordInfoList')],
};
type RecordCommand = typeof cmd.CMD_CAVE_SPRING_INFO | typeof cmd.CMD_CHAMPIONSHIPS_RECORD | typeof cmd.CMD_CROSS_LADDER_RECORD;

/** By their tabs. */
const kinds = [CAVE_SPRING_PK_RECORD, CAVE_SPRING_ENEMY_RECORD];

/** The fights of a contest: those that the player began, and those that others began against him. */
export class darknightbattlefieldrecordpanel extends panelbase {
  declare father: RecordsOwner | null;
  toggles!: readonly Toggle[];
  /** The lists of the two tabs. */
  tabNodes!: readonly scrollview[];
  lblNoRecord!: Node;

  /** Whom the player wants to pay back. */
  currentMatchInfo: TCaveSpringInfo | null = null;
  pkType: number = CAVE_SPRING_NO_SKIP_PK;
  private scenetype: number = BATTLEFIELD;
  private tab = 0;
  /** Tabs whose fights are known. */
  private readonly told = new Set<number>();
  /** The kind asked for last. */
  private wanted = 0;

  override onLoad(): void {
    super.onLoad();
    this.changeTabNode(0);
  }
  private changeTabNode(tab: number): void {
    this.tab = tab;
    this.toggles[tab].checked = true;
    for (const [i, { node }] of this.tabNodes.entries()) node.active = i === tab;
    this.showNote();
  }
  private showNote(): void {
    this.lblNoRecord.active = this.told.has(this.tab) && !this.tabNodes[this.tab].itemAmount();
  }

  /** Asks for fights of a kind; the owner calls it whenever it has opened the panel. */
  reqCaveSpringInfo(kind: number = CAVE_SPRING_PK_RECORD, scenetype: number = BATTLEFIELD): void {
    this.scenetype = scenetype;
    this.wanted = kind;
    const [command, read] = sources[scenetype] ?? sources[BATTLEFIELD];
    ask(command, { igettype: kind }, () => {
      if (!this.isValid) return;
      this.fill(kinds.indexOf(kind), read() ?? []);
      // The other tab was opened while this was on its way, so that its request has not been sent.
      if (this.wanted !== kind) this.reqCaveSpringInfo(this.wanted, scenetype);
    });
  }
  private fill(tab: number, records: readonly FightRecord[]): void {
    const revenge = (record: TCaveSpringInfo) => this.whenBtnBattleClicked(record);
    this.tabNodes[tab]?.show(records.map((record, i): RecordRow => ({ record, revenge, isLast: i === records.length - 1 })));
    this.told.add(tab);
    this.showNote();
  }

  private whenBtnBattleClicked(record: TCaveSpringInfo): void {
    if (!this.father) return;
    this.currentMatchInfo = record;
    this.pkType = CAVE_SPRING_REVENGE_PK;
    this.father.showPanel_PveLine?.(LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK);
  }

  protected override readonly taps: Taps = {
    toggle_FightRecord: () => {
      this.changeTabNode(0);
      // What got lost can be asked for again.
      if (!this.told.has(0)) this.reqCaveSpringInfo(CAVE_SPRING_PK_RECORD, this.scenetype);
    },
    toggle_EnemyRecord: () => {
      this.changeTabNode(1);
      this.reqCaveSpringInfo(CAVE_SPRING_ENEMY_RECORD, this.scenetype);
    },
  };
}
