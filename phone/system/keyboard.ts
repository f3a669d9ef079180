import type { Device } from './Device';
import { scrollTo } from './lists';
import type { View } from './screen';

/** The keyboard, and the field that it types into. */
export class Keyboard {
  /** 0 while it is closed. */
  height = 0;
  field?: View;
  private listHeight?: number;

  constructor(private readonly device: Device) {}

  focus(view: View) {
    if (this.field === view) return;
    if (this.field) this.blur(this.field);
    this.field = view;
    this.device.engine.later(() => {
      if (this.field !== view) return;
      this.device.screen.tell(view, 'topFocus', {}, true);
      this.open();
    });
  }

  blur(view?: View) {
    if (!view || this.field !== view) return;
    this.field = undefined;
    this.device.engine.later(() => {
      this.device.screen.tell(view, 'topBlur', {}, true);
      this.device.screen.tell(view, 'topEndEditing', { text: view.text }, true);
      if (!this.field) this.close();
    });
  }

  /** Types a text in place of the one that is there, letter by letter. */
  write(view: View, text: string) {
    for (let length = 1; length <= text.length; length++) {
      view.text = text.slice(0, length);
      this.device.screen.tell(view, 'topKeyPress', { key: view.text.at(-1) }, true);
      this.device.screen.tell(view, 'topChange', { text: view.text, eventCount: length }, true);
    }
  }

  /** Apps hear of the keyboard as `ReactRootView.java` and `RCTKeyboardObserver.mm` tell it. */
  open() {
    if (this.height) return;
    this.height = this.device.window.height < 440 ? 209 : 300;
    const top = this.device.window.height - this.height;
    if (this.device.system === 'android')
      return this.tell(['keyboardDidShow'], top, this.height - this.device.insets.bottom);
    this.tell(['keyboardWillChangeFrame', 'keyboardWillShow'], top, this.height);
    this.device.engine.later(() => this.height && this.tell(['keyboardDidShow'], top, this.height), 250);
  }

  close() {
    if (!this.height) return;
    this.height = 0;
    const { window, insets, system } = this.device;
    // On Android this is the height between the bars, though it should be the place where they end.
    if (system === 'android') this.tell(['keyboardDidHide'], window.height - insets.bottom - insets.top, 0);
    else this.tell(['keyboardWillChangeFrame', 'keyboardWillHide', 'keyboardDidHide'], window.height, 0);
  }

  private tell(events: readonly string[], screenY: number, height: number) {
    const endCoordinates = { screenX: 0, screenY, width: this.device.window.width, height };
    for (const event of events) this.device.emit(event, { duration: 250, easing: 'keyboard', endCoordinates });
  }

  /** Android scrolls the field into sight when its list gets another height. */
  keepInSight() {
    const { screen, system } = this.device;
    const list = this.height && this.field && system === 'android' ? screen.listOf(this.field) : undefined;
    const before = this.listHeight;
    this.listHeight = list?.box.height;
    if (!list || !this.field || before === list.box.height) return;
    const field = screen.placeOf(this.field);
    const place = screen.placeOf(list);
    const hidden = field.y + Math.min(field.height, place.height) - (place.y + place.height);
    if (hidden > 0) scrollTo(this.device, list, 0, list.scrolled.y + hidden);
  }
}
