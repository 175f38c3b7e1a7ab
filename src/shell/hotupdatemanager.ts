/*
 * Checks at the start of an installed game for a newer release, downloads what has changed and
 * restarts with it. `initManager` opens an `AssetsManager`, whose events go first to `checkCb`
 * and, once a newer version is found, to `updateCb`. Each outcome is posted as a message that
 * tells the logo scene to wait or to go on. A check without an answer is ended by a time limit,
 * and a failed download is tried once more. The folders of a finished update are put before the
 * others in `searchPaths` and stored for the next start.
 */
import { getTips } from '../data/configdata';
import { getStoragePath } from '../data/evnconf';
import { entriesOf } from '../data/localrecords';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { reporter, services, track } from '../engine';
import type { AssetsManager, ManifestAsset, UpdateEvent, UpdateEventCode } from './assetsmanager';
import { audiomanager } from './music';
import { getPersistRootComponent } from './shell';

/** What the logo scene hears: keep waiting, or go on with what is installed. */
export interface HotUpdateMessage {
  /**
   * True while the player has to wait, false when the game goes on with what is installed.
   */
  readonly isUpdate: boolean;
  readonly tips: string;
  /** 0 to 1. */
  readonly percent?: number;
}

/**
 * Counted from the request for the newest list; the download that follows has no such limit.
 */
const CHECK_SECONDS = 20;
const SEARCH_PATHS = 'HotUpdateSearchPaths';
/** Stands for the writable folder, which some systems move with every installation. */
const BASE_DIR = '__BASE_DIR__';
const movesFolder = () => services.device.os !== 'Android';

/** Folders in which the game looks for its files, the first first. */
export const searchPaths = {
  paths: [] as readonly string[],
  // With the root `/data/7/`, the folder `/data/7/sorp` is stored as `__BASE_DIR__sorp`. On
  // Android the paths are stored as they are.
  store(): void {
    const list = JSON.stringify(this.paths);
    services.storage.set(SEARCH_PATHS, movesFolder() ? list.replaceAll(services.files.root, BASE_DIR) : list);
  },
  /** At the start of the program: the folders of the last update. */
  restore(): void {
    const list = services.storage.get(SEARCH_PATHS);
    if (!list) return;
    try {
      // Text that can't be parsed is reported, and the paths stay as they were.
      this.paths = entriesOf(JSON.parse(movesFolder() ? list.replaceAll(BASE_DIR, services.files.root) : list));
    } catch (error) {
      reporter.error('stored search paths:', error);
    }
  },
};

/** Codes that end the check, with what the player reads. */
const checked: Partial<Record<UpdateEventCode, string>> = {
  noLocalManifest: 'nolocalmanifest',
  downloadManifestFailed: 'noremotemanifest',
  parseManifestFailed: 'noremotemanifest',
  alreadyUpToDate: 'alreadylatestversion',
  newVersionFound: 'newversionfound',
};

/** Brings an installed game up to date before it starts. Whatever goes wrong, the player gets on with what he has. */
class HotUpdateManager {
  /** The logo scene still waits. */
  isactive = false;
  /**
   * Second tries since `initManager`; `retry` lets it come no further than 1.
   */
  retrytimes = 0;
  manifestasset = '';
  storagepath = '';
  assetsManager: AssetsManager | null = null;
  /**
   * The check has had its answer, so the time limit has nothing left to do.
   */
  checkfinished = false;
  /**
   * A check or a download is under way; neither begins while it is set.
   */
  private _updating = false;
  /**
   * Set by a failed download and used up by the try that follows.
   */
  private _canRetry = false;

  initManager(manifestAsset: string): void {
    this.isactive = true;
    this.retrytimes = 0;
    this.checkfinished = this._updating = this._canRetry = false;
    this.manifestasset = manifestAsset;
    this.storagepath = getStoragePath();
    // A page is always the newest release.
    if (!services.device.native) return this.dispatchMsg(false, getTips('alreadylatestversion'));
    this.dispatchMsg(true, getTips('doingversioncheck'));
    // Also catches a module that can't be loaded, so that the logo scene isn't left waiting.
    const skip = (error: unknown) => {
      reporter.error('update:', error);
      this.dispatchMsg(false, getTips('nolocalmanifest'));
    };
    void track(this.openManager().catch(skip));
  }

  private async openManager(): Promise<void> {
    const { AssetsManager } = await import('./assetsmanager');
    // The logo scene may have gone while the module was loading.
    if (!this.isactive) return;
    this.assetsManager = new AssetsManager(this.storagepath, this.versionCompareHandle);
    this.assetsManager.setVerifyCallback(this.verify);
    if (services.device.os === 'Android') this.assetsManager.setMaxConcurrentTask(2);
    await this.checkUpdate();
  }

  /** Below 0 when `b` is newer. */
  readonly versionCompareHandle = (a: string, b: string): number => {
    const [own, other] = [a, b].map((version) => version.split('.').map((part) => Number.parseInt(part, 10) || 0));
    // The first part that differs decides: 1.0.9 against 1.0.10 gives 9 - 10 = -1.
    for (const [i, part] of own.entries()) if (part !== (other[i] ?? 0)) return part - (other[i] ?? 0);
    return other.length > own.length ? -1 : 0;
  };

  /**
   * Compares the digest of the file as it lies on the disk with the one in the manifest; a file
   * that isn't there fails too.
   */
  private readonly verify = async (path: string, asset: ManifestAsset): Promise<boolean> => {
    const bytes = await services.files.read(path);
    if (!bytes) {
      reporter.error(`setVerifyCallback ,file doesn't exist`, path);
      return false;
    }
    const { md5 } = await import('./md5');
    const digest = md5(bytes);
    if (digest !== asset.md5) reporter.error('md5 check fail', `${path} ${asset.md5} ${digest}`);
    return digest === asset.md5;
  };

  /**
   * Both the check and the download call this; the manifest is read only if it isn't there yet.
   */
  async loadCustomManifest(): Promise<void> {
    if (!this.assetsManager?.getLocalManifest()) await this.assetsManager?.loadLocalManifest(this.manifestasset);
  }

  async checkUpdate(): Promise<void> {
    if (this._updating) return this.dispatchMsg(true, getTips('checkingorupdating'));
    await this.loadCustomManifest();
    // Taken after the wait, during which `stopAll` may have removed the manager.
    const manager = this.assetsManager;
    if (!manager) return;
    if (!manager.getLocalManifest()) return this.dispatchMsg(false, getTips('nolocalmanifest'));
    manager.setEventCallback((event) => this.checkCb(event));
    this._updating = true;
    getPersistRootComponent()?.scheduleOnce(() => {
      // A manager that has been removed or replaced meanwhile has no claim on this limit.
      if (this.checkfinished || manager !== this.assetsManager) return;
      // Takes the callback away first, so that an answer after the limit moves nothing any more.
      this.fail();
      this.dispatchMsg(false, getTips('downloadfailbeginretry'));
    }, CHECK_SECONDS);
    // Not tracked: an answer that never comes must not hold the clock of the watchdog.
    void manager.checkUpdate();
  }

  checkCb({ code }: UpdateEvent): void {
    const tip = checked[code];
    // Codes without a tip, such as `progress`, don't end the check.
    if (!tip) return;
    const found = code === 'newVersionFound';
    this.checkfinished = true;
    // Has to come before `hotUpdate`, which returns at once while `_updating` is set.
    this.fail();
    this.dispatchMsg(found, getTips(tip));
    if (found) void track(this.hotUpdate());
  }

  async hotUpdate(): Promise<void> {
    const manager = this.assetsManager;
    if (!manager || this._updating) return;
    manager.setEventCallback((event) => this.updateCb(event));
    await this.loadCustomManifest();
    this._updating = true;
    await manager.update();
  }

  updateCb(event: UpdateEvent): void {
    switch (event.code) {
      case 'progress':
        return this.showProgress(event);
      case 'noLocalManifest':
      case 'downloadManifestFailed':
      case 'parseManifestFailed':
      case 'alreadyUpToDate':
        if (event.message === 'Partial Content') return;
        this.fail();
        return this.dispatchMsg(false, getTips(checked[event.code] ?? ''));
      case 'updateFailed':
        // Cleared before `retry`, which would otherwise do nothing.
        this._updating = false;
        this._canRetry = true;
        return this.retry();
      case 'updateFinished':
        return this.finish();
    }
  }

  /** The file on its way counts as done. */
  private showProgress({ downloadedFiles = 0, totalFiles = 0 }: UpdateEvent): void {
    if (!totalFiles) return this.dispatchMsg(true, getTips('updatetips'), 0);
    // With one of three files loaded, two count as done: 66 percent, sent as 0.66. The last file
    // can't push it beyond the total.
    const done = Math.min(totalFiles, downloadedFiles + 1);
    const percent = Math.floor((100 * done) / totalFiles);
    this.dispatchMsg(true, `${getTips('updatetips')}${percent}%(${done} / ${totalFiles})`, percent / 100);
  }

  /**
   * Ends the current step, also after a success: no more events are heard and the next step may
   * begin.
   */
  private fail(): void {
    this.assetsManager?.setEventCallback(null);
    this._updating = false;
  }

  /** The new files come first from now on; the game starts anew with them. */
  private finish(): void {
    // Read before `destroyManager` drops the manager.
    const own = this.assetsManager?.getSearchPaths() ?? [];
    this.fail();
    // A set keeps the first of equal paths, so the folders of the update stay in front and aren't
    // listed twice after another update.
    searchPaths.paths = [...new Set([...own, ...searchPaths.paths])];
    // Has to be done before the restart, after which only the stored list is left.
    searchPaths.store();
    this.destroyManager();
    audiomanager.stopMusic();
    audiomanager.stopSoundEffect();
    services.device.restart();
  }

  retry(): void {
    if (!this.isactive || this._updating || !this._canRetry) return;
    // After a second failure the game goes on with what is installed.
    if (this.retrytimes > 0) return this.dispatchMsg(false, getTips('downloadfailskipupdate'));
    this._canRetry = false;
    this.retrytimes++;
    this.dispatchMsg(true, getTips('downloadfailbeginretry'));
    // Asks only for the files that failed. The callback is still `updateCb`, which hears how this
    // try ends.
    void track(this.assetsManager?.downloadFailedAssets() ?? Promise.resolve());
  }

  dispatchMsg(isUpdate: boolean, tips: string, percent?: number): void {
    postEvent(userEvent.hotupdatemsg, { isUpdate, tips, percent } satisfies HotUpdateMessage);
  }

  /** The logo scene has gone. */
  stopAll(): void {
    this.isactive = false;
    this.destroyManager();
  }
  /**
   * Without a manager, a time limit that is still running finds nothing to end.
   */
  destroyManager(): void {
    this.assetsManager?.setEventCallback(null);
    this.assetsManager = null;
  }
}

export const hotupdatemanager = new HotUpdateManager();
