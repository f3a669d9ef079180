import { setLanguage } from '@/services/appStorage';
import { logFailure } from '@/foundation/log';
import type { ClassroomAppConfig } from '@/foundation/records';
import { studentProfileRef, sysRef } from '@/foundation/refs/cloudRefs';
import { type Navigation, switchRoute } from '@/foundation/routes';
import { type Language, translator } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { appVersion, system } from '@/platform/device';
import { exitApp } from '@/platform/exit';
import { openLink } from '@/platform/links';
import type { AuthStore } from './AuthStore';

/** Compares versions such as `1.10.2`, in which a missing number is 0. The school may have stored `1.2` as a number. */
export function isOlder(version: string, than: string | number): boolean {
  const [own, other] = [version, than].map((text) => `${text}`.split('.').map(Number));
  for (let part = 0; part < Math.max(own?.length ?? 0, other?.length ?? 0); part++) {
    const difference = (own?.[part] || 0) - (other?.[part] || 0);
    if (difference) return difference < 0;
  }
  return false;
}

/** In the browser, the version for Android counts. */
const required = (config: ClassroomAppConfig) =>
  system === 'ios'
    ? { version: config.ios_version, store: config.app_store }
    : { version: config.android_version, store: config.play_store };

interface LanguageEntry {
  readonly key: Language;
  readonly text?: string;
  readonly icon?: unknown;
}

export const appVersions = {
  /** Watches the school's settings for the app. */
  fetchVersion(this: AuthStore) {
    this.unSysRef = this.watchers.hold('app configuration', () =>
      cloud.watch(
        sysRef(),
        ({ fields }) => {
          if (!fields) return;
          this.sys_app = fields;
          this.refuseOldVersion(required(fields));
        },
        (error) => logFailure('app configuration', error),
      ),
    );
  },

  /** An old version can't be used: a person who returns without having updated is asked again. */
  refuseOldVersion(this: AuthStore, { version, store }: ReturnType<typeof required>) {
    if (this.asksForUpdate || !version || !isOlder(appVersion.version, version)) return;
    this.asksForUpdate = true;
    const update = async () => {
      const isOpen = await openLink(store);
      if (system === 'android' || !isOpen) exitApp();
      this.asksForUpdate = false;
      this.fetchVersion();
    };
    const text = 'A new version has been released please update the app.';
    alert('Update Available', text, [{ text: 'Update Now!', onPress: () => void update() }]);
  },

  /** `kind` is 1 for lecturers and 2 for parents. Their profiles don't hold the language. */
  async saveLanguage(
    this: AuthStore,
    entry: LanguageEntry | null,
    uid: string | null,
    kind: number,
    navigation: Navigation,
  ): Promise<void> {
    if (!entry) return;
    translator.locale = entry.key;
    await setLanguage(entry.key).catch((error) => logFailure('language', error));
    this.language = entry.key;
    if (uid && kind !== 1 && kind !== 2) {
      const icon = entry.key === 'kh' ? 'FLAG' : 'ENGLISH_FLAG';
      cloud
        .write({ update: documentIn(studentProfileRef(), uid), fields: { chooseLanguage: { ...entry, icon } } })
        .catch((error) => logFailure('language', error));
    }
    navigation.reset(switchRoute('WELCOME'));
  },
};
