/* global jest */
const { default: Modal } = jest.requireActual('@react-native/jest-preset/jest/mocks/Modal');

// As on an iPhone, a window tells when it has gone.
Modal.prototype.componentDidUpdate = function tellGone({ visible }) {
  if (visible && !this.props.visible) this.props.onDismiss?.();
};
