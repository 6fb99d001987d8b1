#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/feedback/EffectShowManagerBase.h"

namespace tallivar {

// Shows UI templates at positions in the world. Each caller can show one copy for each key. They only move when UpdateComponentPos is
// called.
class UIComponentShowManager : public EffectShowManagerBase {
public:
    // Shows the template with this key. If the caller already shows it, that copy is returned and doesn't move. Returns null for an unknown
    // key.
    SceneObject* ShowComponentInPos(Vec3 worldPos, const Object* caller, std::string_view key);
    void UpdateComponentPos(Vec3 worldPos, const Object* caller, std::string_view key);
    SceneObject* GetExitComponent(const Object* caller, std::string_view key) const;

    // Removes everything that the caller shows. The copies return to their pool, or are destroyed if they have none
    void HideComponentBuyCaller(const Object* caller);
    void ClearUI();

private:
    struct Shown {
        Ref<const Object> caller;
        std::string key;
        Ref<SceneObject> object;
    };

    std::vector<Shown> shown_;
};

}  // namespace tallivar
