import type { innerguide } from '../../common/innerguide';
import type { Node } from '../../engine';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import type { worldbosspanel } from './worldbosspanel';

const PANEL = 'worldboss/worldbosspanel';
const FIRST_VISIT = 42;
const PAUSE = 0.4;

/** Where the giant shadow was seen last; everything else is on its panel. */
export class worldbossscene extends scenebase {
  override readonly mood = 'contest';
  guide!: innerguide;

  override onLoad(): void {
    super.onLoad();
    this.guide.owner = this;
    this.guide.pause = PAUSE;
    void openPanel<worldbosspanel>(this, PANEL);
    if (sceneData<{ wakeguide?: boolean }>()?.wakeguide) this.scheduleOnce(() => this.guide.begin(FIRST_VISIT), PAUSE);
  }
  private get panel(): worldbosspanel | null {
    const panel = panelOf<worldbosspanel>(this, PANEL);
    return panel?.isShowing() ? panel : null;
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'levelpassawardpanel') this.panel?.refreshAwards();
    if (name === 'newguide') {
      this.guide.followed();
      // The finger has led to the challenge.
      if (!this.guide.next()) this.panel?.challenge();
    }
  }
  /** Both steps of the guide speak of the challenge. */
  insideTarget(): Node | null {
    const { panel } = this;
    return (panel && [panel.btnChallenge, panel.btnChallenge_pay].map(({ node }) => node).find(({ active }) => active)!) || null;
  }
}
