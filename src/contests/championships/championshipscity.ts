/*
 * Draws one stop on the road from an entry that championshipsscene hands over, and answers the
 * clicks on it: the way in goes back through the entry's play, the award is asked for here.
 * updateItem lays out what depends on the grade, then showTip and showAward fill in what needs a
 * season. While the legends' city waits for its opening, opens holds that time and update redraws
 * the countdown. The tip doubles as a lock, since onBtnClick refuses to play while it is visible.
 */
import type { item } from '../../common/item';
import type { playerhead } from '../../common/playerhead';
import { getChampionShipsServerCF, getCommConfInt, getTips } from '../../data/configdata';
import { getServerTime, getUin, getZoneID, mirror } from '../../data/datamanager';
import { DAY, getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { type Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { showErrMsg } from '../../net/resultcodes';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  COMMCONF_CHAMPIONSHIPS_OPEN_DAY_PK_LEGEND,
  ParamWrapper_SORP as cmd,
  RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT,
  type TChampionShipsGradeCF,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonString } from '../../shell/nodes';
import type { championshipsrankicon } from './championshipsrankicon';
import { LEGEND, MASTER, troupeOf } from './grades';

export interface CityEntry {
  /** None for the empty land behind the last city. */
  readonly config: TChampionShipsGradeCF | null;
  /** The player's own grade. */
  readonly own: number;
  /** Of its award. */
  status: number;
  /** Enters the stage of the player's grade, or looks for opponents. */
  readonly play: (grade: number) => void;
}

/** Cities stand in turn at the near and at the far side of the road. */
const SIDES = [-90, 118] as const;
/**
 * The counterpart of SIDES by index: a city at -90 has its land at 170, one at 118 has it at -150,
 * so both pairs change together.
 */
const ACROSS = [170, -150] as const;
/**
 * The raised place is for the countdown, the other for the number of players.
 */
const [TIP, RAISED_TIP] = [-153, -109];

/** What the city says of the scores that belong to it. */
function scoresOf({ igradelvl, iminscores, iupscores }: TChampionShipsGradeCF): string {
  if (igradelvl === LEGEND) return getTips('ranktop', iminscores);
  if (igradelvl === MASTER) return getTips('scoreabove', iminscores);
  return `${getTips('score')}：${iminscores}~${iupscores}`;
}

/** A city on the road of the championships: the stage of one grade, its award, and the way in for those who have come so far. */
export class championshipscity extends Component {
  mainnode!: Node;
  /** What lies across the road. */
  land!: Sprite;
  lands!: readonly Picture[];
  road!: Sprite;
  /** Up and down, and the same once travelled. */
  roads!: readonly (readonly [Picture, Picture])[];
  icon!: Sprite;
  icons!: readonly Picture[];
  lblScore!: Label;
  rankicon!: championshipsrankicon;
  challengebtn!: Button;
  unlocktip!: Node;
  lblTip!: Label;
  award!: item;
  clicknode!: Node;
  head!: playerhead;
  private entry: CityEntry | null = null;
  /** When legends may play; 0 while that is no matter here. */
  private opens = 0;
  /**
   * Server time at which the countdown was last written.
   */
  private second = 0;

  /**
   * The head is the player's own in every city, so it is made once here, and updateItem only shows
   * or hides it.
   */
  override onLoad(): void {
    this.head.createMyself();
    this.head.setPlayer(getZoneID(), getUin());
  }

  updateItem(index: number, entry: CityEntry): void {
    const { config, own } = entry;
    this.entry = entry;
    // An earlier entry may have left a countdown running; without this reset, update would go on
    // writing it into a city that doesn't wait.
    this.opens = 0;
    this.node.opacity = config ? 255 : 0;
    this.mainnode.active = config !== null;
    this.road.node.active = config !== null && config.igradelvl < LEGEND;
    if (!config) return;
    const grade = config.igradelvl;
    this.node.zIndex = index;
    this.mainnode.y = SIDES[index % 2];
    this.land.node.y = ACROSS[index % 2];
    this.land.picture = this.lands[index % this.lands.length];
    // The first index is 1 for a stretch the player has behind him: with own 5, the road at grade
    // 4 is travelled and the one at 5 isn't.
    this.road.picture = this.roads[Number(own > grade)][index % 2];
    this.icon.picture = this.icons[troupeOf(grade)];
    this.lblScore.text = scoresOf(config);
    this.rankicon.setData(grade);
    setButtonString(this.challengebtn, getTips(grade >= MASTER ? 'enter__' : 'challenge_'));
    this.challengebtn.node.active = grade === own;
    const season = getChampionShipsServerCF(getUserDb('championShipsRoleDb')?.igroupid);
    this.head.node.active = season !== null && grade === own;
    for (const node of [this.unlocktip, this.award.node, this.clicknode]) node.active = season !== null;
    if (!season) return;
    this.showTip(config, own, season.ibegintime);
    this.showAward();
  }

  // ---- whether it is open

  private showTip({ igradelvl: grade, iunlocknum }: TChampionShipsGradeCF, own: number, begins: number): void {
    const opens = begins + getCommConfInt(COMMCONF_CHAMPIONSHIPS_OPEN_DAY_PK_LEGEND) * DAY;
    const { champoonShipsGradeNums: players } = mirror;
    // waits needs a player who isn't a legend, and lacks needs the city of his own grade, so the
    // two never hold together and can share one label. With 30 players where 50 are needed, the
    // text ends in 30/50.
    const waits = grade === LEGEND && opens > getServerTime() && own !== LEGEND;
    const lacks = grade === own && iunlocknum > players;
    this.unlocktip.active = waits || lacks;
    this.unlocktip.y = waits ? RAISED_TIP : TIP;
    if (waits) {
      this.opens = opens;
      this.countDown();
    } else if (lacks) this.lblTip.text = `${getTips('numberpeopleneededunlocktip')}${players}/${iunlocknum}`;
  }
  private countDown(): void {
    // Keeping the second lets update write the text only when server time has moved on, not on
    // each frame. At the end opens falls to 0, which stops update, and the tip disappears.
    this.second = getServerTime();
    const { isend, countdown } = getCountDownTime(this.opens, true);
    this.lblTip.text = getTips('opencountdown', countdown);
    if (isend) this.opens = 0;
    this.unlocktip.active = !isend;
  }
  override update(): void {
    if (this.opens && getServerTime() !== this.second) this.countDown();
  }

  // ---- its award

  private showAward(): void {
    // Only the first award of a grade is shown. While its status is COMPLETED it glows and
    // clicknode takes the click. updateItem must have set entry before this runs.
    const { config, status } = this.entry!;
    const award = config?.vgradeaward[0];
    this.award.node.active = award !== undefined;
    if (award) this.award.setItem(award.iawardid, award.iawardnums);
    const waits = award !== undefined && status === AWARD_GET_STATUS_COMPLETED;
    this.award.showFramEffect(waits);
    this.award.showEquipEffect(waits);
    this.clicknode.active = waits;
    this.award.showSelectStatusNode(status === AWARD_GET_STATUS_OVER);
  }
  private reqGetGradeAward(entry: CityEntry): void {
    ask(cmd.CMD_CHAMPIONSHIPS_GET_GRADE_AWARD, { igradelvl: entry.config!.igradelvl }, ({ vawardlist }) => {
      showCommAwardPanel(vawardlist);
      // The status goes into the entry that was clicked, which need not be the one shown by now;
      // showAward then draws the current one. A later updateItem with the same entry finds the
      // award taken.
      entry.status = AWARD_GET_STATUS_OVER;
      this.showAward();
    });
  }

  onBtnClick(event: ClickEvent): void {
    const { entry } = this;
    if (!entry?.config) return;
    if (event.target === this.clicknode) this.reqGetGradeAward(entry);
    if (event.target !== this.challengebtn.node) return;
    // The button is active at the player's own grade alone, where the tip can only mean too few
    // players.
    if (this.unlocktip.active) showErrMsg(RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT);
    else entry.play(entry.config.igradelvl);
  }
}
