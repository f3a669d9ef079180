/*
 * Shows one list in the states a list can be in, chosen by buttons in its own header. A press sets
 * the state and the matching number of rows together, and the props for loading, problem and short
 * follow from the state. Refreshing only waits, while reaching the end adds rows in the first
 * state.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { List } from '@/ui/List';
import { Picture } from '@/ui/Picture';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';

const states = ['rows', 'loading', 'empty', 'failed', 'offline', 'short', 'old rows', '50 rows', '5000 rows'] as const;
const row = (number: number) => ({ key: `${number}`, name: `Student ${number}`, note: 'មេរៀនទី '.concat(`${number}`) });
/**
 * Counts from 1, and a row's key depends only on its number, so rows already shown keep their keys
 * when the list grows.
 */
const rowsUpTo = (count: number) => Array.from({ length: count }, (_, index) => row(index + 1));
const moment = () => new Promise((done) => setTimeout(done, 800));

export function Lists() {
  const [state, setState] = useState<(typeof states)[number]>('rows');
  const [rows, setRows] = useState(() => rowsUpTo(20));
  const change = (next: typeof state) => {
    setState(next);
    // States left out here get no rows: loading, empty, failed and offline. 'old rows' has 20 and
    // is also reported as offline, which shows a problem while there are still rows to read.
    const counts: Partial<Record<typeof state, number>> = {
      rows: 20,
      short: 20,
      'old rows': 20,
      '50 rows': 50,
      '5000 rows': 5000,
    };
    setRows(rowsUpTo(counts[next] ?? 0));
  };
  return (
    <List
      rows={rows}
      keyOf={({ key }) => key}
      renderRow={({ name, note }) => (
        <Card>
          <Picture source={IMAGES.STUDENT} size={44} round />
          <View style={sharedStyles.flx1}>
            <Text kind="strong">{name}</Text>
            <Text kind="note">{note}</Text>
          </View>
        </Card>
      )}
      short={state === 'short'}
      loading={state === 'loading'}
      problem={state === 'failed' ? 'failed' : state === 'offline' || state === 'old rows' ? 'offline' : undefined}
      onRefresh={moment}
      onNextPage={async () => {
        // Only the first state grows, from 20 rows in steps of 20, and it stops at 100, so the end
        // of a paged list can be reached too.
        if (state !== 'rows' || rows.length >= 100) return;
        // The wait of 0.8 seconds leaves time to see the list while its next page is on the way.
        await moment();
        setRows(rowsUpTo(rows.length + 20));
      }}
      header={
        <View style={sharedStyles.rowsWrap}>
          {states.map((name) => (
            <Button
              key={name}
              title={name}
              variant={name === state ? 'second' : 'quiet'}
              onPress={() => change(name)}
            />
          ))}
        </View>
      }
    />
  );
}
