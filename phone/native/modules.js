// React Native's own modules, and those of packages that don't use Expo's way.
module.exports = (host) => {
  const { phone, screen } = host;
  const emit = (name, ...data) => host.later(() => phone.emit(name, ...data));
  const nothing = () => {};
  const listened = { addListener: nothing, removeListeners: nothing };
  const isAndroid = phone.system === 'android';
  const storage = phone.storage;

  /** Reads what a request sends: texts, base64, blobs and parts of forms. */
  const blobs = new Map();
  const bodyOf = (data) => {
    if (!data) return undefined;
    if (data.string !== undefined) return data.string;
    if (data.base64) return host.Buffer.from(data.base64, 'base64');
    if (data.blob) {
      const blob = blobs.get(data.blob.blobId);
      return blob?.subarray(data.blob.offset, data.blob.offset + data.blob.size);
    }
    if (data.uri) return host.readFile(data.uri);
    return phone.fail('request', new Error(`A body that the fake phone does not know: ${Object.keys(data)}`));
  };

  const sockets = new Map();
  const requests = new Map();

  // Animations run here, outside of the app's thread. Only their ends and the last values matter.
  const nodes = new Map();
  const running = new Map();
  const valueOf = (tag) => {
    const node = nodes.get(tag);
    if (!node) return 0;
    const { config } = node;
    const input = (config.input ?? []).map(valueOf);
    switch (config.type) {
      case 'value':
        return (node.value ?? config.value ?? 0) + (node.offset ?? config.offset ?? 0);
      case 'addition':
        return input.reduce((a, b) => a + b);
      case 'subtraction':
        return input.reduce((a, b) => a - b);
      case 'multiplication':
        return input.reduce((a, b) => a * b);
      case 'division':
        return input.reduce((a, b) => a / b);
      case 'modulus':
        return (((input[0] ?? valueOf(config.input)) % config.modulus) + config.modulus) % config.modulus;
      case 'diffclamp':
        return Math.min(Math.max(valueOf(config.input), config.min), config.max);
      case 'tracking':
        return 0;
      case 'interpolation': {
        const x = valueOf(node.parents[0]);
        const { inputRange: from, outputRange: to } = config;
        let i = 1;
        while (i < from.length - 1 && x >= from[i]) i++;
        let part = (x - from[i - 1]) / (from[i] - from[i - 1] || 1);
        if (part < 0 && config.extrapolateLeft === 'clamp') part = 0;
        if (part > 1 && config.extrapolateRight === 'clamp') part = 1;
        if (typeof to[0] !== 'number') return part < 0.5 ? to[i - 1] : to[i];
        return to[i - 1] + part * (to[i] - to[i - 1]);
      }
    }
  };
  /** What a view looks like now, beside its own properties. */
  const moved = (family) => {
    const looks = {};
    for (const node of nodes.values()) {
      if (node.config.type !== 'props' || node.view !== family.tag) continue;
      for (const [name, tag] of Object.entries(node.config.props ?? {})) {
        const style = nodes.get(tag);
        if (style?.config.type !== 'style') {
          looks[name] = valueOf(tag);
          continue;
        }
        for (const [key, of] of Object.entries(style.config.style ?? {})) {
          const inner = nodes.get(of);
          if (inner?.config.type === 'transform')
            looks.transform = inner.config.transforms.map(({ property, type, nodeTag, value }) => ({
              [property]: type === 'animated' ? valueOf(nodeTag) : value,
            }));
          else looks[key] = valueOf(of);
        }
      }
    }
    return looks;
  };
  const told = (tag) => {
    const node = nodes.get(tag);
    if (node?.isWatched) emit('onAnimatedValueUpdate', { tag, value: node.value, offset: node.offset ?? 0 });
  };
  const end = (id, finished) => {
    const move = running.get(id);
    if (!move) return;
    running.delete(id);
    host.clearTimeout(move.timer);
    const node = nodes.get(move.tag);
    if (finished && node) node.value = move.to;
    told(move.tag);
    move.done?.({ finished, value: node?.value ?? 0, offset: node?.offset ?? 0 });
  };
  const animated = {
    ...listened,
    startOperationBatch: nothing,
    finishOperationBatch: nothing,
    createAnimatedNode(tag, config) {
      nodes.set(tag, { config, parents: [], value: config.value, offset: config.offset });
    },
    updateAnimatedNodeConfig(tag, config) {
      nodes.get(tag).config = config;
    },
    getValue(tag, act) {
      const value = valueOf(tag);
      host.later(() => act(value));
    },
    startListeningToAnimatedNodeValue(tag) {
      const node = nodes.get(tag);
      if (!node) phone.fail('animation', new Error(`listens to an unknown value ${tag}`));
      else node.isWatched = true;
    },
    stopListeningToAnimatedNodeValue(tag) {
      const node = nodes.get(tag);
      if (node) node.isWatched = false;
    },
    connectAnimatedNodes(parent, child) {
      nodes.get(child)?.parents.push(parent);
    },
    disconnectAnimatedNodes(parent, child) {
      const node = nodes.get(child);
      if (node) node.parents = node.parents.filter((tag) => tag !== parent);
    },
    startAnimatingNode(id, tag, config, done) {
      if (!nodes.has(tag)) phone.fail('animation', new Error(`moves an unknown value ${tag}`));
      for (const [other, move] of running) if (move.tag === tag) end(other, false);
      const node = nodes.get(tag);
      const times = config.iterations ?? 1;
      const time = config.type === 'frames' ? (config.frames.length * 1000) / 60 : config.type === 'spring' ? 400 : 600;
      const to = config.type === 'decay' ? node.value + config.velocity * 200 : config.toValue;
      const move = { tag, to, done };
      running.set(id, move);
      if (times !== -1) move.timer = host.setTimeout(() => end(id, true), (time * times) / phone.speed);
    },
    stopAnimation(id) {
      end(id, false);
    },
    setAnimatedNodeValue(tag, value) {
      const node = nodes.get(tag);
      if (node) {
        node.value = value;
        told(tag);
      }
    },
    setAnimatedNodeOffset(tag, offset) {
      const node = nodes.get(tag);
      if (node) node.offset = offset;
    },
    flattenAnimatedNodeOffset(tag) {
      const node = nodes.get(tag);
      if (node) {
        node.value += node.offset ?? 0;
        node.offset = 0;
      }
    },
    extractAnimatedNodeOffset(tag) {
      const node = nodes.get(tag);
      if (node) {
        node.offset = (node.offset ?? 0) + node.value;
        node.value = 0;
      }
    },
    connectAnimatedNodeToView(tag, view) {
      nodes.get(tag).view = view;
    },
    connectAnimatedNodeToShadowNodeFamily: nothing,
    disconnectAnimatedNodeFromView(tag) {
      const node = nodes.get(tag);
      if (node) node.view = undefined;
    },
    restoreDefaultValues: nothing,
    dropAnimatedNode(tag) {
      nodes.delete(tag);
    },
    addAnimatedEventToView(view, event, { nativeEventPath, animatedValueTag }) {
      phone.animatedEvents.push({ view, event, path: nativeEventPath, tag: animatedValueTag });
    },
    removeAnimatedEventFromView(view, event, tag) {
      phone.animatedEvents = phone.animatedEvents.filter((e) => e.view !== view || e.event !== event || e.tag !== tag);
    },
  };
  const moveBy = (family, event, payload) => {
    for (const { view, event: name, path, tag } of phone.animatedEvents) {
      if (view !== family.tag || name.replace(/^(on|top)/, '') !== event.replace(/^top/, '')) continue;
      const value = path.reduce((at, key) => at?.[key], payload);
      if (typeof value === 'number') animated.setAnimatedNodeValue(tag, value);
    }
  };

  const size = { ...phone.window, scale: 2, fontScale: phone.fontScale };
  const modules = {
    PlatformConstants: {
      getConstants: () =>
        isAndroid
          ? {
              isTesting: false,
              reactNativeVersion: { major: 0, minor: 85, patch: 3, prerelease: null },
              Version: 34,
              Release: '14',
              Serial: 'unknown',
              Fingerprint: 'fake/phone',
              Model: 'Fake A1',
              Brand: 'Fake',
              Manufacturer: 'Fake',
              uiMode: 'normal',
              ServerHost: '127.0.0.1:9',
            }
          : {
              isTesting: false,
              reactNativeVersion: { major: 0, minor: 85, patch: 3, prerelease: null },
              forceTouchAvailable: false,
              osVersion: '18.0',
              systemName: 'iOS',
              interfaceIdiom: 'phone',
              isMacCatalyst: false,
            },
      getAndroidID: () => 'a1b2c3d4e5f60718',
    },
    DeviceInfo: {
      getConstants: () => ({
        Dimensions: isAndroid
          ? {
              windowPhysicalPixels: { ...size, width: size.width * 2, height: size.height * 2, densityDpi: 320 },
              screenPhysicalPixels: { ...size, width: size.width * 2, height: size.height * 2, densityDpi: 320 },
            }
          : { window: size, screen: size },
        isEdgeToEdge: true,
      }),
    },
    SourceCode: {
      getConstants: () => ({
        scriptURL: isAndroid ? 'assets://index.android.bundle' : `file://${phone.folder}/res/main.jsbundle`,
      }),
    },
    ExceptionsManager: {
      reportException(data) {
        phone.fail(
          data.isFatal ? 'fatal exception' : 'red screen',
          Object.assign(new Error(data.originalMessage ?? data.message), {
            stack: `${data.message}\n${data.stack
              ?.slice(0, 12)
              .map(({ methodName, lineNumber, file }) => `    at ${methodName} (${file}:${lineNumber})`)
              .join('\n')}${data.componentStack ?? ''}`,
          }),
        );
      },
      reportFatalException(message) {
        phone.fail('fatal exception', new Error(message));
      },
      reportSoftException(message) {
        phone.fail('red screen', new Error(message));
      },
      dismissRedbox: nothing,
    },
    NativeReactNativeFeatureFlagsCxx: {},
    NativeMicrotasksCxx: {
      queueMicrotask: (act) =>
        void Promise.resolve()
          .then(act)
          .catch((error) => phone.fail('exception', error)),
    },
    NativeIdleCallbacksCxx: {
      requestIdleCallback(act, options) {
        return host.setTimeout(() => act({ didTimeout: false, timeRemaining: () => 40 }), 5);
      },
      cancelIdleCallback: (id) => host.clearTimeout(id),
    },
    NativeDOMCxx: screen.dom,
    NativePerformanceCxx: {
      now: () => host.now(),
      timeOrigin: () => Date.now() - host.now(),
      reportMark: nothing,
      reportMeasure: nothing,
      getMarkTime: () => undefined,
      clearMarks: nothing,
      clearMeasures: nothing,
      getEntries: () => [],
      getEntriesByName: () => [],
      getEntriesByType: () => [],
      getEventCounts: () => [],
      getSimpleMemoryInfo: () => ({}),
      getReactNativeStartupTiming: () => ({}),
      createObserver: () => ({}),
      getDroppedEntriesCount: () => 0,
      observe: nothing,
      disconnect: nothing,
      takeRecords: () => [],
      getSupportedPerformanceEntryTypes: () => ['mark', 'measure'],
      clearEventCountsForTesting: nothing,
    },
    [isAndroid ? 'NativeAnimatedModule' : 'NativeAnimatedTurboModule']: animated,
    AppState: {
      ...listened,
      getConstants: () => ({ initialAppState: 'active' }),
      getCurrentAppState: (act) => act({ app_state: 'active' }),
    },
    Appearance: { ...listened, getColorScheme: () => 'light', setColorScheme: nothing },
    I18nManager: {
      getConstants: () => ({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
      allowRTL: nothing,
      forceRTL: nothing,
      swapLeftAndRightInRTL: nothing,
    },
    StatusBarManager: {
      ...listened,
      getConstants: () => ({ HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 }),
      getHeight: (act) => act({ height: 24 }),
      setColor: nothing,
      setTranslucent: nothing,
      setStyle(style) {
        phone.note('status bar', style);
      },
      setHidden: nothing,
      setNetworkActivityIndicatorVisible: nothing,
    },
    UIManager: { getConstants: () => ({}), measure: nothing },
    DeviceEventManager: {
      invokeDefaultBackPressHandler() {
        phone.leaves++;
      },
    },
    SoundManager: { playTouchSound: nothing },
    Vibration: {
      getConstants: () => ({}),
      vibrate(time) {
        phone.note('vibrates', time);
      },
      vibrateByPattern: nothing,
      cancel: nothing,
    },
    KeyboardObserver: listened,
    HeadlessJsTaskSupport: { notifyTaskFinished: nothing, notifyTaskRetry: async () => true },
    LogBox: { show: nothing, hide: nothing },
    FrameRateLogger: { setGlobalOptions: nothing, setContext: nothing, beginScroll: nothing, endScroll: nothing },
    DialogManagerAndroid: {
      getConstants: () => ({
        buttonClicked: 'buttonClicked',
        dismissed: 'dismissed',
        buttonPositive: -1,
        buttonNegative: -2,
        buttonNeutral: -3,
      }),
      showAlert(config, onError, onAction) {
        phone.alerts.push({
          ...config,
          answer: (button) => onAction('buttonClicked', button),
          dismiss: () => onAction('dismissed'),
        });
      },
    },
    AlertManager: {
      alertWithArgs(args, act) {
        phone.alerts.push({ ...args, act });
      },
    },
    Clipboard: {
      getConstants: () => ({}),
      getString: async () => phone.clipboard ?? '',
      setString(text) {
        phone.clipboard = text;
      },
    },
    ShareModule: {
      getConstants: () => ({}),
      async share(content) {
        phone.note('shares', content.message ?? content.title);
        return { action: 'sharedAction' };
      },
    },
    ActionSheetManager: {
      getConstants: () => ({}),
      showShareActionSheetWithOptions(options, fail, act) {
        phone.note('shares', options.message ?? options.url);
        act(true, null);
      },
    },
    IntentAndroid: {
      getInitialURL: async () => phone.openedBy ?? null,
      canOpenURL: async () => true,
      async openURL(url) {
        phone.note('opens', url);
        if (!/^(https?|mailto|tel|sms|geo|market|intent):/.test(url))
          throw new Error(`Could not open URL '${url}': No Activity found to handle Intent`);
        return true;
      },
      async openSettings() {
        phone.note('opens', 'settings');
      },
      sendIntent: async () => {},
    },
    LinkingManager: {
      ...listened,
      getInitialURL: async () => null,
      canOpenURL: async () => true,
      async openURL(url) {
        phone.note('opens', url);
        return true;
      },
      async openSettings() {
        phone.note('opens', 'settings');
      },
    },
    AccessibilityInfo: {
      isReduceMotionEnabled: (act) => act(false),
      isInvertColorsEnabled: (act) => act(false),
      isHighTextContrastEnabled: (act) => act(false),
      isTouchExplorationEnabled: (act) => act(phone.readsAloud),
      isAccessibilityServiceEnabled: (act) => act(phone.readsAloud),
      isGrayscaleEnabled: (act) => act(false),
      setAccessibilityFocus: nothing,
      announceForAccessibility(text) {
        phone.note('announces', text);
      },
      getRecommendedTimeoutMillis: (time, act) => act(time),
    },
    AccessibilityManager: new Proxy(
      {},
      { get: (_, name) => (/^getCurrent/.test(name) ? (act) => act(false) : name === 'then' ? undefined : nothing) },
    ),
    ImageLoader: {
      getConstants: () => ({}),
      abortRequest: nothing,
      getSize: async (uri) => {
        const [width, height] = await phone.pictureSize(uri);
        return isAndroid ? { width, height } : [width, height];
      },
      getSizeWithHeaders: async (uri) => {
        const [width, height] = await phone.pictureSize(uri);
        return { width, height };
      },
      async prefetchImage(uri) {
        phone.note('fetches a picture', uri);
        return true;
      },
      prefetchImageWithMetadata: async () => true,
      queryCache: async () => ({}),
    },
    PermissionsAndroid: {
      checkPermission: async () => phone.allows,
      requestPermission: async () => (phone.allows ? 'granted' : 'denied'),
      shouldShowRequestPermissionRationale: async () => true,
      requestMultiplePermissions: async (all) =>
        Object.fromEntries(all.map((name) => [name, phone.allows ? 'granted' : 'denied'])),
    },
    BlobModule: {
      getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'school.trevolk.lrd.blobs' }),
      addNetworkingHandler: nothing,
      addWebSocketHandler: nothing,
      removeWebSocketHandler: nothing,
      sendOverSocket(blob, id) {
        sockets.get(id)?.send(bodyOf({ blob }));
      },
      createFromParts(parts, id) {
        blobs.set(
          id,
          host.Buffer.concat(
            parts.map(({ type, data }) => (type === 'string' ? host.Buffer.from(data) : bodyOf({ blob: data }))),
          ),
        );
      },
      release(id) {
        blobs.delete(id);
      },
    },
    FileReaderModule: {
      async readAsDataURL(blob) {
        return `data:${blob.type || 'application/octet-stream'};base64,${bodyOf({ blob }).toString('base64')}`;
      },
      async readAsText(blob) {
        return bodyOf({ blob }).toString('utf8');
      },
    },
    Networking: {
      ...listened,
      sendRequest(...args) {
        let answer;
        if (!isAndroid) {
          const [query, act] = args;
          answer = act;
          args = [
            query.method,
            query.url,
            (phone.lastRequest = (phone.lastRequest ?? 0) + 1),
            Object.entries(query.headers ?? {}),
            query.data,
            query.responseType,
            query.incrementalUpdates,
            query.timeout,
          ];
        }
        const [method, url, id, headers, data, type] = args;
        answer?.(id);
        const control = new host.AbortController();
        requests.set(id, control);
        if (phone.isOffline) return emit('didCompleteNetworkResponse', [id, 'Unable to resolve host', false]);
        const body = bodyOf(data);
        host
          .fetch(url, {
            method,
            headers: Object.fromEntries(headers ?? []),
            body: method === 'GET' || method === 'HEAD' ? undefined : body,
            signal: control.signal,
          })
          .then(
            async (response) => {
              if (body) emit('didSendNetworkData', [id, body.length, body.length]);
              emit('didReceiveNetworkResponse', [
                id,
                response.status,
                Object.fromEntries(response.headers),
                response.url,
              ]);
              const content = host.Buffer.from(await response.arrayBuffer());
              if (type === 'blob') {
                const blobId = `blob-${id}`;
                blobs.set(blobId, content);
                emit('didReceiveNetworkData', [
                  id,
                  { blobId, offset: 0, size: content.length, type: response.headers.get('content-type') ?? '' },
                ]);
              } else emit('didReceiveNetworkData', [id, content.toString(type === 'base64' ? 'base64' : 'utf8')]);
              emit('didCompleteNetworkResponse', [id, null, false]);
            },
            (error) => emit('didCompleteNetworkResponse', [id, `${error.message}`, false]),
          );
      },
      abortRequest(id) {
        requests.get(id)?.abort();
      },
      clearCookies: (act) => act(true),
    },
    WebSocketModule: {
      ...listened,
      connect(url, protocols, options, id) {
        if (phone.isOffline)
          return void host.setTimeout(() => emit('websocketFailed', { id, message: 'Unable to resolve host' }), 50);
        const socket = new host.WebSocket(url, protocols ?? []);
        sockets.set(id, socket);
        phone.sockets.add(socket);
        socket.on('open', () => emit('websocketOpen', { id, protocol: socket.protocol }));
        socket.on('message', (data, isBinary) =>
          emit('websocketMessage', {
            id,
            data: isBinary ? data.toString('base64') : data.toString(),
            type: isBinary ? 'binary' : 'text',
          }),
        );
        socket.on('close', (code, reason) => {
          phone.sockets.delete(socket);
          emit('websocketClosed', { id, code, reason: `${reason}` });
        });
        socket.on('error', (error) => emit('websocketFailed', { id, message: error.message }));
      },
      send(text, id) {
        sockets.get(id)?.send(text);
      },
      sendBinary(text, id) {
        sockets.get(id)?.send(host.Buffer.from(text, 'base64'));
      },
      ping(id) {
        sockets.get(id)?.ping();
      },
      close(code, reason, id) {
        sockets.get(id)?.close();
      },
    },
    RNCAsyncStorage: {
      multiGet(keys, act) {
        host.later(() =>
          act(
            null,
            keys.map((key) => [key, storage.get(key) ?? null]),
          ),
        );
      },
      multiSet(pairs, act) {
        pairs.forEach(([key, value]) => {
          if (typeof value !== 'string') phone.fail('storage', new Error(`${key} gets no text`));
          storage.set(key, value);
        });
        host.later(() => act(null));
      },
      multiRemove(keys, act) {
        keys.forEach((key) => storage.delete(key));
        host.later(() => act(null));
      },
      multiMerge(pairs, act) {
        host.later(() => act(null));
      },
      clear(act) {
        storage.clear();
        host.later(() => act(null));
      },
      getAllKeys(act) {
        host.later(() => act(null, [...storage.keys()]));
      },
    },
    RNCSafeAreaContext: {
      getConstants: () => ({ initialWindowMetrics: { insets: phone.insets, frame: { x: 0, y: 0, ...phone.window } } }),
    },
    RNSModule: {},
    RNSVGSvgViewModule: { toDataURL: nothing },
    RNSVGRenderableModule: new Proxy({}, { get: (_, name) => (name === 'then' ? undefined : () => 0) }),
    RNCWebViewModule: { isFileUploadSupported: async () => true, shouldStartLoadWithLockIdentifier: nothing },
    RNCMaterialDatePicker: { open: (options) => phone.picksDate(options), dismiss: async () => true },
    RNCMaterialTimePicker: { open: (options) => phone.picksDate(options), dismiss: async () => true },
    RNCDatePicker: { open: (options) => phone.picksDate(options), dismiss: async () => true },
    RNCTimePicker: { open: (options) => phone.picksDate(options), dismiss: async () => true },
  };
  const other = isAndroid
    ? ['AlertManager', 'LinkingManager', 'AccessibilityManager', 'ActionSheetManager']
    : [
        'DialogManagerAndroid',
        'IntentAndroid',
        'AccessibilityInfo',
        'PermissionsAndroid',
        'RNCMaterialDatePicker',
        'RNCMaterialTimePicker',
        'RNCDatePicker',
        'RNCTimePicker',
        'DeviceEventManager',
        'SoundManager',
        'HeadlessJsTaskSupport',
      ];
  for (const name of other) delete modules[name];

  const given = new Map();
  /** A module of the phone. What a script asks of it beyond its methods is noted. */
  const get = (name) => {
    if (given.has(name)) return given.get(name);
    const module = modules[name] ?? phone.moreModules?.(name);
    if (!module) {
      phone.missing.add(name);
      return null;
    }
    const seen = new Proxy(module, {
      get(target, key) {
        if (
          !(key in target) &&
          !/^RNFB/.test(name) &&
          typeof key === 'string' &&
          !/^(then|toJSON|\$\$typeof|_.*|addListener|removeListeners|getConstants|constructor|prototype)$/.test(key)
        )
          phone.missing.add(`${name}.${key}`);
        return target[key];
      },
    });
    given.set(name, seen);
    return seen;
  };
  return { get, moved, moveBy, valueOf };
};
