/*
 * Draws the top of the More menu: a profile card if the account has a full name, otherwise the
 * school's logo and lettering. The card shows the picture, the name and one identifying line. What
 * can be pressed depends on the login type: parents get a plain card, others one that opens the
 * profile, and students also a button for their QR code.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { phoneText } from '@/foundation/formatUtils';
import type { Account } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { QrDialog } from '@/views/QrDialog';

interface Props {
  account: Account;
  loginType: LoginType | null;
  onProfile: () => void;
}

/** The person who is signed in, or for a guest the school. */
export const MoreMenuHeader = (props: Props) => (props.account.full_name ? <ProfileCard {...props} /> : <SchoolLine />);

const SchoolLine = () => (
  <View style={styles.line}>
    <Picture source={SCHOOL.logo} size={60} round />
    <Picture source={THEME.LABEL_W} width={200} height={55} label={SCHOOL.name} style={styles.label} />
  </View>
);

/** The number, email or phone by which the school knows the person. */
function identify(account: Account) {
  const { trx_id, serial_id, code, email, phone } = account;
  // The label is chosen apart from the value. The mere presence of an id field is enough for "ID",
  // even if the number shown is another one: an account with an id and only a phone reads "ID:
  // 012000101", without the id "Phone: 012000101".
  const label = 'id' in account || trx_id || serial_id ? 'ID' : email ? 'Email' : 'Phone';
  // Empty strings are skipped like absent values, and "Unknown" is left when nothing else is.
  return `${label}: ${trx_id || serial_id || code || email || phoneText(phone) || 'Unknown'}`;
}

function ProfileCard({ account, loginType, onProfile }: Props) {
  // Whether the QR dialog is open. The button toggles it, and the dialog's own onClose sets it
  // back.
  const [showsCode, setShowsCode] = useState(false);
  // Built once because the same content goes into either a plain view or a touchable one.
  const card = (
    <>
      <Picture source={account.fileUrl || THEME.AVATAR_ACCOUNT} size={70} round />
      <View style={styles.texts}>
        <Text kind="heading" color={THEME.WHITE} style={styles.name}>
          {account.full_name}
        </Text>
        <Text kind="note" color={THEME.WHITE}>
          {identify(account)}
        </Text>
      </View>
    </>
  );
  // The QR button stands beside the card and not inside it, so pressing it does not open the
  // profile. The code holds the account's key, so without a key there is no button.
  return (
    <View style={styles.line}>
      {loginType === 'PARENT' ? (
        <View style={styles.card}>{card}</View>
      ) : (
        <Touchable onPress={onProfile} style={styles.card}>
          {card}
        </Touchable>
      )}
      {loginType === 'STUDENT' && account.key && (
        <>
          <Touchable aria-label={strings('scanMyQR')} onPress={() => setShowsCode(!showsCode)} style={styles.qr}>
            <Icon name={['FontAwesome', 'qrcode']} size={24} color={THEME.WHITE} />
          </Touchable>
          <QrDialog open={showsCode} text={account.key} onClose={() => setShowsCode(false)} />
        </>
      )}
    </View>
  );
}

/**
 * The radius of the QR button is half of its 48 points, which makes it a circle.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  label: { flexShrink: 1 },
  card: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 14, borderRadius: 16 },
  texts: { flex: 1, gap: 2 },
  name: { textTransform: 'capitalize' },
  qr: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: 'rgba(0,0,0,.13)',
  },
});
