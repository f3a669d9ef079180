import type { Device } from '../Device';
import type { Acts } from '../engine';

/** What the app asks of the phone in a word or two. */
export function smallModules(device: Device): Record<string, Acts> {
  const { permission } = device;
  return {
    ExponentConstants: { manifest: '{}' },
    ExpoDevice: { isDevice: true, modelName: 'Phone', osVersion: '18' },
    ExpoApplication: { applicationId: 'school.trevolk.lrd', nativeApplicationVersion: '0.1.0', androidId: 'phone' },
    ExpoSplashScreen: { hide: () => void device.done.push('hides the start picture') },
    ExpoNetwork: {
      getIpAddressAsync: () => '192.168.1.20',
      getNetworkStateAsync: () => ({ type: 'WIFI', isConnected: true, isInternetReachable: true }),
    },
    ExpoNotificationPermissionsModule: { requestPermissionsAsync: permission, getPermissionsAsync: permission },
    ExpoNotificationScheduler: {
      scheduleNotificationAsync(identifier: string, content: { title: string }) {
        // Firebase's library keeps an iPhone from showing them while the app is open.
        if (device.system === 'android' || device.isAway) device.notification = { identifier, content };
        return identifier;
      },
    },
    ExpoLocation: {
      requestForegroundPermissionsAsync: permission,
      getCurrentPositionAsync: () => ({ coords: device.position, timestamp: Date.now() }),
    },
  };
}
