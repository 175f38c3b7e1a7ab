/*
 * Shows the beauty of one general on one of three pages: none yet, her figure, or her details.
 * showPanel stores the subject and lets switchTab do the rest; switchTab reads the beauty from the
 * record, turns pages and buttons on or off and fills the page in view. The chosen tab is
 * remembered apart from the page shown, so it returns with the next general who has a beauty.
 */
import type { beautychange } from '../../beauties/beautychange';
import type { detailpanel } from '../../beauties/own/detailpanel';
import { PetSearchType } from '../../data/constants';
import { postCustomEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Node, type Toggle } from '../../engine';
import type { Taps } from '../../shell/taps';
import { latecomer } from '../scene/latecomer';
import { type DetailPage, generalIdOf, recordOf, type Subject } from './subject';

/**
 * The values are indexes into infopanel. The tabs have no entry for None, so a page's tab is found
 * at page - 1.
 */
const Page = { None: 0, Figure: 1, Detail: 2 } as const;

/** The beauty who stands by a general, or the place that waits for one. */
export class petabilityfetter extends Component implements DetailPage {
  /** The three pages: no beauty yet, her figure, her details. */
  infopanel!: Node[];
  toggles!: Toggle[];
  beautyinfotab!: Node;
  /** Chooses another beauty; only for the player's own generals. */
  addbeautybtn!: Node;
  /** Invites a beauty when the general has none; hidden for other players' generals. */
  invitebtn!: Node;
  private subject: Subject | null = null;
  private page: number = Page.Figure;
  private readonly figure = new latecomer<beautychange>('beauty/beautychange', 'beautychange', () => this.infopanel[Page.Figure]);
  private readonly detail = new latecomer<detailpanel>('beauty/detailpanel', 'detailpanel', () => this.infopanel[Page.Detail]);

  showPanel(subject: Subject): void {
    this.subject = subject;
    this.switchTab(this.page);
  }
  switchTab(page: number): void {
    const { subject } = this;
    // Tabs do nothing until showPanel has given a subject.
    if (!subject) return;
    const beauty = recordOf(subject)?.ibeautyid ?? 0;
    this.page = page;
    // Without a beauty the None page covers either choice, while this.page keeps what was chosen.
    const shown = beauty ? page : Page.None;
    for (const [i, panel] of this.infopanel.entries()) panel.active = i === shown;
    this.beautyinfotab.active = shown !== Page.None && this.detail.exists;
    this.addbeautybtn.active = shown !== Page.None && !subject.isOther;
    this.invitebtn.active = !subject.isOther;
    // Figure (1) checks toggle 0 and Detail (2) checks toggle 1; None must not be passed, as it
    // would give index -1.
    this.toggles[page - 1].checked = true;
    const { isOther, id } = subject;
    if (shown === Page.Figure)
      this.figure.with((portrait) => {
        portrait.node.active = true;
        portrait.showPanel(beauty, isOther ? generalIdOf(subject) : id);
      });
    if (shown === Page.Detail)
      this.detail.with((sheet) => {
        sheet.node.active = true;
        // For another player's general the general's own id comes first, not the beauty's, and the
        // sheet is told the search type.
        if (isOther) sheet.showPanel(id, PetSearchType.Search_Other, generalIdOf(subject));
        else sheet.showPanel(beauty, PetSearchType.Search_Self, id);
      });
  }
  readonly taps: Taps = {
    beautytab1: () => this.switchTab(Page.Figure),
    beautytab2: () => this.switchTab(Page.Detail),
    // petabilitypanel listens for this event on its node and answers by opening the chooser.
    addbeautybtn: () => postCustomEvent(this.node, null, userEvent.clickbeauty, true),
  };
}
