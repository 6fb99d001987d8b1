#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// The content of a tab, visible while the tab is selected.
class UITabPage final : public Component {
public:
    // The object that is active while the page is visible, by default this one.
    Ref<SceneObject> pageRoot;

    void SetVisible(bool visible);

    static void Describe(Fields<UITabPage>& f);
};

}  // namespace tallivar
