import { services } from '../engine';

/** One file of a release. */
export interface ManifestAsset {
  readonly path: string;
  readonly md5: string;
}
/** What a release consists of, and where the next one is found. */
interface Manifest {
  readonly version: string;
  /** Folder of the files, and address of the newest manifest; both over https. */
  readonly packageUrl: string;
  readonly remoteManifestUrl: string;
  readonly searchPaths: readonly string[];
  readonly assets: Readonly<Record<string, { readonly md5: string }>>;
}

export type UpdateEventCode =
  | 'noLocalManifest'
  | 'downloadManifestFailed'
  | 'parseManifestFailed'
  | 'newVersionFound'
  | 'alreadyUpToDate'
  | 'progress'
  | 'assetFailed'
  | 'updateFailed'
  | 'updateFinished';

export interface UpdateEvent {
  readonly code: UpdateEventCode;
  readonly assetId?: string;
  readonly message?: string;
  readonly downloadedFiles?: number;
  readonly totalFiles?: number;
}

type Verify = (path: string, asset: ManifestAsset) => Promise<boolean>;

/** Below 0 when the second version is the newer one. */
type CompareVersions = (local: string, remote: string) => number;

const NAME = 'project.manifest';
const TIMEOUT_MS = 30_000;
const text = new TextDecoder();

/** Fetches bytes; only over https, so that nobody on the way can slip in files of his own. */
export const transport = {
  async get(url: string): Promise<Uint8Array> {
    const reply = await fetch(url, { signal: AbortSignal.timeout(TIMEOUT_MS), cache: 'no-store' });
    if (!reply.ok) throw new Error(`${url}: status ${reply.status}`);
    return new Uint8Array(await reply.arrayBuffer());
  },
};

function download(url: string): Promise<Uint8Array> {
  if (!url.startsWith('https://')) return Promise.reject(new Error(`${url} is not served over https`));
  return transport.get(url);
}

const isSafePath = (path: string): boolean => !/^[/\\]|^[a-z]+:|\\/i.test(path) && !path.split('/').includes('..');

/** Reads a manifest; one that would write outside its folder is none. */
function parseManifest(bytes: Uint8Array): Manifest {
  const {
    version,
    packageUrl,
    remoteManifestUrl,
    searchPaths = [],
    assets,
  } = JSON.parse(text.decode(bytes)) as Partial<Manifest>;
  if (!version || !packageUrl || !remoteManifestUrl || !assets) throw new Error('the manifest is not complete');
  if (!Object.keys(assets).every(isSafePath)) throw new Error('the manifest names files outside its folder');
  return { version, packageUrl, remoteManifestUrl, searchPaths, assets };
}

/** Compares the installed release with the newest and fetches what has changed into the storage folder. */
export class AssetsManager {
  private local: Manifest | null = null;
  private remote: Manifest | null = null;
  /** Files that differ from the installed release, and those of them still to be fetched. */
  private changed: string[] = [];
  private missing: string[] = [];
  private done = 0;
  private total = 0;
  private verify: Verify = async () => true;
  private onEvent: ((event: UpdateEvent) => void) | null = null;
  private concurrent = 32;

  constructor(
    private readonly storagePath: string,
    private readonly compare: CompareVersions,
  ) {}

  setVerifyCallback(verify: Verify): void {
    this.verify = verify;
  }
  /** Null ends the reports. */
  setEventCallback(callback: ((event: UpdateEvent) => void) | null): void {
    this.onEvent = callback;
  }
  setMaxConcurrentTask(count: number): void {
    this.concurrent = count;
  }
  getLocalManifest(): Manifest | null {
    return this.local;
  }
  /** Folders in which the fetched files lie. */
  getSearchPaths(): string[] {
    return [this.storagePath, ...(this.local?.searchPaths ?? []).map((path) => this.place(path))];
  }

  /** Takes the shipped manifest, or the one of an earlier update when that is newer. */
  async loadLocalManifest(shipped: string): Promise<void> {
    const manifests = await Promise.all([shipped, this.place(NAME)].map((path) => this.readManifest(path)));
    const [own, updated] = manifests;
    this.local = own && updated ? (this.compare(own.version, updated.version) < 0 ? updated : own) : own;
  }
  private async readManifest(path: string): Promise<Manifest | null> {
    const bytes = await services.files.read(path);
    try {
      return bytes && parseManifest(bytes);
    } catch {
      return null;
    }
  }
  private place(path: string): string {
    return `${this.storagePath}/${path}`;
  }
  /** Where fetched files wait until all are there, so that a broken update never mixes two releases. */
  private waiting(path: string): string {
    return this.place(`.next/${path}`);
  }
  private tell(code: UpdateEventCode, more: Partial<UpdateEvent> = {}): void {
    this.onEvent?.({ code, ...more });
  }

  async checkUpdate(): Promise<void> {
    const remote = await this.fetchManifest();
    if (!remote || !this.local) return;
    this.remote = remote;
    this.tell(this.compare(this.local.version, remote.version) < 0 ? 'newVersionFound' : 'alreadyUpToDate');
  }
  private async fetchManifest(): Promise<Manifest | null> {
    if (!this.local) {
      this.tell('noLocalManifest');
      return null;
    }
    let bytes: Uint8Array;
    try {
      bytes = await download(this.local.remoteManifestUrl);
    } catch (error) {
      this.tell('downloadManifestFailed', { message: String(error) });
      return null;
    }
    try {
      return parseManifest(bytes);
    } catch (error) {
      this.tell('parseManifestFailed', { message: String(error) });
      return null;
    }
  }

  async update(): Promise<void> {
    const remote = this.remote ?? (await this.fetchManifest());
    if (!remote || !this.local) return;
    this.remote = remote;
    const old = this.local.assets;
    this.changed = Object.keys(remote.assets).filter((path) => old[path]?.md5 !== remote.assets[path].md5);
    this.missing = this.changed;
    this.total = this.missing.length;
    this.done = 0;
    await this.downloadFailedAssets();
  }

  /** Fetches what is still missing. */
  async downloadFailedAssets(): Promise<void> {
    const { remote } = this;
    if (!remote) return;
    const queue = this.missing.slice();
    const failed: string[] = [];
    const work = async () => {
      for (let path = queue.shift(); path !== undefined; path = queue.shift()) {
        if (await this.fetchAsset(remote, path)) this.done++;
        else failed.push(path);
        this.tell('progress', { downloadedFiles: this.done, totalFiles: this.total });
      }
    };
    await Promise.all(Array.from({ length: Math.min(this.concurrent, queue.length) }, work));
    this.missing = failed;
    if (failed.length) return this.tell('updateFailed', { message: `${failed.length} files failed` });
    if (!(await this.install())) return this.tell('updateFailed', { message: 'the files could not be stored' });
    await services.files.write(this.place(NAME), new TextEncoder().encode(JSON.stringify(remote)));
    this.local = remote;
    this.tell('updateFinished');
  }
  private async install(): Promise<boolean> {
    for (const path of this.changed) {
      const bytes = await services.files.read(this.waiting(path));
      if (!bytes || !(await services.files.write(this.place(path), bytes))) return false;
    }
    for (const path of this.changed) await services.files.remove(this.waiting(path));
    return true;
  }
  private async fetchAsset(remote: Manifest, path: string): Promise<boolean> {
    const place = this.waiting(path);
    try {
      const bytes = await download(`${remote.packageUrl.replace(/\/$/, '')}/${path}`);
      if (!(await services.files.write(place, bytes))) throw new Error(`${place} could not be written`);
      if (await this.verify(place, { path, md5: remote.assets[path].md5 })) return true;
      await services.files.remove(place);
    } catch (error) {
      this.tell('assetFailed', { assetId: path, message: String(error) });
      return false;
    }
    this.tell('assetFailed', { assetId: path, message: 'damaged' });
    return false;
  }
}
