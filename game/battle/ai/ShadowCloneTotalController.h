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

// Turns the character on the same object into a temporary copy of another one. The copy gets the original's look, attributes, inheritable
// enhancements and weapon. It is tinted, invincible and has an AI of its own. It returns to its pool when its time is over or it dies.
class ShadowCloneTotalController final : public Component, public IUpdateable {
public:
    static void Describe(Fields<ShadowCloneTotalController>& f);

    Ref<CharacterTotalController> bindTotal;  // the character that becomes the copy; by default the one on the same object
    float alpha = 1;
    Colour color{0, 0, 1, 1};
    std::string fxKey;  // effect that plays when the copy disappears
    float maxTime = 10;
    Ref<BaseEnhanceTemplate> fromEnhance;  // the enhancement that has created the copy; statistics count its damage under it

    // Starts the copy, which disappears after `time` seconds. `statusRate` is a factor for the attack, health, defence, strength, agility
    // and intellect that it gets from the original. `aiIndex` selects an AI of `AIStateConfigManager`. With a `roleConfigName`, look and
    // weapon come from that role's template instead. Steering components on the same object get the original as their target.
    void InitTotal(CharacterTotalController& origin, float statusRate, float time, int aiIndex, std::string_view roleConfigName = {});
    // The part of the copy's time that has passed, from 0 to 1.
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

    float currentTime_ = 0;  // seconds until the copy disappears
    bool isPresent_ = false;
    Ref<SceneObject> weapon_;
};

}  // namespace tallivar
