#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/story/ScreenClass.h"

namespace tallivar {

// Loads the screens that a scene's timelines open together with the scene. A screen that loaded later would leave a gap in its cutscene.
class ScreenPreloader final : public Component {
public:
    static void Describe(Fields<ScreenPreloader>& f);

    std::vector<std::string> screens;  // class names

    void OnCreated() override {
        if (!Visitor::Logic()) return;
        for (const std::string& name : screens) {
            if (!NamedScreens::Find(name)) Log::Error("{0}: there is no screen \"{1}\"", ObjectName(), name);
        }
    }
};

void ScreenPreloader::Describe(Fields<ScreenPreloader>& f) { f("screens", &ScreenPreloader::screens).Mark(ScreenClass); }
REGISTER(ScreenPreloader);

}  // namespace tallivar
