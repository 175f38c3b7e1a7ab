import { beauty } from '../../beauties/beauty';
import { innerguide } from '../../common/innerguide';
import { getItemCF, getStringValue, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getItemCount, getProfileDb, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import type { Label, Node, Toggle } from '../../engine';
import { reqGetScoreRank, reqUseItem } from '../../net/requestprotocol';
import { showErrMsg } from '../../net/resultcodes';
import type { TGetScoreRankParamOut } from '../../proto';
import { RET_PK_TOURNAMENT_STATE_BRIDE, SCORE_RANK_BRIDE_PRICE, type TPkTournamentActiveCF } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showGetAwardToast, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { ScoreAwardEntry } from './dowrygiftrewarditem';
import type { dowryrankrewardpanel } from './dowryrankrewardpanel';
import type { dowrysalepanel } from './dowrysalepanel';
import { GIFTS, type giftdesk } from './giftdesk';
import { type marryattinfoitem, showAttributes } from './marryattinfoitem';
import { BRIDE } from './marrystage';
import { ownTournament, tournamentTimes } from './phases';
import { collect, scoreAwardsOf } from './scoreawards';
import type { talkboard } from './talkboard';

const MAIN_SCENE = 'BattleMarryMainScene';
const LISTED = 100;
const TEN = 10;
const GUIDE = { id: 52, wait: 0.2 };

/** The bride's room: give her something, see who has given more, and collect what she gives back. */
export class battlemarrygiftscene extends scenebase {
  override readonly mood = 'contest';
  beautynode!: Node;
  countdownlab!: Label;
  toggles!: readonly Toggle[];
  /** Of the two tabs: who has given how much, and the awards. */
  ranknode!: Node;
  awardnode!: Node;
  ranks!: listview;
  awards!: listview;
  ranklab!: Label;
  scorelab!: Label;
  /** Before the attributes that the bride has lent; hidden while there are none. */
  lblAttributes!: Label;
  attributes!: readonly marryattinfoitem[];
  desk!: giftdesk;
  bubble!: talkboard;

  private times: Readonly<TPkTournamentActiveCF> | null = null;
  private endTime = 0;
  private lastSecond = 0;
  /** Of the givers, as the server has told it last. */
  private ranking: TGetScoreRankParamOut | null = null;
  /** The player's score when he last saw the list; undefined until then. */
  private myscore: number | undefined;
  /** The player had given nothing when he came. */
  private isFirstGift = false;
  private wasAskedToStay = false;
  /** How many were given since the list was read. */
  private sendnum = 0;

  override onLoad(): void {
    super.onLoad();
    this.showTab(0);
    this.readTimes();
    if (!this.times) return;
    const bride = getBeautyCharacter(this.bride, petType.petBody);
    if (bride) this.beautynode.addChild(bride);
    bride?.getComponent(beauty)?.setData(this.bride);
  }
  private readTimes(): void {
    this.times = tournamentTimes();
    this.endTime = this.times?.ibrideendtime ?? 0;
  }
  /** On Mondays another tournament begins, in which nobody has given anything yet. */
  protected override readonly eachMorning = (): void => {
    if (tournamentTimes()?.iid === this.times?.iid) return;
    this.readTimes();
    if (this.times) this.reqGetRankList();
  };
  private get bride(): number {
    return this.times?.ishowbeautyid || BRIDE;
  }
  override start(): void {
    super.start();
    if (!this.times) return;
    this.reqGetRankList();
    const { indeguideid, indeguidestep } = sceneData<{ indeguideid?: number; indeguidestep?: number }>() ?? {};
    if (indeguideid && indeguidestep) this.scheduleOnce(() => this.guide.begin(indeguideid, indeguidestep), GUIDE.wait);
  }
  override update(): void {
    const now = getServerTime();
    if (now === this.lastSecond) return;
    this.lastSecond = now;
    if (this.endTime < now) return;
    const { isend, countdown } = getCountDownTime(this.endTime, true);
    this.countdownlab.text = isend ? getTips('hasend') : countdown;
  }

  // The list

  private reqGetRankList(): void {
    const onOk = (ranking: TGetScoreRankParamOut) => {
      this.ranking = ranking;
      this.reportGift();
      this.showTab(0);
    };
    // Later the player can go on giving meanwhile.
    reqGetScoreRank(this.times!.iid, 1, LISTED, SCORE_RANK_BRIDE_PRICE, onOk, { waiting: !this.ranking });
  }
  /** Tells what the last gift was worth, and what the bride thinks of it. */
  private reportGift(): void {
    const { sendnum } = this;
    if (!sendnum) return;
    this.sendnum = 0;
    const gain = (this.ranking?.imyscore ?? 0) - (this.myscore ?? 0);
    showGetAwardToast(0, 0, false, 'toastaward', `${getTips('score')}+${gain}`);
    const gift = getItemCF(this.desk.chosen);
    if (!gift) return;
    const isWished = gift.iaddvalue !== 0 && gain === 2 * gift.iaddvalue;
    const kind = sendnum > 1 ? 3 : isWished ? 2 : 1;
    this.bubble.say(getTips(`sendgifttalk${kind}`, getProfileDb()?.snick ?? '', sendnum, gift.sitemname, gain));
  }

  private showTab(tab: number): void {
    this.ranknode.active = tab === 0;
    this.awardnode.active = tab === 1;
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === tab;
    this.desk.refresh();
    if (tab === 0) this.showRanks();
    else this.showAwards();
  }
  private showRanks(): void {
    const { ranking: reply } = this;
    if (!reply) return;
    this.ranks.show(reply.vplayers.map(({ snick, iscore }, i) => ({ rank: i + 1, name: snick, score: iscore })));
    this.myscore = reply.imyscore;
    if (this.myscore <= 0) this.isFirstGift = true;
    this.ranklab.text = reply.imyrank ? String(reply.imyrank) : getTips('norank');
    this.scorelab.text = String(this.myscore);
    this.manageAttInfo();
  }
  private showAwards(): void {
    const rows = this.times ? scoreAwardsOf(SCORE_RANK_BRIDE_PRICE, this.times.itype) : [];
    this.awards.show(rows.map((award): ScoreAwardEntry => ({ award, collect: this.collect })));
  }
  private readonly collect: ScoreAwardEntry['collect'] = (award) =>
    collect(award, () => {
      this.showAwards();
      this.manageAttInfo();
    });
  /** What the player has got from the bride; her awards change it. */
  manageAttInfo(): void {
    const lent = ownTournament()?.vattr;
    showAttributes(this.attributes, lent);
    this.lblAttributes.node.active = Boolean(lent?.length);
  }

  // Giving

  private reqSendGift(count: number): void {
    const { chosen } = this.desk;
    if (this.endTime <= getServerTime()) return showErrMsg(RET_PK_TOURNAMENT_STATE_BRIDE);
    if (!chosen) return showToast(getTips('plsselectgift'));
    if (count > getItemCount(chosen)) {
      showToast(getTips('noenoughitem'));
      return this.showSale();
    }
    reqUseItem(chosen, count, () => {
      this.sendnum = count;
      this.reqGetRankList();
      this.guide.goOn();
    });
  }
  /** A gift that is picked out of the player's own lies ready on the desk. */
  private readonly showSale = () => {
    const choose = (gift: number) => this.desk.choose(GIFTS.indexOf(gift));
    void openPanel<dowrysalepanel>(this, 'duelmarry/dowrysalepanel').then((panel) => panel?.setCallBack(this, choose));
  };

  // Leaving

  private leave(): void {
    const { myscore } = this;
    const mayGive = getServerTime() < this.endTime;
    if (mayGive && myscore !== undefined && myscore <= 0 && !this.wasAskedToStay) {
      this.wasAskedToStay = true;
      const question = {
        title: getStringValue('beautybase', this.bride, 'name'),
        okText: getTips('letmethink'),
        okOnly: true,
        noTapOutside: true,
      };
      void commpanelmanager.showOkCancelPanel(this, getTips('givemegift'), undefined, question);
    } else if (myscore && this.isFirstGift) showScene(MAIN_SCENE, { data: { autogofight: true } }, true);
    else backScene(true);
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.leave(),
    awardbtn: () => void openPanel(this, 'duelmarry/dowrygiftrewardpanel'),
    rankawardbtn: () => void openPanel<dowryrankrewardpanel>(this, 'duelmarry/dowryrankrewardpanel', this.ranking?.imyrank),
    marryshopbtn: this.showSale,
    attnodebtn: this.showSale,
    sendonebtn: () => this.reqSendGift(1),
    sendtenbtn: () => this.reqSendGift(TEN),
    toggle_rank: () => {
      this.showTab(0);
      // What got lost can be asked for again.
      if (this.times && !this.ranking) this.reqGetRankList();
    },
    toggle_award: () => this.showTab(1),
  };

  // The guide

  /** It begins and ends on the square: here a gift is chosen and given. */
  readonly guide = new innerguide(this, {
    [GUIDE.id]: [
      {},
      { at: () => this.desk.cells[0].node, run: () => this.desk.choose(0) },
      {
        // The gift comes with the lesson, perhaps a little late.
        at: () => (getItemCount(this.desk.chosen) ? this.node.find('sendonebtn') : null),
        awaits: () => this.reqSendGift(1),
      },
      { at: 'closebtn', run: () => showScene(MAIN_SCENE, { data: { indeguideid: GUIDE.id, indeguidestep: 5 } }, true) },
    ],
  });
}
