#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class BeInteractiveForBaseSwitchHero;
class CharacterTotalController;
class Remark;
class SceneObject;

// Adapts the hero above it to the square: controlled by the player, standing in a place of its own with its own AI, or still locked.
class Dummy final : public Component {
public:
    static void Describe(Fields<Dummy>& f);

    float interactionRange = 1.9f;
    bool looksLeft = false;  // whether the hero looks to the left while it stands and the player controls another one
    Ref<SceneObject> mind, home;
    Ref<Remark> remark;
    Ref<BeInteractiveForBaseSwitchHero> switchHero;

    void SetLed(bool led);
    void RefreshLock() const;
    void GoHomeAtOnce() const;

    void OnCreated() override;
    void OnLate() override;

private:
    CharacterTotalController& Hero() const;

    bool isLed_ = false;
};

}  // namespace tallivar
