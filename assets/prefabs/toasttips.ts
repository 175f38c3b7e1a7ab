import buildToast from './toastItem';

/** The line of text, for hints. */
export default () => {
  const node = buildToast();
  node.name = 'toasttips';
  return node;
};
