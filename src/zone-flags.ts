// Read by zone.js, which is loaded next. Watching handlers that are set as properties (`onclick = …`) takes a tenth of
// the time until the first price; `addEventListener` does without, and lint asks for it.
Object.assign(window, { __Zone_disable_on_property: true });
