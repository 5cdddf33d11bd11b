import { list, nums, type Of, omitNull, or, record, req, text, texts } from './record.ts';

// The service that knows places answers in a form of its own. "status" is "OK", "ZERO_RESULTS" or what went wrong.

/** A place that fits what was typed. */
export const Suggestion = record({ description: text, place_id: text });

const outcome = { status: text, error_message: omitNull(text) };

export const SuggestionsReply = record({ ...outcome, predictions: or(list(Suggestion), []) });

export const PlaceCandidatesReply = record({
  ...outcome,
  candidates: or(list(record({ place_id: req(text) })), []),
});

const Location = record(nums('lat', 'lng'));

export const PlaceDetailsReply = record({
  ...outcome,
  result: record({ geometry: record({ location: Location }) }),
});

/** One part of an address, such as its city: what it is stands in "types". */
export const AddressComponent = record({
  ...texts('long_name', 'short_name'),
  types: or(list(text), []),
});

/** What lies at a point: the address first, then the areas around it, the country last. */
export const GeocodingResult = record({
  formatted_address: text,
  types: list(text),
  address_components: or(list(AddressComponent), []),
});
export type GeocodingResult = Of<typeof GeocodingResult>;

export const GeocodingReply = record({ ...outcome, results: or(list(GeocodingResult), []) });
