import { clearing } from '../../../src/art/doors';
import { blackinkbg } from '../../../src/shell/blackinkbg';
import buildInk from './blackinkbg';

/** Ink that draws back from paper, in place of the usual wash. */
export default () => {
  const node = buildInk();
  node.getComponent(blackinkbg)!.setFrames([clearing()]);
  return node;
};
