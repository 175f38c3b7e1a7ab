import { getProfileDb, getPveCurrentLevelData } from '../data/datamanager';
import type { Node } from '../engine';
import { cityguide } from './cityguide';

/** Leads to the wall of posters, where generals are drawn. */
const DRAW_STEP = 13;
const FEW_DRAWS = 2;
/** Those who should have drawn by now. */
const LAST_CHAPTER = 5;
const FIRST_LEVEL = 3;

/** Here some ways have other buttons. */
const buttons: Readonly<Record<string, string>> = { mysterymarketbtn: 'shopbtn' };

/** The guide of the city at the harbour: there the first beauty waits for nobody, but newcomers are sent to draw. */
export class harbourguide extends cityguide {
  protected override buttonOf(name: string): Node | null {
    return super.buttonOf(buttons[name] ?? name);
  }
  /** Nothing but the way to the first fight. */
  override isNeedHideSomeUi(): boolean {
    const { chapter, level } = getPveCurrentLevelData();
    return chapter === 1 && level <= 1;
  }
  protected override beginOwn(): void {
    const { chapter, level } = getPveCurrentLevelData();
    const isYoung = chapter === 1 ? level >= FIRST_LEVEL : chapter <= LAST_CHAPTER;
    const draws = Object.values(getProfileDb()?.mlotterydb ?? {}).reduce((sum, { ilifetimes }) => sum + ilifetimes, 0);
    if (isYoung && draws < FEW_DRAWS) this.manageNewGuide(DRAW_STEP);
  }
}
