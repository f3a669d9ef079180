/*
 * Shows the four kinds of header bar below one another, each in a frame of its own. Every kind
 * appears with an ordinary title and with a whole sentence as its title, to show how it copes with
 * too little room. The other samples vary icons, colours, labels and the states of the right
 * button. Nothing here navigates: the ways back lead to an empty function.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { CenteredHeaderBar } from '@/ui/headers/CenteredHeaderBar';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Scrolled } from '@/ui/scrolled';

const nothing = () => {};
/**
 * Gives some of the right buttons an action of 1.5 seconds, so that they can be compared with
 * those whose handler returns at once.
 */
const moment = () => new Promise((done) => setTimeout(done, 1500));
/**
 * A function and not a constant, so that the text is looked up at each render. A constant would
 * keep the language that was set when the module loaded, even after the gallery switches to the
 * other one.
 */
const long = () => strings('thankYoForRegisteringPleaseReviewYourInformation');

/**
 * Frames one bar, so that neighbouring bars don't run into each other.
 */
const Sample = ({ children }: { children: ReactNode }) => <View style={styles.sample}>{children}</View>;

/**
 * One modal header sits inside Scrolled with its value set by hand, which shows its look on a
 * scrolled page without any scrolling. A sample with process shows a bar whose action is still
 * under way.
 */
export const Headers = () => (
  <>
    <Sample>
      <GradientHeaderBar title={strings('holiday')} onBack={nothing} />
    </Sample>
    <Sample>
      <GradientHeaderBar title={long()} onBack={nothing} />
    </Sample>
    <Sample>
      <TitleHeaderBar title={strings('classwork')} goBack={nothing} />
    </Sample>
    <Sample>
      <TitleHeaderBar
        noBorder
        title={long()}
        goBack={nothing}
        rightIcon="search"
        rightLabel={strings('searchBook')}
        onRight={nothing}
      />
    </Sample>
    <Sample>
      <CenteredHeaderBar title={strings('schedule')} onGoBack={nothing} />
    </Sample>
    <Sample>
      <CenteredHeaderBar title={long()} onGoBack={nothing} onRight={moment} rightText={strings('save')} />
    </Sample>
    <Sample>
      <CenteredHeaderBar
        title={strings('schedule')}
        onGoBack={nothing}
        onRight={nothing}
        rightText={strings('save')}
        process
      />
    </Sample>
    <Sample>
      <CenteredHeaderBar
        title={strings('schedule')}
        onGoBack={nothing}
        arrowIcon="x"
        backgroundColor={THEME.DARKGREEN}
      />
    </Sample>
    <Sample>
      <ModalHeader onPress={nothing} />
    </Sample>
    <Sample>
      <ModalHeader title={strings('allLessons')} btnText={strings('back')} onPress={nothing} onRightButton={moment} />
    </Sample>
    <Sample>
      <Scrolled value>
        <ModalHeader title="Once the page has scrolled" btnText={strings('back')} onPress={nothing} />
      </Scrolled>
    </Sample>
    <Sample>
      <ModalHeader
        isKhmerFont
        title={long()}
        subTitle={strings('whatOnYourMind')}
        onPress={nothing}
        onRightButton={moment}
        rightButtonLabel={strings('submit')}
        rightIcon="send"
        rightBackground
      />
    </Sample>
    <Sample>
      <ModalHeader
        onlyX
        title={strings('discussion')}
        subTitle={strings('whatOnYourMind')}
        onPress={nothing}
        onRightButton={nothing}
        rightButtonDisabled
        rightBackground
      />
    </Sample>
  </>
);

/**
 * Rounded corners don't clip children by themselves. Without the hidden overflow, a bar with a
 * background would cover the corners of its frame.
 */
const styles = StyleSheet.create({
  sample: { overflow: 'hidden', borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.WHITE },
});
