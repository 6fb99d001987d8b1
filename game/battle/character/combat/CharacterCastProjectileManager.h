#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class CharacterCastProjectileComponent;
class ProjectileBase;

// A character's automatic attack. The character's main weapon determines when and at what it fires, and its additional weapons fire
// together with it.
class CharacterCastProjectileManager final : public ManagerBase {
public:
    static void Describe(Fields<CharacterCastProjectileManager>& f);

    Ref<CharacterCastProjectileComponent> MainComponent;
    std::vector<Ref<CharacterCastProjectileComponent>> components;         // weapons that fire together with the main one
    std::vector<Ref<CharacterCastProjectileComponent>> MainComponentList;  // weapons from which `SwitchMainComponent` selects
    std::vector<Ref<ProjectileBase>> preSetProjectileBase;                 // projectiles in the character's template
    bool isFindTargetAroud = false;                                        // if false, targets in front are preferred to nearer ones behind
    Event<ProjectileBase&> onCreateProjectile;

    // Set how often the character attacks. `baseCD` is the seconds per shot. An `addFinalValue` of 0.5 makes both shots and animation 50 %
    // faster
    void SetMainComponentCD(float baseCD, float addFinalValue);
    // Sets how often the character attacks, from its attributes.
    void RefreshMainComponentCD();
    float AnimSpeed() const { return animSpeed_; }
    void SwitchMainComponent(int index);

    // Blocks the automatic attack until each Open call has been followed by a Close call. SwitchCantAutoAttack blocks or allows it at once,
    // even if Open calls are pending
    void OpenCantAutoAttack();
    void CloseCantAutoAttack();
    void SwitchCantAutoAttack(bool cant) { cantAutoAttack_ = cant; }
    void SyncCantAutoAttackCountFrom(const CharacterCastProjectileManager* other);
    bool CantAutoAttack() const { return cantAutoAttack_; }
    int CantAutoAttackCount() const { return cantAutoAttackCount_; }

    // CanCast is true when the cooldown has ended. CanAutoCast also requires a target, and that CantAutoAttack is false. It sets `needFlip`
    // if the target is behind the character
    bool CanCast() const;
    bool CanAutoCast(bool& needFlip) const;
    float ATKRange() const;

    // Fires all weapons once. `preActTime` is the time since the start of the attack animation.
    void CastAll(float preActTime);

    // For developers: lets the character attack 50 % faster.
    void TestAddAttackSpeed();

    using ManagerBase::Init;
    void Init() override;

private:
    float animSpeed_ = 1;
    int cantAutoAttackCount_ = 0;
    bool cantAutoAttack_ = false;
};

}  // namespace tallivar
