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

// Attaches rules to a character when this component's object is activated. The object is usually a projectile, and the character its owner.
// The component also raises rule events when the object appears, moves and disappears. If the object is activated again before the rules of
// the last activation were removed, each activation ends separately.
class AddTriggerBehaviour : public Component, public IBattleResetCleanup {
public:
    static void Describe(Fields<AddTriggerBehaviour>& f);

    // The ids of the attached rules. They are attached one frame after `delayTime` seconds, and removed `removeTime` seconds later if that
    // isn't 0
    std::vector<int> affixesIDs;
    float delayTime = 0, removeTime = 0;
    bool removeOnDisable = false;
    bool isSingleTimes = false;  // only the first activation of the object attaches rules

    // The projectile, by default the one on the same object, and the character that gets the rules, by default the projectile's owner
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
        Loan<CharacterTotalController> unit;  // the character that has the rules; null before they are attached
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

// An AddTriggerBehaviour that attaches its rules only when Active() is called, not when its object is activated.
class InitiativeAddTriggerBehaviour final : public AddTriggerBehaviour {
public:
    void OnEnabled() override { RememberPosition(); }
};

// The name of the component's object for log messages, or "null".
inline std::string_view ObjectNameOrNull(const Component* component) {
    return component ? std::string_view(component->ObjectName()) : "null";
}

}  // namespace tallivar
