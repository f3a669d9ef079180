import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { Modal, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { AboveKeyboard } from './AboveKeyboard';
import { SightOfFields } from './lineInSight';
import { useModalFocus } from './useModalFocus';

interface Props {
  open: boolean;
  /** Its name for screen readers. */
  label?: string;
  /** Called by Escape, and by Back on phones. Without it, only the content can close the window. */
  onClose?: () => void;
  /** Called when the window has gone, after which another one can open. */
  onGone?: () => void;
  fades?: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

const isIPhone = Platform.OS === 'ios';

/** A window above the page. Everything that lies over the whole page stands in one. */
export function ModalWindow({ open, label, onClose, onGone, fades, children, style }: Props) {
  useModalFocus(open, onClose);
  const tellGone = useEffectEvent(() => onGone?.());
  const wasOpen = useRef(open);
  useEffect(() => {
    if (wasOpen.current && !open && !isIPhone) tellGone();
    wasOpen.current = open;
  }, [open]);
  return (
    <Modal
      visible={open}
      transparent
      animationType={fades ? 'fade' : 'none'}
      // Otherwise an iPhone on its side would turn the window upright.
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={() => onClose?.()}
      // If a picker opened earlier on an iPhone, the picker would be closed in place of the window, and the window would
      // stay, unseen, and take all touches.
      onDismiss={isIPhone ? onGone : undefined}
      aria-label={label}
    >
      {/* What scrolls below the window stays where it is while somebody writes in it. */}
      <SightOfFields value={null}>
        <AboveKeyboard style={style}>{children}</AboveKeyboard>
      </SightOfFields>
    </Modal>
  );
}
