// Expo's side of the phone. Which modules, functions and views there are comes from the packages' own sources, and so
// does the number of arguments that each takes. This file only says what some of them do.
module.exports = (host) => {
  const { phone, definitions, path } = host;
  const { fs } = host;
  const isAndroid = phone.system === 'android';

  class EventEmitter {
    addListener(name, listener) {
      const all = ((this._heard ??= new Map()), this._heard.get(name) ?? this._heard.set(name, new Set()).get(name));
      const { _events } = this.constructor;
      if (_events?.length && !_events.includes(name)) phone.missing.add(`event ${name} of ${this.constructor.name}`);
      all.add(listener);
      if (all.size === 1) this.startObserving?.(name);
      return { remove: () => this.removeListener(name, listener) };
    }
    removeListener(name, listener) {
      if (this._heard?.get(name)?.delete(listener) && !this._heard.get(name).size) this.stopObserving?.(name);
    }
    removeAllListeners(name) {
      this._heard?.get(name)?.clear();
    }
    emit(name, ...args) {
      for (const listener of [...(this._heard?.get(name) ?? [])]) {
        try {
          listener.apply(this, args);
        } catch (error) {
          phone.fail('exception', error);
        }
      }
    }
    listenerCount(name) {
      return this._heard?.get(name)?.size ?? 0;
    }
  }
  class NativeModule extends EventEmitter {}
  let lastObject = 0;
  class SharedObject extends EventEmitter {
    constructor() {
      super();
      Object.defineProperty(this, '__expo_shared_object_id__', { value: ++lastObject, configurable: true });
      phone.objects.set(lastObject, this);
    }
    release() {
      this._released = true;
      phone.objects.delete(this.__expo_shared_object_id__);
    }
  }
  class SharedRef extends SharedObject {}
  for (const prototype of [EventEmitter.prototype, SharedObject.prototype])
    for (const name of Object.getOwnPropertyNames(prototype))
      Object.defineProperty(prototype, name, { enumerable: false });

  const coded = (code, message) => Object.assign(new Error(message), { code });
  const granted = () => ({
    status: phone.allows ? 'granted' : 'denied',
    granted: phone.allows,
    canAskAgain: phone.allows,
    expires: 'never',
    ...(isAndroid && { android: { accuracy: phone.allows ? 'fine' : 'none' } }),
  });
  const pathOf = (uri) => {
    const found = /^file:\/\/(\/.*)$/.exec(`${uri}`);
    if (!found) throw coded('ERR_INVALID_ARGUMENT', `Not a file: ${uri}`);
    return decodeURIComponent(found[1]);
  };
  const bytes = (buffer) => new Uint8Array(buffer);
  const stat = (uri) => {
    try {
      return fs.statSync(pathOf(uri));
    } catch {
      return undefined;
    }
  };
  const MIME = {
    '.pdf': 'application/pdf',
    '.png': 'image/png',
    '.jpg': 'image/jpeg',
    '.jpeg': 'image/jpeg',
    '.mp3': 'audio/mpeg',
    '.mp4': 'video/mp4',
    '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
    '.epub': 'application/epub+zip',
  };

  // What the app asks of files, on a folder of this machine.
  const relocate = (how) =>
    function (to, options) {
      const target = pathOf(to.uri);
      const goal = stat(to.uri)?.isDirectory() ? path.join(target, path.basename(pathOf(this.uri))) : target;
      if (fs.existsSync(goal) && !options?.overwrite) throw coded('ERR_DESTINATION_EXISTS', `${goal} exists`);
      if (how === 'copy') fs.cpSync(pathOf(this.uri), goal, { recursive: true });
      else {
        fs.renameSync(pathOf(this.uri), goal);
        this._uri = `file://${goal}`;
      }
    };
  const create = function (options) {
    const place = pathOf(this.uri);
    if (fs.existsSync(place)) {
      if (options?.idempotent) return;
      if (!options?.overwrite) throw coded('ERR_UNABLE_TO_CREATE', `${place} exists`);
    }
    if (options?.intermediates) fs.mkdirSync(path.dirname(place), { recursive: true });
    if (this instanceof classes.FileSystemDirectory) fs.mkdirSync(place, { recursive: !!options?.intermediates });
    else fs.writeFileSync(place, '');
  };
  const entry = {
    constructor(uri) {
      this._uri = /^file:\/\/\//.test(uri) ? uri : phone.fail('file', new Error(`No address of a file: ${uri}`));
    },
    uri: {
      get() {
        return this._uri;
      },
    },
    exists: {
      get() {
        return !!stat(this.uri);
      },
    },
    validatePath() {},
    create,
    delete() {
      if (!stat(this.uri)) throw coded('ERR_UNABLE_TO_DELETE', `${this.uri} does not exist`);
      fs.rmSync(pathOf(this.uri), { recursive: true });
    },
    copy: relocate('copy'),
    copySync: relocate('copy'),
    move: relocate('move'),
    moveSync: relocate('move'),
    size: {
      get() {
        return stat(this.uri)?.size ?? 0;
      },
    },
  };

  const does = {
    FileSystem: {
      documentDirectory: `file://${phone.disk}/files/`,
      cacheDirectory: `file://${phone.disk}/cache/`,
      bundleDirectory: 'asset:///',
      totalDiskSpace: 64e9,
      availableDiskSpace: 32e9,
      info(uri) {
        const found = stat(uri);
        return { exists: !!found, isDirectory: found ? found.isDirectory() : null };
      },
      FileSystemFile: {
        ...entry,
        constructor(uri) {
          entry.constructor.call(this, uri);
          if (/\/$/.test(uri)) phone.fail('file', new Error(`A file can't end in a slash: ${uri}`));
        },
        contentUri: {
          get() {
            return `content://school.fileprovider${pathOf(this.uri)}`;
          },
        },
        type: {
          get() {
            return MIME[path.extname(pathOf(this.uri))] ?? '';
          },
        },
        bytes() {
          return bytes(fs.readFileSync(pathOf(this.uri)));
        },
        bytesSync() {
          return bytes(fs.readFileSync(pathOf(this.uri)));
        },
        text() {
          return fs.readFileSync(pathOf(this.uri), 'utf8');
        },
        textSync() {
          return fs.readFileSync(pathOf(this.uri), 'utf8');
        },
        base64() {
          return fs.readFileSync(pathOf(this.uri), 'base64');
        },
        base64Sync() {
          return fs.readFileSync(pathOf(this.uri), 'base64');
        },
        write(content, options) {
          fs[options?.append ? 'appendFileSync' : 'writeFileSync'](
            pathOf(this.uri),
            typeof content === 'string' ? content : host.Buffer.from(content),
          );
        },
        info() {
          const found = stat(this.uri);
          return { exists: !!found, uri: this.uri, size: found?.size, modificationTime: found?.mtimeMs };
        },
        open(mode) {
          return new classes.FileSystemFileHandle(this, mode);
        },
      },
      FileSystemFileHandle: {
        constructor(file, mode) {
          const flags = { r: 'r', rw: 'r+', w: 'w', wa: 'a', wt: 'w' };
          if (mode && !(mode in flags)) phone.fail('file', new Error(`Opens a file as ${mode}`));
          this._place = pathOf(file.uri);
          this._at = mode === 'wa' ? fs.statSync(this._place).size : 0;
          this._file = fs.openSync(this._place, flags[mode] ?? 'r+');
        },
        readBytes(length) {
          const into = host.Buffer.alloc(length);
          const got = fs.readSync(this._file, into, 0, length, this._at);
          this._at += got;
          return bytes(into.subarray(0, got));
        },
        writeBytes(data) {
          if (!(data instanceof Uint8Array)) throw coded('ERR_ARG', 'no bytes');
          fs.writeSync(this._file, host.Buffer.from(data));
          this._at += data.length;
        },
        close() {
          fs.closeSync(this._file);
        },
        offset: {
          get() {
            return this._at;
          },
          set(at) {
            this._at = at;
          },
        },
        size: {
          get() {
            return fs.fstatSync(this._file).size;
          },
        },
      },
      FileSystemDirectory: {
        ...entry,
        listAsRecords() {
          const place = pathOf(this.uri).replace(/\/?$/, '/');
          return fs.readdirSync(place, { withFileTypes: true }).map((one) => ({
            isDirectory: one.isDirectory(),
            uri: `file://${place}${encodeURIComponent(one.name)}${one.isDirectory() ? '/' : ''}`,
          }));
        },
        info() {
          return { exists: !!stat(this.uri), uri: this.uri };
        },
      },
    },
    ExpoFetchModule: {
      unstable_createBlobData(data) {
        const id = `made-${++lastObject}`;
        host
          .modules()
          .get('BlobModule')
          .createFromParts([{ type: 'string', data: host.Buffer.from(data) }], id);
        return id;
      },
      NativeResponse: {
        constructor() {},
        status: {
          get() {
            return this._answer?.status ?? -1;
          },
        },
        statusText: {
          get() {
            return '';
          },
        },
        url: {
          get() {
            return this._answer?.url ?? '';
          },
        },
        redirected: {
          get() {
            return this._answer?.redirected ?? false;
          },
        },
        bodyUsed: {
          get() {
            return false;
          },
        },
        _rawHeaders: {
          get() {
            return [...(this._answer?.headers ?? [])].map(([name, value]) => [name, value]);
          },
        },
        async arrayBuffer() {
          const got = bytes(await this._body()).buffer;
          host.later(() => this.emit('readyForJSFinalization'));
          return got;
        },
        async text() {
          const got = host.Buffer.from(await this._body()).toString('utf8');
          host.later(() => this.emit('readyForJSFinalization'));
          return got;
        },
        async startStreaming() {
          this._body().then(
            (data) => {
              if (this._ended) return;
              this.emit('didReceiveResponseData', bytes(data));
              this.emit('didComplete');
            },
            (error) => this.emit('didFailWithError', `${error.message}`),
          );
          return null;
        },
        cancelStreaming() {
          this._ended = true;
        },
      },
      NativeRequest: {
        constructor(response) {
          this._response = response;
          this._control = new host.AbortController();
        },
        async start(url, { headers, method }, body) {
          const response = this._response;
          if (/^file:/.test(url)) {
            const found = stat(url);
            Object.defineProperty(response, '_answer', {
              value: { status: found ? 200 : 404, url, headers: new Map() },
            });
            response._body = async () => fs.readFileSync(pathOf(url));
            return;
          }
          if (!/^https?:/.test(url)) throw coded('ERR_FETCH', `Expected URL scheme 'http' or 'https' but was '${url}'`);
          if (phone.isOffline) throw coded('ERR_NETWORK', 'Unable to resolve host');
          if (!/^https?:\/\/(127\.0\.0\.1|localhost)[:/]/.test(url)) {
            phone.note('asks outside', url);
            throw coded('ERR_NETWORK', 'Unable to resolve host');
          }
          const answer = await host
            .fetch(url, {
              method,
              headers: Object.fromEntries(headers ?? []),
              body: body ?? undefined,
              signal: this._control.signal,
            })
            .catch((error) => {
              throw coded('ERR_NETWORK', error.message);
            });
          Object.defineProperty(response, '_answer', { value: answer });
          response._body = () => answer.arrayBuffer();
        },
        cancel() {
          this._control.abort();
        },
      },
    },
    ExponentConstants: {
      executionEnvironment: phone.isExpoGo ? 'storeClient' : 'bare',
      appOwnership: phone.isExpoGo ? 'expo' : null,
      statusBarHeight: 24,
      systemFonts: [],
      deviceName: 'Fake A1',
      isHeadless: false,
      sessionId: 'a',
      debugMode: false,
      platform: { [phone.system]: {} },
      manifest: JSON.stringify({ name: 'trevolk', slug: 'trevolk', version: '0.1.0' }),
      getWebViewUserAgentAsync: () => 'Fake',
    },
    ExpoApplication: {
      applicationName: 'Trevolk',
      applicationId: 'school.trevolk.lrd',
      nativeApplicationVersion: '0.1.0',
      nativeBuildVersion: '1',
      androidId: 'a1b2c3',
      getIosIdForVendorAsync: () => 'ios-id',
    },
    ExpoDevice: {
      isDevice: true,
      brand: 'Fake',
      manufacturer: 'Fake',
      modelName: 'A1',
      deviceName: 'Fake A1',
      osName: isAndroid ? 'Android' : 'iOS',
      osVersion: isAndroid ? '14' : '18.0',
      deviceType: 1,
      platformApiLevel: 34,
    },
    ExpoAsset: {
      downloadAsync(uri, hash, type) {
        if (/^file:/.test(uri)) return uri;
        const file = `${phone.disk}/cache/ExponentAsset-${hash ?? uri.replace(/\W/g, '')}.${type}`;
        fs.writeFileSync(file, phone.resource(uri, hash));
        return `file://${file}`;
      },
    },
    ExpoFontLoader: {
      getLoadedFonts: () => [...phone.fonts.keys()],
      loadAsync(name, uri) {
        if (!stat(uri)?.size) throw coded('ERR_FONT', `Font file for ${name} is empty`);
        phone.fonts.set(name, pathOf(uri));
        const real = { 'GoogleSans-SemiBold': 'Google Sans', 'Moul-Regular': 'Moul' }[name];
        if (real && !isAndroid) phone.fonts.set(real, pathOf(uri));
      },
    },
    ExpoSplashScreen: {
      preventAutoHideAsync: () => true,
      internalPreventAutoHideAsync: () => true,
      hide() {
        phone.isCovered = false;
      },
      hideAsync() {
        phone.isCovered = false;
        return true;
      },
      internalMaybeHideAsync() {},
      setOptions() {},
    },
    ExpoNetwork: {
      getNetworkStateAsync: () => ({
        type: phone.isOffline ? 'NONE' : 'WIFI',
        isConnected: !phone.isOffline,
        isInternetReachable: !phone.isOffline,
      }),
      getIpAddressAsync: () => '192.168.1.20',
      isAirplaneModeEnabledAsync: () => false,
    },
    ExpoCellular: { getCarrierNameAsync: () => 'Fake Mobile' },
    ExpoBrightness: {
      getBrightnessAsync: () => 0.5,
      setBrightnessAsync(value) {
        phone.note('brightness', value);
      },
    },
    ExpoHaptics: {
      impactAsync(style) {
        phone.note('haptics', style);
      },
    },
    ExpoScreenOrientation: {
      lockAsync(to) {
        phone.note('orientation', to);
      },
      getOrientationAsync: () => 1,
      getOrientationLockAsync: () => 0,
      supportsOrientationLockAsync: () => true,
    },
    ExpoLocation: {
      requestForegroundPermissionsAsync: granted,
      getForegroundPermissionsAsync: granted,
      hasServicesEnabledAsync: () => true,
      getProviderStatusAsync: () => ({ locationServicesEnabled: true }),
      getCurrentPositionAsync() {
        if (!phone.allows) throw coded('ERR_LOCATION_UNAUTHORIZED', 'Not authorized to use location services.');
        return { coords: { ...phone.position, accuracy: 5, altitude: 0, heading: 0, speed: 0 }, timestamp: Date.now() };
      },
    },
    ExpoCamera: {
      requestCameraPermissionsAsync: granted,
      getCameraPermissionsAsync: granted,
      requestMicrophonePermissionsAsync: granted,
      getMicrophonePermissionsAsync: granted,
      isModernBarcodeScannerAvailable: true,
      toggleRecordingAsyncAvailable: true,
    },
    ExponentImagePicker: {
      requestCameraPermissionsAsync: granted,
      getCameraPermissionsAsync: granted,
      requestMediaLibraryPermissionsAsync: granted,
      getMediaLibraryPermissionsAsync: granted,
      getPendingResultAsync: () => null,
      launchImageLibraryAsync: async () => {
        if (!(await phone.systemWindow('the photo picker'))) return new Promise(() => {});
        return phone.choosesPicture();
      },
      launchCameraAsync: async () => {
        if (!(await phone.systemWindow('the camera'))) return new Promise(() => {});
        return phone.choosesPicture();
      },
    },
    ExpoDocumentPicker: {
      getDocumentAsync: async () => {
        if (phone.isPickingFile && !isAndroid)
          throw coded(
            'ERR_PICKING_IN_PROGRESS',
            'Different document picking in progress. Await other document picking first.',
          );
        phone.isPickingFile = true;
        if (!(await phone.systemWindow('the file picker'))) return new Promise(() => {});
        phone.isPickingFile = false;
        return phone.choosesFile();
      },
    },
    ExpoImageManipulator: {
      manipulate(uri) {
        return new classes.Context(uri);
      },
      Context: {
        constructor(uri) {
          this._uri = uri;
        },
        resize(size) {
          this._size = size;
          return this;
        },
        rotate() {
          return this;
        },
        flip() {
          return this;
        },
        crop() {
          return this;
        },
        reset() {
          return this;
        },
        renderAsync() {
          const image = Object.create(classes.ExpoImageManipulator_Image.prototype);
          image._uri = this._uri;
          image._size = this._size;
          return image;
        },
      },
      Image: {
        width: {
          get() {
            return this._size?.width ?? 100;
          },
        },
        height: {
          get() {
            return this._size?.height ?? 100;
          },
        },
        saveAsync() {
          const uri = `${does.FileSystem.cacheDirectory}made-${++lastObject}.jpg`;
          fs.copyFileSync(pathOf(this._uri), pathOf(uri));
          return { uri, width: this.width, height: this.height };
        },
      },
    },
    ExpoAudio: {
      requestRecordingPermissionsAsync: granted,
      getRecordingPermissionsAsync: granted,
      setAudioModeAsync() {},
      setIsAudioActiveAsync() {},
      preload() {},
      AudioPlayer: {
        constructor(source) {
          this._source = source;
          this._at = 0;
          const length = phone.soundLength;
          // iPhones refuse files of their own whose name has no ending.
          const from = `${source?.uri ?? source}`;
          const isRefused = !isAndroid && /^file:/.test(from) && !/\.\w{2,4}$/.test(from);
          host.setTimeout(() => {
            this._loaded = !isRefused;
            this._tell(isRefused ? { error: 'Cannot Open' } : {});
          }, 20);
          this._length = length;
          this._tell = (more) =>
            this.emit('playbackStatusUpdate', {
              id: 'a',
              isLoaded: !!this._loaded,
              playing: !!this._plays,
              duration: this._length,
              currentTime: this._at,
              isBuffering: false,
              didJustFinish: false,
              mute: false,
              loop: false,
              playbackRate: 1,
              ...more,
            });
        },
        play() {
          this._plays = true;
          this._tell({});
          phone.note('plays', this._source?.uri ?? this._source);
          this._timer = host.setTimeout(
            () => {
              this._plays = false;
              this._at = this._length;
              this._tell({ didJustFinish: true });
            },
            (this._length * 1000) / phone.speed,
          );
        },
        pause() {
          host.clearTimeout(this._timer);
          const was = this._plays;
          this._plays = false;
          if (was) this._tell({});
        },
        seekTo(at) {
          this._at = at;
        },
        remove() {},
        replace() {},
        duration: {
          get() {
            return this._loaded ? this._length : 0;
          },
        },
        currentTime: {
          get() {
            return this._at;
          },
        },
        playing: {
          get() {
            return !!this._plays;
          },
        },
        isLoaded: {
          get() {
            return !!this._loaded;
          },
        },
        currentStatus: {
          get() {
            return { isLoaded: !!this._loaded, duration: this._length };
          },
        },
        loop: {
          get() {
            return false;
          },
          set() {},
        },
        muted: {
          get() {
            return false;
          },
          set() {},
        },
        volume: {
          get() {
            return 1;
          },
          set() {},
        },
        paused: {
          get() {
            return !this._plays;
          },
        },
        isBuffering: {
          get() {
            return false;
          },
        },
        id: {
          get() {
            return 'a';
          },
        },
      },
      AudioRecorder: {
        constructor() {},
        prepareToRecordAsync() {},
        record() {
          this._begun = Date.now();
        },
        pause() {},
        getStatus() {
          return { durationMillis: Date.now() - this._begun, isRecording: true, canRecord: true };
        },
        stop() {
          const uri = `${does.FileSystem.cacheDirectory}voice-${++lastObject}.aac`;
          fs.writeFileSync(pathOf(uri), host.Buffer.alloc(4000, 'fff15080', 'hex'));
          host.later(() =>
            this.emit('recordingStatusUpdate', { id: 'r', isFinished: true, hasError: false, error: null, url: uri }),
          );
        },
        uri: {
          get() {
            return null;
          },
        },
        isRecording: {
          get() {
            return true;
          },
        },
        currentTime: {
          get() {
            return 0;
          },
        },
        id: {
          get() {
            return 'r';
          },
        },
      },
    },
    ExpoVideo: {
      isPictureInPictureSupported: () => false,
      isPictureInPictureSupportedAsync: () => false,
      VideoPlayer: {
        constructor(source) {
          this._source = source;
          host.setTimeout(() => {
            this._status = 'readyToPlay';
            this.emit('statusChange', { status: 'readyToPlay', oldStatus: 'loading' });
            this.emit('sourceLoad', {
              duration: 60,
              videoSource: source,
              availableVideoTracks: [],
              availableSubtitleTracks: [],
              availableAudioTracks: [],
            });
          }, 20);
        },
        play() {
          this._plays = true;
          this.emit('playingChange', { isPlaying: true, oldIsPlaying: false });
        },
        pause() {
          this._plays = false;
          this.emit('playingChange', { isPlaying: false, oldIsPlaying: true });
        },
        replace() {},
        replaceAsync() {},
        replay() {},
        seekBy(by) {
          this._at = (this._at ?? 0) + by;
        },
        playing: {
          get() {
            return !!this._plays;
          },
        },
        duration: {
          get() {
            return 60;
          },
        },
        status: {
          get() {
            return this._status ?? 'loading';
          },
        },
        currentTime: {
          get() {
            return this._at ?? 0;
          },
          set(at) {
            this._at = at;
          },
        },
      },
    },
    ExpoSpeechRecognition: {
      requestPermissionsAsync: granted,
      getPermissionsAsync: granted,
      isRecognitionAvailable: () => true,
      start() {
        const module = made.get('ExpoSpeechRecognition');
        host.later(() => module.emit('start', null));
        phone.hears = (text) => {
          module.emit('result', { isFinal: true, results: [{ transcript: text, confidence: 1, segments: [] }] });
          module.emit('end', null);
        };
      },
      stop() {
        host.later(() => made.get('ExpoSpeechRecognition').emit('end', null));
      },
      abort() {
        host.later(() => made.get('ExpoSpeechRecognition').emit('end', null));
      },
    },
    ExpoNotificationPermissionsModule: { requestPermissionsAsync: granted, getPermissionsAsync: granted },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null, clearLastNotificationResponse() {} },
    ExpoNotificationsHandlerModule: { handleNotificationAsync() {} },
    ExpoNotificationScheduler: {
      scheduleNotificationAsync(id, content) {
        // Firebase's library keeps an iPhone from showing them while the app is open.
        if (isAndroid || phone.isAway) phone.note('notification', `${content.title}: ${content.body}`);
        return id;
      },
    },
    ExpoNotificationChannelManager: {
      setNotificationChannelAsync(id, channel) {
        return { id, ...channel };
      },
    },
    ExpoSharing: {
      async shareAsync(uri) {
        await phone.systemWindow('the share sheet');
        phone.note('shares', uri);
        if (!stat(uri)) throw coded('ERR', 'not there');
        return {};
      },
      getSharedPayloads: () => [],
    },
    ExpoIntentLauncher: {
      startActivity(action, { data, type }) {
        phone.note('opens', `${action} ${type} ${data}`);
        return { resultCode: -1 };
      },
    },
    ExpoImage: {
      prefetch: (urls) => {
        urls.forEach((url) => phone.note('fetches a picture', url));
        return true;
      },
    },
    ExpoKeepAwake: { activate: () => true, deactivate: () => true },
  };

  const nullable = (param) => /\?\s*$/.test(param);
  /** Refuses a wrong number of arguments, as Expo does. */
  const checked = (where, { params, hasHead }, args) => {
    if (!hasHead) return;
    const needed = params.length - [...params].reverse().findIndex((param) => !nullable(param));
    const least = params.every(nullable) ? 0 : needed;
    if (args.length < least || args.length > params.length)
      throw phone.fail(
        'native call',
        new Error(
          `${where} takes ${least === params.length ? least : `${least} to ${params.length}`} arguments (${params.join(', ')}), and got ${args.length}`,
        ),
      );
    params.forEach((param, i) => {
      if (!nullable(param) && (args[i] === null || args[i] === undefined))
        throw phone.fail('native call', new Error(`${where} gets no “${param}”`));
    });
  };
  const wrap = (where, part, act, own) => {
    const call = function (...args) {
      phone.called(where, args);
      const known = own ? { ...part, params: part.params.slice(1) } : part;
      if (!part.async) {
        checked(where, known, args);
        if (!act) phone.unplayed.add(where);
        return act?.apply(this, args);
      }
      return new Promise((resolve) => {
        checked(where, known, args);
        if (!act) phone.unplayed.add(where);
        resolve(act?.apply(this, args));
      });
    };
    return call;
  };

  const classes = {};
  const made = new Map();
  for (const definition of definitions.values()) {
    const { name, parts, events, views } = definition;
    if (phone.isExpoGo && /^(ExpoSpeechRecognition)$/.test(name)) continue;
    const module = new (class extends NativeModule {})();
    Object.defineProperty(module.constructor, 'name', { value: name });
    module.constructor._events = events;
    const own = does[name] ?? {};
    for (const part of parts) {
      if (/Function$/.test(part.kind)) module[part.name] = wrap(`${name}.${part.name}`, part, own[part.name]);
      if (/^(Constant|Property)$/.test(part.kind))
        Object.defineProperty(module, part.name, {
          enumerable: true,
          get: () => {
            if (!(part.name in own)) phone.unplayed.add(`${name}.${part.name}`);
            return own[part.name];
          },
        });
      if (part.kind === 'Constants')
        for (const key in own) if (typeof own[key] !== 'function') module[key] ??= own[key];
      if (part.kind === 'Class') {
        const title = part.name ?? part.type,
          behaviour = own[title] ?? {};
        const Made = class extends SharedObject {
          constructor(...args) {
            super();
            const begin = part.inner.find(({ kind }) => kind === 'Constructor');
            phone.called(`new ${title}`, args);
            if (begin) checked(`new ${title}`, begin, args);
            if (Object.hasOwn(behaviour, 'constructor')) behaviour.constructor.apply(this, args);
          }
        };
        Object.defineProperty(Made, 'name', { value: title });
        for (const inner of part.inner) {
          const act = Object.hasOwn(behaviour, inner.name ?? '') ? behaviour[inner.name] : undefined;
          if (/Function$/.test(inner.kind))
            Object.defineProperty(Made.prototype, inner.name, {
              configurable: true,
              writable: true,
              value: wrap(`${title}.${inner.name}`, inner, act, true),
            });
          if (inner.kind === 'Property')
            Object.defineProperty(Made.prototype, inner.name, {
              configurable: true,
              enumerable: true,
              get() {
                if (this[`_set_${inner.name}`] !== undefined) return this[`_set_${inner.name}`];
                if (!act) phone.unplayed.add(`${title}.${inner.name}`);
                return act?.get?.call(this);
              },
              set(value) {
                if (act?.set) act.set.call(this, value);
                else Object.defineProperty(this, `_set_${inner.name}`, { value, configurable: true, writable: true });
              },
            });
        }
        for (const helper of Object.keys(behaviour))
          if (/^_/.test(helper) && !Object.getOwnPropertyDescriptor(Made.prototype, helper))
            Object.defineProperty(Made.prototype, helper, { value: behaviour[helper] });
        module[title] = classes[title] = classes[`${name}_${title}`] = Made;
      }
    }
    if (views.length) {
      module.ViewPrototypes = {};
      views.forEach((view, i) => {
        const prototype = {};
        for (const call of view.functions)
          prototype[call.name] = async function (...args) {
            phone.called(`${name}/${view.name}.${call.name}`, args);
            return phone.asksView(this, call.name, args);
          };
        module.ViewPrototypes[`${name}_${view.name}`] = prototype;
        if (!i) module.ViewPrototypes[name] = prototype;
      });
    }
    made.set(name, module);
  }

  const top = (event) => event.replace(/^on/, 'top');
  return {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: new Proxy(
      {},
      {
        get: (_, name) => {
          if (typeof name !== 'string') return undefined;
          const module = made.get(name);
          if (!module) phone.missing.add(`Expo's ${name}`);
          return module;
        },
        has: (_, name) => made.has(name),
        ownKeys: () => [...made.keys()],
        getOwnPropertyDescriptor: (_, name) => ({ enumerable: true, configurable: true, value: made.get(name) }),
      },
    ),
    expoModulesCoreVersion: { version: '56.0.0', major: 56, minor: 0, patch: 0 },
    cacheDir: does.FileSystem.cacheDirectory,
    documentsDir: does.FileSystem.documentDirectory,
    uuidv4: () => host.uuid(),
    uuidv5: () => host.uuid(),
    getViewConfig(moduleName, viewName) {
      const views = definitions.get(moduleName)?.views;
      const view = viewName ? views?.find(({ name }) => name === viewName) : views?.[0];
      if (!view) {
        phone.fail('view', new Error(`There is no view ${viewName ?? ''} of ${moduleName}`));
        return null;
      }
      return {
        validAttributes: Object.fromEntries(view.props.map((name) => [name, true])),
        directEventTypes: Object.fromEntries(view.events.map((event) => [top(event), { registrationName: event }])),
      };
    },
    reloadAppAsync: async () => phone.note('reloads', ''),
  };
};
