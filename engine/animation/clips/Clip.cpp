/*
 * Reads a clip from JSON into tracks and events. Each track in "keys" becomes one Line, whose
 * keyframes go either into numbers or, still as JSON, into changes. The events are read after the
 * length and the loop flag, because they depend on both.
 */
#include "engine/animation/clips/Clip.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/JsonPlaces.h"
#include "engine/core/Colour.h"
#include "engine/core/NameHash.h"

namespace tallivar {
namespace {

constexpr const char* playOver = "PlayOver";

// The first keyframe decides for the whole track. A text counts as numbers if it can be read as a
// colour.
bool HoldsNumbers(const Json& keys) {
    const Json& first = keys[0][1];
    return !first.IsText() || Colour::Parse(first.Text());
}

Clip::Line ReadLine(const std::string& path, const std::string& name, const Json& keys) {
    Clip::Line line{.path = path, .field = name};
    // Splits at the first dot only, so "Image.colour.a" gives the component "Image" and the field
    // "colour.a". A name without a dot, such as "position", leaves the component empty.
    if (const size_t dot = name.find('.'); dot != std::string::npos) {
        line.component = name.substr(0, dot);
        line.field = name.substr(dot + 1);
    }
    if (HoldsNumbers(keys)) {
        line.numbers.emplace(keys);
    } else {
        for (const Json& key : keys.Items()) line.changes.push_back({key[0].Float(), key[1]});
    }
    return line;
}

}  // namespace

void Clip::Read(const AssetFile&, std::string bytes) {
    const Json json = Json::Parse(bytes);
    ExpectOnly(json, {"length", "loop", "layer", "keys", "events"});
    Within("length", [&] { length = json["length"].Float(); });
    if (const Json* written = json.Find("loop")) loop = written->Flag();
    if (const Json* written = json.Find("layer")) layer = written->Int();

    for (const JsonMember& object : MembersOf(json["keys"])) {
        for (const JsonMember& line : object.value.Members()) {
            Within(object.key + " " + line.key, [&] { lines.push_back(ReadLine(object.key, line.key, line.value)); });
        }
    }

    Within("events", [&] { events = ReadKeyedEvents(json["events"], length); });
    // An event of this name at any time counts, so a clip can report its end early, for example at
    // 0.2 of 0.3 seconds.
    if (!loop && std::ranges::find(events, playOver, &KeyedEvent::name) == events.end()) {
        events.push_back({.time = length, .name = playOver, .hash = NameHash(playOver)});
    }
}

REGISTER_ASSET(Clip, .folder = "clips");

}  // namespace tallivar
