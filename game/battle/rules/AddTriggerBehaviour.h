#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/assets/Loan.h"
#include "game/battle/hit/projectiles/IBattleResetCleanup.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/events/AffixesEffectTriggerType.h"

namespace tallivar {

class CharacterTotalController;
class ProjectileBase;

// Lends rules to a unit while its object, usually a projectile, is about; and tells the rules when that object appears, moves and goes.
// Each activation is a generation of its own, so that several can overlap and end one by one.
class AddTriggerBehaviour : public Component, public IBattleResetCleanup {
public:
    static void Describe(Fields<AddTriggerBehaviour>& f);

    // Which rules, and for how long. They come one frame after the delay; without a remove time they stay
    std::vector<int> affixesIDs;
    float delayTime = 0, removeTime = 0;
    bool removeOnDisable = false;
    bool isSingleTimes = false;  // only the first activation of its life counts

    // Its projectile, else the one on its object; and who gets the rules, else the projectile's owner
    Ref<ProjectileBase> defaultProjectileBase;
    Ref<CharacterTotalController> defaultTotal;
    ProjectileBase* Projectile() const;
    CharacterTotalController* HandleTotal() const;

    void Active();
    void DisposeForBattleReset() override;
    int GenerationCount() const { return static_cast<int>(generations_.size()); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnDestroyed() override;

protected:
    void RememberPosition();

private:
    struct Generation {
        ManagedCoroutine attaching, removing;
        Loan<CharacterTotalController> unit;  // who has its rules; none while it is pending
        std::vector<TriggerContextLoan> rules;
        bool isPending = true;
    };

    static Routine AttachNextFrame(Ref<AddTriggerBehaviour> self, std::int64_t uid);
    static Routine RemoveWhenStarted(Ref<AddTriggerBehaviour> self, std::int64_t uid);
    void Attach(std::int64_t uid);
    void Drop(std::int64_t uid);
    void DropAll();
    void Raise(AffixesEffectTriggerType type, CharacterTotalController* unit, Vec3 movement = {}) const;
    std::string BuildDebugInfo(std::int64_t uid) const;

    std::map<std::int64_t, Generation> generations_;
    std::int64_t nextUID_ = 0;
    Vec3 lastPosition_;
    bool actived_ = false, disposedForBattleReset_ = false;
};

// The same, but it activates only when it is asked to.
class InitiativeAddTriggerBehaviour final : public AddTriggerBehaviour {
public:
    void OnEnabled() override { RememberPosition(); }
};

// For the logs of the rules.
inline std::string_view ObjectNameOrNull(const Component* component) {
    return component ? std::string_view(component->ObjectName()) : "null";
}

}  // namespace tallivar
