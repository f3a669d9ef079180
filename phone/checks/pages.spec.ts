/*
 * Opens the app's routes one after another and checks that each causes no failure, keeps clear of
 * the system's bars and can be left with Back. The names come from the source of `screens.ts`, the
 * parameters from `leastParameters`. A route starts from the tabs, where the one before it has to
 * end.
 */
import { readFileSync } from 'node:fs';
import { leastParameters } from '../../app/navigation/testKit';
import { expect, test } from '../kit';
import { enter } from '../people';
import type { Phone } from '../Phone';
import { isSeen, middleOf } from '../system/sight';
import { isField, isText, textOf } from '../system/textSize';

/** Texts, fields and buttons that a bar of the system covers, but for those that can be scrolled. */
function covered({ insets, window, screen, look }: Phone) {
  const fixed = look().filter((sight) => isSeen(sight) && !screen.listOf(sight.view));
  return fixed
    .filter(({ view }) => isText(view) || isField(view) || view.props.role === 'button')
    .filter(({ place }) => {
      // The middle decides: below a bar of 24, a text from 10 to 30 is covered, one from 20 to 40
      // is not.
      const { y } = middleOf(place);
      return y < insets.top || y > window.height - insets.bottom;
    })
    .map(({ view }) => view.props.accessibilityLabel ?? textOf(view));
}

/**
 * `reads` puts ` | ` between texts, so the spaces keep `Homework` from passing for `Home`.
 */
const isOnTabs = (phone: Phone) => ['Home', 'Account', 'More'].every((tab) => phone.reads().includes(` ${tab} `));

/**
 * Finds names by their layout: two spaces, capitals or underscores, then a colon.
 */
const screens = readFileSync('app/navigation/screens.ts', 'utf8').matchAll(/^ {2}([A-Z][A-Z_]+):/gm);
const routes = [...screens].map(([, name = '']) => name).filter((name) => !/^(MAIN_TAB|WELCOME)$/.test(name));

const PARTS = 4;
for (let part = 0; part < PARTS; part++) {
  test(`pages open, and Back leads out of them (${part + 1} of ${PARTS})`, async ({ start }) => {
    const phone = await start();
    await enter(phone, 'STUDENT', '1001');
    // With four parts, the first takes routes 0, 4, 8 and so on.
    for (const route of routes.filter((_, i) => i % PARTS === part)) {
      await phone.open(route, leastParameters[route as keyof typeof leastParameters]);
      await phone.rest();
      expect.soft(phone.failures, route).toEqual([]);
      if (!isOnTabs(phone)) expect.soft(covered(phone), `what lies under the bars in ${route}`).toEqual([]);
      for (let i = 0; i < 8 && !isOnTabs(phone); i++) {
        // `back` doesn't answer alerts, so they are cleared before it.
        phone.alerts = [];
        await phone.back();
        await phone.rest();
      }
      expect(isOnTabs(phone), `Back leads out of ${route}, which shows ${phone.reads()}`).toBe(true);
    }
  });
}
