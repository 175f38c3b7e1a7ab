/*
 * Presents a rival before a fight and carries the player from there into battle. Opening it first
 * fills what is known at once, the prizes and the texts of the rival's card, with the team left
 * empty; the generals follow when the server has answered. The card and the kind of fight kept at
 * opening are what the buttons act on afterwards. A challenge is decided by the server's answer,
 * which comes before the fight scene is shown.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { playerhead } from '../../common/playerhead';
import { getDropInfoCF } from '../../data/configdata';
import { FightType, OtherTeamDataType } from '../../data/constants';
import { getCurOtherTeamInfo, setCurSearchUin } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import type { petactor } from '../../generals/scene/petactor';
import { ask } from '../../net/ask';
import { reqGetLineUpTeam } from '../../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_NICK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_WIN,
  PVE_PK_PLAYER,
  type TCommAward,
  type THotDataInfo,
  type TLineUpTeamInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { zoneIDuin } from '../../shell/gamerules';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { Prefab } from '../../shell/widgets/cells';
import type { scrollview } from '../../shell/widgets/scrollview';

/** The campaign's list of what a victory over another player may bring. */
const PRIZES = 3;
const HEAD = 0.84;

/** Another player on the way: how strong he is, who guards his camp, and what a victory may bring. */
export class pveopponentinfopanel extends panelbase {
  override bHideClickOut = true;
  face!: playerhead;
  /** The first of his generals. */
  actor!: petactor;
  lblNickName!: Label;
  lblTotalPower!: Label;
  /** The day's challenges; enemies may be challenged any time. */
  countLine!: Node;
  lblPkNums!: Label;
  listEnemy!: Node;
  listAward!: scrollview;
  /** Makes the head of a general. */
  make!: { readonly head: Prefab };
  /**
   * Null when the panel was opened without anybody, and then the buttons do nothing. It also tells
   * whether a late answer still belongs to the rival on show.
   */
  private card: THotDataInfo | null = null;
  private pkType = PVE_PK_PLAYER;

  override show(
    father: PanelOwner | null,
    card: THotDataInfo | null = null,
    award?: TCommAward,
    pkType = PVE_PK_PLAYER,
    pkNums?: number,
  ): void {
    super.show(father);
    this.card = card;
    this.pkType = pkType;
    // Zero left still shows the line; only a missing count hides it, as when the panel is opened
    // for revenge.
    this.countLine.active = pkNums !== undefined;
    this.lblPkNums.text = String(pkNums ?? '');
    this.buildPlayerList(award);
    // Called without a team, this clears the heads and hides the general, so nobody else's team
    // stands here while the request is on its way.
    this.buildPlayerTeam();
    if (!card) return;
    this.face.createByServerData(card);
    this.face.setPlayer(card.izoneid, card.suin);
    this.lblNickName.text = card.mhotdata[HOT_DATA_NICK] ?? '';
    this.lblTotalPower.text = card.mhotdata[HOT_DATA_FIGHT_SCORE] ?? '';
    this.reqTeam(card);
  }
  private reqTeam(card: THotDataInfo): void {
    // The search is set and the team read back under this same key.
    const key = zoneIDuin(card.izoneid, card.suin) ?? '';
    setCurSearchUin(key);
    reqGetLineUpTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, card.izoneid, card.suin, () => {
      // By now the panel may be gone or show somebody else, so the answer counts only if the very
      // same card object is still held.
      if (this.isValid && this.card === card) this.buildPlayerTeam(getCurOtherTeamInfo(OtherTeamDataType.Other_All, key) ?? {});
    });
  }
  private buildPlayerTeam(team: TLineUpTeamInfo['mgeneralteam'] = {}): void {
    // Goes over a copy, so that removing children can't upset the loop.
    for (const old of [...this.listEnemy.children]) old.destroy();
    // Places without a general are dropped, so this is the first one filled and not necessarily
    // the first place; an empty team gives undefined and the figure stays hidden.
    const [first] = Object.values(team).flatMap(({ stgeneraldb }) => stgeneraldb ?? []);
    this.actor.node.active = first !== undefined;
    if (first) this.actor.show(first.iid);
    for (const { stgeneraldb: general } of Object.values(team)) {
      if (!general) continue;
      const head = this.make.head();
      head.scale = HEAD;
      this.listEnemy.addChild(head);
      const cell = head.getComponent<pvelinehead>('pvelinehead')!;
      cell.setData(general.iid);
      cell.setQuality(general.shqualitylvl);
      cell.setLevel(general.shlvl);
      cell.hideProgress();
    }
  }
  /** What he yields for certain comes first, then what else may be won, each thing once. */
  private buildPlayerList(award?: TCommAward): void {
    const sure = award?.iawardid ? [award] : [];
    // The set drops repeated drops, and the certain prize is then taken out of it. With 7 certain
    // and drops of 7, 9 and 9, the list reads 7, 9. Only the certain one keeps its number, the
    // others being marked hideNum.
    const prizes = new Set((getDropInfoCF(PRIZES) ?? []).map(({ iawardid }) => iawardid));
    if (award) prizes.delete(award.iawardid);
    this.listAward.show([...sure, ...[...prizes].map((iawardid) => ({ iawardid, hideNum: true }))]);
  }

  protected override readonly taps: Taps = {
    confirmbtn: () => this.reqFightPlayer(),
    linebtn: () => this.card && commpanelmanager.lineUpAgainst(this.card, this.father, LINEUP_GENERAL_TEAM_PVE),
  };
  private reqFightPlayer(): void {
    const { card, pkType } = this;
    // Without a card, or with a zone of 0, nothing is sent.
    if (!card?.izoneid) return;
    const { izoneid, suin, mhotdata } = card;
    ask(cmd.CMD_PVE_PK_PLAYER, { ipktype: pkType, ipkzoneid: izoneid, spkuin: suin }, ({ stpkreport }) => {
      // The rival is struck from the stored record before the scene changes, since the map builds
      // its travellers from that record. The fight is shown whether it was won or lost.
      if (stpkreport?.shpkret === PK_RET_WIN) this.deleteKilledPlayer();
      setUserDb('pkingPlayerHotDataMap', mhotdata);
      showScene('FightScene', { fromscene: 'PveMainScene', type: 3, data: { fighttype: FightType.PvePlayer } }, true);
    });
  }
  /** Whoever is beaten can't be challenged again, unless the server names him anew. */
  deleteKilledPlayer(): void {
    const rivals = getUserDb('pveRandPlayerDB')?.mpverandplayer ?? {};
    // The entries are a snapshot, so deleting while looping is harmless. Zone and uin must both
    // match.
    for (const [key, { sthotdatainfo: rival }] of Object.entries(rivals))
      if (rival?.izoneid === this.card?.izoneid && rival?.suin === this.card?.suin) delete rivals[key];
  }
}
