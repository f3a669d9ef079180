import { IMAGES } from '@/foundation/images';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Message } from '@/ui/Message';
import { StyleSheet } from 'react-native';

export const Messages = () => (
  <>
    <Card style={styles.middle}>
      <Message kind="offline" onRetry={() => new Promise((done) => setTimeout(done, 1500))} />
    </Card>
    <Card style={styles.middle}>
      <Message kind="failed" onRetry={() => {}} />
    </Card>
    <Card style={styles.middle}>
      <Message note={strings('ShareLessonsClassmates')} />
    </Card>
    <Card style={styles.middle}>
      <Message picture={IMAGES.WORDNOTFOUND} text={strings('thisBookIsEmpty')} note={strings('searchBookMemo')} />
    </Card>
  </>
);

const styles = StyleSheet.create({ middle: { justifyContent: 'center' } });
