/** Safari starts a sound only if its player was made during a touch. */
let isTouched = false;

class SafariAudio {
  duration = 6;
  currentTime = 0;
  onloadedmetadata?: () => void;
  private readonly mayStart = isTouched;
  set src(_address: string) {
    setTimeout(() => this.onloadedmetadata?.());
  }
  play = async () => {
    if (!this.mayStart) throw new DOMException('There was no touch.', 'NotAllowedError');
  };
}

let touched = () => {};
Object.assign(globalThis, {
  Audio: SafariAudio,
  addEventListener: (_name: string, act: () => void) => (touched = act),
});

test('sounds start by themselves after the first touch', async () => {
  const { openSound } = await import('./index.web');
  const play = async () => {
    const onStop = jest.fn();
    (await openSound('blob:story', onStop)).play();
    await new Promise((resolve) => setTimeout(resolve));
    return onStop.mock.calls;
  };
  expect(await play()).toEqual([['refused']]);
  isTouched = true;
  touched();
  isTouched = false;
  expect(await play()).toEqual([]);
  expect(await play()).toEqual([]);
});
