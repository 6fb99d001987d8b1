#pragma once

#include <string>
#include <string_view>

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;
class ProjectileBase;
class SceneObject;

// Makes the character beside it a passing copy of another: with that one's look, attributes, inheritable enhancements and weapon,
// tinted, unhurtable, and with a mind of its own. It goes back to its pool when its time is over or it dies.
class ShadowCloneTotalController final : public Component, public IUpdateable {
public:
    static void Describe(Fields<ShadowCloneTotalController>& f);

    Ref<CharacterTotalController> bindTotal;  // the one beside it, unless another is named
    float alpha = 1;
    Colour color{0, 0, 1, 1};
    std::string fxKey;  // shown when it goes
    float maxTime = 10;
    Ref<BaseEnhanceTemplate> fromEnhance;  // what made it, under which its shots are booked

    // The steerings beside it, if any, are about the origin. `aiIndex` is a mind of `AIStateConfigManager`. With `roleConfigName`, look and
    // weapon are that template's.
    void InitTotal(CharacterTotalController& origin, float statusRate, float time, int aiIndex, std::string_view roleConfigName = {});
    // The share of its time that is over.
    float LessTimeRate() const { return maxTime > 0 ? (maxTime - currentTime_) / maxTime : 1; }
    void EnterDisappear();

    bool StopIfNotRunning() const override { return true; }
    void HandleUpdate(float deltaTime) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    SceneObject* CreateModel(const CharacterTotalController& origin, std::string_view roleConfigName) const;
    bool TakeLook(const CharacterTotalController& source) const;
    void TakeAttributes(const CharacterTotalController& origin, float statusRate) const;
    void TakeEnhancements(const CharacterTotalController& origin) const;
    bool TakeWeapon(const CharacterTotalController& source);
    void TakeMind(int aiIndex) const;
    void OnShot(ProjectileBase& shot);

    float currentTime_ = 0;  // what is left
    bool isPresent_ = false;
    Ref<SceneObject> weapon_;
};

}  // namespace tallivar
