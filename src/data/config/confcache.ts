import { services } from '../../engine';
import { decode, encode, type MessageInitShape, type TConfDataCS, TConfDataCSSchema } from '../../proto';
import { CONF_DATA_FILE_NAME } from '../constants';
import { getStoragePath } from '../evnconf';

/** The server's configuration as a file, from one run to the next. */
const cacheFile = () => `${getStoragePath()}/${CONF_DATA_FILE_NAME}`;

export const writeCache = (block: MessageInitShape<typeof TConfDataCSSchema>): Promise<boolean> =>
  services.files.write(cacheFile(), encode(TConfDataCSSchema, block));

/** Null when there is none yet. */
export async function readCache(): Promise<TConfDataCS | null> {
  const bytes = await services.files.read(cacheFile());
  return bytes && decode(TConfDataCSSchema, bytes);
}
