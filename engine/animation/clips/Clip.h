#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/KeyLine.h"
#include "engine/animation/KeyedEvent.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// An animation of the objects below a ClipPlayer: a window that pops up, a coin that spins. From content/clips:
//
//     { "length": 0.3, "events": [[0.1, "PlayEvent"]],                                              // also "loop" and "layer"
//       "keys": { "Panel": { "Rect.scale": [[0, 0.8, 0.8], [0.3, 1, 1, "backOut"]], "Group.alpha": [[0, 0], [0.2, 1]] } } }
//
// "keys" contains the paths of objects, with the empty path for the player's own. Each track is Component.field for any described field or
// a part of it ("Image.colour.a"), or the object's own "position", "rotation", "scale" or "active". Numbers and colours are interpolated;
// flags, texts and addresses change at their keys.
//
// Windows close at the event "PlayOver". A clip that doesn't loop gets this event at its end unless it contains one.
class Clip : public Asset {
public:
    struct Line {
        struct Change {
            float time;
            Json value;
        };

        std::string path;
        std::string component;  // empty for the object's own values
        std::string field;
        std::optional<KeyLine> numbers;
        std::vector<Change> changes;  // the keyframes of a value that isn't a number
    };

    float length = 0;
    bool loop = false;
    int layer = 0;
    std::vector<Line> lines;
    std::vector<KeyedEvent> events;

    PlayedPart Whole() const { return {0, length, loop}; }

    void Read(const AssetFile& file, std::string bytes) override;
};

}  // namespace tallivar
