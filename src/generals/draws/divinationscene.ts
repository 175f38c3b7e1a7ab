import { scenebase } from '../../shell/scenebase';
import type { divinationpanel } from './divinationpanel';

/** The house of divination. */
export class divinationscene extends scenebase {
  override readonly mood = 'wonder';
  panel!: divinationpanel;

  override isfitView = false;

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
  }
  override update(dt: number): void {
    this.updateToastAward(dt);
  }
  /** Reads the milestones again, since the closed panel may have changed them. */
  onPanelRemoveEvent(): void {
    this.panel.reloadTask();
  }
}
