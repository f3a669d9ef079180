/*
 * Lays out the personal details and the security section of an account, with a photo picker on
 * top. Parents get fewer rows than students and lecturers, and their name row can't be pressed.
 * For the others, a press on the name asks the owner of showQr to turn it on, and the dialog at
 * the end of the page then shows the account key as a QR code.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { phoneText, sqlDate } from '@/foundation/formatUtils';
import type { Account } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { type FeatherName, Icon } from '@/ui/Icon';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { QrDialog } from '@/views/QrDialog';

interface Props {
  account: Account;
  isParent: boolean;
  language: Language;
  uploading: boolean;
  /**
   * Owned by the screen: the name row asks for true, closing the dialog asks for false, and
   * nothing changes until the new value comes back as this prop.
   */
  showQr: boolean;
  onShowQr: (show: boolean) => void;
  onChangePhoto: () => void;
  onChangePassword: () => void;
  onBack: () => void;
}

const UNKNOWN = 'Unknown';

/**
 * The fallbacks use ||, so an empty string counts as missing, just like null. The phone row tries
 * phone, then mobile_phone, then shows 'Unknown'. A missing trx_id leaves "ID: " with nothing
 * behind it. The dialog is not mounted without a key, as it would have nothing to encode.
 */
export const ProfileView = ({ account, isParent, language, uploading, showQr, onShowQr, ...act }: Props) => (
  <Page bar={<TitleHeaderBar title={strings('personalInfo')} language={language} goBack={act.onBack} />}>
    <AvatarPicker
      avatar={account.fileUrl || THEME.AVATAR_ACCOUNT}
      uploading={uploading}
      onChangePhoto={act.onChangePhoto}
    />
    <Section title={strings('personalInfo')}>
      {isParent ? (
        <Row icon="user" text={account.full_name} />
      ) : (
        <Row icon="user" text={account.full_name} opens="qr-code" onPress={() => onShowQr(true)} />
      )}
      {!isParent && <Row icon="calendar" text={account.dob ? sqlDate(account.dob) : UNKNOWN} />}
      {!isParent && <Row icon="credit-card" text={`ID: ${account.trx_id ?? ''}`} />}
      <Row icon="phone" text={phoneText(account.phone || account.mobile_phone) || UNKNOWN} />
      {!isParent && <Row icon="mail" text={account.email_address || UNKNOWN} />}
    </Section>
    <Section title={strings('security')}>
      <Row icon="lock" text={strings('changePassword')} onPress={act.onChangePassword} />
    </Section>
    {account.key && <QrDialog open={showQr} text={account.key} onClose={() => onShowQr(false)} />}
  </Page>
);

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text kind="heading">{title}</Text>
    <View style={styles.card}>{children}</View>
  </View>
);

interface RowProps {
  icon: FeatherName;
  text?: string | null;
  /** An icon for what a press opens. */
  opens?: 'qr-code';
  /**
   * Decides whether the row is a button: with it come the chevron, the hover colour and the press,
   * without it the row is plain text.
   */
  onPress?: () => void;
}

/**
 * Builds the content once and wraps it in either a View or a Touchable, so both kinds of row look
 * alike. A row without onPress must not become a Touchable, or it would be offered as a button
 * that does nothing.
 */
function Row({ icon, text, opens, onPress }: RowProps) {
  const content = (
    <>
      <View style={styles.badge}>
        <Icon name={icon} size={18} color={ACCENT} />
      </View>
      <Text style={styles.text}>{text}</Text>
      {opens && <Icon name={['Ionicons', opens]} color={THEME.SUB_TEXT} />}
      {onPress && <Icon name="chevron-right" color={THEME.SUB_TEXT} />}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Touchable onPress={onPress} style={({ hovered }) => [styles.row, hovered && styles.hovered]}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8, paddingTop: 12 },
  card: { ...SURFACES.card, paddingVertical: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 12,
  },
  hovered: { backgroundColor: THEME.BACKGROUND_INPUT },
  badge: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: THEME.BACKGROUND,
  },
  text: { flex: 1 },
});
