/*
 * Lays out inputs, picked fields, buttons and alerts in their different states. The inputs and the
 * code field share one text, so typing in one fills the others, and the disabled input shows how a
 * value looks that can't be edited. Many buttons get a handler that takes a while, and the last
 * ones open alerts of growing difficulty, up to two at once.
 */
import { useState } from 'react';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { Button, IconButton } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { CodeDigitsInput } from '@/ui/CodeDigitsInput';
import { Input } from '@/ui/Input';
import { PickedField } from '@/ui/PickedField';
import { View } from 'react-native';
import { refuse } from '@/ui/refuse';
import { sharedStyles } from '@/ui/sharedStyles';

/**
 * Resolves after 1.5 seconds, like a slow request. Handlers pass the promise back to the component
 * that was pressed, so one that waits for it can be watched while it does.
 */
const moment = () => new Promise((done) => setTimeout(done, 1500));

export function Controls() {
  // The one text behind the inputs. It lives only here, so it is gone when another section is
  // shown.
  const [text, setText] = useState('');
  // Spread first into each Input, so that the props written after it add to the shared value and
  // handler or replace them.
  const field = { value: text, onChange: setText };
  // An empty text is no error, so the password field doesn't complain before anything is typed: ''
  // and 'abcdef' give false, 'abc' gives true.
  const short = text.length > 0 && text.length < 6;
  // The code field sees only the first six characters of the shared text: 'abcdefgh' arrives there
  // as 'abcdef'. A change made in it becomes the whole text, so what came after the sixth
  // character is lost in the other inputs too. The picked fields appear empty, empty with an
  // error, and with a value long enough to test how it fits.
  return (
    <>
      <Input {...field} kind="username" label={strings('studentId')} icon="user" placeholder={strings('enterPhone')} />
      <Input
        {...field}
        kind="password"
        label={strings('password')}
        icon="lock"
        error={short ? strings('password6Char') : undefined}
      />
      <Input {...field} kind="search" icon="search" placeholder={strings('searchBook')} />
      <Input {...field} multiline label={strings('writeTheReason')} placeholder={strings('whatOnYourMind')} />
      <CodeDigitsInput label="Code" value={text.slice(0, 6)} onChange={setText} />
      <Input {...field} disabled label={strings('campus')} />
      <PickedField optional label={strings('campus')} onPress={moment} />
      <PickedField optional error label={strings('program')} onPress={moment} />
      <PickedField label={strings('shift')} value="Saturday and Sunday morning, Siem Reap Campus" onPress={moment} />
      <Button title={strings('signIn')} onPress={moment} />
      <Button title={strings('createAccount')} variant="second" icon="user-plus" onPress={moment} />
      <Button title={strings('changePassword')} variant="quiet" onPress={moment} />
      <Button title={strings('remove')} variant="danger" icon="trash-2" onPress={moment} />
      <Button title={strings('takeTestingExam')} colors={THEME.SCHOOL_FEE} icon="arrow-right" onPress={moment} />
      <Button title={strings('registerNow')} colors={THEME.KESTA_GRADIENT_4} icon="chevron-right" onPress={moment} />
      <View style={sharedStyles.rowsWrap}>
        <Button small title={strings('photo')} icon="image" colors={[THEME.POST_PHOTO]} onPress={moment} />
        <Button small title={strings('viewFile')} variant="second" onPress={moment} />
      </View>
      <Button title={strings('submit')} busy />
      <Button title={strings('submit')} disabled />
      <Card>
        <View style={sharedStyles.rowsWrap}>
          <IconButton icon="heart" label={strings('like')} onPress={moment} />
          <IconButton icon={['MaterialIcons', 'cancel']} label={strings('close')} />
          <IconButton icon={['SimpleLineIcons', 'notebook']} label={strings('book')} />
          <IconButton icon={['FontAwesome', 'calendar-minus-o']} label={strings('holiday')} />
          <IconButton icon="trash" label={strings('remove')} disabled />
        </View>
      </Card>
      <Button title="One button" variant="second" onPress={() => alert(strings('success'))} />
      <Button
        title="A refused form: the cursor goes where something is missing"
        variant="second"
        onPress={() => refuse(strings('fieldIsRequired'))}
      />
      <Button
        title="Two buttons"
        variant="second"
        onPress={() =>
          alert(
            strings('submitExam'),
            strings('AfterSubmittingYouCanNotChangeYourAnswerAgain'),
            [{ text: strings('cancel'), style: 'cancel' }, { text: strings('submit') }],
            { cancelable: true },
          )
        }
      />
      <Button
        title="Two alerts"
        variant="second"
        onPress={() => {
          // Both alerts are requested in the same press, without waiting for an answer to the
          // first. This shows what becomes of a second alert that arrives while another is open,
          // as can happen when an exam's time runs out during a question.
          alert(strings(SCHOOL.alert_school), strings('doYouWantToSignOut'), [
            { text: strings('no'), style: 'cancel' },
            { text: strings('logOut'), style: 'destructive' },
          ]);
          alert(strings('timeOut'), strings('yourWorkHasAutomaticallySubmitted'));
        }}
      />
    </>
  );
}
