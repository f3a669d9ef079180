/*
 * Holds the badge looks that NotificationItem picks from, each a gradient with an icon.
 */
import { THEME } from '@/foundation/theme';
import type { IconName } from '@/ui/Icon';

interface Kind {
  /**
   * The tuple demands at least two colours, since a gradient cannot be drawn from fewer.
   */
  readonly colors: readonly [string, string, ...string[]];
  readonly icon: Extract<IconName, readonly ['Ionicons', unknown]>;
}

/** The notifications about the whole school, by the `text` of their kind. */
export const notificationType: Readonly<Record<string, Kind | undefined>> = {
  ANNOUNCEMENT: { colors: THEME.KESTA_GRADIENT_2, icon: ['Ionicons', 'information'] },
  EVENT: { colors: THEME.KESTA_GRADIENT_3, icon: ['Ionicons', 'star'] },
  NEWS: { colors: THEME.KESTA_GRADIENT_3, icon: ['Ionicons', 'newspaper'] },
  LIBRARY: { colors: THEME.KESTA_GRADIENT_3, icon: ['Ionicons', 'bookmark'] },
  SCAN_ATTENDANCE: { colors: THEME.KESTA_GRADIENT_3, icon: ['Ionicons', 'bookmark'] },
};

/**
 * NotificationItem takes this when its lookup in notificationType gives undefined.
 */
export const otherType: Kind = { colors: THEME.KESTA_GRADIENT, icon: ['Ionicons', 'information'] };
