/*
 * Builds a small confirmation dialog: a heading, two lines of text and two answers. The texts come
 * from tips, and the component is attached without any parts.
 */
import { nightpeaklinetippanel } from '../../../src/contests/nightpeak/nightpeaklinetippanel';
import { button, dialogPanel, label } from '../../../src/kit';

export default () => {
  // Both buttons spread this, so they stay level; x 100 and -100 put them on either side of the
  // middle.
  const answer = { width: 160, height: 54, size: 22, y: -96 };
  return dialogPanel(
    'nightpeaklinetippanel',
    { size: [540, 320], title: 'littletip' },
    label({ name: 'lbltitle2', type: 'heading', size: 28, tip: 'nightpeaktip4', y: 78 }),
    label({ name: 'content1', size: 22, tip: 'nightpeaktip2', y: 24, width: 470 }),
    label({ name: 'content2', size: 21, color: '#B8391C', tip: 'nightpeaktip3', y: -18, width: 470 }),
    button('cancelbtn', { ...answer, kind: 'wood', tip: 'cancel_', x: 100 }),
    button('okbtn', { ...answer, tip: 'anotherconfirm', x: -100 }),
  ).with(nightpeaklinetippanel);
};
