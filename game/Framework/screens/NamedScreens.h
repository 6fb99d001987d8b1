// Views, windows and overlays by the name of their class: cutscenes open overlays so, and scripts any screen.
// A screen joins with one line in its source file, REGISTER_SCREEN(UI_Win_Options), and needs a static Instance().
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// The list of the screens that have joined.
class NamedScreens {
public:
    using InstanceFunction = std::shared_ptr<KeshScreen> (*)();

    // The Instance() of that class; null if there is no such class.
    static std::shared_ptr<KeshScreen> Find(std::string_view className);
    // Sorted.
    static std::vector<std::string> Names();

    static bool Register(std::string className, InstanceFunction instance);
};

// What a screen is opened with, as data says it: a registered class, and texts for those of its fields that shall have a value.
// A class or a field that doesn't exist, or a text that doesn't fit, is logged and left out.
struct ParamField {
    std::string name, text;
};
UIParam MakeUIParam(std::string_view className, const std::vector<ParamField>& fields);

}  // namespace tallivar

#define REGISTER_SCREEN(Screen)                             \
    [[maybe_unused]] static const bool registered##Screen = \
        ::tallivar::NamedScreens::Register(#Screen, []() -> std::shared_ptr<::tallivar::KeshScreen> { return Screen::Instance(); })
