/*
 * Deals hits without a contact, using one shared damage component per template id. DealDamage
 * finds or creates the component, lends it to the given volume, and runs the normal ManualDamage,
 * so listeners and statistics work as for other hits. A listener may deal damage with the same id
 * during the hit, so each binding must undo itself in reverse order.
 */
#include "game/battle/hit/damage/DealDamage.h"

#include <map>

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/config/settings/BattleSettings.h"

namespace tallivar {

namespace {

// Keeps one instance of each damage template. They are created on first use and survive scene changes.
class DamageInstances {
public:
    DamageBattleComponent* Find(int id) {
        // The lookup adds an empty entry for a new id. For an unknown id it stays empty, so the
        // next call tries again.
        Ref<DamageBattleComponent>& instance = byID_[id];
        if (!instance) instance = Make(id);
        return instance.Get();
    }

private:
    static DamageBattleComponent* Make(int id) {
        const auto& settings = *DamageBattleComponentPrefabConfigManager::instance();
        // Checked on the template itself, so that no copy is created that has no damage component.
        if (!settings.GetBattleComponentByID(id)) {
            Log::ErrorOnce("There is no damage template with the id {0}", id);
            return nullptr;
        }
        SceneObject& copy = settings.GetTemplateByID(id)->Copy();
        Scenes::Keep(copy);
        return copy.InChildren<DamageBattleComponent>();
    }

    std::map<int, Ref<DamageBattleComponent>> byID_;
};

// Connects a shared damage component to a volume for one hit, and restores the previous connection. The component may be in the middle of
// another hit.
class BindingForOneHit {
public:
    // The earlier volume is read in the initializer list, before Init connects the new one.
    BindingForOneHit(DamageBattleComponent& damage, BattleObjectTrigger& volume, float value)
        : damage_(damage), fixed_(dynamic_cast<ValueDamageBattleComponent*>(&damage)), earlierVolume_(damage.battleObject) {
        damage.Init(volume);
        if (fixed_) earlierValue_ = std::exchange(fixed_->damageValue, value);
    }

    // If a hit with the value 10 causes one with the value 4 through the same component, the outer
    // hit finds its volume and the 10 again afterwards. Tags are not restored.
    ~BindingForOneHit() {
        damage_.battleObject = earlierVolume_;
        if (fixed_) fixed_->damageValue = earlierValue_;
    }

private:
    DamageBattleComponent& damage_;
    ValueDamageBattleComponent* fixed_;
    Ref<BattleObjectTrigger> earlierVolume_;
    float earlierValue_ = 0;
};

}  // namespace

const DamageBattleComponent* DamageBattleComponentPrefabConfigManager::GetBattleComponentByID(int id) const {
    const AssetRef<Template> original = GetTemplateByID(id);
    return original ? original->Root().InChildren<DamageBattleComponent>() : nullptr;
}

std::optional<BeHurtInfo> DealDamage(int id, BattleObjectTrigger& volume, CharacterTotalController& target, float value,
                                     BaseEnhanceTemplate* fromEnhance) {
    DamageBattleComponent* damage = The<DamageInstances>().Find(id);
    if (!damage) return std::nullopt;
    // Must live until ManualDamage has returned, because the attacker is found through the volume.
    // A dead target gives a `NoHurt` result, not an empty one.
    const BindingForOneHit binding(*damage, volume, value);
    return damage->ManualDamage(target, fromEnhance);
}

}  // namespace tallivar
