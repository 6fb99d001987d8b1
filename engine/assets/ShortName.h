#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// A short name for a field of a component that any object in a template can use. It adds the component if necessary.
//     const ShortName anchor("anchor", "Rect.anchor");      // in a source file
class ShortName {
public:
    ShortName(std::string_view key, std::string_view target);

    // The component and field that a short name stands for. Empty for an unknown name.
    static std::string_view TargetOf(std::string_view key);
};

}  // namespace tallivar
