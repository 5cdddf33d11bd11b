/**
 * The notation of the wire models. One table gives a model's type, its reader and its writer:
 *
 *   export const Address = record({ id: omitNull(text), isDefault: bool, region: or(text, '') });
 *   export type Address = Of<typeof Address>;
 *
 * The keys stand in the order in which they are written. An absent key and a null read the same,
 * and every key may lack a value unless it is wrapped in `req` or `or`.
 */

export type JsonObject = Record<string, unknown>;

/** How one value travels. `decode` also meets the values that are absent. */
export interface Kind<Value> {
  decode(value: unknown): Value;
  encode(value: Value | undefined): unknown;
  readonly leftOutWhenNull?: boolean;
}

type ValueOf<SomeKind extends Kind<any>> = ReturnType<SomeKind['decode']>;

type Fields = Record<string, Kind<any>>;

/** Any part of a record, also of the records inside it. */
export type Part<Value> = Value extends readonly (infer Element)[]
  ? readonly Part<Element>[]
  : Value extends object
    ? { readonly [Key in keyof Value]?: Part<Value[Key]> | null }
    : Value;

/**
 * Gives each key that a record doesn't have a type that fits nothing. By itself, the compiler finds such keys
 * only where an object is used right as it is written down, and not in what is spread into it.
 */
type NoOtherKeys<Known, Value> = Known extends object
  ? {
      [Key in keyof Known]: unknown extends Value
        ? Known[Key]
        : Key extends keyof NonNullable<Value>
          ? NoOtherKeys<Known[Key], NonNullable<Value>[Key]>
          : never;
    }
  : Known;

/** A model is a kind too: it stands in the tables of other models by its name. */
export interface Model<Value> extends Kind<Value | null> {
  /** Builds the record from decoded JSON, or throws an `UnreadableValue`. */
  read(json: unknown): Value;
  /** Builds a record of the app's own from what is known of it. */
  of<Known extends Part<Value>>(known: Known & NoOtherKeys<Known, Value>): Value;
  /** Gives the JSON object with every key in the table's order; what is missing is written as null. */
  write(part: Part<Value>): JsonObject;
}

export type Of<SomeModel extends Model<any>> = ReturnType<SomeModel['read']>;

/** A value that doesn't fit its model. */
export interface Misfit {
  /** "data.homeItems.recommended.items[3].rentalPerDay" */
  readonly place: string;
  /** "Expected a number" */
  readonly complaint: string;
  readonly value: unknown;
}

/** Tells developers of all that doesn't fit, not only of what comes first. */
export class UnreadableValue extends Error {
  override readonly name = 'UnreadableValue';
  readonly misfits: readonly Misfit[];

  constructor(misfits: readonly Misfit[]) {
    super(misfits.map(({ place, complaint }) => complaint + (place && ` at "${place}"`)).join('\n'));
    this.misfits = misfits;
  }
}

export function misfit(complaint: string, value: unknown): UnreadableValue {
  return new UnreadableValue([{ place: '', complaint, value }]);
}

type DecodePart = <Value>(key: string, kind: Kind<Value>, value: unknown) => Value | null;

/** Reads a value that has parts. It fails once all of them have been read. */
function decodeParts<Whole>(decodeAll: (decode: DecodePart) => Whole): Whole {
  const misfits: Misfit[] = [];
  const whole = decodeAll((key, kind, value) => {
    try {
      return kind.decode(value);
    } catch (error) {
      if (!(error instanceof UnreadableValue)) throw error;
      for (const { place, ...rest } of error.misfits) {
        misfits.push({ place: key + (/^\w/.test(place) ? '.' : '') + place, ...rest });
      }
      return null;
    }
  });
  if (misfits.length > 0) throw new UnreadableValue(misfits);
  return whole;
}

function plain<Value>(description: string, fits: (value: unknown) => value is Value): Kind<Value | null> {
  return {
    decode(value) {
      if (value === undefined || value === null) return null;
      if (!fits(value)) throw misfit(`Expected ${description}`, value);
      return value;
    },
    encode: (value) => value ?? null,
  };
}

function isObject(value: unknown): value is JsonObject {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export const text = plain('a text', (value) => typeof value === 'string');
export const bool = plain('true or false', (value) => typeof value === 'boolean');
const anyNumber = plain('a number', (value) => typeof value === 'number');
/** Without what arithmetic leaves over: 110.00000000000001 is 110. */
export const num: Kind<number | null> = {
  ...anyNumber,
  decode(value) {
    const number = anyNumber.decode(value);
    return number && Number(number.toFixed(5));
  },
};
export const int = plain('a whole number', (value): value is number => Number.isInteger(value));
/** An object whose keys are left alone. */
export const object = plain('an object', isObject);

/** Any JSON value, kept as it came. What JSON can't hold, such as a picked file, is written as null. */
export const any: Kind<unknown> = {
  decode: (value) => value ?? null,
  encode(value) {
    const isForeignObject =
      isObject(value) && ![Object.prototype, null].includes(Object.getPrototypeOf(value));
    return isForeignObject ? null : (value ?? null);
  },
};

/** A list in which a null element fails the whole reply. */
export function list<Element>(element: Kind<Element>): Kind<NonNullable<Element>[] | null> {
  return listOrNull(req(element));
}

/** A list in which a null element stays as an empty entry. */
export function listOrNull<Element>(element: Kind<Element>): Kind<Element[] | null> {
  return {
    decode(value) {
      if (value === undefined || value === null) return null;
      if (!Array.isArray(value)) throw misfit('Expected a list', value);
      return decodeParts((decode) =>
        value.map((each: unknown, index) => decode(`[${index}]`, element, each)),
      ) as Element[];
    },
    encode: (value) => value?.map((each) => element.encode(each)) ?? null,
  };
}

/** Those that are there, of a list that may have empty entries or be missing. */
export function present<Element>(entries: readonly Element[] | null | undefined): NonNullable<Element>[] {
  return (entries ?? []).filter((entry) => entry != null);
}

/** A key without which the whole reply can't be read. */
export function req<Value>(kind: Kind<Value>): Kind<NonNullable<Value>> {
  return {
    decode(value) {
      const read = kind.decode(value);
      if (read === null || read === undefined) throw misfit('Expected a value', value);
      return read;
    },
    encode: (value) => kind.encode(value),
  };
}

/** A key with a value of its own when the reply has none. Writing fills in nothing. */
export function or<Value>(kind: Kind<Value>, otherwise: NonNullable<Value>): Kind<NonNullable<Value>> {
  return {
    // A list is copied: each record's list may be changed on its own.
    decode: (value) =>
      kind.decode(value) ?? ((Array.isArray(otherwise) ? [...otherwise] : otherwise) as NonNullable<Value>),
    encode: (value) => kind.encode(value),
  };
}

/** A key that is not written at all when it has no value. */
export function omitNull<Value>(kind: Kind<Value>): Kind<Value> {
  return {
    decode: (value) => kind.decode(value),
    encode: (value) => kind.encode(value),
    leftOutWhenNull: true,
  };
}

function each<Value>(kind: Kind<Value>) {
  return <const Key extends string>(...keys: Key[]): Record<Key, Kind<Value>> =>
    Object.fromEntries(keys.map((key) => [key, kind])) as Record<Key, Kind<Value>>;
}

/** Several keys of one kind in a row: `...texts('countryName', 'cityName')`. */
export const texts = each(text);
export const ints = each(int);
export const nums = each(num);
export const bools = each(bool);

export function record<Table extends Fields>(
  table: Table,
): Model<{ -readonly [Key in keyof Table]: ValueOf<Table[Key]> }> {
  type Value = { -readonly [Key in keyof Table]: ValueOf<Table[Key]> };
  const fields = Object.entries(table);

  function read(json: unknown): Value {
    if (!isObject(json)) throw misfit('Expected an object', json);
    return decodeParts((decode) =>
      Object.fromEntries(fields.map(([key, kind]) => [key, decode(key, kind, json[key])])),
    ) as Value;
  }

  function write(part: Part<Value>): JsonObject {
    const given = part as JsonObject;
    const written: JsonObject = {};
    for (const [key, kind] of fields) {
      const value = kind.encode(given[key]);
      if (value !== null || !kind.leftOutWhenNull) written[key] = value;
    }
    return written;
  }

  return {
    read,
    of: read,
    write,
    decode: (value) => (value === undefined || value === null ? null : read(value)),
    encode: (value) => (value ? write(value as Part<Value>) : null),
  };
}

/** Reads an object that nobody has checked: numbers become texts, and what still doesn't fit is absent. */
export function readLeniently<Value>(model: Model<Value>, json: JsonObject): Value {
  const fitting = Object.entries(json).flatMap(([key, value]) => {
    const forms = typeof value === 'number' ? [value, String(value)] : [value];
    return forms.map((form) => [key, form] as const).filter((entry) => isReadable(model, entry));
  });
  return model.read(Object.fromEntries(fitting));
}

function isReadable(model: Model<unknown>, entry: readonly [key: string, value: unknown]): boolean {
  try {
    model.read(Object.fromEntries([entry]));
    return true;
  } catch {
    return false;
  }
}

export const ApiReply = record({ message: text, status: int, success: bool });
export type ApiReply = Of<typeof ApiReply>;

/** The back end's envelope with "success". */
export function apiReply<Data>(data: Kind<Data>) {
  return record({ message: text, status: int, success: bool, data });
}

/** The back end's envelope without "success". */
export function dataReply<Data>(data: Kind<Data>) {
  return record({ data, message: text, status: int });
}
