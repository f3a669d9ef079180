import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fromNow } from '@/foundation/commonUtils';
import type { AuthorSummary, ChatMessage, Listed, Maybe, StoredFile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { NotSentYet } from '../NotSentYet';
import { PersonPhoto } from '../PersonPhoto';

interface Props {
  item: Listed<ChatMessage>;
  /** Opens the pictures of a message in full screen, starting with `index`. */
  onImage: (images: readonly StoredFile[], index: number) => void;
}

export const OwnChatBubble = (props: Props) => <Bubble isOwn {...props} />;

/** A message from the other person. */
export const PeerChatBubble = ({ peer, ...props }: Props & { peer: Maybe<AuthorSummary> }) => (
  <View style={styles.peer}>
    <PersonPhoto fileUrl={peer?.fileUrl} name={peer?.full_name} size={30} />
    <Bubble {...props} />
  </View>
);

function Bubble({ item, onImage, isOwn = false }: Props & { isOwn?: boolean }) {
  const [showsTime, setShowsTime] = useState(false);
  const window = useWindowDimensions();
  const images = (item.files ?? []).filter(({ type }) => type === 'image');
  const size = { width: Math.min(window.width / 3, 200), height: Math.min(window.height / 5, 150) };
  return (
    <View style={[styles.side, isOwn && styles.own]}>
      {item.chatText ? (
        <Touchable
          aria-expanded={showsTime}
          onPress={() => setShowsTime(!showsTime)}
          style={[styles.bubble, isOwn ? styles.ownBubble : styles.peerBubble]}
        >
          <Text color={isOwn ? THEME.WHITE : THEME.TEXT}>{item.chatText}</Text>
        </Touchable>
      ) : null}
      {images.length > 0 && (
        <View style={[styles.images, isOwn && styles.ownImages, { maxWidth: 2 * size.width + 6 }]}>
          {images.map(({ downloadUrl }, index) => (
            <Touchable
              // By index, since the address of a picture changes when it is uploaded, and it would be drawn again.
              key={index}
              aria-label={`${strings('photo')} ${index + 1}`}
              onPress={() => onImage(images, index)}
            >
              <Picture source={downloadUrl} {...size} style={styles.image} />
            </Touchable>
          ))}
        </View>
      )}
      {showsTime && <Text kind="note">{fromNow(item.date_created)}</Text>}
      {item.notSentYet && <NotSentYet />}
    </View>
  );
}

const styles = StyleSheet.create({
  peer: { flexDirection: 'row', gap: 8, paddingRight: 40 },
  // Otherwise a long word or address would not fit into the window.
  side: { flexShrink: 1, maxWidth: '100%', alignItems: 'flex-start', gap: 4 },
  own: { alignSelf: 'flex-end', alignItems: 'flex-end', paddingLeft: 56 },
  bubble: { maxWidth: '100%', paddingVertical: 8, paddingHorizontal: 14, borderRadius: 18 },
  ownBubble: { borderBottomRightRadius: 4, backgroundColor: ACCENT },
  peerBubble: { borderTopLeftRadius: 4, backgroundColor: THEME.WHITE },
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  ownImages: { justifyContent: 'flex-end' },
  image: { borderRadius: THEME.CARD_RADIUS },
});
