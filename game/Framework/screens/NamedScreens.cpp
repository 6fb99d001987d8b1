/*
 * Maps class names to functions that return screens, and builds parameters for opening them from
 * text.
 */
#include "game/Framework/screens/NamedScreens.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/core/fields/FieldPath.h"

namespace tallivar {
namespace {

auto& Registry() {
    // Built on first use, because REGISTER_SCREEN runs during static initialisation, whose order
    // between source files isn't fixed.
    static std::map<std::string, NamedScreens::InstanceFunction, std::less<>> registry;
    return registry;
}

}  // namespace

bool NamedScreens::Register(std::string className, InstanceFunction instance) {
    // A name that is already taken keeps its first function, and the result is false.
    return Registry().emplace(std::move(className), instance).second;
}

std::shared_ptr<KeshScreen> NamedScreens::Find(std::string_view className) {
    const auto found = Registry().find(className);
    return found == Registry().end() ? nullptr : found->second();
}

std::vector<std::string> NamedScreens::Names() {
    std::vector<std::string> names;
    for (const auto& [name, instance] : Registry()) names.push_back(name);
    return names;
}

UIParam MakeUIParam(std::string_view className, const std::vector<ParamField>& fields) {
    const UIParam param = MakeByName<IUIParam>(className);
    if (!param) {
        Log::Error("\"{0}\" is nothing that a screen can be opened with.", className);
        return nullptr;
    }
    for (const ParamField& field : fields) {
        // Each field is guarded separately, so a text that doesn't fit costs only its own field
        // and the rest are still set.
        Guarded(className, [&] {
            if (!SetByName(ViewOf(*param), field.name, field.text)) Log::Error("{0} has no field \"{1}\".", className, field.name);
        });
    }
    return param;
}

}  // namespace tallivar
