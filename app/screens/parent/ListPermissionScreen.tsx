/*
 * Lists a child's leave requests, those still waiting on the device before those the school has.
 * The child comes with the route, the requests from the parent store, and each row then follows
 * its own request in the cloud. A press opens a request that was sent, and the footer button
 * selects the child and starts a new one.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { permissionColor } from '@/foundation/appHelpers';
import { fromNow, fullName } from '@/foundation/formatUtils';
import type { LeaveRequest, StudentProfile } from '@/foundation/records';
import { permissionStoreRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Routes } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { useStores } from '@/stores';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { PersonPhoto } from '@/views/PersonPhoto';
import { useDocument } from '@/views/useDocument';

/** The leave requests for a child, with the school's decisions. */
export default observer(function ListPermissionScreen() {
  // `student` is needed only for the account key, by which a row tells the parent's own requests
  // from others.
  const { parent, student } = useStores();
  const navigation = useAppNavigation();
  // The page can open without parameters. Then there is no child: nothing is fetched, the list is
  // empty and the footer button is left out.
  const { child } = useRoute<RouteProp<Partial<Routes>, 'LIST_PERMISSION'>>().params ?? {};
  // The child's key is part of the name, so readings for two children are kept apart.
  const reading = useLoad(`leave requests of ${child?.key}`, async () => {
    if (child) await parent.fetchPermission(child.key);
  });
  // The rows are built from these same objects, so `unsent.includes(request)` can compare by
  // identity. Copies made on the way to the list would count as sent and could be pressed. While
  // the reading runs, the rows stay empty, so requests left in the store are not shown too early.
  const unsent = child ? parent.unsentPermissions(child.key) : [];
  return (
    <Page
      scrolls={false}
      bar={<GradientHeaderBar title={strings('permission')} onBack={navigation.goBack} />}
      footer={
        child && (
          <Button
            title={strings('createPermission')}
            icon="plus"
            onPress={() => parent.selectChildPermission(child, navigation)}
          />
        )
      }
    >
      <List
        {...reading}
        rows={reading.loading || !child ? [] : [...unsent, ...parent.permissions]}
        keyOf={({ key }) => key}
        renderRow={(request) => (
          <LeaveRequestRow
            request={request}
            ownKey={student.account.key}
            onPress={
              unsent.includes(request) ? undefined : (of) => parent.onSelectedPermission(request, of, navigation)
            }
          />
        )}
        placeholder={<CardPlaceholder />}
        empty={<EmptyState title={strings('permission')} note={strings('noContent')} />}
      />
    </Page>
  );
});

interface RowProps {
  /** The copy that is stored below the child. */
  request: LeaveRequest;
  /**
   * Key of the signed-in account, compared with the `parentKey` of the request.
   */
  ownKey?: string;
  /** Missing while the request is not sent yet. */
  onPress?: (child: StudentProfile) => void;
}

/** Watches the school's copy of a request, since that holds the decision. */
function LeaveRequestRow({ request, ownKey, onPress }: RowProps) {
  // Taken from the request and not from the route, so the row depends on its request alone.
  const child = useDocument(documentIn(studentProfileRef(), request.studentKey));
  // Falls back to the given copy as a whole while the school has none, as with an unsent request.
  // The two are not merged: once the school's copy is there, a field missing in it stays missing.
  const { request_status, parentKey, hasSeen } = useDocument(documentIn(permissionStoreRef(), request.key)) ?? request;
  if (!child) return <CardPlaceholder />;
  // Marks a request that someone else made and that has not been seen. With parentKey `a` and
  // ownKey `b`, it is new until `hasSeen` is true, and a missing `hasSeen` counts as not seen. A
  // parent's own request is never marked.
  const isNew = parentKey !== ownKey && !hasSeen;
  // A missing `onPress` does two things: the card cannot be pressed, and the note says that the
  // request is not sent instead of giving its age. The wrapper adds the loaded child to the call.
  return (
    <Card onPress={onPress && (() => onPress(child))} style={isNew && styles.fresh}>
      <PersonPhoto fileUrl={child.fileUrl} size={44} />
      <View style={styles.texts}>
        <Text kind="strong" numberOfLines={1}>
          {fullName(child)}
        </Text>
        <Text kind="note">{onPress ? fromNow(request.created_at) : strings('notSentYet')}</Text>
      </View>
      <View style={[styles.dot, { backgroundColor: permissionColor(request_status?.key) }]} />
      <Text kind="label">{request_status?.text}</Text>
    </Card>
  );
}

/**
 * The negative margin draws the status text 6 closer to its dot than the card's other items are to
 * each other.
 */
const styles = StyleSheet.create({
  fresh: { backgroundColor: '#e7eaf6', borderColor: THEME.WHITE },
  texts: { flex: 1 },
  dot: { width: 10, height: 10, marginRight: -6, borderRadius: 5 },
});
