/*
 * Fills the stands with the hall of fame of one of two contests, chosen by the fromHighLadder flag
 * of show. show fills them from stored data at once and again when its request is answered; fill
 * does the shared part and hands over to fillLadder or fillPeak. Both read the records through
 * getUserDb, so whatever changes those records needs another fill to become visible. Taps are told
 * apart by button name and lead to like for the ladder or honour for the night peak.
 */
import { getCommConf, getNightPeakServersCF, getTips } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { isInServerDay } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { Button, ClickEvent, Label, Node } from '../../engine';
import { ask, type Won } from '../../net/ask';
import {
  COMMCONF_NIGHT_PEAK_WORSHIP_AWARD,
  ParamWrapper_SORP as cmd,
  HOT_DATA_CROSS_LADDER_RANK_LIKE,
  OBJ_COPPER,
  OBJ_GOLD,
  OBJ_SILVER,
} from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction, showToast } from '../../shell/toasts';
import { type famestand, idIn } from './famestand';
import { seasonOf } from './seasons';

/**
 * The number beside each button serves like twice: it is sent as iobjtype, and less one it is the
 * index of the card.
 */
const likes = [
  ['btnClickLikeFirst', OBJ_GOLD],
  ['btnClickLikeSecond', OBJ_SILVER],
  ['btnClickLikeThird', OBJ_COPPER],
] as const;

/** What a worship brings; undefined while the configuration names no award. */
function worshipAward(): number | undefined {
  // Exactly two fields count as an award, and the second is its number: '5|200' gives 200, while
  // '5' alone gives undefined.
  const fields = getCommConf(COMMCONF_NIGHT_PEAK_WORSHIP_AWARD).split('|');
  return fields.length === 2 ? Number.parseInt(fields[1], 10) : undefined;
}

/** The three best of last season. The night peak's are honoured once a day, the high ladder's are cheered one by one. */
export class nightpeakfamepanel extends panelbase {
  stands!: readonly famestand[];
  titlebg!: Node;
  firstseasontips!: Label;
  worship!: Node;
  btnWorship!: Button;
  lblAward!: Label;
  private fromHighLadder = false;
  /** What the notice says while the night peak has no last season. */
  private notice = '';

  protected override readonly eachMorning = (): void => this.fill();

  override onLoad(): void {
    super.onLoad();
    // The label's own text has to be kept before show writes the ladder's text over it, or it
    // couldn't be put back for the night peak.
    this.notice = this.firstseasontips.text;
  }
  override show(father: PanelOwner | null, fromHighLadder = false): void {
    super.show(father);
    this.fromHighLadder = fromHighLadder;
    // For the night peak the notice starts hidden; fillPeak shows it again when the season number
    // calls for it.
    this.firstseasontips.node.active = fromHighLadder;
    this.firstseasontips.text = fromHighLadder ? getTips('cliclliketips') : this.notice;
    this.fill();
    // A reply can arrive after the panel is gone, so it fills only while the panel is valid.
    const fill = () => this.isValid && this.fill();
    if (fromHighLadder) ask(cmd.CMD_CROSS_LADDER_HALL_OF_FAME, {}, fill);
    else ask(cmd.CMD_NIGHT_PEAK_HALL_OF_FAME, {}, fill);
  }

  private fill(): void {
    const { fromHighLadder, stands } = this;
    this.worship.active = !fromHighLadder;
    this.titlebg.active = fromHighLadder;
    for (const { lblCaption, btnLike } of stands) {
      lblCaption.text = getTips(fromHighLadder ? 'lastseason' : 'lastseasonaltar');
      btnLike.node.active = fromHighLadder;
    }
    if (fromHighLadder) this.fillLadder();
    else this.fillPeak();
  }

  private fillLadder(): void {
    const cards = getUserDb('highLadderHallOfFame');
    const given = getUserDb('stCrossLadderRoleDb')?.mlikeinfo ?? {};
    for (const [i, stand] of this.stands.entries()) {
      const card = cards?.[i];
      if (card) stand.showPlayer(card, false);
      else stand.showNobody(cards !== null);
      stand.lblLikes.text = String(card ? idIn(card, HOT_DATA_CROSS_LADDER_RANK_LIKE) : 0);
      stand.btnLike.node.active = card !== undefined;
      // Likes already given are keyed from 1 and stands are counted from 0, so the first stand
      // looks at given[1].
      stand.btnLike.interactable = !given[i + 1];
    }
  }

  private fillPeak(): void {
    const cards = getUserDb('nightPeakFameInfo');
    for (const [i, stand] of this.stands.entries()) {
      const card = cards?.[i];
      if (card) stand.showPlayer(card, true);
      else stand.showNobody(cards !== null);
    }
    const award = worshipAward();
    if (award === undefined) return;
    this.lblAward.text = getTips('nightpeakawardtip', award);
    const role = getUserDb('nightPeakRoleInfo');
    if (!role) return;
    const group = getNightPeakServersCF(role.igroupid);
    // In season 1 there is no earlier one to honour, so the notice appears; from season 2 on it is
    // hidden.
    if (group) this.firstseasontips.node.active = seasonOf(group, getServerTime()) <= 1;
    // Worship is open once per server day: a last time within today locks the button and changes
    // its text.
    const isDone = isInServerDay(role.imblasttime);
    setButtonString(this.btnWorship, getTips(isDone ? 'haveworshipped' : 'worship'));
    this.btnWorship.interactable = !isDone;
  }

  private honour(): void {
    const done = () => {
      const award = worshipAward();
      showToast(award === undefined ? getTips('worshipsuccess') : getTips('nightpeakawardtip', award));
      // Runs fillPeak again, which works out the button anew from the stored role.
      this.fill();
    };
    ask(cmd.CMD_NIGHT_PEAK_WORSHIP, {}, done, { waiting: false });
  }
  private like(iobjtype: number): void {
    // Turns the number back into an index: 1 reads the card at 0, the one on the first stand.
    const card = getUserDb('highLadderHallOfFame')?.[iobjtype - 1];
    const liked = { ilikezoneid: card?.izoneid ?? 1, slikeuin: card?.suin ?? '', iobjtype };
    const done = ({ vawardlist }: Won) => {
      showAwardAction(vawardlist);
      this.fill();
    };
    ask(cmd.CMD_CROSS_LADDER_LIKE, liked, done, { waiting: false });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    // The empty array stands in when no like button has this name, leaving place undefined, so the
    // tap falls through to the checks below.
    const [, place] = likes.find(([button]) => button === name) ?? [];
    if (place) return this.like(place);
    if (name === 'btnWorship') this.honour();
    if (name === 'closebtn') this.hide(true);
  }
}
