// Finds views, windows and overlays by their class names, for cutscenes and scripts. To register a screen, write
// REGISTER_SCREEN(UI_Win_Options) in its source file. It needs a static Instance().
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// The list of registered screens.
class NamedScreens {
public:
    using InstanceFunction = std::shared_ptr<KeshScreen> (*)();

    // Returns the screen of the class with this name, or null if it isn't registered.
    static std::shared_ptr<KeshScreen> Find(std::string_view className);
    // Returns the class names of all registered screens, sorted.
    static std::vector<std::string> Names();

    static bool Register(std::string className, InstanceFunction instance);
};

// A field of the parameter for opening a screen, and its value as text. `MakeUIParam` creates the parameter from the name of a registered
// class and such fields. Unknown classes and fields, and texts that don't fit, are logged and ignored.
struct ParamField {
    std::string name, text;
};
UIParam MakeUIParam(std::string_view className, const std::vector<ParamField>& fields);

}  // namespace tallivar

#define REGISTER_SCREEN(Screen)                             \
    [[maybe_unused]] static const bool registered##Screen = \
        ::tallivar::NamedScreens::Register(#Screen, []() -> std::shared_ptr<::tallivar::KeshScreen> { return Screen::Instance(); })
