import { useImperativeHandle, useRef } from 'react';
import WebView from 'react-native-webview';
import { openLink } from '../links';
import { ownPage } from './ownPage';
import type { WebPageProps } from './types';

export type * from './types';

const ofExam = {
  incognito: true,
  thirdPartyCookiesEnabled: true,
  mixedContentMode: 'always',
  bounces: false,
  mediaCapturePermissionGrantType: 'grantIfSameHostElsePrompt',
} as const;

export function WebPage({ source, label, scrolls = true, plays = false, isExam, ref, ...rest }: WebPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload: () => view.current?.reload(),
    run: (script) => view.current?.injectJavaScript(`${script};true`),
  }));
  const isOwn = 'html' in source;
  const origin = isOwn ? (source.origin ?? '') : '';
  const { onLoadStart, onLoadProgress, onLoadEnd, onStateChange, onMessage, loader, failure, style } = rest;
  return (
    <WebView
      ref={view}
      source={isOwn ? { html: ownPage(source.html), baseUrl: origin } : { uri: source.uri }}
      userAgent={isOwn ? undefined : source.userAgent}
      aria-label={label}
      onLoadStart={onLoadStart}
      onLoadProgress={({ nativeEvent }) => onLoadProgress?.(nativeEvent.progress)}
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onStateChange}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => {
        // Android asks for the page itself alone, and leaves `isTopFrame` out.
        const isPart = isTopFrame === false;
        if (!isOwn || isPart || /^(about|data):/.test(url) || url.replace(/\/$/, '') === origin) return true;
        void openLink(url);
        return false;
      }}
      startInLoadingState={!!loader}
      renderLoading={loader && (() => loader)}
      renderError={failure && (() => failure(() => view.current?.reload()))}
      {...(isExam && ofExam)}
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={!plays}
      scrollEnabled={scrolls}
      nestedScrollEnabled={scrolls}
      showsVerticalScrollIndicator={false}
      style={style}
    />
  );
}
