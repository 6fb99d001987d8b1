#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

class SceneObject;

// A small panel that is created by code: a title, a description, and a line for each action with its key. It isn't updated automatically
// when the device or a binding changes. The owner must call Refresh.
class RuntimeInputPromptPanel {
public:
    struct Plan {
        Ref<SceneObject> parent;
        int uiLayer = 0, playerIndex = 0;
        std::string keyboardTitle, gamepadTitle, description;
        std::vector<InputActionId> actions;
        Vec2 anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta;
    };

    explicit RuntimeInputPromptPanel(Plan plan) : plan_(std::move(plan)) {}

    // Creates the panel if necessary, and shows it above its siblings.
    void Show();
    void Hide();
    void Refresh();
    void Dispose();

private:
    void Build();

    Plan plan_;
    Ref<SceneObject> root_;
};

}  // namespace tallivar
