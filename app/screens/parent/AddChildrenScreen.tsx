/*
 * Lists the linked children by key and lets the parent unlink one or go on to scan another. Each
 * row reads its own profile from the cloud, so the list itself needs only the keys in
 * `student.account.children`. A removal runs from the row through `ask` to `remove`, and its
 * callback writes the remaining children back to the account that the list reads.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { fullName } from '@/foundation/formatUtils';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { isOrva } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { documentIn } from '@/platform/cloud/values';
import { useStores } from '@/stores';
import { Button, IconButton } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '@/views/PersonPhoto';
import { useDocument } from '@/views/useDocument';

/** The children that a parent follows. */
export default observer(function AddChildrenScreen() {
  const { parent, student } = useStores();
  const { goBack, navigate } = useAppNavigation();

  // The parent store does the removal and hands the new list of children to the callback. Until
  // that callback runs, the row stays on the page.
  const remove = (key: string) =>
    parent.removeChild(key, (children) => {
      // The other account fields are copied, since only `children` has changed.
      student.account = { ...student.account, children };
    });
  // Nothing is removed before the parent confirms. The dialog is marked as not cancelable, so the
  // answer should come from one of its two buttons.
  const ask = (key: string) =>
    alert(
      strings(isOrva ? 'orva' : 'kestavin'),
      strings('areYouSureYouWantToRemoveThisStudentAccount'),
      [
        { text: strings('cancel'), style: 'cancel' },
        { text: strings('remove'), onPress: () => void remove(key) },
      ],
      { cancelable: false },
    );

  return (
    <Page
      scrolls={false}
      bar={<GradientHeaderBar title={strings('childAccount')} onBack={goBack} />}
      footer={
        <Button
          title={strings('scanStudentAccount')}
          icon={['MaterialCommunityIcons', 'qrcode-scan']}
          onPress={() => navigate('SCAN_CHILDREN')}
        />
      }
    >
      <List
        rows={student.account.children ?? []}
        keyOf={(key) => key}
        renderRow={(key) => <LinkedChildRow childKey={key} onRemove={() => ask(key)} />}
        empty={<EmptyState title={strings('parentAccount')} note={strings('ScanStudentAccountToTrackTheirProgress')} />}
      />
    </Page>
  );
});

/**
 * A component of its own, because useDocument is a hook and must run once for each row, not inside
 * the renderRow callback.
 */
function LinkedChildRow({ childKey, onRemove }: { childKey: string; onRemove: () => void }) {
  const child = useDocument(documentIn(studentProfileRef(), childKey));
  // Without a profile there is no name to show, so the row has no remove button yet either.
  if (!child) return <CardPlaceholder />;
  // `||` also replaces an empty name or number with `Unknown`, which `??` would let through.
  return (
    <Card>
      <PersonPhoto fileUrl={child.fileUrl} size={60} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={2}>
          {fullName(child) || 'Unknown'}
        </Text>
        <Text kind="note">{`អត្តលេខ ${child.trx_id || 'Unknown'}`}</Text>
      </View>
      <IconButton icon="trash-2" label={strings('remove')} onPress={onRemove} />
    </Card>
  );
}

/**
 * The texts take the width that the photo and the button leave, which keeps the button at the
 * edge.
 */
const styles = StyleSheet.create({ texts: { flex: 1 } });
