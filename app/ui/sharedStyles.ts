import { StyleSheet, type ViewStyle } from 'react-native';
import { THEME } from '@/foundation/theme';

const shadow = (
  shadowColor: string,
  [width, height]: readonly [number, number],
  shadowRadius: number,
  shadowOpacity: number,
  elevation: number,
): ViewStyle => ({ shadowColor, shadowOffset: { width, height }, shadowRadius, shadowOpacity, elevation });

const buttonShadow = shadow('#CFCCDC', [0, 8], 5, 0.5, 3);

/** Layouts for all screens. In a list of styles, a screen's own come after them. */
export const sharedStyles = StyleSheet.create({
  flx1: { flex: 1 },
  flx2: { flex: 2 },
  rows: { flexDirection: 'row', alignItems: 'center' },
  rowsWrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  /**
   * For texts in a row that wraps. If enlarged texts would get too narrow, what is beside them moves to the next line.
   */
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 110 },
  column: { flexDirection: 'column', justifyContent: 'center' },
  center: { justifyContent: 'center', alignItems: 'center', marginBottom: THEME.BODY_HORIZONTAL_12 },
  centerMode: { justifyContent: 'center', alignItems: 'center', padding: THEME.BODY_HORIZONTAL },
  org: {
    flexDirection: 'column',
    justifyContent: 'center',
    alignItems: 'center',
    marginTop: THEME.BODY_HORIZONTAL,
  },

  containerWhite: { flex: 1, backgroundColor: THEME.WHITE },
  containerColorPrimary: { flex: 1, backgroundColor: THEME.WHITE },
  containerPrimary: { flex: 1, backgroundColor: THEME.BACKGROUND_PRIMARY },
  containerSchoolPrimary: { flex: 1, backgroundColor: THEME.SCHOOL_BACKGROUND },
  containerH15: { flex: 1, marginHorizontal: THEME.BODY_HORIZONTAL },
  body: { paddingHorizontal: THEME.BODY_HORIZONTAL },
  bodyIcon: { paddingHorizontal: THEME.BODY_HORIZONTAL - 10 },
  containItems: { paddingTop: THEME.BODY_HORIZONTAL, paddingHorizontal: THEME.BODY_HORIZONTAL },
  statisticContainer: {
    backgroundColor: THEME.WHITE,
    marginBottom: THEME.BODY_HORIZONTAL / 2,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  /** Space below the last row of a list. */
  fake: { height: 80 },

  card: {
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    marginBottom: 30,
    ...shadow(THEME.SHADOW_CARD, [0, 10], 10, 0.65, 0),
  },
  cardShadow: {
    borderRadius: THEME.RADIUS,
    backgroundColor: THEME.WHITE,
    marginHorizontal: 12,
    marginBottom: 18,
    ...shadow('rgba(0,0,0,.12)', [0, 8], 6, 0.8, 8),
  },
  cardActivity: {
    backgroundColor: THEME.WHITE,
    padding: THEME.BODY_HORIZONTAL,
    borderRadius: THEME.RADIUS,
    marginBottom: THEME.BODY_HORIZONTAL,
    ...shadow('rgba(0,0,0,.12)', [0, 8], 8, 0.5, 3),
  },
  shadow: shadow('rgba(0,0,0,.15)', [0, 10], 10, 2, 10),
  newShadow: shadow('rgba(0,0,0,.15)', [1, 0], 3, 2, 10),
  bookShadow: shadow('rgba(0,0,0,.8)', [3, 8], 12, 0.3, 8),
  buttonShadow,
  shadowSmall: { ...buttonShadow, marginBottom: THEME.BODY_HORIZONTAL },
  headerStickyShadow: shadow('#000', [0, 2], 3.84, 0.25, 5),
  CARD_SHADOW: shadow('rgba(0,0,0,.9)', [0, 5], 10, 0.3, 2),

  section: { borderBottomWidth: 0.5, borderBottomColor: THEME.BORDER_PRIMARY },
  border: { borderBottomWidth: 1, borderBottomColor: THEME.BORDER_COLOR },
  itemSeparator: { height: 1, backgroundColor: THEME.BORDER_COLOR },

  contentModal: {
    backgroundColor: 'white',
    padding: THEME.BODY_HORIZONTAL,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: 0,
    borderColor: 'rgba(0, 0, 0, 0.1)',
  },
  bottomModal: { justifyContent: 'flex-end', margin: 0 },
  containModal: { backgroundColor: '#FFF', paddingVertical: THEME.BODY_HORIZONTAL / 2 },

  imgFilter: { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0, backgroundColor: 'rgba(0,0,0,.25)' },
  avatar: { width: 50, height: 50, borderWidth: 1, borderColor: '#ebebeb', borderRadius: 25 },

  iconTabContainer: {
    width: '100%',
    height: '100%',
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingBottom: THEME.SPACE,
  },
  TopTabActive: { color: THEME.WHITE, fontSize: 15 },
  TopTab: { color: THEME.WHITE_SUB, fontSize: 15 },
  labelTabActive: { color: THEME.PRIMARY, fontSize: 11, marginTop: 3 },
  labelTab: { color: THEME.PRIMARY_TAB, fontSize: 11, marginTop: 3 },
  labelTabActiveDark: { color: THEME.PRIMARY, fontSize: 11, marginTop: 0 },
  labelTabDark: { color: THEME.PRIMARY_TAB, fontSize: 11, marginTop: 3 },
});
