export { calendarDate as toCalendar, fromNow, TimeLeft, toNull } from '../commonUtils';
export * from './clock';
export * from './dateTexts';
export * from './days';
export * from '../html/htmlToString';
export * from './numbers';
export * from './people';
export * from './phone';
export * from './texts';
