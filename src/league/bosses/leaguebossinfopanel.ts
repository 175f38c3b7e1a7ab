/*
 * Drives the panel of one guardian in two modes: with isOpen false it offers the levels and can
 * wake him, with isOpen true it shows his life, his fighters and the tries. show() sets type, mode
 * and level and draws the guardian at once, while the rest waits for the hot data, whose answer
 * calls refresh(). Choosing a level or waking him changes level or isOpen and calls refresh()
 * again. Life, fighters and tries are read anew from the user data on each draw, so the panel
 * itself keeps just the choice and the skills.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import { characterfullbody } from '../../common/characterfullbody';
import { setPanelTitle } from '../../common/panelframe';
import { caculateTotalPrice } from '../../common/tieredprices';
import { getBuyTournamentTimesCF, getCommConfInt, getMonsterCF, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getIdentityInLeague, getLeagueSelfDataDB, isManned } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, ClickEvent, Label, Node, Picture, ProgressBar, Sprite } from '../../engine';
import { ask, whenOvertaken } from '../../net/ask';
import { reqGetHotData } from '../../net/requestprotocol';
import {
  COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES,
  ParamWrapper_SORP as cmd,
  LEAGUE_FATWA_NO_SKIP_PK,
  LEAGUE_INSTANCE_BIG,
  LEAGUE_INSTANCE_BUY_TIMES,
  LEAGUE_NORMAL_PLAYER,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { zoneIDuin } from '../../shell/gamerules';
import { paysByHabit } from '../../shell/habit';
import { showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { scrollview } from '../../shell/widgets/scrollview';
import { awardRowsOf, fightersOf, giftItems, guardianOf, guardiansOf, instanceOf, isBeaten, levelsOf } from './guardians';
import type { leaguebossawardranklistpanel } from './leaguebossawardranklistpanel';
import type { leaguebossskill } from './leaguebossskill';
import type { BossSkill } from './leaguebossskillitem';
import type { leaguebossskilllistpanel } from './leaguebossskilllistpanel';
import { leaguelevelitem } from './leaguelevelitem';

/** Woken today; otherwise the panel offers the levels. */
const OPENED = 2;
const HELP = 32;
const ALIVE = '#FFFFFF';
const FALLEN = '#B9B9B9';

/** A guardian of burnt-out lamps: what is left of his life, who has fought him, and the player's own tries. */
export class leaguebossinfopanel extends panelbase {
  figure!: Node;
  /** The hill of lamps by the light of water, fire and wood, and what flies over it. */
  ground!: Sprite;
  grounds!: readonly Picture[];
  airs!: readonly Node[];
  element!: Sprite;
  /** Heading above the awards. */
  lblAwards!: Label;
  lblLevel!: Label;
  lblHp!: Label;
  bar!: ProgressBar;
  fighters!: listview;
  nobody!: Node;
  awards!: scrollview;
  fallen!: Node;
  challengebtn!: Button;
  buybtn!: Button;
  skillicons!: readonly leaguebossskill[];
  opennode!: Node;
  fightnode!: Node;
  levels!: listview;
  selectbtn!: Node;
  private type = 0;
  /**
   * False while the levels are on offer. It decides where bossId() and shownLevel look: in the
   * league's record when true, in the tables for the chosen level when false.
   */
  private isOpen = true;
  /**
   * Begins at the highest level that may be woken and follows the taps in the list. Once he is
   * awake, the level on show comes from woken instead.
   */
  private level = 1;
  /**
   * Filled by showBoss() and handed to the list of skills when an icon is tapped.
   */
  private skills: BossSkill[] = [];

  protected override readonly eachMorning = (): void => this.showTries();

  /**
   * A state of 2 means that he is awake already, 1 that he is still to be woken. A caller that
   * leaves it out gets the view of the fight.
   */
  override show(father: PanelOwner | null, type: number, state = OPENED): void {
    super.show(father, true, true);
    // highest() takes the type as an argument because this.type still holds the old value while
    // this object is being built.
    Object.assign(this, { type, isOpen: state === OPENED, level: this.highest(type) });
    this.selectbtn.active = type === LEAGUE_INSTANCE_BIG;
    // Both halves stay hidden until refresh() runs, since the rows of fighters take their names
    // from the hot data asked for below.
    this.opennode.active = this.fightnode.active = false;
    this.showBoss();
    this.showLevel();
    // Whoever has left since still has a name.
    const fighters = fightersOf(type).map(([, fighter]) => fighter);
    const people = [...(getUserDb('leagueDataDB')?.vplayers ?? []), ...fighters];
    // A member who has also fought appears twice in people; the set asks for each key once.
    const keys = new Set(people.map(({ izoneid, suin }) => zoneIDuin(izoneid, suin)!));
    // The answer can come after the panel is gone, and refresh() would then touch destroyed nodes.
    reqGetHotData([...keys], () => this.isValid && this.refresh());
  }

  /** The next level that the league may wake. */
  private highest(type: number): number {
    // With 10 levels and 3 passed this gives 4; with all 10 passed, 11 is cut to 10. Without a
    // record nothing counts as passed, so it gives 1.
    return Math.min(levelsOf(type).length, 1 + Object.keys(instanceOf(type)?.mpasslvl ?? {}).length);
  }
  /** The level that was woken, which may be one that the league has passed before. Nobody chooses that of the great one. */
  private get woken(): number {
    // A missing or zero isellvl means that no level is on record, so the next one is taken. For
    // the great one the record is also passed over while he has life left. Once he has fallen it
    // counts again, because highest() moves on with the number of passed levels and could name the
    // level after his.
    const { isellvl = 0, icurhp = 0 } = instanceOf(this.type) ?? {};
    const isNext = !isellvl || (this.type === LEAGUE_INSTANCE_BIG && icurhp > 0);
    return isNext ? this.highest(this.type) : isellvl;
  }
  private get shownLevel(): number {
    return this.isOpen ? this.woken : this.level;
  }
  private bossId(): number {
    // The last entry stands for the whole group, just as guardianOf() takes the last id of a team
    // in the tables. Without a record or an entry the id is 0.
    if (this.isOpen) return instanceOf(this.type)?.vstbossinfo.at(-1)?.ibossid ?? 0;
    return guardianOf(this.type, this.level);
  }
  private showLevels(): void {
    const highest = this.highest(this.type);
    const levels = levelsOf(this.type).map(({ lvl }) => Number(lvl));
    // reverse() works in place, but on the new array that map() has made, so the table keeps its
    // order. With highest at 4, level 4 is open and level 5 is locked.
    const rows = levels.reverse().map((level) => ({ level, isOpen: level <= highest, isChosen: level === this.level }));
    // The lowest levels are at the end of the list, so it opens scrolled down.
    this.levels.show(rows, { at: rows.length - 1 });
  }
  private open(): void {
    // Taken before the question is put, so that the request carries the type and level the
    // question names, whatever is tapped in the meantime.
    const { type, level } = this;
    if (getIdentityInLeague() === LEAGUE_NORMAL_PLAYER) return showToast(getTips('leaguememberopentip'));
    const show = () => {
      this.isOpen = true;
      this.refresh();
    };
    // The same show serves the normal answer and whenOvertaken, so both lead from the levels to
    // the fight.
    const wake = () => ask(cmd.CMD_LEAGUE_INSTANCE_OPEN, { iinstancetype: type, iinstancelv: level }, show, whenOvertaken(show));
    const question = getTips('openleagueinstancetip', level, getTips(`leagueinstancetype${type}`));
    void commpanelmanager.showOkCancelPanel(this.father, question, wake);
  }

  private showBoss(): void {
    const row = getMonsterCF(this.bossId());
    // Without a row the title, figure and skills stay as they were.
    if (!row) return;
    setPanelTitle(this.node, row.name);
    this.figure.getComponent(characterfullbody)!.setCharacterID(Number(row.general_id), this.figure);
    const element = Number(row.attr_category);
    // The element is held between 1 and 3 to fit the three grounds: 0 gives grounds[0] and 5 gives
    // grounds[2]. The element's own picture below takes the number as it is.
    this.ground.picture = this.grounds[Math.min(3, Math.max(1, element)) - 1];
    this.element.picture = resmanager.elementPicture(element);
    // This goes by the type of the lamp, not by the monster's element: type 2 shows airs[1] and
    // hides the others.
    for (const [i, air] of this.airs.entries()) air.active = i + 1 === this.type;
    this.lblAwards.text = getTips(this.isOpen ? 'killsuccess' : 'maybeacquire');
    // Entries are "id:level", and a missing level counts as 1: "12:3|15" gives skill 12 at level 3
    // and skill 15 at level 1.
    this.skills = row.skill.split('|').map((entry) => {
      const [id = 0, level = 1] = entry.split(':').map(Number);
      return { id, level };
    });
    // Icons beyond the last skill get undefined and hide themselves. Skills beyond the last icon
    // can still be read in the list.
    for (const [i, icon] of this.skillicons.entries()) icon.show(this.skills[i]);
  }
  /** His level, what is won there, and whether he still stands. */
  private showLevel(): void {
    const { shownLevel } = this;
    this.lblLevel.text = getTips('leveltipsanother', shownLevel);
    // What is there for the first place; how much of it depends on the place.
    const things = giftItems(Number(awardRowsOf(this.type, shownLevel)[0]?.gift_id));
    this.awards.show(things.map(({ iawardid }) => ({ iawardid, iawardnums: 0 })));
    // The comparison with 0 is strict because without a record icurhp is undefined, and that must
    // not count as fallen.
    const isFallen = this.isOpen && instanceOf(this.type)?.icurhp === 0;
    this.fallen.active = isFallen;
    const body = this.figure.getComponent(characterfullbody)!.fullBody;
    // This tints the body of the figure that showBoss() sets, which is why both callers run
    // showBoss() first.
    if (body) body.node.color = isFallen ? FALLEN : ALIVE;
  }
  private refresh(): void {
    this.showBoss();
    this.showLevel();
    const instance = instanceOf(this.type);
    this.opennode.active = !this.isOpen;
    // Awake but without a record, neither half is shown, and the method ends below before it reads
    // the life.
    this.fightnode.active = this.isOpen && instance !== undefined;
    if (!this.isOpen) return this.showLevels();
    if (!instance) return;
    const { icurhp, ifullhp } = instance;
    const fighters = fightersOf(this.type).map(([, fighter]) => fighter);
    this.fighters.show(fighters);
    this.nobody.active = !fighters.length;
    // A full life of 0 would divide by zero, so the bar is empty then. 250 of 1000 gives 0.25 and
    // "25%"; 3 of 1000 rounds to "0%" although he still stands.
    this.bar.progress = ifullhp ? icurhp / ifullhp : 0;
    this.lblHp.text = `${Math.round(this.bar.progress * 100)}%`;
    this.showTries();
  }
  private get mine() {
    return getLeagueSelfDataDB()?.mleagueinstanceamyinfo[this.type];
  }
  private get left(): number {
    // A player without an entry has the full number from the configuration. A stored 0 stays 0,
    // since ?? replaces null and undefined alone.
    return this.mine?.ipktimes ?? getCommConfInt(COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES);
  }
  private showTries(): void {
    const { left } = this;
    const bought = this.mine?.ibuytimes ?? 0;
    const prices = getBuyTournamentTimesCF(LEAGUE_INSTANCE_BUY_TIMES);
    const stands = !isBeaten(this.type);
    // A try is for sale while he stands, none is left and the price list has a further step. With
    // 5 prices and 5 bought, the challenge button comes back instead, but greyed out.
    const sells = stands && left <= 0 && bought < (prices?.length ?? 0);
    this.challengebtn.node.active = !sells;
    this.challengebtn.interactable = stands && left > 0;
    this.buybtn.node.active = sells;
    setButtonString(this.buybtn, `${getTips('challenge_')} ${caculateTotalPrice(prices, bought, 1)}`);
  }

  private openAwards(): void {
    void openPanel<leaguebossawardranklistpanel>(this.father, 'league/leaguebossawardranklistpanel', this.type, this.shownLevel);
  }
  private lineUp(): void {
    // The level matters just while he sleeps; once he is awake, guardiansOf() gives those who
    // still stand.
    const foe = monsterFoes(guardiansOf(this.type, this.level));
    void commpanelmanager.lineUpAgainst(foe, this.father, LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE);
  }
  /**
   * Both the challenge button and the buying button end here. An empty team leads to the line-up
   * first, and a true from paysByHabit() stops before the request is sent.
   */
  private fight(): void {
    if (!isManned(LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE)) return this.lineUp();
    if (paysByHabit('guardian', this.left > 0)) return;
    const { type } = this;
    const data = { fighttype: FightType.PveLeagueInstance };
    ask(
      cmd.CMD_LEAGUE_INSTANCE_PK,
      { iinstancetype: type, ipknums: 1, ipktype: LEAGUE_FATWA_NO_SKIP_PK },
      () => showScene('FightScene', { fromscene: 'LeagueMainScene', type, data }, true),
      whenOvertaken(() => this.refresh()),
    );
  }

  protected override readonly taps: Taps = {
    openchallengebtn: () => this.open(),
    selectbtn: () => {
      void openPanel(this.father, 'league/leaguebossselectpanel');
      this.hide();
    },
    challengebtn: () => this.fight(),
    buybtn: () => this.fight(),
    linebtn: () => this.lineUp(),
    questionbtn: () => void commpanelmanager.showHelpPanel(this.father, HELP),
    leaguebossskill: () => void openPanel<leaguebossskilllistpanel>(this.father, 'league/leaguebossskilllistpanel', this.skills),
    awardbtn: () => this.openAwards(),
    btnclose: () => this.hide(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Other buttons carry no leaguelevelitem, and a locked level carries 0, so both end here and
    // the choice stays.
    const level = event.target.getComponent(leaguelevelitem)?.level;
    if (!level) return;
    this.level = level;
    this.refresh();
  }
}
