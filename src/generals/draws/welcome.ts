import { isGeneralID } from '../../data/datamanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { drawgeneral1 } from './drawgeneral1';

/** What follows a gift that has somebody in it: he presents himself as those from the posters do. */
export function welcome(gift: readonly { readonly id: number }[]): (() => Promise<void>) | undefined {
  const newcomer = gift.find(({ id }) => isGeneralID(id));
  if (!newcomer) return undefined;
  return async () => {
    const panel = await openPanel<drawgeneral1>(getCurrentSceneScript(), 'wantedscene/drawgeneral1');
    panel?.setGeneralId(newcomer.id);
    panel?.playDrawGeneralEffect();
  };
}
