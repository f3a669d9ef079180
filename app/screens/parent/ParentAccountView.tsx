import { StyleSheet, View } from 'react-native';
import type { Account, StudentProfile } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { EmptyState } from '@/ui/EmptyState';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Text } from '@/ui/Text';
import { useIsOffline } from '@/ui/useIsOffline';
import { PersonPhoto } from '@/views/PersonPhoto';
import { ChildSummaryCard } from './ChildSummaryCard';

interface Props {
  account: Account;
  onChild: (child: StudentProfile) => unknown;
}

/** Where a parent finds their children. */
export function ParentAccountView({ account, onChild }: Props) {
  const isOffline = useIsOffline();
  return (
    <Page
      header={
        <View style={styles.parent}>
          <PersonPhoto fileUrl={account.fileUrl} size={56} />
          <View style={styles.texts}>
            <Text kind="title" numberOfLines={2} color={THEME.WHITE}>
              {account.full_name}
            </Text>
            <Text color={THEME.WHITE}>{account.phone ? `+855 ${Number(account.phone)}` : account.email}</Text>
          </View>
        </View>
      }
    >
      {account.children?.length ? (
        <>
          <Notice problem={isOffline ? 'offline' : undefined} />
          <Text kind="heading">{strings('childAccount')}</Text>
          {account.children.map((key) => (
            <ChildSummaryCard key={key} childKey={key} onContinue={onChild} />
          ))}
        </>
      ) : (
        <EmptyState title="ពុំមានគណនីសិស្ស" note="សូមចូលទៅកាន់គណនីរបស់កូនលោកអ្នកដើម្បីស្កេនQR។" />
      )}
      <SchoolCreditsFooter />
    </Page>
  );
}

const styles = StyleSheet.create({
  parent: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1 },
});
