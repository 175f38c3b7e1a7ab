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
  /** Whatever was open may have brought a milestone nearer. */
  onPanelRemoveEvent(): void {
    this.panel.reloadTask();
  }
}
