/*
 * Draws the shadow with its health and skills, the ranking by damage and the remaining time, and
 * leads the player into the fight. loadInfo redraws it all from the shared user data, the profile
 * and the configuration, both when the panel is shown and after an information request that still
 * finds a shadow. The ranking is asked for last, and its answer writes the player's place back to
 * the shared data before the summaries read it again. Meanwhile update follows the server time and
 * asks for the next shadow once this one's time is over.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import type { characterfullbody } from '../../common/characterfullbody';
import type { generalnamelabel } from '../../common/generalnamelabel';
import type { levelpassawardpanel } from '../../common/levelpassawardpanel';
import { getCommConf, getCommConfInt, getMonsterCF, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import {
  getProfileDb,
  getServerTime,
  getZoneID,
  isWorldBossActivityOpen,
  isWorldBossMonsterOnline,
} from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import type { Button, Label, Node, ProgressBar, RichText } from '../../engine';
import type { petskill } from '../../generals/growth/petskill';
import { ask } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { overScenery } from '../../outings/kites/kites';
import type { TGetScoreRankParamOut } from '../../proto';
import {
  COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES,
  COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES_MONEY,
  COMMCONF_RANK_SHOW_NUMS,
  ParamWrapper_SORP as cmd,
  LINEUP_GENERAL_TEAM_BOSS_INTRUSION,
  SCORE_RANK_BOSS_INTRUSION_HURT,
  type TBossIntrusionInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { numbertoChange } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { ghostvalleyrankitem, RankRow } from '../rankings/ghostvalleyrankitem';
import { fallenPeople } from './crowd';
import { shadowConfig } from './kinds';
import type { SummaryOwner, worldbossawarditem } from './worldbossawarditem';
import type { worldbossrankawardpanel } from './worldbossrankawardpanel';

const HELP = 32;
const FALLEN = '#B9B9B9';
const DARK = '#1E0812';
const LATE = 0.5;
/** Once its time is over, the next shadow is asked for after so many seconds, and from then on every so many. */
const RELOAD = { after: 3, again: 10 };

interface ShadowOwner extends PanelOwner {
  /** Told whenever the shadow has been looked at. */
  followShadow?(): void;
}

/** The giant shadow: what is left of it and for how long, who has hurt it most, and the way to do the same. */
export class worldbosspanel extends panelbase<ShadowOwner> implements SummaryOwner {
  figure!: characterfullbody;
  /** Behind him, and half a second late in all that he does. */
  shadow!: characterfullbody;
  plate!: generalnamelabel;
  lblLevel!: Label;
  skills!: readonly petskill[];
  bosshealthprogress!: ProgressBar & { label?: Label };
  defeatedtip!: Node;
  lblFightScore!: Label;
  lblRemainTime!: Label;
  tipsRichtext!: RichText;
  btnChallenge!: Button;
  btnChallenge_pay!: Button;
  /** Beside the paid challenge, with its price. */
  price!: Node;
  lblChallengePrice!: Label;
  ranks!: listview;
  mine!: ghostvalleyrankitem;
  lblNoRankData!: Node;
  /**
   * The order counts: the first is the award for damage reached, and each later one belongs to the
   * kind at its position less one, so summary 1 shows kinds[0].
   */
  summaries!: readonly worldbossawarditem[];

  /** The shadow as it was when the panel was loaded last. */
  private boss: TBossIntrusionInfo | null = null;
  /** When the clock was looked at last. */
  private second = 0;
  /**
   * Looks at the clock that must still pass before the next shadow may be asked for again; 0 means
   * at once.
   */
  private reloadDelay = 0;

  protected override readonly eachMorning = (): void => this.reqLoadWorldBossData();

  override show(father: PanelOwner | null): void {
    super.show(father, false, true);
    if (getUserDb('worldbossinfo')) this.loadInfo();
    // Who comes by another way than the city's has not heard of it yet.
    else this.reqLoadWorldBossData();
  }

  /**
   * Without the shadow, the award data or the configuration nothing is drawn and this.boss stays
   * as it was. Before the first full load that is null, and update then does nothing.
   */
  loadInfo(): void {
    const boss = getUserDb('worldbossinfo');
    const config = shadowConfig();
    if (!boss || !getUserDb('worldbossawarduiinfo') || !config) return;
    // Compared before this.boss is replaced. A reload of the same shadow keeps the old list in
    // view until the answer comes; another shadow, or the first one, empties it at once.
    if (boss.ibossid !== this.boss?.ibossid) this.clearRanking();
    this.boss = boss;
    this.father?.followShadow?.();
    this.showBoss(boss);
    this.lblFightScore.text = `${getTips('recommendedfightscore')}:${numbertoChange(config.irecommendscore)}`;
    this.showChallenges();
    this.showClock();
    for (const [i, summary] of this.summaries.entries()) summary.setData(i, this);
    this.reqRankList(boss.ibossid);
  }

  private showBoss({ ibossid, ifullhp, icurhp }: TBossIntrusionInfo): void {
    const row = getMonsterCF(ibossid);
    if (!row) return;
    this.figure.setCharacterID(Number(row.general_id), this.figure.node);
    this.scheduleOnce(() => this.throwShadow(Number(row.general_id)), LATE);
    const body = this.figure.fullBody;
    if (body) body.node.color = icurhp ? '#FFFFFF' : FALLEN;
    this.defeatedtip.active = !icurhp;
    this.plate.node.active = true;
    this.plate.setMonsterData(ibossid);
    this.lblLevel.text = `Lv.${row.lvl}`;
    // A full health of 0 counts as empty instead of being divided by. With 250 of 1000 left the
    // bar stands at 0.25 and the label says 25.00%.
    const left = ifullhp ? icurhp / ifullhp : 0;
    this.bosshealthprogress.progress = left;
    if (this.bosshealthprogress.label) this.bosshealthprogress.label.text = `${(left * 100).toFixed(2)}%`;
    const skills = (row.skill ?? '').split('|').filter(Boolean);
    for (const [i, cell] of this.skills.entries()) {
      // Skills are written as id:level and joined by |. From "101:3|205" the first cell gets skill
      // 101 at level 3 and the second 205 at level 1; a cell beyond the list parses an empty text
      // to id 0 and is hidden.
      const [id = 0, level = 1] = (skills[i] ?? '').split(':').map((part) => Number.parseInt(part, 10) || 0);
      cell.node.active = id > 0;
      if (!id) continue;
      cell.setEsotericaDb(null, id, level);
      cell.showClass(false);
      cell.setSkillDialogFather(this.node);
      cell.setPressShowDialog(true);
    }
  }

  private throwShadow(general: number): void {
    this.shadow.setCharacterID(general, this.shadow.node);
    if (this.shadow.fullBody) this.shadow.fullBody.node.color = DARK;
  }

  private showChallenges(): void {
    const { ifreepktimes = 0, ibuypktimes = 0 } = getProfileDb()?.stbossintrusiondb ?? {};
    const most = getCommConfInt(COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES) || 0;
    // ibuypktimes counts the purchases still left, so the difference is the index of the next
    // price. With 5 allowed and 3 left, 2 are bought and the third price applies. With none left
    // the index is past the end of a list of 5, and the label keeps its text.
    const bought = Math.max(0, most - ibuypktimes);
    const prices = getCommConf(COMMCONF_BOSS_INTRUSION_BUY_PK_TIMES_MONEY).split('|');
    if (prices.length >= most && prices[bought]) this.lblChallengePrice.text = prices[bought];
    const free = ifreepktimes > 0;
    // One of the two buttons is shown at a time. The paid one stays in view when no purchases are
    // left, but can't be pressed.
    this.btnChallenge.node.active = this.btnChallenge.interactable = free;
    this.btnChallenge_pay.node.active = this.price.active = !free;
    this.btnChallenge_pay.interactable = !free && ibuypktimes > 0;
  }

  // ---- the ranking

  /** Until it is known who has hurt this shadow. */
  private clearRanking(): void {
    this.ranks.clearList();
    this.mine.node.active = this.lblNoRankData.active = false;
  }
  private reqRankList(boss: number): void {
    reqGetScoreRank(boss, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), SCORE_RANK_BOSS_INTRUSION_HURT, (ranking) => {
      if (this.isValid) this.buildAwardList(ranking);
    });
  }
  private buildAwardList(reply: TGetScoreRankParamOut): void {
    const rows = reply.vplayers.map((info, i): RankRow => ({ rankvalue: String(i + 1), info }));
    // Places count from 1. Place 3 finds rows[2]; place 0, or one beyond the rows sent, finds
    // nothing, and the player's line is then filled from the reply's own totals.
    const own = rows[reply.imyrank - 1];
    this.mine.node.active = true;
    if (own) this.mine.updateItem(reply.imyrank - 1, own);
    else this.mine.setMyData(reply.imyrank, reply.imyscore, reply.imylikenums, reply.itype);
    this.ranks.show(rows, { at: 0 });
    // Others go on fighting: the summary names the same place as the ranking.
    getUserDb('worldbossawarduiinfo')!.ihurtrankno = reply.imyrank;
    this.refreshAwards();
    this.lblNoRankData.active = !rows.length;
  }

  // ---- the clock

  override update(): void {
    // This runs each frame, but goes on only when a shadow has been loaded and the server time has
    // changed.
    const now = getServerTime();
    if (!this.boss || now === this.second) return;
    this.second = now;
    this.lookAtClock(this.boss);
  }
  private lookAtClock({ ibosslifetime }: TBossIntrusionInfo): void {
    this.reloadDelay = Math.max(0, this.reloadDelay - 1);
    this.showClock();
    // The last second still belongs to the shadow. With a lifetime of 1000 the look at 1001 sets
    // the delay to 10 and asks 3 seconds later; the looks up to 1010 only count down, and the one
    // at 1011 asks again.
    if (getServerTime() <= ibosslifetime || this.reloadDelay) return;
    this.reloadDelay = RELOAD.again;
    this.scheduleOnce(() => this.reqLoadWorldBossData(), RELOAD.after);
  }
  private showClock(): void {
    const left = (this.boss?.ibosslifetime ?? 0) - getServerTime();
    // Once the time is over the label keeps its last text, while the number of people is still
    // worked out, from a negative rest.
    if (left >= 0) this.lblRemainTime.text = `${getTips('remaintime')}: ${secondToString(left)}`;
    const people = `<color=#FF6A4A>${fallenPeople(left, getZoneID())}</color>`;
    this.tipsRichtext.text = overScenery(getTips('killedplayerthisserver') + people + getTips('people'));
  }
  /**
   * If no shadow is there when the answer comes, the panel keeps what it shows; with one loaded
   * before, lookAtClock tries again later.
   */
  private reqLoadWorldBossData(): void {
    ask(
      cmd.CMD_BOSS_INTRUSION_INFO,
      {},
      () => this.isValid && isWorldBossActivityOpen() && isWorldBossMonsterOnline() && this.loadInfo(),
      { waiting: !this.boss },
    );
  }

  // ---- the road to a fight

  async challenge(): Promise<void> {
    if (!isWorldBossMonsterOnline()) return this.showBossOutOfTimeConfirm();
    const fight = () => this.reqChallenge();
    const foe = monsterFoes(this.boss?.ibossid ?? 0);
    // fight is handed on to run when the line-up is confirmed; closing it instead leaves the
    // player here.
    const panel = await commpanelmanager.lineUpAgainst(foe, this.father, LINEUP_GENERAL_TEAM_BOSS_INTRUSION, fight);
    panel?.showEmbattleNode(false);
  }
  /**
   * The request carries no parameters, so the free and the paid button end in the same call. The
   * scene changes only on success; a failure loads the shadow's data again.
   */
  private reqChallenge(): void {
    const fought = () => {
      const data = { fighttype: FightType.PveWorldBoss };
      // The awards for damage are collected in this panel: the result must not list what was won elsewhere.
      setUserDb('commawardList', []);
      showScene('FightScene', { fromscene: 'WorldBossScene', type: 0, data }, true);
    };
    // Others may have brought it down meanwhile.
    ask(cmd.CMD_BOSS_INTRUSION_PK, {}, fought, { onFail: () => this.reqLoadWorldBossData() });
  }
  showBossOutOfTimeConfirm(): void {
    const oneWay = { okOnly: true };
    void commpanelmanager.showOkCancelPanel(this.father, getTips('monsterdataisrefresh'), () => backScene(), oneWay);
  }

  // ---- awards

  showReachAwardPanel(): void {
    // Awards can be collected there, so worldbossscene has the summaries read again when that
    // panel is removed.
    void openPanel<levelpassawardpanel>(this.father, 'ghostvalley/levelpassawardpanel', null, false, true);
  }
  showRankAwards(type: number): void {
    void openPanel<worldbossrankawardpanel>(this.father, 'worldboss/worldbossrankawardpanel', type);
  }
  /** Something may have been collected. */
  refreshAwards(): void {
    for (const summary of this.summaries) summary.loadInfo();
  }
  protected override readonly taps: Taps = {
    questionbtn: () => commpanelmanager.showHelpPanel(this.father, HELP),
    btnChallenge: () => this.challenge(),
    btnChallenge_pay: () => this.challenge(),
    backbtn: () => backScene(),
    boxbtn: () => this.showReachAwardPanel(),
    lblLookAward: () => this.showRankAwards(SCORE_RANK_BOSS_INTRUSION_HURT),
  };
}
