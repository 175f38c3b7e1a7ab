/*
 * Opens the boss panel on entry, goes back if it doesn't open, and keeps the scenery in step with
 * the shadow's element. The panel calls followShadow on each full load; in return the scene has it
 * refresh its summaries when the panel of reached awards is removed. With wakeguide set, a guide
 * to the challenge button begins after a short pause.
 */
import { lairScenery } from '../../art/worldboss/lair';
import { innerguide } from '../../common/innerguide';
import type { Node } from '../../engine';
import type { backdrop } from '../../shell/backdrop';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import { shadowElement } from './kinds';
import type { worldbosspanel } from './worldbosspanel';

const PANEL = 'worldboss/worldbosspanel';
const FIRST_VISIT = 42;
const PAUSE = 0.4;

/** Where the giant shadow was seen last; everything else is on its panel. */
export class worldbossscene extends scenebase {
  override readonly mood = 'contest';
  behind!: backdrop;
  private element = shadowElement();

  override onLoad(): void {
    super.onLoad();
    void openPanel<worldbosspanel>(this, PANEL).then((panel) => {
      // The way back stands on it, too.
      if (!panel && this.isValid) backScene();
    });
    if (sceneData<{ wakeguide?: boolean }>()?.wakeguide) this.scheduleOnce(() => this.guide.begin(FIRST_VISIT), PAUSE);
  }
  private get panel(): worldbosspanel | null {
    const panel = panelOf<worldbosspanel>(this, PANEL);
    return panel?.isShowing() ? panel : null;
  }

  /** Another shadow may bring the light of another element. */
  followShadow(): void {
    const element = shadowElement();
    // Reloads of the same shadow come through here too and leave the scenery alone.
    if (element === this.element) return;
    this.element = element;
    this.behind.setScenery(lairScenery(element));
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'levelpassawardpanel') this.panel?.refreshAwards();
  }

  /**
   * Worked out when called, because the free and the paid button take turns; undefined while the
   * panel isn't showing.
   */
  private readonly atChallenge = (): Node | undefined =>
    this.panel ? [this.panel.btnChallenge, this.panel.btnChallenge_pay].find(({ node }) => node.active)?.node : undefined;
  /**
   * Fields are set up in order, so atChallenge has to stand above the guide, which takes its value
   * here.
   */
  readonly guide = new innerguide(
    this,
    { [FIRST_VISIT]: [{ at: this.atChallenge, run: () => this.panel?.challenge() }] },
    { pause: PAUSE },
  );
}
