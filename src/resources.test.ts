// Has the modules for itself.
import { expect, test } from 'vitest';
import { loadPrefab, prefabPaths } from './resources';

test('whoever asks for a prefab of the way in need not wait for the names of all others', async () => {
  const early = prefabPaths().length;
  await loadPrefab('prefabs/waiting');
  expect(prefabPaths()).toHaveLength(early);
  // Its folder isn't among those named at first, so `loadPrefab` has to bring in the later names
  // before it can find it.
  await loadPrefab('prefabs/equip/equipstar');
  expect(prefabPaths().length).toBeGreaterThan(early);
});
