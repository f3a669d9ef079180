/*
 * Draws the frame of the More menu: header, four tiles, the parent entry, the school's own
 * entries, the account entries and the credits. A school's list view supplies the look of the
 * parent entry and the entries in the middle, and all actions come in as props. What is shown
 * depends on the account and the login type: without a full name the person counts as a guest and
 * gets no account entries.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Account } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { isOrva } from '@/foundation/schoolFlavours';
import type { LANGUAGES } from '@/foundation/tables/commonTables';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { DEEP_BANNER } from '@/ui/accent';
import { PhoneBar } from '@/ui/PhoneBar';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Text } from '@/ui/Text';
import { LanguageChooser } from '@/views/LanguageChooser';
import { type MoreMenuButton, MoreMenuRow, MoreMenuTile } from './MoreMenuEntries';
import { MoreMenuHeader } from './MoreMenuHeader';
import { column } from '@/ui/column';
import { Scroller } from '@/ui/Scroller';
import { useIsNarrow } from '@/ui/useIsNarrow';

export interface MoreMenuProps {
  account: Account;
  loginType: LoginType | null;
  /** The person signed in with Google, Facebook or Apple, so there is no password to change. */
  isSocial: boolean;
  language: Language;
  /**
   * Not read here; it is passed on to the LanguageChooser with the rest of the props.
   */
  isShowModalLanguage: boolean;
  onProfile: () => void;
  onSemester: () => void;
  onNews: () => void;
  onEvents: () => void;
  onPartners: () => void;
  onHoliday: () => void;
  /**
   * Serves both parent entries, scanning a student's account and registering a guardian, so the
   * handler has to tell the two cases apart itself.
   */
  onParent: () => void;
  onChangePassword: () => void;
  onOpenChooseLanguage: (open: boolean) => void;
  onChooseLanguage: (language: (typeof LANGUAGES)[number]) => void;
  onSignOut: () => void;
}

/**
 * The gradient runs from the top left to the bottom right for Orva, and the opposite way for the
 * other schools. It is picked once, when the module loads.
 */
const [start, end] = isOrva
  ? [
      { x: 0, y: 0 },
      { x: 1, y: 1 },
    ]
  : [
      { x: 1, y: 1 },
      { x: 0, y: 0 },
    ];

const Label = ({ text }: { text: string }) => (
  <Text kind="heading" color={THEME.WHITE} style={styles.label}>
    {text}
  </Text>
);

interface Frame extends MoreMenuProps {
  /** The entry for parents. */
  ParentButton: ComponentType<Parameters<typeof MoreMenuButton>[0]>;
  /** The other entries of this school. */
  children: ReactNode;
  /**
   * A heading above the account entries. It is left out if not given, and a guest does not see it
   * in any case.
   */
  accountLabel?: string;
}

/** The parts of the menu that all schools have in common. */
export function MoreMenu({ ParentButton, children, accountLabel, ...props }: Frame) {
  // The three props of the frame itself were taken out above, so what remains in props can be
  // spread into the LanguageChooser as it is.
  const { account, loginType } = props;
  // The page reaches under the status bar, so the top inset is added to the padding of the
  // content.
  const { top } = useSafeAreaInsets();
  // Four in a row, or two if the page is enlarged.
  const tile = [styles.tile, useIsNarrow() && styles.half];
  return (
    <LinearGradient colors={DEEP_BANNER} start={start} end={end} style={styles.page}>
      <PhoneBar look="white" />
      <Scroller showsVerticalScrollIndicator={false} contentContainerStyle={[styles.column, { paddingTop: top + 12 }]}>
        <MoreMenuHeader account={account} loginType={loginType} onProfile={props.onProfile} />
        <View style={styles.tiles}>
          <MoreMenuTile icon="institution" title={strings('academicYear')} onPress={props.onSemester} style={tile} />
          <MoreMenuTile icon="feed" title={strings('news')} onPress={props.onNews} style={tile} />
          <MoreMenuTile icon="suitcase" title={strings('events')} onPress={props.onEvents} style={tile} />
          <MoreMenuTile
            icon="handshake-o"
            title={strings(isOrva ? 'program' : 'partners')}
            onPress={props.onPartners}
            style={tile}
          />
        </View>
        <Label text={strings('parent')} />
        {loginType === 'PARENT' ? (
          <ParentButton icon="qrcode" title={strings('scanStudentAccount')} onPress={props.onParent} />
        ) : (
          <ParentButton icon="user-plus" title={strings('createParent')} onPress={props.onParent} />
        )}
        <Label text={strings('other')} />
        {children}
        {account.full_name && (
          <View>
            {accountLabel && <Label text={accountLabel} />}
            {!props.isSocial && (
              <MoreMenuRow icon="lock" title={strings('changePassword')} onPress={props.onChangePassword} />
            )}
            <MoreMenuRow icon="unlock" title={strings('logOut')} onPress={props.onSignOut} />
          </View>
        )}
        <View style={styles.footer}>
          <SchoolCreditsFooter hideKnownBy language={props.language} color={THEME.WHITE} />
        </View>
      </Scroller>
      <LanguageChooser {...props} />
    </LinearGradient>
  );
}

/**
 * The tiles share a row evenly because flex: 1 starts them from a width of 0. With half they start
 * from 40%: two make 80% and fit, a third would make 120% and wraps, and each pair then grows to
 * fill its row. The aspect ratio keeps them square.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  column: {
    ...column,
    gap: 10,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
  tile: { flex: 1, aspectRatio: 1, minHeight: 'auto' },
  half: { flexBasis: '40%' },
  label: { marginTop: 14 },
  footer: { marginTop: 24 },
});
