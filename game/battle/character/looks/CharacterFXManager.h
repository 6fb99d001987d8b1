#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

struct FXCmd {
    static void Describe(Fields<FXCmd>& f);

    std::string key;
    Ref<SceneObject> fxGo;  // inactive original of the effect, on the character; copies start at its position
};

// Plays the effects that belong to a character's template, each by its key. The copies that it plays come from pools.
class CharacterFXManager final : public ManagerBase {
public:
    static void Describe(Fields<CharacterFXManager>& f);

    std::vector<FXCmd> fxCmdList;

    SceneObject* FindFXGo(std::string_view key) const;
    // Plays a copy of the effect. The copy returns to its pool when it ends, and moves with the character if it is an attachment. Returns
    // null for an unknown key.
    SceneObject* ReleaseFX(std::string_view key, bool isAttachment);

    void OnDestroyed() override;
};

}  // namespace tallivar
