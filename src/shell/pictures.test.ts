/*
 * Checks that picture names lead to the expected kind of picture with a stable key, and that the
 * start's atlases and skeletons yield something usable.
 */
import { expect, test } from 'vitest';
import { atlasAt, figureNamed, pictureNamed } from './pictures';
import { atlasTable, bootSkeletons } from './resourcetables';

test.each([
  ['role_head_20003', 'puppet'],
  ['beauty_05', 'puppet'],
  ['item_20007', 'puppet'],
  ['chapterbg3', 'scenery'],
  ['eventbg12', 'scenery'],
  ['item_9', 'emblem'],
  ['nobody knows this name', 'emblem'],
])('%s is a picture of its kind, the same every time', (name, kind) => {
  const picture = pictureNamed(name);
  expect(picture.key).toMatch(new RegExp(`^${kind}`));
  expect(picture.paint).toBeTypeOf('function');
  expect(pictureNamed(name).key).toBe(picture.key);
});

test('every atlas and skeleton of the start answers', () => {
  for (const path of Object.values(atlasTable).flat()) expect(atlasAt(path).getSpriteFrame('1').width, path).toBeGreaterThan(0);
  for (const name of bootSkeletons) expect(figureNamed(name).animations, name).toHaveProperty('idle');
});
