import type { Device } from './Device';
import type { View } from './screen';
import { isSheet } from './sight';
import { textOf } from './textSize';

interface Window {
  readonly name: string;
  /** That of the app, if it is no window of the system's own. */
  readonly sheet?: View;
  isLeaving?: boolean;
  /** Whether it was closed in place of one below it. */
  isTorn?: boolean;
}

/** How long a window takes to come or go, in milliseconds. */
const FADE = 400;

/**
 * What lies over an iPhone's app, the foremost last. There, each window belongs to the one below it. One that opens beside
 * another never shows, and whoever closes one with another above it closes that one instead: see
 * `RCTModalHostViewComponentView.mm`. On Android, windows don't care for each other.
 */
export class Windows {
  private open: Window[] = [];

  constructor(private readonly device: Device) {}

  /** Follows the sheets that the app shows. */
  follow() {
    if (this.device.system !== 'ios') return;
    const sheets = [...this.device.screen.all()].filter(isSheet);
    for (const window of this.open)
      if (window.sheet && !window.isLeaving && !sheets.includes(window.sheet)) this.close(window);
    for (const sheet of sheets) {
      if (this.open.some((window) => window.sheet === sheet && !window.isLeaving)) continue;
      const name = `the sheet “${textOf(sheet).slice(0, 40)}”`;
      const top = this.open.at(-1);
      const isWithin = top?.sheet && [...this.device.screen.all(top.sheet.children)].includes(sheet);
      if (top && !isWithin) this.device.fail(`iOS does not open ${name}, since ${top.name} is still there`);
      this.device.keyboard.close();
      this.open.push({ name, sheet });
    }
  }

  private close(window: Window) {
    const above = this.open[this.open.indexOf(window) + 1];
    if (above) {
      this.device.fail(`iOS closes ${above.name} in place of ${window.name}, which stays and takes all touches`);
      above.isTorn = true;
    }
    window.isLeaving = true;
    const isGone = () => {
      this.open = this.open.filter((other) => other !== window);
      if (window.sheet) this.device.screen.tell(window.sheet, 'topDismiss');
    };
    this.device.engine.later(isGone, window.sheet?.props.animationType === 'none' ? 0 : FADE);
  }

  /** Opens a window of the system, such as a picker, and gives what the person chose there. */
  async choose<Choice>(name: string, choice: Choice): Promise<Choice> {
    const window: Window = { name };
    // The system opens it when no script runs, over whatever is there by then.
    await new Promise<void>((resolve) => this.device.engine.later(resolve));
    this.open.push(window);
    await new Promise<void>((resolve) => this.device.engine.later(resolve, FADE));
    this.close(window);
    // Nobody can choose in a window that was closed before.
    return window.isTorn ? new Promise<Choice>(() => {}) : choice;
  }
}
