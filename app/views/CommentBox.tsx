import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { Input } from '@/ui/Input';

interface Props {
  value: string;
  onChange: (text: string) => void;
  onSend: () => unknown;
  /** The comment is on its way. */
  sending?: boolean;
}

/** Where one writes a comment, below those of others. */
export const CommentBox = ({ value, onChange, onSend, sending }: Props) => (
  <View style={styles.box}>
    <Input
      kind="plain"
      placeholder={strings('writeAComment')}
      value={value}
      onChange={onChange}
      disabled={sending}
      enterKeyHint="send"
      onSubmitEditing={() => void onSend()}
      style={styles.text}
    />
    <IconButton
      icon="arrow-up"
      label={strings('send')}
      color={THEME.WHITE}
      busy={sending}
      disabled={!value}
      onPress={onSend}
      style={styles.send}
    />
  </View>
);

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  send: { backgroundColor: ACCENT },
});
