import { useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { readDocument } from '@/stores/base/reads';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { picturesOf } from './picturesOf';
import { ViewAnnouncementView } from './ViewAnnouncementView';

type Params = Partial<Routes['VIEW_ANNOUNCEMENT']>;

const Item = observer(function Item({ data, docRef }: Params) {
  const { auth } = useStores();
  const navigation = useAppNavigation();
  // The announcement. Undefined until it is read, and null if the school no longer has it.
  const [item, setItem] = useState(docRef ? undefined : (data ?? null));
  const reading = useLoad('announcement', async () => {
    if (docRef) setItem(await readDocument(docRef));
  });
  return (
    <ViewAnnouncementView
      language={auth.language}
      item={item}
      reading={reading}
      onPicture={() => item && navigation.push('VIEW_BIG_IMAGE', { data: picturesOf(item) })}
      onBack={navigation.goBack}
    />
  );
});

export default function ViewAnnouncementScreen() {
  const params: Params = { ...useRoute().params };
  // When a notification is touched while this page is open, it shows another announcement, and has to start anew.
  return <Item key={params.docRef?.$ref ?? params.data?.key} {...params} />;
}
