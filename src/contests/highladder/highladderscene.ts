/*
 * Runs the ladder scene: it asks the server for the ladder's state, shows the player's rank and
 * remaining fights, and lays the rivals out in pages. A challenge passes the opening hours and the
 * fight count, then the line-up, then the fight request, after which the ladder is loaded afresh.
 * The chosen rival is kept in a field through all these steps, since the panels on the way call
 * back into the scene. That field also decides whether closing the line-up reloads the ladder.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getLeagueSelfDataDB, holdsOwnLeague } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetScoreRank, reqLeagueMine } from '../../net/requestprotocol';
import type { TScoreRankPlayer } from '../../proto';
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
import { showFight } from '../../shell/fights';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { HIGH_LADDER } from '../championships/contests';
import type { darknightbattlefieldrecordpanel } from '../championships/darknightbattlefieldrecordpanel';
import type { nightpeakbuypanel } from '../nightpeak/nightpeakbuypanel';
import type { nightpeakfamepanel } from '../nightpeak/nightpeakfamepanel';
import { AWARDS, type highladderrankpanel, RANKS } from './highladderrankpanel';
import { checkOpening, endText, startText } from './opening';

const HELP = 42;
/**
 * Cards for each page; highladderitem has to offer as many places, or the surplus cards would not
 * be seen.
 */
const PAGE = 5;

/** Somebody whom the player means to challenge. */
interface Target {
  readonly zone: number;
  readonly uin: string;
  readonly rank: string;
}

/** The ladder into the clouds: those within reach stand on their rungs, and whoever beats one takes his place. */
export class highladderscene extends scenebase {
  override readonly mood = 'contest';
  lblTime!: Label;
  lblMyRank!: Label;
  lblChallengeNum!: Label;
  pages!: listview;

  /** The player's own record as it was shown last. */
  private myData: TCrossLadderRoleDb | null = null;
  /**
   * Set when a challenge begins, and cleared when the fight is answered or the player goes to his
   * defence instead.
   */
  private target: Target | null = null;

  protected override readonly eachMorning = (): void => this.requestHighLadderInfo();

  override onLoad(): void {
    super.onLoad();
    this.lblTime.text = getTips('startuptimeS', getTips('openduration', startText(), endText()));
  }
  override start(): void {
    super.start();
    this.requestHighLadderInfo();
    // The ranking shows the player's league, which may not have been loaded yet.
    if (getLeagueSelfDataDB()?.stleaguedata?.ileagueid && !holdsOwnLeague()) reqLeagueMine(() => {}, { waiting: false });
  }

  /** The player stays where he has scrolled to, unless `at` names the page to begin with. */
  private requestHighLadderInfo(at?: number): void {
    const show = () => {
      // The answer can arrive after the scene is gone, when its labels must not be touched.
      if (!this.isValid) return;
      this.showMyInfo();
      this.showItemList(at);
    };
    // Drawing hangs on onDone and reads the user data, so the answer itself isn't passed along.
    ask(cmd.CMD_CROSS_LADDER_INFO, {}, undefined, { onDone: show });
  }
  /** The panel that sells fights calls it, too. */
  showMyInfo(role: TCrossLadderRoleDb | null | undefined = getUserDb('stCrossLadderRoleDb')): void {
    // The default replaces only undefined. An explicit null ends here, and the labels and myData
    // stay as they were.
    if (!role) return;
    this.myData = role;
    this.lblMyRank.text = `${getTips('myrank')}：${role.irankidx || '未入榜'}`;
    this.lblChallengeNum.text = `${getTips('challengetimes')}：${role.ifreetimes}`;
  }
  private showItemList(at?: number): void {
    const cards = getUserDb('highLadderMatchInfoList') ?? [];
    const pages: THotDataInfo[][] = [];
    // Twelve cards become pages of 5, 5 and 2; no cards give no pages.
    for (let i = 0; i < cards.length; i += PAGE) pages.push(cards.slice(i, i + PAGE));
    this.pages.show(pages, { at, staggered: true, target: this, callback: this.challengeCallback });
  }

  // ---- the road to a fight

  private readonly challengeCallback = (zone: number, uin: string, rank: string): void => {
    if (!checkOpening()) return;
    // Remembered before the fights are counted, so that reqPK still knows the rival when the panel
    // that sells fights calls it after a purchase.
    this.target = { zone, uin, rank };
    if ((getUserDb('stCrossLadderRoleDb')?.ifreetimes ?? 0) > 0) return this.reqPK();
    showToast(getTips('nofighttimes'));
    this.showBuyPanel(true);
  };
  /** Asks who attacks; the panel that sells fights calls it when the player was about to. */
  reqPK(): void {
    // Without a rival there is nobody to line up against.
    if (!this.target) return;
    const { zone: izoneid, uin: suin } = this.target;
    // Looks the rival up again when the line-up is confirmed. If he has been forgotten in the
    // meantime, no request goes out.
    const fight = (skip: boolean) => this.target && this.reqHighLadderPk(this.target, skip);
    void commpanelmanager.lineUpAgainst({ izoneid, suin }, this, LINEUP_GENERAL_CROSS_LADDER_ATTACK, fight);
  }
  private reqHighLadderPk({ zone, uin, rank }: Target, skip: boolean): void {
    // The rank comes as text from the card: "7" is sent as 7, while an empty or unreadable one
    // parses to NaN and is sent as 0.
    const fight = {
      ipktype: skip ? LEAGUE_FATWA_SKIP_PK : LEAGUE_FATWA_NO_SKIP_PK,
      ipkzoneid: zone,
      spkuin: uin,
      imyrankidx: getUserDb('stCrossLadderRoleDb')?.irankidx ?? 0,
      ipkrankidx: Number.parseInt(rank, 10) || 0,
    };
    const tell = () => {
      // Cleared once the fight has been answered, so that closing the line-up later reloads the
      // ladder again.
      this.target = null;
      const data = { fighttype: FightType.PvpHighLadder };
      // A skipped fight hands over its result and the scene to show it on; otherwise the last
      // argument is just false.
      showFight({ fromscene: 'HighLadderScene', data }, skip && { on: this, result: getUserDb('pkRet') });
    };
    // Places may have changed, whether it was fought or refused.
    const onDone = () => this.isValid && this.requestHighLadderInfo(0);
    ask(cmd.CMD_CROSS_LADDER_PK, fight, tell, { waiting: false, onDone });
  }

  onPanelRemoveEvent(name: string): void {
    if (name !== 'pvelinepanel') return;
    // With a rival chosen, the line-up closes on the way to a fight, and the fight's own answer
    // does the reloading. Without one the defence may have changed, so the cards are fetched anew.
    if (!this.target) this.requestHighLadderInfo();
  }

  // ---- ways on

  private showBuyPanel(toFight: boolean): void {
    void openPanel<nightpeakbuypanel>(this, 'nightpeak/nightpeakbuypanel', toFight, true);
  }
  private showRankPanel(mode: number, players?: readonly TScoreRankPlayer[]): void {
    // Hands over the record shown last. It is null until the first one has been shown, and the
    // panel then treats the player as unranked.
    void openPanel<highladderrankpanel>(this, 'highladder/highladderrankpanel', mode, this.myData, players);
  }
  private async showRecords(): Promise<void> {
    const panel = await openPanel<darknightbattlefieldrecordpanel>(this, 'championships/darknightbattlefieldrecordpanel');
    // The records are asked for only once the panel exists; if none was opened, nothing is
    // requested.
    panel?.reqCaveSpringInfo(CAVE_SPRING_PK_RECORD, HIGH_LADDER);
  }
  private showRanking(): void {
    const most = getCommConfInt(COMMCONF_CROSS_LADDER_RANK_SHOW_NUMS);
    reqGetScoreRank(0, 1, most, SCORE_RANK_CROSS_LADDER, ({ vplayers }) => {
      // The panel opens with the answer rather than with the tap, so the scene may already be gone
      // by then.
      if (this.isValid) this.showRankPanel(RANKS, vplayers);
    });
  }
  protected override readonly taps: Taps = {
    btnClose: () => backScene(true),
    btnHerotemple: () => openPanel<nightpeakfamepanel>(this, 'nightpeak/nightpeakfamepanel', true),
    btnRecord: () => this.showRecords(),
    btnAward: () => this.showRankPanel(AWARDS),
    btnExchangeMarket: () =>
      showScene('ShopScene', { fromscene: 'HighLadderScene', data: { type: SHOP_PRICETYPE_CROSS_LADDER_ITEM } }),
    btnDefFormation: () => {
      // Forgets the rival whom he didn't challenge: with one, closing the line-up wouldn't show the new strength.
      this.target = null;
      void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_CROSS_LADDER_DEFEND);
    },
    btnRankList: () => this.showRanking(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    // Outside the opening hours checkOpening shows its toast and the purchase is not offered. The
    // false says that no challenge is waiting for it.
    btnAdd: () => checkOpening() && this.showBuyPanel(false),
  };
}
