#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// The content of a tab, visible while the tab is selected.
class UITabPage final : public Component {
public:
    // By default this object.
    Ref<SceneObject> pageRoot;

    void SetVisible(bool visible);

    static void Describe(Fields<UITabPage>& f);
};

}  // namespace tallivar
