/*
 * Runs the panel's four tabs, which share one index across `strongTabs`, `toggles` and `pages`.
 * `show` picks the team, asks for its scores and fills the first tab once they arrive; the others
 * are filled from tables when they are opened. In these, `showChoices` picks the first row at
 * once, and its callback fills the details beside the list. Without a team the first tab shows a
 * notice instead of its page.
 */
import { setPanelTitle } from '../../common/panelframe';
import { fillCommConf, getAcquireWays, getRowObject, getTips } from '../../data/configdata';
import { getGeneralDb, getOnLineList, getPetName } from '../../data/datamanager';
import type { ClickEvent, Label, Node, Toggle } from '../../engine';
import type { petactor } from '../../generals/scene/petactor';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { scrollview } from '../../shell/widgets/scrollview';
import { showChoices } from './choicelist';
import { rowsOf } from './rows';
import type { strongpage } from './strongpage';
import type { StrongRow } from './wantstrongitem1';
import type { LineupRow } from './wantstrongitem3';

/**
 * The order is that of the toggles and pages; `tip` is the key of the panel's title.
 */
export const strongTabs = [
  { name: 'toggle_strong', tip: 'iwantstrong' },
  { name: 'toggle_getres', tip: 'getresources' },
  { name: 'toggle_recommendlineup', tip: 'recommendlineup' },
  { name: 'toggle_faq', tip: 'frequentlyaskedquestion' },
] as const;
/**
 * Places of a line-up, counted from 1; their order is also the order of the heads.
 */
const PLACES = [1, 2, 3, 4, 5];

/** Where strength comes from: the team's weak points, the ways to what it takes, line-ups of others, and answers. */
export class wantstrongpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  toggles!: readonly Toggle[];
  pages!: readonly Node[];
  /** Says that there is no team. */
  empty!: Node;
  strong!: strongpage;
  resources!: listview;
  ways!: listview;
  lineups!: listview;
  lblCore!: Label;
  lblBook!: Label;
  lblBookDesc!: Label;
  /** The two most important generals of a recommended line-up. */
  cores!: readonly petactor[];
  questions!: listview;
  answers!: scrollview;
  /**
   * Instance ids, without gaps for empty places.
   */
  private team: number[] = [];

  /** Judges the team of the line-up that the player is about to use; the guards of the dark-night battlefield, when none is. */
  override show(father: PanelOwner | null, lineUp: number = LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND): void {
    super.show(father);
    // Falls back to the team of the campaign when nobody stands in the wanted line-up.
    this.team = getPetList([lineUp, LINEUP_GENERAL_TEAM_PVE]);
    this.openEmpty();
    // An empty team has nothing to ask for, and the notice stays.
    if (this.team.length) this.reqPetScore();
  }
  /** Shown until the scores have arrived, and when the player has no team. */
  private openEmpty(): void {
    // Has to come first: `open` shows the page and hides the notice, and the next lines undo both.
    this.open(0);
    this.pages[0].active = false;
    this.empty.active = !this.team.length;
    if (!this.team.length) showToast(getTips('nopetfoundtip'));
  }
  private reqPetScore(): void {
    // Scores are asked for by the id of the configuration, while the team holds instance ids.
    const vgeneralid = this.team.map((petuid) => getGeneralDb(petuid)?.iid ?? 0);
    // When the answer comes, the player may have moved to another tab; then it must not pull him
    // back to the first.
    ask(cmd.CMD_GET_GENERAL_SCORE, { vgeneralid }, () => this.toggles[0].checked && this.loadInfo(0), { waiting: false });
  }

  /**
   * Switches toggle, page and title without filling the page; `loadInfo` does that afterwards.
   */
  private open(tab: number): void {
    this.toggles[tab].checked = true;
    this.empty.active = false;
    for (const [i, page] of this.pages.entries()) page.active = i === tab;
    setPanelTitle(this.node, getTips(strongTabs[tab].tip));
  }
  /**
   * Fills the tab anew at each opening, so the choice starts again at the first row.
   */
  loadInfo(tab: number): void {
    this.open(tab);
    if (tab === 0) this.strong.show(this.father, this.team);
    if (tab === 1) showChoices(this.resources, rowsOf('getresources'), ({ item_id }) => this.showWays(Number(item_id)));
    if (tab === 2) {
      // Each row takes the panel along, as the owner of what a tap on a missing general opens.
      const rows = rowsOf('recommendlineup').map((row) => ({ ...row, panel: this }) as unknown as LineupRow);
      showChoices(this.lineups, rows, (row) => this.showLineup(row));
    }
    if (tab === 3) showChoices(this.questions, rowsOf('faq'), ({ contentid }) => this.showAnswers(contentid));
  }

  /**
   * Called for the first thing at once and then for each newly chosen one; the list starts from
   * its top again.
   */
  private showWays(itemId: number): void {
    const { father } = this;
    this.ways.show(
      getAcquireWays(itemId).map((row): StrongRow => ({ father, itype: 2, row })),
      { at: 0 },
    );
  }
  private showLineup({ core_hero, book_name, book_desc }: LineupRow): void {
    const heroes = core_hero.split('|').map(Number);
    // Names all of them, even when there are more than there are figures.
    this.lblCore.text = heroes.map(getPetName).join('、');
    for (const [i, actor] of this.cores.entries()) {
      // With a single hero the second figure is hidden, so that nobody from the line-up before
      // stays on the stage.
      actor.node.active = i < heroes.length;
      if (actor.node.active) actor.show(heroes[i]);
    }
    this.lblBook.text = book_name;
    // The spaces indent the first line of the paragraph.
    this.lblBookDesc.text = `      ${book_desc}`;
  }
  /**
   * '4|7' gives the paragraphs 4 and 7 in this order; an id without a row is left out.
   */
  private showAnswers(contentid: string): void {
    this.answers.show(
      contentid
        .split('|')
        .map((id) => getRowObject('faqcontent', id))
        .filter((row) => row !== null)
        .map((row) => ({ ...row, content: fillCommConf(row.content) })),
      { at: 0 },
    );
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Gives -1 for a button that is no tab, and then neither branch below runs.
    const tab = this.toggles.findIndex(({ node }) => node === event.target);
    // The first tab needs a team, the others don't. Without one, tapping it brings back the notice
    // and its toast.
    if (tab > 0 || (tab === 0 && this.team.length)) this.loadInfo(tab);
    else if (tab === 0) this.openEmpty();
  }
}

/** The first of the line-ups in which anybody stands. */
const getPetList = (lineUps: readonly number[]): number[] =>
  lineUps
    .map((type) => PLACES.map((place) => getOnLineList(type)?.[place]?.iid ?? 0).filter((petuid) => petuid > 0))
    .find((team) => team.length) ?? [];
