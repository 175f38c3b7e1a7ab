import buildSparks from './signin';

/** Sparks over the head of a general who has come as far as one can. */
export default () => {
  const node = buildSparks();
  node.name = 'avatar';
  return node;
};
