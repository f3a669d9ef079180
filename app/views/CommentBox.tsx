import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { type CommentDraftProps, useCommentDraft } from './useCommentDraft';

/**
 * A field for a comment, below the others. It keeps its text itself: in the page's state, each letter would draw all
 * comments again.
 */
export function CommentBox(props: CommentDraftProps) {
  const { value, onChange, onSend, sending } = useCommentDraft(props);
  return (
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
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  send: { backgroundColor: ACCENT },
});
