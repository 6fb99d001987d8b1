#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/feedback/EffectShowManagerBase.h"

namespace tallivar {

// Shows templates of the interface over points of the world: one for each caller and key. They move only when they are told to.
class UIComponentShowManager : public EffectShowManagerBase {
public:
    // One that is shown already is answered and stays where it is. Null for an unknown key.
    SceneObject* ShowComponentInPos(Vec3 worldPos, const Object* caller, std::string_view key);
    void UpdateComponentPos(Vec3 worldPos, const Object* caller, std::string_view key);
    SceneObject* GetExitComponent(const Object* caller, std::string_view key) const;

    // Each goes back to its pool, or is destroyed if it has none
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
