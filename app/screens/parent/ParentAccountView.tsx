import { type ComponentProps, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { parentPhone } from '@/foundation/formatUtils';
import type { Account, StudentProfile } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { Icon, type IconName } from '@/ui/Icon';
import { Notice } from '@/ui/Notice';
import { ParallaxHeaderScrollView } from '@/ui/parallax/ParallaxHeaderScrollView';
import { Picture } from '@/ui/Picture';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useIsOffline } from '@/ui/useIsOffline';
import { PersonPhoto } from '@/views/PersonPhoto';
import { ChildPickerRow } from './ChildPickerRow';
import { ChildSummaryCard } from './ChildSummaryCard';

interface HeadProps {
  account: Account;
  isChangingPhoto: boolean;
  onChangePhoto: () => unknown;
  onScan: () => unknown;
  onChildren: () => unknown;
  onProfile: () => unknown;
}

interface Props extends HeadProps, Omit<ComponentProps<typeof ChildSummaryCard>, 'childKey'> {
  language: Language;
  /** Called when the sheet opens that asks for a child. */
  onPermissions: () => unknown;
  onPermission: (child: StudentProfile) => unknown;
}

/** The first page of a parent, with the children. */
export function ParentAccountView({
  language,
  onPermissions,
  onPermission,
  onGrades,
  onContinue,
  onFollow,
  ...head
}: Props) {
  const { height } = useWindowDimensions();
  const isOffline = useIsOffline();
  const sheet = useRef<SheetHandle>(null);
  const { children = [], fileUrl } = head.account;
  const choosePermission = () => {
    onPermissions();
    sheet.current?.open();
  };
  return (
    <>
      <ParallaxHeaderScrollView
        backgroundSource={THEME.PROFILE_COVER}
        windowHeight={Math.max(430, Math.min(560, height / 1.38))}
        navBarColor={THEME.WHITE}
        navBarTitleComponent={
          <View style={styles.photo}>
            <PersonPhoto fileUrl={fileUrl} size={32} />
          </View>
        }
        navBarView={{ Left: <SchoolMark /> }}
        headerViewStyle={styles.veil}
        headerView={<Head {...head} onPermission={choosePermission} />}
      >
        <View style={[styles.body, { minHeight: height - BARS }]}>
          {children.length ? (
            <>
              <Notice problem={isOffline ? 'offline' : undefined} />
              <Text kind="heading">{strings('childAccount')}</Text>
              {children.map((key) => (
                <ChildSummaryCard
                  key={key}
                  childKey={key}
                  onGrades={onGrades}
                  onContinue={onContinue}
                  onFollow={onFollow}
                />
              ))}
            </>
          ) : (
            <EmptyState title="ពុំមានគណនីសិស្ស" note="សូមចូលទៅកាន់គណនីរបស់កូនលោកអ្នកដើម្បីស្កេនQR។" />
          )}
          <View style={styles.credits}>
            <SchoolCreditsFooter />
          </View>
        </View>
      </ParallaxHeaderScrollView>
      <BottomSheet
        hasButton
        modalRef={sheet}
        label={strings('studentAccount')}
        height={height - 200}
        HeaderComponent={
          <View style={styles.sheetHead}>
            <Text kind="heading" style={styles.grow}>
              {strings('studentAccount')}
            </Text>
            <IconButton icon="x" label={strings('close')} onPress={() => sheet.current?.close()} />
          </View>
        }
      >
        {children.map((key) => (
          <ChildPickerRow key={key} childKey={key} language={language} onPress={onPermission} />
        ))}
      </BottomSheet>
    </>
  );
}

/** The page has to scroll at least this far, or the photo would stop half under the bar. */
const BARS = 105;

const SchoolMark = () => (
  <View style={styles.mark}>
    <Picture source={SCHOOL.logo} size={34} />
    <Picture source={THEME.LABEL_R} width={130} height={40} />
  </View>
);

const Head = ({ account, isChangingPhoto, ...acts }: HeadProps & { onPermission: () => unknown }) => (
  <View style={styles.head}>
    <AvatarPicker
      avatar={account.fileUrl || THEME.AVATAR_ACCOUNT}
      size={110}
      uploading={isChangingPhoto}
      onChangePhoto={acts.onChangePhoto}
    />
    <Text color={THEME.WHITE} style={styles.onPicture}>
      {parentPhone(account.phone)?.replace('0', '+855 ') || account.phone || account.email}
    </Text>
    <Text kind="title" color={THEME.WHITE} numberOfLines={2} style={[styles.name, styles.onPicture]}>
      {account.full_name}
    </Text>
    <View style={styles.buttons}>
      <RoundButton icon={['MaterialCommunityIcons', 'qrcode-scan']} title={strings('scanQr')} onPress={acts.onScan} />
      <RoundButton icon="archive" title={strings('permission')} onPress={acts.onPermission} />
      <RoundButton icon="users" title={strings('children')} onPress={acts.onChildren} />
      <RoundButton icon="user" title={strings('personalInfo')} onPress={acts.onProfile} />
    </View>
  </View>
);

const RoundButton = ({ icon, title, onPress }: { icon: IconName; title: string; onPress: () => unknown }) => (
  <Touchable onPress={onPress} style={styles.button}>
    <View style={styles.circle}>
      <Icon name={icon} color={THEME.WHITE} />
    </View>
    <Text caption kind="label" color={THEME.WHITE} numberOfLines={2} style={[styles.caption, styles.onPicture]}>
      {title}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  body: { ...column, gap: 12, padding: THEME.BODY_HORIZONTAL, paddingTop: 24, paddingBottom: 40 },
  // Darkens the picture so that white texts can be read, also before it is loaded.
  veil: { backgroundColor: 'rgba(18,36,78,.45)' },
  credits: { marginTop: 'auto' },
  photo: { alignSelf: 'flex-end' },
  // Replaces the school's colours, which can't be read on the picture.
  mark: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 22,
    backgroundColor: 'rgba(255,255,255,.9)',
  },
  onPicture: { textShadowColor: 'rgba(0,0,0,.6)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 4 },
  head: { ...column, flex: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 6, paddingBottom: 28 },
  name: { paddingHorizontal: THEME.BODY_HORIZONTAL, textAlign: 'center' },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', justifyContent: 'space-evenly', marginTop: 10 },
  button: { width: 82, alignItems: 'center', gap: 6 },
  circle: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: THEME.PRIMARY,
  },
  caption: { textAlign: 'center' },
  sheetHead: { flexDirection: 'row', alignItems: 'center', paddingLeft: THEME.BODY_HORIZONTAL },
  grow: { flex: 1 },
});
