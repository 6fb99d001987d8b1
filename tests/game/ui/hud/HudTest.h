#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Template.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/render/materials/ScreenPass.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/SceneObjects.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "tests/game/run/ShortRun.h"

namespace tallivar {

class KeshWindow;

// A run, with functions to inspect its view and windows.
class HudTest : public ShortRun {
protected:
    static KeshBattleParam& Hud() { return *Ref(CurrentBattleViewParam()); }
    static SceneObject& Part(std::string_view name) { return *Ref(FindChild(Hud().GetObject(), name)); }
    static std::string TextOf(std::string_view name, std::string_view path) { return Part(name).Child(path)->Need<Label>().Text(); }

    static std::string TopWindow() {
        const KeshWindow* window = Visitor::Window()->WindowInCharge();
        return window ? std::string(NameOf(typeid(*window))) : "";
    }
    static float Greyness() { return Camera::Main()->Need<Grey>().amount; }

    // Creates an object from the text of a template.
    static SceneObject& Make(std::string_view text, SceneObject* parent = nullptr) {
        return Scenes::Adopt(ReadTree(Json::Parse(text)), parent);
    }
};

}  // namespace tallivar
