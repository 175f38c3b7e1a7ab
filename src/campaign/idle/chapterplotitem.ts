/*
 * Labels a button with a level and, on a tap, opens the scene that plays its story again. setData
 * must come first, since the tap reads the chapter and level it stored. The review flag is set and
 * the battle report cleared before the scene is shown.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { checkLevelOpen, getPveLevelInfo } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { Component, type Label } from '../../engine';
import { PVE_NORMAL } from '../../proto';
import { showScene } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';
import { storyOf } from './outputs';

/** Here a story is played out with dice. */
const DICE_LEVEL = 6003;

/** A level whose story can be seen again. */
export class chapterplotitem extends Component {
  lblLevel!: Label;
  private chapter = 0;
  private level = 0;

  setData(chapter: number, level: number): void {
    Object.assign(this, { chapter, level });
    this.lblLevel.text = `${chapter}-${level}`;
  }
  onClickEvent(): void {
    this.reqFight();
  }
  private reqFight(): void {
    const { chapter, level } = this;
    const key = 1000 * chapter + level;
    // Level 1 is open to all; a later one needs an entry for the level before it, so 5-3 needs
    // 5-2. The check stands above the writes, so a refusal leaves the user data as it was.
    if (level > 1 && !getPveLevelInfo(PVE_NORMAL, chapter, level - 1)) return showToast(getTips('levelnotopen'));
    setUserDb('reviewStoryMode', true);
    // Only the story is shown, without the report of the last battle.
    setUserDb('pkReport', null);
    const [plottype] = getStringValue('pvelevel', key, 'plot_type').split('|');
    const data = {
      pass: checkLevelOpen(PVE_NORMAL, chapter, level),
      mapid: chapter,
      levelid: level,
      fighttype: FightType.Pve,
      plotid: storyOf(chapter, level),
    };
    const record = { fromscene: 'PveMainScene', type: 0, result: chapter };
    // Only this scene is given plottype, the part of plot_type before the first bar.
    if (key === DICE_LEVEL) showScene('FightPlotScene', { ...record, data: { ...data, plottype } }, true);
    else showScene('FightScene', { ...record, data }, true);
  }
}
