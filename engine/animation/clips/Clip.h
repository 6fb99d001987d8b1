#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/KeyLine.h"
#include "engine/animation/KeyedEvent.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// A short film for whatever lies below an object: a window that pops up, a coin that spins. From content/clips:
//
//     { "length": 0.3, "events": [[0.1, "PlayEvent"]],                                              // also "loop" and "layer"
//       "keys": { "Panel": { "Rect.scale": [[0, 0.8, 0.8], [0.3, 1, 1, "backOut"]], "Group.alpha": [[0, 0], [0.2, 1]] } } }
//
// "keys" goes by the path of an object, the empty one being the player's own. A line is named Component.field, for any described field or
// a part of it ("Image.colour.a"), or is the object's own "position", "rotation", "scale" or "active". Numbers and colours glide; flags,
// texts and addresses change at their keys.
//
// Windows close when their clip says so: one that doesn't loop and has no event "PlayOver" gets it at its end.
class Clip : public Asset {
public:
    struct Line {
        struct Change {
            float time;
            Json value;
        };

        std::string path;
        std::string component;  // Empty for the object's own values.
        std::string field;
        std::optional<KeyLine> numbers;
        std::vector<Change> changes;  // For what isn't numbers.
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
