#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

struct FXCmd {
    static void Describe(Fields<FXCmd>& f);

    std::string key;
    Ref<SceneObject> fxGo;  // an inactive effect on the character; copies start at its pose
};

// A character's own effects, played by key from pools.
class CharacterFXManager final : public ManagerBase {
public:
    static void Describe(Fields<CharacterFXManager>& f);

    std::vector<FXCmd> fxCmdList;

    SceneObject* FindFXGo(std::string_view key) const;
    // Plays a copy, which goes back to its pool when the effect ends. An attached one moves with the character. Null for an unknown key.
    SceneObject* ReleaseFX(std::string_view key, bool isAttachment);

    void OnDestroyed() override;
};

}  // namespace tallivar
