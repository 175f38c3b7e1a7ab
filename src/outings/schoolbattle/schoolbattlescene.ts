/*
 * Runs the debate platform: it fetches the ladder, keeps one slip chosen and sends challenges
 * against it. Each fetch ends in buildList, which picks a slip and passes it to clickCallBack;
 * that sets clickitem, from which loadInfo draws the rival and his figure. A challenge stores its
 * outcome in the user data and the mirror, so the choice of rival and the award for new places
 * also work when the scene is built again after a watched fight.
 */
import { characterfullbody } from '../../common/characterfullbody';
import { generalOf } from '../../contests/people';
import { getCommConfInt, getTips } from '../../data/configdata';
import { BuyType, FightType, GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import {
  getFightSkipCfg,
  getItemSpriteFrame,
  getSchoolBattleData,
  getServerTime,
  isManned,
  mirror,
  setFightSkipCfg,
} from '../../data/datamanager';
import { getCountDownTime, serverDayOf } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import { type Label, type Node, ScrollView, type Sprite, type Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqReadMsg } from '../../net/requestprotocol';
import {
  COMMCONF_SECT_RANK_AWARD_INTERVAL,
  ParamWrapper_SORP as cmd,
  HOT_DATA_NICK,
  ITEMID_SECTRANK,
  LINEUP_GENERAL_TEAM_SECT,
  MSG_SECT,
  PK_RET_WIN,
  SHOP_PRICETYPE_HONOR,
  type TPKReport,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { paysByHabit } from '../../shell/habit';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { battleawardpanel } from './battleawardpanel';
import { canDebate, freeDebates, hourlyPay, powerOf } from './cards';
import type { schoolbattlerankitem } from './schoolbattlerankitem';

const AWARDS = 'schoolbattle/battleawardpanel';
const HERE = 'SchoolBattleScene';
const HELP = 4;
const RECORDS = 20;
/** The server is asked a moment after something has changed. */
const SOON = 0.1;
/** How many slips fit into the view, and how far it is scrolled for the first one below, and for each further one. */
const [VISIBLE, MARGIN, PITCH] = [7, 55, 80];
const THEMES = 8;

/** The platform of the schools: a ladder of debaters at the left, the chosen one before the screen, and what one does here. */
export class schoolbattlescene extends scenebase {
  override readonly mood = 'contest';
  override isfitView = false;
  list!: scrollview;
  petposnode!: Node;
  namebgnode!: Node;
  namelab!: Label;
  powerlab!: Label;

  lblTheme!: Label;
  /** What an hour at the player's place pays. */
  lblHonor!: Label;
  lblPrestige!: Label;

  sectranknode!: Node;
  /** The price of the next debate: nothing, or a ticket. */
  nodeBattleLab!: Node;
  itembg!: Sprite;
  neednumlab!: Label;
  freetimetiplab!: Label;
  btnchallenge!: Node;
  toggleSkipFight!: Toggle;
  /** When the platform pays again. */
  timelab!: Label;

  clickitem: schoolbattlerankitem | null = null;
  myItem: schoolbattlerankitem | null = null;
  enableSkipFight = true;
  wakeguide = false;
  private shownSecond = 0;

  /**
   * The new day changes the theme, the free tries and yesterday's place. An open award panel is
   * refreshed only after the answer, as it reads the data that came with it, and the chosen rival
   * stays.
   */
  protected override readonly eachMorning = (): void => {
    this.showTheme();
    this.reqSchoolBattleList(() => panelOf<battleawardpanel>(this, AWARDS)?.loadInfo(), true);
  };

  override onLoad(): void {
    super.onLoad();
    // With no stored choice fights are skipped; a stored 0 means that they are watched.
    this.enableSkipFight = (getFightSkipCfg(GB_FIGHT_SKIP_TYPE.SCHOOL) ?? 1) === 1;
    this.toggleSkipFight.checked = this.enableSkipFight;
    this.showTheme();
    this.itembg.picture = getItemSpriteFrame(ITEMID_SECTRANK);
    this.scheduleOnce(() => this.reqSchoolBattleList(), SOON);
    // Nobody is chosen yet, so this only hides the figure and returns early; the cost therefore
    // needs its own call below.
    this.loadInfo();
    this.manageCost();
  }
  override start(): void {
    super.start();
    // Only a true passed along with the scene change starts the guide; any other way in leaves it
    // off.
    this.wakeguide = shell.SceneData.enable && sceneData<{ wakeguide?: boolean }>()?.wakeguide === true;
    if (this.wakeguide) commonprefabmanager.createClickGuide(this.btnchallenge);
  }
  override update(): void {
    const now = getServerTime();
    // This runs each frame, but the countdown is worked out anew only when the server time has
    // changed.
    if (now === this.shownSecond) return;
    this.shownSecond = now;
    const battle = getSchoolBattleData();
    const { isend, countdown } = getCountDownTime(
      (battle?.ilastgetcdawardtime ?? 0) + getCommConfInt(COMMCONF_SECT_RANK_AWARD_INTERVAL),
    );
    this.timelab.text = isend ? getTips('getlab') : countdown;
  }

  private showTheme(): void {
    // Themes are numbered from 1 and repeat: day 15 leaves 7 and shows theme 8, day 16 leaves 0
    // and shows theme 1.
    this.lblTheme.text = getTips(`debatetheme${1 + (serverDayOf(getServerTime()) % THEMES)}`);
  }

  // ---- the ladder

  /** `stays` leaves whoever is chosen, while he is there. */
  reqSchoolBattleList(onDone = () => {}, stays = false): void {
    // The player may have left before the answer comes. onDone runs last, so it finds the new list
    // in place.
    const shown = () => {
      if (!this.isValid) return;
      this.buildList(stays);
      onDone();
    };
    ask(cmd.CMD_GET_RANKPK_VIEW, {}, shown, { waiting: false });
  }
  private buildList(stays = false): void {
    // Read before clickitem is cleared below. The person is kept and not the slip, because slips
    // are filled anew and he may have moved.
    const rival = stays ? this.clickitem?.getData()?.suin : undefined;
    this.clickitem = this.myItem = null;
    const cards = getUserDb('schoolbattlelist') ?? [];
    this.list.show(cards);
    const cells = cards.map((_, i) => this.list.getItem<schoolbattlerankitem>(i, 'schoolbattlerankitem')!);
    for (const cell of cells) cell.setCallBack(this, this.clickCallBack);
    // Gives -1 when the player is not among the cards; myItem is then null.
    const own = cells.findIndex((cell) => cell.isMyself());
    const last = mirror.lastschoolbattlerankno;
    // A remembered place of 0 means none, and a place that the player now holds himself does not
    // count.
    const known = last ? cells.findIndex((cell) => cell.getRankno() === last && !cell.isMyself()) : -1;
    this.myItem = cells[own] ?? null;
    this.showPay();
    const still = rival && cells.find((cell) => cell.getData()?.suin === rival);
    // Returns before the scrolling, so the view stays where the player left it.
    if (still) return this.clickCallBack(still);
    // Whoever was met last, or the next one above the player.
    const chosen = cells[known] ?? (own < 0 ? undefined : cells[own ? own - 1 : 1]);
    // With the player at index 3 the slip at 2 is chosen; at index 0 nobody is above, so it is the
    // one at 1. If he is not listed and nobody is remembered, loadInfo clears the figure.
    if (chosen) this.clickCallBack(chosen);
    else this.loadInfo();
    // Positions count from 1 here; an unlisted player gives 0, which moves nothing.
    this.scrollTo(1 + (known < 0 ? own : known), cells.length);
  }
  private scrollTo(target: number, count: number): void {
    const view = this.list.getComponent(ScrollView)!;
    // Everything fits into the view, so there is nothing to scroll.
    if (!view.getMaxScrollOffset().y) return;
    if (target === count) view.scrollToBottom(0.05);
    else if (target >= VISIBLE) view.scrollToOffset({ y: MARGIN + PITCH * (target - VISIBLE) }, 0.05);
  }
  private showPay(): void {
    const { honor, prestige } = hourlyPay(getUserDb('myschoolbattlerank') ?? 0);
    this.lblHonor.text = `+${honor}`;
    this.lblPrestige.text = `+${prestige}`;
  }
  private clickCallBack(cell: schoolbattlerankitem): void {
    // The old slip must lose its mark before clickitem is replaced, or two would look chosen.
    this.clickitem?.showEffect(false);
    this.clickitem = cell;
    cell.showEffect(true);
    this.loadInfo();
  }

  // ---- whoever has been chosen

  loadInfo(): void {
    const card = this.clickitem?.getData();
    this.namebgnode.active = this.petposnode.active = Boolean(card);
    if (!card) return;
    this.namelab.text = card.mhotdata[HOT_DATA_NICK] ?? '';
    this.powerlab.text = `${getTips('combatforce')} ${powerOf(card)}`;
    // The figure component is added once and then reused for each further rival.
    const figure = this.petposnode.getComponent(characterfullbody) ?? this.petposnode.addComponent(characterfullbody);
    figure.setCharacterID(generalOf(card), this.petposnode);
    this.manageCost();
    this.judgeShowFirstAward();
  }
  manageCost(): void {
    const free = freeDebates();
    // Free tries and the ticket exclude each other: one free try left hides the ticket, none left
    // shows it.
    this.nodeBattleLab.active = free > 0;
    this.itembg.node.active = !free;
    this.neednumlab.text = '1';
    commonprefabmanager.createSectrankLabel(this.sectranknode, { onBought: () => this.isValid && this.manageCost() });
    this.freetimetiplab.text = getTips('lefttimetip', free);
  }
  /** Places that the player has reached for the first time in the last debate. */
  private judgeShowFirstAward(): void {
    const awards = getUserDb('pkSectFirstAwardList');
    const { beginRankId, endRankId } = mirror;
    // All four must be there: the flag is set when a challenge is answered, the awards and both
    // ends of the span come with places newly reached. Otherwise this does nothing, so loadInfo
    // can call it at each choice.
    if (!getUserDb('schoolBattleReqFinish') || !awards || !beginRankId || !endRankId) return;
    void openPanel(this, 'schoolbattle/schoolrankfirstawardpanel', awards, [beginRankId, endRankId]);
    // Cleared at once, so that choosing another slip does not open the same award again.
    setUserDb('pkSectFirstAwardList', null);
    setUserDb('schoolBattleReqFinish', null);
    mirror.beginRankId = mirror.endRankId = 0;
  }

  // ---- debates

  private challenge(): void {
    if (this.wakeguide) commonprefabmanager.removeClickGuide(this.btnchallenge);
    this.wakeguide = false;
    // Without a free try or a ticket the purchase opens and nothing is sent. Otherwise paysByHabit
    // is asked first, and the request goes out from here only if it declines.
    if (!canDebate()) this.showBuyItemPanel();
    else if (!paysByHabit('debate', freeDebates() > 0)) this.reqChallenge();
  }
  reqChallenge(): void {
    const rival = this.clickitem;
    if (!rival) return;
    // A challenge needs somebody in the line-up; with nobody there the player is sent to fill it
    // and nothing is remembered.
    if (!isManned(LINEUP_GENERAL_TEAM_SECT)) return this.showLinePanel();
    const rank = rival.getRankno();
    // Stored before the request, so that a scene rebuilt after a watched fight finds the same
    // rival.
    if (rank) mirror.lastschoolbattlerankno = rank;
    const done = ({ stpkreport }: { stpkreport?: TPKReport }) => {
      setUserDb('schoolBattleReqFinish', true);
      setUserDb('pkingPlayerHotDataMap', rival.getData()?.mhotdata);
      // False when the fight is watched; the code after showFight is then left out, and the list
      // is built when this scene loads again.
      const skip = this.enableSkipFight && { on: this, result: stpkreport?.shpkret };
      showFight({ fromscene: HERE, data: { fighttype: FightType.Pvp } }, skip);
      if (!skip || !this.isValid) return;
      const isWon = stpkreport?.shpkret === PK_RET_WIN;
      // The winner takes the rival's place, so the memory moves one up: after beating place 5 the
      // next choice is 4. Beating place 1 gives 0, which buildList reads as nobody remembered.
      if (isWon) mirror.lastschoolbattlerankno--;
      // The answer has brought those who can be challenged now; after a defeat the next tap means the same one.
      this.buildList(!isWon);
    };
    // Others have moved meanwhile.
    const onFail = () => this.isValid && this.reqSchoolBattleList();
    ask(cmd.CMD_PK_SECT, { ipkrankid: rank }, done, { onFail });
  }
  private onToggleEvent(): void {
    this.enableSkipFight = this.toggleSkipFight.checked;
    // Stored as 1 or 0, the form that onLoad compares with.
    setFightSkipCfg(GB_FIGHT_SKIP_TYPE.SCHOOL, Number(this.enableSkipFight));
  }

  // ---- ways on

  reqGetCDAward(): void {
    ask(cmd.CMD_GET_SECT_RANK_CD_AWARD, {}, ({ vawardlist }) => showAwardAction(vawardlist));
  }
  reqGetRankList(): void {
    // The panel reads the ladder from the user data, so it opens only after the answer, and only
    // if this scene is still there.
    ask(cmd.CMD_QUERY_SECT_RANK_PREFIX, {}, () => this.isValid && openPanel(this, 'schoolbattle/battlerankpanel'));
  }
  reqGetRecordMsg(): void {
    reqReadMsg(MSG_SECT, RECORDS, true, () => this.isValid && openPanel(this, 'schoolbattle/battlerecordpanel'));
  }
  showLinePanel(): void {
    const rival = this.clickitem?.getData();
    // With a rival chosen the line-up is arranged against him; without one the plain line-up panel
    // opens.
    if (rival) void commpanelmanager.lineUpAgainst(rival, this, LINEUP_GENERAL_TEAM_SECT);
    else void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_TEAM_SECT);
  }
  showBuyItemPanel(): void {
    // Tickets may arrive after the scene has gone, so the cost is redrawn only while it lives.
    const onBought = () => this.isValid && this.manageCost();
    void commpanelmanager.showCommonBuyPanel(this, BuyType.BuyItem, ITEMID_SECTRANK, { onBought });
  }

  protected override readonly taps: Taps = {
    closebtn: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    recordbtn: () => this.reqGetRecordMsg(),
    rankbtn: () => this.reqGetRankList(),
    awardbtn: () => void openPanel(this, AWARDS),
    exchangebtn: () => showScene('ShopScene', { fromscene: HERE, data: { type: SHOP_PRICETYPE_HONOR } }),
    linebtn: () => this.showLinePanel(),
    getawardbtn: () => this.reqGetCDAward(),
    challengebtn: () => this.challenge(),
    toggleSkipFight: () => this.onToggleEvent(),
  };
}
