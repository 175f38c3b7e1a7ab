/*
 * Shows one talent as a row and turns touches into either a choice or a request. The list hands
 * over an entry, and refreshInfo derives the whole row from it. The slider changes only the
 * pending levels, which all rows share, so the panel rebuilds its list after each change. The plus
 * asks the server for a level straight away, and the panel then trims the choices that no longer
 * fit.
 */
import { getTips } from '../../data/configdata';
import { getServerErrorCodeMsg } from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, RET_KINGS_PEAK_NO_UPGRADE } from '../../proto';
import { CommSkipSceneByName } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { slider } from '../../shell/widgets/slider';
import type { pettalentinfopanel } from './pettalentinfopanel';
import type { pettalentpanel } from './pettalentpanel';
import {
  attributeOf,
  capOf,
  effectOf,
  freePoints,
  lackOf,
  levelOf,
  pendingOf,
  roomFor,
  setPending,
  type Talent,
  titleName,
  typeName,
} from './talentrules';

/** A talent and the panel that it stands in. */
export interface TalentEntry {
  readonly talent: Talent;
  readonly panel: pettalentpanel;
}

/** A row of the talents: its level, what it gives, a slider for the points that it shall have, and a plus for one at once. */
export class pettalentitem extends Component {
  icon!: Sprite;
  namelab!: Label;
  lvlab!: Label;
  effectlab!: Label;
  slidernode!: Node;
  slider!: slider;
  numlab!: Label;
  bar!: progressbar;
  /** What would open the talent, or raise its end. */
  btntext!: Button;
  btntextlab!: Label;
  addbtn!: Button;

  /**
   * Null until the list fills the row. The public handlers check for that, while reqUpLv relies on
   * onBtnClick having done so.
   */
  private entry: TalentEntry | null = null;

  override onLoad(): void {
    this.slider.setCallBack(this, this.onSliderEvent);
    // This listener only explains a refused plus; the raise itself runs through onBtnClick.
    this.addbtn.node.listen('touchend', this.addLv, this);
  }
  updateItem(_index: number, entry: unknown): void {
    this.entry = entry as TalentEntry;
    this.refreshInfo();
  }

  refreshInfo(): void {
    if (!this.entry) return;
    const { talent } = this.entry;
    const [level, cap, lack] = [levelOf(talent), capOf(talent), lackOf(talent)];
    this.namelab.text = talent.talent_name;
    this.icon.picture = resmanager.picture('buff', `buff${String(talent.talent_pic).padStart(2, '0')}`);
    this.lvlab.text = cap.level > 0 ? `${level}/${cap.level}` : String(level);
    this.effectlab.text = `${attributeOf(talent)} ${effectOf(talent, level)}`;
    // Full means waiting at a cap that titles govern; without title steps next is 0 and the row
    // never counts as full. With max_lvl 5 and a step "12:2", a player below title 2 is full at
    // level 5, and the button names title 2. With that title the cap is 12, equal to next, so at
    // level 12 the slider and the button are both hidden.
    const isFull = level >= cap.level && cap.next > 0;
    this.slidernode.active = !lack && !isFull;
    this.btntext.node.active = lack !== null || (isFull && cap.next > cap.level);
    this.btntextlab.text = (lack ? typeName(lack[0]) + lack[1] + getTips('point') : titleName(cap.title)) + getTips('unlock');
    this.addbtn.interactable = !lack;
    this.addbtn.inviting = level < cap.level && freePoints() > 0;
    // Room counts what the other rows have chosen, but not this row's own choice: level 2 of 9, 10
    // free points and 4 chosen elsewhere give min(7, 6) = 6.
    const [most, levels] = [roomFor(talent), pendingOf(talent)];
    this.slider.setData(most, levels);
    // Without room the bar still gets a maximum of 1, while the label shows a plain 0.
    this.bar.setMaxAndCurrent(Math.max(1, most), levels, true);
    this.numlab.text = most ? `${levels}/${most}` : '0';
  }
  onSliderEvent(levels: number): void {
    if (!this.entry) return;
    const { talent, panel } = this.entry;
    // setPending cuts the number down to the room that is left, so the stored value can be lower
    // than the one the slider reports.
    setPending(talent, levels);
    panel.onChosen();
  }

  onBtnClick({ target }: ClickEvent): void {
    if (!this.entry) return;
    if (target === this.addbtn.node) return this.reqUpLv();
    // A talent that lacks points in another type opens its details, because no title would help
    // it. The scene change below is left for talents held back by a title.
    if (target !== this.btntext.node || lackOf(this.entry.talent)) return this.showDetailInfo();
    CommSkipSceneByName(getCurrentSceneScript(), 'KingPeakScene', true);
  }
  private reqUpLv(): void {
    const { talent, panel } = this.entry!;
    // An id without a list raises this one talent by a level; the panel's save sends the same
    // command with id 0 and a list of levels.
    ask(cmd.CMD_TALENT_UP_LVL, { italentid: Number(talent.talent_id) }, () => panel.onRaised(), { waiting: false });
  }
  /** Taps on a plus that can't be used arrive, too, and are told why. */
  addLv(): void {
    if (!this.addbtn.interactable) showToast(getServerErrorCodeMsg(RET_KINGS_PEAK_NO_UPGRADE));
  }
  showDetailInfo(): void {
    const { talent, panel } = this.entry!;
    void openPanel<pettalentinfopanel>(panel, 'petmainscene/pettalentinfopanel', talent);
  }
}
