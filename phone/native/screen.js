// The screen of the fake phone: React Native's new renderer hands its views to it, and gets touches and other events.
module.exports = (host) => {
  const { phone, layOut } = host;
  const roots = new Map();
  let hear = () => {};
  let isDirty = false;
  let priority = 0;

  const families = new Map();
  const make = (family, props, children) => {
    const node = { family, name: family.name, props, children };
    return node;
  };
  const withProps = (node, changed) => {
    const props = { ...node.props };
    for (const name in changed) {
      if (changed[name] === null || changed[name] === undefined) delete props[name];
      else props[name] = changed[name];
    }
    return props;
  };
  const currentOf = (node) => (node && node.family ? node.family : families.get(node));

  function lay() {
    if (!isDirty) return;
    isDirty = false;
    for (const children of roots.values()) layOut(children, phone);
  }

  /** Tells a view of an event, as the system does: from outside, when no script runs. */
  const send = (family, event, payload = {}, discrete = false) => {
    if (!family || !family.isMounted) return;
    priority = discrete ? 1 : 0;
    try {
      hear(family.handle, event, { target: family.tag, ...payload });
    } catch (error) {
      phone.fail('exception', error);
    } finally {
      priority = 0;
    }
  };

  const TEXTS = /^(RCTText|RCTVirtualText|RCTSelectableText)$/;
  function complete(rootTag, children) {
    const before = new Set(families.values());
    const seen = new Set();
    const walk = (node, parent, isInText) => {
      const { family } = node;
      if (node.name === 'RCTRawText' && !isInText && `${node.props.text}`.length)
        phone.fail(
          'text outside of a Text',
          new Error(`“${node.props.text}” in ${parent?.name}: Android closes the app`),
        );
      seen.add(family);
      family.parent = parent?.family;
      family.current = node;
      family.rootTag = rootTag;
      const inner = isInText || TEXTS.test(node.name);
      node.children.forEach((child) => walk(child, node, inner));
    };
    children.forEach((child) => walk(child, null, false));
    roots.set(rootTag, children);
    isDirty = true;
    const came = [...seen].filter((family) => !family.isMounted);
    const left = [...before].filter((family) => family.rootTag === rootTag && !seen.has(family));
    for (const family of left) {
      family.isMounted = false;
      families.delete(family.tag);
    }
    for (const family of came) {
      family.isMounted = true;
      families.set(family.tag, family);
    }
    host.later(() => phone.mounted(came, left));
  }

  const rect = (target) => {
    lay();
    const family = currentOf(target);
    return family?.isMounted ? family.layout : undefined;
  };
  const measure = (target, act) => {
    const at = rect(target);
    if (at) act(at.x, at.y, at.width, at.height, at.pageX, at.pageY);
    else act(0, 0, 0, 0, 0, 0);
  };
  const measureInWindow = (target, act) => {
    const at = rect(target);
    act(at?.pageX ?? 0, at?.pageY ?? 0, at?.width ?? 0, at?.height ?? 0);
  };
  const measureLayout = (target, relative, fail, act) => {
    const at = rect(target),
      from = rect(relative);
    if (!at || !from) return fail();
    act(at.pageX - from.pageX, at.pageY - from.pageY, at.width, at.height);
  };

  const ui = {
    createNode(tag, name, rootTag, props, handle) {
      phone.sawView(name, props);
      return make({ tag, name, handle, rootTag, isMounted: false }, withProps({ props: {} }, props), []);
    },
    cloneNode: (node) => make(node.family, node.props, node.children),
    cloneNodeWithNewChildren: (node, children) => make(node.family, node.props, children ? [...children] : []),
    cloneNodeWithNewProps: (node, props) => (
      phone.sawView(node.name, props),
      make(node.family, withProps(node, props), node.children)
    ),
    cloneNodeWithNewChildrenAndProps: (node, a, b) => {
      const [props, children] = Array.isArray(a) ? [b, a] : [a, b];
      phone.sawView(node.name, props);
      return make(node.family, withProps(node, props), children ? [...children] : []);
    },
    createChildSet: () => [],
    appendChild(parent, child) {
      parent.children = [...parent.children, child];
      return parent;
    },
    appendChildToSet(set, child) {
      set.push(child);
    },
    completeRoot: complete,
    registerEventHandler(handler) {
      hear = handler;
    },
    setIsJSResponder() {},
    measure,
    measureInWindow,
    measureLayout,
    configureNextLayoutAnimation(config, done) {
      host.setTimeout(() => done?.(), config?.duration ?? 0);
    },
    sendAccessibilityEvent(node, type) {
      phone.note('accessibility', type);
    },
    findShadowNodeByTag_DEPRECATED: (tag) => families.get(tag)?.current ?? null,
    setNativeProps(node, props) {
      const { family } = node;
      if (!family.current) return;
      Object.assign(family.current.props, withProps({ props: {} }, props));
      isDirty = true;
    },
    dispatchCommand(node, command, args) {
      phone.commanded(currentOf(node), command, args);
    },
    findNodeAtPoint(node, x, y, act) {
      act(phone.at(x, y)?.handle ?? null);
    },
    compareDocumentPosition(a, b) {
      const path = (family) => {
        const up = [];
        for (; family; family = family.parent) up.unshift(family);
        return up;
      };
      const one = path(currentOf(a)),
        two = path(currentOf(b));
      if (!one[0]?.isMounted || !two[0]?.isMounted) return 1;
      if (one.at(-1) === two.at(-1)) return 0;
      if (one.includes(two.at(-1))) return 10;
      if (two.includes(one.at(-1))) return 20;
      return 4;
    },
    getBoundingClientRect(target) {
      const at = rect(target);
      return at ? [at.pageX, at.pageY, at.width, at.height] : [0, 0, 0, 0];
    },
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => priority,
  };

  /** What the renderer asks of elements, such as their place. */
  const dom = {
    compareDocumentPosition: (a, b) => ui.compareDocumentPosition(a, b),
    getChildNodes: (target) =>
      (typeof target === 'number' ? (roots.get(target) ?? []) : (currentOf(target)?.current?.children ?? [])).map(
        ({ family }) => family.handle,
      ),
    getElementById: () => null,
    getParentNode: (target) => currentOf(target)?.parent?.handle ?? null,
    isConnected: (target) => !!currentOf(target)?.isMounted,
    getBorderWidth: () => [0, 0, 0, 0],
    getBoundingClientRect: (target) => ui.getBoundingClientRect(target),
    getInnerSize: (target) => {
      const at = rect(target);
      return at ? [at.width, at.height] : [0, 0];
    },
    getScrollPosition: (target) => {
      const { scroll } = currentOf(target) ?? {};
      return [scroll?.x ?? 0, scroll?.y ?? 0];
    },
    getScrollSize: (target) => {
      const inner = currentOf(target)?.current?.children[0];
      const at = inner && rect(inner);
      return at ? [at.width, at.height] : [0, 0];
    },
    getTagName: (target) => `RN:${currentOf(target)?.name}`,
    getTextContent: (target) => host.textOf(currentOf(target)?.current),
    hasPointerCapture: () => false,
    setPointerCapture() {},
    releasePointerCapture() {},
    getOffset: (target) => {
      const family = currentOf(target),
        at = rect(target);
      return at ? [family.parent?.handle ?? null, at.y, at.x] : [null, 0, 0];
    },
    linkRootNode: (rootTag, handle) => ({
      family: {
        tag: rootTag,
        name: 'Root',
        handle,
        isMounted: true,
        layout: { x: 0, y: 0, pageX: 0, pageY: 0, ...phone.window },
        current: { children: [] },
      },
    }),
    measure,
    measureInWindow,
    measureLayout,
    setNativeProps: ui.setNativeProps,
  };
  return {
    ui,
    dom,
    roots,
    families,
    send,
    lay,
    touch: () => {
      isDirty = true;
    },
  };
};
