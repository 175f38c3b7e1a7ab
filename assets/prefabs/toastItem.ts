import { noticeBand } from '../../src/art/kit';
import { RichText } from '../../src/engine';
import { add, group, image, label } from '../../src/kit';
import { toastitem } from '../../src/shell/toasts';

/** The band grows with its text; the component sets the width of the root. */
export default () => {
  const contentlab = label({ name: 'contentlab', type: 'board', size: 22 });
  const rich = group({ name: 'contentrichtext', active: false });
  const contentrichtext = rich.addComponent(RichText);
  Object.assign(contentrichtext, { size: 20, align: 'center' });
  const band = image(noticeBand(), { name: 'toastItem', width: 480, height: 52 });
  return add(band.node, contentlab, rich).with(toastitem, { contentlab, contentrichtext });
};
