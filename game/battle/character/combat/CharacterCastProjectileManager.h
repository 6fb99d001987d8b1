#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class CharacterCastProjectileComponent;
class ProjectileBase;

// A character's auto-attack: the main cast component sets the rhythm and aims, and the extra ones fire with it.
class CharacterCastProjectileManager final : public ManagerBase {
public:
    static void Describe(Fields<CharacterCastProjectileManager>& f);

    Ref<CharacterCastProjectileComponent> MainComponent;
    std::vector<Ref<CharacterCastProjectileComponent>> components;         // the extra ones
    std::vector<Ref<CharacterCastProjectileComponent>> MainComponentList;  // what `SwitchMainComponent` chooses from
    std::vector<Ref<ProjectileBase>> preSetProjectileBase;                 // placed on the character, and initialised with it
    bool isFindTargetAroud = false;                                        // off, targets on the facing side go first
    Event<ProjectileBase&> onCreateProjectile;

    // The rhythm. `baseCD` is seconds a shot, and the addition speeds up both shots and animation
    void SetMainComponentCD(float baseCD, float addFinalValue);
    // The same with the character's own attributes.
    void RefreshMainComponentCD();
    float AnimSpeed() const { return animSpeed_; }
    void SwitchMainComponent(int index);

    // Blocking the auto-attack; counted, but for `Switch…`
    void OpenCantAutoAttack();
    void CloseCantAutoAttack();
    void SwitchCantAutoAttack(bool cant) { cantAutoAttack_ = cant; }
    void SyncCantAutoAttackCountFrom(const CharacterCastProjectileManager* other);
    bool CantAutoAttack() const { return cantAutoAttack_; }
    int CantAutoAttackCount() const { return cantAutoAttackCount_; }

    // The cool-down has passed. For `CanAutoCast` there must also be a target and no block; `needFlip` says that the target is behind
    bool CanCast() const;
    bool CanAutoCast(bool& needFlip) const;
    float ATKRange() const;

    // One attack with all components. `preActTime` is how long the attack animation has played.
    void CastAll(float preActTime);

    // For developers: half again as fast.
    void TestAddAttackSpeed();

    using ManagerBase::Init;
    void Init() override;

private:
    float animSpeed_ = 1;
    int cantAutoAttackCount_ = 0;
    bool cantAutoAttack_ = false;
};

}  // namespace tallivar
