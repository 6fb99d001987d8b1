#pragma once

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

}  // namespace tallivar
