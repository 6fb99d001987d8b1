#pragma once

#include <span>
#include <string>
#include <string_view>

namespace tallivar {

// A small key that any object of any template may have, and that stands for a field of a component. It brings the component along.
//     const ShortName anchor("anchor", "Rect.anchor");      // in a source file
class ShortName {
public:
    ShortName(std::string_view key, std::string_view target);

    // Empty for an unknown key.
    static std::string_view TargetOf(std::string_view key);
};

// The names of the layers, by number. Whoever owns them fills this in before main; until then templates can only give numbers.
inline std::span<const std::string> (*layerNames)() = nullptr;

}  // namespace tallivar
