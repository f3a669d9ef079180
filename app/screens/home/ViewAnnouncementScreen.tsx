import { useRoute } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { useStores } from '@/stores';
import { readDocument } from '@/stores/reads';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { picturesOf } from './picturesOf';
import { ViewAnnouncementView } from './ViewAnnouncementView';

type Params = Partial<Routes['VIEW_ANNOUNCEMENT']>;

const Item = observer(function Item({ data, docRef }: Params) {
  const { auth } = useStores();
  const navigation = useAppNavigation();
  // What was handed over, or stands at the place that was. Null: the school has none.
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
  // A message that is touched while this page is open brings it another item.
  return <Item key={params.docRef?.$ref ?? params.data?.key} {...params} />;
}
