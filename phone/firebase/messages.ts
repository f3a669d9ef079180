/** Push messages: nobody sends any, but the app may ask for them. */
export const messages = {
  RNFBMessagingModule: {
    isAutoInitEnabled: true,
    isRegisteredForRemoteNotifications: true,
    hasPermission: async () => 1,
    requestPermission: async () => 1,
    getToken: async () => 'token',
    deleteToken: async () => null,
    subscribeToTopic: async () => null,
    unsubscribeFromTopic: async () => null,
    getInitialNotification: async () => null,
    signalBackgroundMessageHandlerSet() {},
  },
};
