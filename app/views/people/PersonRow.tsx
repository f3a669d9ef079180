import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fullName } from '@/foundation/formatUtils';
import type { Maybe } from '@/foundation/records';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/Text';
import { PersonPhoto } from '../PersonPhoto';
import type { Shown } from './useProfile';

interface Props {
  /** Null for a person without a profile. */
  person: Shown | null;
  /** Used if the profile has no name. */
  name?: Maybe<string>;
  hasId?: boolean;
  onPress?: () => unknown;
  /** Stands at the right. */
  children?: ReactNode;
}

/** A person in a list, with photo and name. */
export const PersonRow = ({ person, name, hasId, onPress, children }: Props) => (
  <Card onPress={onPress}>
    <PersonPhoto fileUrl={person?.fileUrl} size={44} />
    <View style={styles.texts}>
      <Text kind="strong" numberOfLines={2} style={styles.name}>
        {person ? fullName(person) || name : 'Unknown'}
      </Text>
      {hasId && <Text kind="note">{`ID: ${person?.trx_id ?? 'Unknown'}`}</Text>}
    </View>
    {children}
  </Card>
);

const styles = StyleSheet.create({
  texts: { flex: 1 },
  name: { textTransform: 'capitalize' },
});
