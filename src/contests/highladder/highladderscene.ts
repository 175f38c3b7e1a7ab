import { getCommConfInt, getTips } from '../../data/configdata';
import { FightType, GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getFightSkipCfg, getLeagueSelfDataDB } from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetScoreRank, reqLeagueMine } from '../../net/requestprotocol';
import {
  CAVE_SPRING_PK_RECORD,
  COMMCONF_CROSS_LADDER_RANK_SHOW_NUMS,
  ParamWrapper_SORP as cmd,
  LEAGUE_FATWA_NO_SKIP_PK,
  LEAGUE_FATWA_SKIP_PK,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  SCORE_RANK_CROSS_LADDER,
  SHOP_PRICETYPE_CROSS_LADDER_ITEM,
  type TCrossLadderRoleDb,
  type THotDataInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { HIGH_LADDER } from '../championships/contests';
import type { darknightbattlefieldrecordpanel } from '../championships/darknightbattlefieldrecordpanel';
import type { nightpeakbuypanel } from '../nightpeak/nightpeakbuypanel';
import type { nightpeakfamepanel } from '../nightpeak/nightpeakfamepanel';
import { AWARDS, type highladderrankpanel, RANKS } from './highladderrankpanel';
import { checkOpening, endText, startText } from './opening';

const HELP = 42;
const PAGE = 5;

/** Somebody whom the player means to challenge. */
interface Target {
  readonly zone: number;
  readonly uin: string;
  readonly rank: string;
}

/** The ladder into the clouds: those within reach stand on their rungs, and whoever beats one takes his place. */
export class highladderscene extends scenebase {
  override marqueeTop = 88;
  lblTime!: Label;
  lblMyRank!: Label;
  lblChallengeNum!: Label;
  pages!: listview;

  /** The player's own record as it was shown last. */
  private myData: TCrossLadderRoleDb | null = null;
  private target: Target | null = null;
  /** The attackers have been chosen: the fight begins once their panel has gone. */
  private ready: { readonly skip: boolean } | null = null;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.clickedHeadImage, this.clickedHeadImage, this);
    this.lblTime.text = getTips('startuptimeS', getTips('openduration', startText(), endText()));
  }
  override start(): void {
    super.start();
    this.requestHighLadderInfo();
    // The ranking tells of the player's league, which nobody may have asked for yet.
    const league = getLeagueSelfDataDB()?.stleaguedata?.ileagueid;
    if (league && getUserDb('leagueDataDB')?.ileagueid !== league) reqLeagueMine(() => {}, { waiting: false });
  }

  private requestHighLadderInfo(): void {
    const show = () => {
      if (!this.isValid) return;
      this.showMyInfo();
      this.showItemList();
    };
    ask(cmd.CMD_CROSS_LADDER_INFO, {}, undefined, { onDone: show });
  }
  /** The panel that sells fights calls it, too. */
  showMyInfo(role: TCrossLadderRoleDb | null | undefined = getUserDb('stCrossLadderRoleDb')): void {
    if (!role) return;
    this.myData = role;
    this.lblMyRank.text = `${getTips('myrank')}：${role.irankidx || '未入榜'}`;
    this.lblChallengeNum.text = `${getTips('challengetimes')}：${role.ifreetimes}`;
  }
  private showItemList(): void {
    const cards = getUserDb('highLadderMatchInfoList') ?? [];
    const pages: THotDataInfo[][] = [];
    for (let i = 0; i < cards.length; i += PAGE) pages.push(cards.slice(i, i + PAGE));
    this.pages.show(pages, { at: 0, staggered: true, target: this, callback: this.challengeCallback });
  }

  // ---- the road to a fight

  private readonly challengeCallback = (zone: number, uin: string, rank: string): void => {
    if (!checkOpening()) return;
    this.target = { zone, uin, rank };
    if ((getUserDb('stCrossLadderRoleDb')?.ifreetimes ?? 0) > 0) return this.reqPK();
    showToast(getTips('nofighttimes'));
    this.showBuyPanel(true);
  };
  /** Asks who attacks; the panel that sells fights calls it when the player was about to. */
  reqPK(): void {
    const choose = (skip: boolean) => {
      this.ready = { skip };
    };
    void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_CROSS_LADDER_ATTACK, choose).then((panel) => {
      panel?.setSkipFightStatus(getFightSkipCfg(GB_FIGHT_SKIP_TYPE.HIGHLADDER) === 1, true);
    });
  }
  private reqHighLadderPk({ zone, uin, rank }: Target, skip: boolean): void {
    const fight = {
      ipktype: skip ? LEAGUE_FATWA_SKIP_PK : LEAGUE_FATWA_NO_SKIP_PK,
      ipkzoneid: zone,
      spkuin: uin,
      imyrankidx: getUserDb('stCrossLadderRoleDb')?.irankidx ?? 0,
      ipkrankidx: Number.parseInt(rank, 10) || 0,
    };
    const tell = () => {
      this.target = null;
      this.showOutcome(skip);
    };
    // Whether it was fought or refused: places have changed.
    ask(cmd.CMD_CROSS_LADDER_PK, fight, tell, { waiting: false, onDone: () => this.isValid && this.requestHighLadderInfo() });
  }
  private showOutcome(skip: boolean): void {
    const fighttype = FightType.PvpHighLadder;
    if (!skip) return showScene('FightScene', { fromscene: 'HighLadderScene', data: { fighttype } }, true);
    Object.assign(shell.SceneData, { enable: true, fromscene: 'HighLadderScene' });
    void commpanelmanager.showPveResultPanel(this, fighttype, getUserDb('pkRet'), false);
  }

  onPanelRemoveEvent(name: string): void {
    if (name !== 'pvelinepanel') return;
    const { target, ready } = this;
    this.ready = null;
    if (target && ready) this.reqHighLadderPk(target, ready.skip);
    else if (!target) this.requestHighLadderInfo();
  }

  // ---- ways on

  private showBuyPanel(toFight: boolean): void {
    void openPanel<nightpeakbuypanel>(this, 'nightpeak/nightpeakbuypanel', toFight, true);
  }
  private showRankPanel(mode: number): void {
    void openPanel<highladderrankpanel>(this, 'highladder/highladderrankpanel', mode, this.myData);
  }
  private async showRecords(): Promise<void> {
    const panel = await openPanel<darknightbattlefieldrecordpanel>(this, 'championships/darknightbattlefieldrecordpanel');
    panel?.reqCaveSpringInfo(CAVE_SPRING_PK_RECORD, HIGH_LADDER);
  }
  private showRanking(): void {
    const most = getCommConfInt(COMMCONF_CROSS_LADDER_RANK_SHOW_NUMS);
    reqGetScoreRank(0, 1, most, SCORE_RANK_CROSS_LADDER, () => this.isValid && this.showRankPanel(RANKS));
  }
  private clickedHeadImage({ data }: BusEvent<{ zoneID: number; uin: string } | undefined>): void {
    if (data) commpanelmanager.showRankingListPersonalInfoPanel(this, data.zoneID, data.uin);
  }

  private readonly ways: Readonly<Record<string, () => void>> = {
    btnClose: () => backScene(true),
    btnHerotemple: () => void openPanel<nightpeakfamepanel>(this, 'nightpeak/nightpeakfamepanel', true),
    btnRecord: () => void this.showRecords(),
    btnAward: () => this.showRankPanel(AWARDS),
    btnExchangeMarket: () =>
      showScene('ShopScene', { fromscene: 'HighLadderScene', data: { type: SHOP_PRICETYPE_CROSS_LADDER_ITEM } }),
    btnDefFormation: () => void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_CROSS_LADDER_DEFEND),
    btnRankList: () => this.showRanking(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
    btnAdd: () => checkOpening() && this.showBuyPanel(false),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.ways[event.target.name]?.();
  }
}
