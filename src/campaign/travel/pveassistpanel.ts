import { FightType } from '../../data/constants';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  FAIRYLAND_MONSTER_PK_TYPE_HELP,
  LEAGUE_FATWA_NO_SKIP_PK,
  type THotDataInfo,
} from '../../proto';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { fightTravelBoss } from './travelboss';

/** Where the boss stands whom a friend shall fight. */
export const AssistScene = { Travel: 0, Fairyland: 1 } as const;

/** A friend as a row of the list, and what happens when he is called. */
export interface Helper {
  readonly card: THotDataInfo;
  readonly call: (zoneId: number, uin: string) => void;
}

/** Friends who may be called to fight a boss in the player's place. */
export class pveassistpanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;
  /** Where the player learns that he knows nobody yet. */
  alone!: Node;
  private sceneType = 0;
  private bossPos = 0;

  override show(father: PanelOwner | null, sceneType: number = AssistScene.Travel, bossPos = 0): void {
    super.show(father);
    this.sceneType = sceneType;
    this.bossPos = bossPos;
    ask(cmd.CMD_FRIEND_GET_LIST, {}, () => this.isValid && this.buildList());
  }
  private buildList(): void {
    const call = (zoneId: number, uin: string) => this.reqFightBoss(zoneId, uin);
    const friends = getUserDb('friendHotDataList') ?? [];
    this.alone.active = !friends.length;
    this.list.show(
      friends.map((card): Helper => ({ card, call })),
      { at: 0 },
    );
  }
  private reqFightBoss(zoneId: number, uin: string): void {
    if (this.sceneType === AssistScene.Travel) return fightTravelBoss(zoneId, uin);
    if (this.sceneType !== AssistScene.Fairyland) return;
    const request = {
      iidx: this.bossPos,
      ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_HELP,
      ipknums: 1,
      ifrienderzoneid: zoneId,
      sfrienderuin: uin,
      ipktype: LEAGUE_FATWA_NO_SKIP_PK,
    };
    ask(cmd.CMD_PK_BOSS_FAIRYLAND, request, () =>
      showScene('FightScene', { fromscene: 'FairylandIntruderScene', data: { fighttype: FightType.PvpIntruderBoss } }, true),
    );
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
