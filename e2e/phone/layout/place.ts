// Places the views as a phone does, with React Native's own layout engine.
import * as Y from 'yoga-layout/load';
import type { Node } from 'yoga-layout/load';

import type { Host } from '../native/host';
import {
  isField,
  isModal,
  isText,
  type Family,
  type Frame,
  type Props,
  type View,
} from '../native/views';
import { loadFonts, measureText } from './text';

const { Edge, Gutter, MeasureMode } = Y;

/** "space-between" → "SpaceBetween" */
const named = (text: string) =>
  text.replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase());

const WORDS = {
  flexDirection: Y.FlexDirection,
  flexWrap: Y.Wrap,
  alignItems: Y.Align,
  alignSelf: Y.Align,
  alignContent: Y.Align,
  justifyContent: Y.Justify,
  overflow: Y.Overflow,
  display: Y.Display,
  position: Y.PositionType,
};
const NUMBERS = ['flex', 'flexGrow', 'flexShrink', 'aspectRatio'];
const LENGTHS = ['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight', 'flexBasis'];
const EDGES = {
  '': Edge.All,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
  Left: Edge.Left,
  Right: Edge.Right,
  Start: Edge.Start,
  End: Edge.End,
};
const GAPS = { gap: Gutter.All, rowGap: Gutter.Row, columnGap: Gutter.Column };

type Setters = { [setter: string]: (...values: unknown[]) => void };

function style(node: Node, props: Props): void {
  const set = (name: string, ...values: unknown[]) => {
    if (values.at(-1) != null) (node as unknown as Setters)[`set${named(name)}`]!(...values);
  };
  for (const [name, words] of Object.entries(WORDS)) {
    const value = (words as { [word: string]: unknown })[named(String(props[name]))];
    set(name === 'position' ? 'positionType' : name, value);
  }
  for (const name of NUMBERS) set(name, props[name] == null ? null : Number(props[name]));
  for (const name of LENGTHS) set(name, props[name]);
  for (const [edge, code] of Object.entries(EDGES)) {
    set('margin', code, props[`margin${edge}`]);
    set('padding', code, props[`padding${edge}`]);
    set('border', code, props[`border${edge}Width`]);
    if (!/Horizontal|Vertical/.test(edge)) {
      set('position', code, props[edge ? edge.toLowerCase() : 'inset']);
    }
  }
  for (const [name, code] of Object.entries(GAPS)) set('gap', code, props[name]);
}

/** A safe area adds what lies under the phone's bars to its own padding. */
function padSafeArea(node: Node, { props, family }: View): void {
  let provider = family.parent;
  while (provider && !provider.insets) provider = provider.parent;
  const wanted = props.edges as { [side: string]: string } | undefined;
  for (const [side, edge] of [
    ['top', Edge.Top],
    ['bottom', Edge.Bottom],
  ] as const) {
    const way = wanted?.[side] ?? 'additive';
    const own = Number(
      props[`padding${named(side)}`] ?? props.paddingVertical ?? props.padding ?? 0,
    );
    const inset = provider?.insets?.[side] ?? 0;
    if (way !== 'off')
      node.setPadding(edge, way === 'maximum' ? Math.max(own, inset) : own + inset);
  }
}

/** Gives a function that lays views out, and answers with those that have moved and their place in the parent view. */
export async function loadLayout({ screen, fontScale }: Pick<Host, 'screen' | 'fontScale'>) {
  const yoga = await Y.loadYoga();
  await loadFonts();
  const config = yoga.Config.create();
  config.setErrata(Y.Errata.All); // as React Native does
  config.setPointScaleFactor(2);

  function measure(node: Node, view: View): void {
    const { props } = view;
    const isOneLine = isField(view) && !props.multiline && !view.kind.includes('Multiline');
    const text = isField(view)
      ? view.family.text || props.text || props.placeholder || ' '
      : undefined;
    const sizeFor = measureText(view, fontScale, text);
    node.setMeasureFunc((width, mode) => {
      const room = mode === MeasureMode.Undefined ? Infinity : width;
      const size = sizeFor(isOneLine ? Infinity : room);
      return mode === MeasureMode.Exactly || isField(view)
        ? { ...size, width: Math.min(room, 5000) }
        : size;
    });
  }

  const make = (view: View): Node => {
    const node = yoga.Node.create(config);
    style(node, view.props);
    if (isModal(view)) {
      node.setPositionType(Y.PositionType.Absolute);
      node.setWidth(screen.width);
      node.setHeight(screen.height);
    }
    if (isText(view) || isField(view)) measure(node, view);
    if (view.kind.includes('Switch')) node.setMeasureFunc(() => ({ width: 52, height: 32 }));
    return node;
  };
  const isLeaf = (view: View) => isText(view) || isField(view) || /Switch|^RNSVG/.test(view.kind);

  // Views that React has not drawn anew keep their nodes: laying out the whole page each time takes too long.
  const placed = new WeakMap<Family, { view: View; node: Node; inner: Node[] }>();
  const safeAreas = new Map<Family, Node>();

  function build(view: View): Node {
    const { family } = view;
    const old = placed.get(family);
    if (old?.view === view) return old.node;
    const isSame = old?.view.props === view.props && !isLeaf(view);
    const node = isSame ? old.node : make(view);
    const inner = isLeaf(view) ? [] : view.children.map(build);
    fill(node, inner, isSame ? old.inner : []);
    placed.set(family, { view, node, inner });
    if (view.kind === 'RNCSafeAreaView') safeAreas.set(family, node);
    return node;
  }

  function fill(node: Node, inner: Node[], old: Node[]): void {
    if (inner.length === old.length && inner.every((one, index) => one === old[index])) return;
    for (const one of old) node.removeChild(one);
    for (const [index, one] of inner.entries()) {
      one.getParent()?.removeChild(one);
      node.insertChild(one, index);
    }
  }

  const top = yoga.Node.create(config);
  let shown: Node[] = [];

  return (views: View[]): [View, Frame][] => {
    const inner = views.map(build);
    fill(top, inner, shown);
    shown = inner;
    for (const [{ view }, node] of safeAreas) if (view) padSafeArea(node, view);
    top.calculateLayout(screen.width, screen.height);

    const moved: [View, Frame][] = [];
    const read = (view: View) => {
      const node = placed.get(view.family)?.node;
      if (!node?.hasNewLayout()) return;
      node.markLayoutSeen();
      const { left, top: above, width, height } = node.getComputedLayout();
      moved.push([view, { x: left, y: above, width, height }]);
      if (!isLeaf(view)) for (const child of view.children) read(child);
    };
    for (const view of views) read(view);
    return moved;
  };
}
