/*
 * Shows a web view in a paper panel, with the same agree and disagree buttons as the privacy text
 * panel.
 */
import { wellPicture } from '../../../src/art/kit';
import { commonwebviewpanel } from '../../../src/common/commonwebviewpanel';
import { WebView } from '../../../src/engine';
import { group, image, paperPanel } from '../../../src/kit';
import { consentButtons } from './commonprivateviewpanel';

export default () => {
  const { ok, cancel, ...labels } = consentButtons(-226);
  const infowebview = group({ name: 'infowebview', width: 760, height: 400, y: 14 }).addComponent(WebView);
  // The well is 776 by 416 around a view of 760 by 400, so a rim of 8 shows on each side. It comes
  // first among the children to lie behind the view.
  const ground = image(wellPicture(776, 416), { width: 776, height: 416, y: 14 });
  return paperPanel('commonwebviewpanel', { size: [840, 560], title: 'privacy' }, ground, infowebview, ok, cancel).with(
    commonwebviewpanel,
    { ...labels, infowebview },
  );
};
