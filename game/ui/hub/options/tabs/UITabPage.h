#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

// What a tab shows while it is the current one.
class UITabPage final : public Component {
public:
    // Without one, the page's own object.
    Ref<SceneObject> pageRoot;

    void SetVisible(bool visible);

    static void Describe(Fields<UITabPage>& f);
};

}  // namespace tallivar
