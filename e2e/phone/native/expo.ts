// `expo`, which Expo's native side gives to its JavaScript: the modules as their definitions declare them. A call with other
// arguments is refused, as on a phone.
import type { Call, Definition } from '../definitions/definitions';
import { behaviours, tapOn, type Behaviours } from './expoModules';

type Listener = (...details: unknown[]) => void;

class EventEmitter {
  /**
   * A set for each event: a listener added twice is called once, and a single removal drops it.
   */
  #listeners = new Map<string, Set<Listener>>();
  addListener(event: string, listener: Listener) {
    const listeners = this.#listeners.get(event) ?? new Set();
    this.#listeners.set(event, listeners.add(listener));
    return { remove: () => this.removeListener(event, listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.#listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string) {
    this.#listeners.delete(event);
  }
  listenerCount(event: string) {
    return this.#listeners.get(event)?.size ?? 0;
  }
  emit(event: string, ...details: unknown[]) {
    // Goes through a copy, so listeners that add or remove others meanwhile do not change who
    // hears this event.
    for (const listener of [...(this.#listeners.get(event) ?? [])]) listener(...details);
  }
}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}
class NativeModule extends EventEmitter {}

/**
 * What typeof must give for a native type. A type that is not listed here passes unchecked.
 */
const TYPES: { [native: string]: string } = {
  String: 'string',
  Boolean: 'boolean',
  Bool: 'boolean',
  Int: 'number',
  Long: 'number',
  Float: 'number',
  Double: 'number',
};

/**
 * Tells what is wrong with the arguments, or undefined. For "String" and "Int?", one to two are
 * taken: ("a", null) passes, ("a", "b") gives "string in place of Int?".
 */
function faultOf(args: unknown[], parameters: string[]): string | undefined {
  const needed = parameters.filter((type) => !/\?$|=/.test(type)).length;
  if (args.length < needed || args.length > parameters.length) {
    return `${args.length} arguments, but takes ${needed} to ${parameters.length}`;
  }
  const wrong = args.findIndex((arg, index) => {
    // Reads the leading word and a "?" right behind it. A parameter with only a default may be
    // left out, but null in its place is a fault.
    const [, name = '', isOptional] = /^(\w+)(\?)?/.exec(parameters[index]!) ?? [];
    const type = TYPES[name];
    return type && typeof arg !== type && !(isOptional && arg == null);
  });
  if (wrong >= 0) return `${typeof args[wrong]} in place of ${parameters[wrong]}`;
}

/** `skip`: the parameters that native code fills in itself. */
function callable(
  name: string,
  { isAsync, parameters }: Call,
  behaviour?: Behaviours[string],
  skip = 0,
) {
  // No arrow function: "this" must be the object that the app calls, since behaviours such as
  // those of a request keep their state on it.
  return function call(this: never, ...args: never[]) {
    const fault = parameters && faultOf(args, parameters.slice(skip));
    if (fault) host.fault(`${name} was called with ${fault}`);
    if (!behaviour) host.unfaked(name);
    const act = () => {
      if (fault) throw new Error(`${name}: ${fault}`);
      return behaviour?.apply(this, args) ?? null;
    };
    // An async call acts one timer later, so its fault rejects the promise; a sync call throws at
    // the caller. The host has heard of the fault before either.
    return isAsync ? new Promise((resolve) => setTimeout(resolve)).then(act) : act();
  };
}

function makeClass(name: string, definition: Definition, behaviour: Behaviours = {}) {
  const begin = behaviour.begin;
  class Made extends SharedObject {
    constructor(...args: never[]) {
      super();
      begin?.apply(this as never, args);
    }
  }
  for (const [method, call] of Object.entries(definition.calls)) {
    // The first declared parameter is left out of the check; the behaviour gets the object as
    // "this" instead.
    const value = callable(`${name}.${method}`, call, behaviour[method], 1);
    Object.defineProperty(Made.prototype, method, { value });
  }
  for (const property of definition.properties) {
    const get = behaviour[property];
    // Without a behaviour the getter is undefined: the property reads as undefined, and nothing is
    // noted as unfaked.
    Object.defineProperty(Made.prototype, property, { get });
  }
  return Made;
}

function makeModule(name: string, { calls, classes }: Definition) {
  const own = behaviours[name];
  // Later sources win: a declared call replaces a constant or an emitter method of the same name.
  // Calls and classes come from the definition alone, so a behaviour under an undeclared name has
  // no effect.
  return Object.assign(
    new NativeModule(),
    own?.constants,
    Object.fromEntries(
      Object.entries(calls).map(([method, call]) => [
        method,
        callable(`${name}.${method}`, call, own?.calls?.[method]),
      ]),
    ),
    Object.fromEntries(
      Object.entries(classes).map(([kind, definition]) => [
        kind,
        makeClass(`${name}.${kind}`, definition, own?.classes?.[kind]),
      ]),
    ),
    { ViewPrototypes: {}, __expo_module_name__: name },
  );
}

const modules = Object.fromEntries(
  Object.entries(host.definitions).map(([name, definition]) => [
    name,
    makeModule(name, definition),
  ]),
);

/**
 * An unknown or absent kind falls back to the first view that the module declares.
 */
function getViewConfig(name: string, kind?: string) {
  const views = host.definitions[name]?.views ?? {};
  const view = (kind && views[kind]) || Object.values(views)[0];
  if (!view) return null;
  // An event "onLoad" is listed as "topLoad", with "onLoad" as its registration name.
  return {
    validAttributes: Object.fromEntries(view.props.map((prop) => [prop, true])),
    directEventTypes: Object.fromEntries(
      view.events.map((event) => [event.replace(/^on/, 'top'), { registrationName: event }]),
    ),
  };
}

export const expo = {
  EventEmitter,
  SharedObject,
  SharedRef,
  NativeModule,
  modules,
  getViewConfig,
};

/** A push is tapped; `fields` are those that the service sends. */
export const tapPush = (fields: object) =>
  modules.ExpoNotificationsEmitter!.emit('onDidReceiveNotificationResponse', tapOn(fields));
