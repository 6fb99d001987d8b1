// Buff effects that attach rules or change their variables.

#include <algorithm>

#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/shared/AttachedRules.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

// Attaches one instance of each rule per layer.
class BuffEffectBase_AddAffixes : public BuffEffectBase {
public:
    static void Describe(Fields<BuffEffectBase_AddAffixes>& f) {
        f("affixesEffectID", &BuffEffectBase_AddAffixes::affixesEffectID).Mark(PrototypeIn, "rules");
        f("disableReplenishByBuffLayer", &BuffEffectBase_AddAffixes::disableReplenishByBuffLayer);
    }

private:
    void OnAdd(BuffManager& manager, BuffEntity& buff) override {
        handledLayer_ = buff.CurrentBufflayer();
        Generate(manager, buff, RulesPerLayer());
    }
    void OnLayerChanged(BuffManager& manager, BuffEntity& buff) override {
        const int layer = buff.CurrentBufflayer();
        // Stores the new number of layers while reading the old one. Going from 2 to 5 layers
        // gives 3, and from 5 to 2 gives -3.
        const int gained = layer - std::exchange(handledLayer_, layer);
        const int expected = RulesPerLayer() * layer;
        // A rule that runs a single time would run again if it were replaced after its end, so one
        // such rule in the list turns replenishing off for the whole effect.
        const bool replenishes = !disableReplenishByBuffLayer && !HasSingleTimeRule();
        // When layers are lost, the surplus instances go. When layers are gained without
        // replenishing, nothing needs trimming.
        if (replenishes || gained < 0) rules_.Trim(expected);
        // Take 2 rules and a step from 3 to 4 layers, with 5 instances still attached.
        // Replenishing attaches 8 - 5 = 3, and otherwise only the 2 of the new layer are attached.
        // A negative count attaches nothing.
        Generate(manager, buff, replenishes ? expected - rules_.Count() : RulesPerLayer() * gained);
    }
    void OnRemove(BuffManager&, BuffEntity&) override { rules_.GiveAllBack(); }

    int RulesPerLayer() const { return static_cast<int>(affixesEffectID.size()); }
    bool HasSingleTimeRule() const {
        return std::ranges::any_of(affixesEffectID, [](int id) {
            const AffixesEffectPrototype* rule = AffixesEffectDataManager::instance()->FindAffixesEffectByID(id);
            return rule && rule->isSingleTimes;
        });
    }
    void Generate(BuffManager& manager, BuffEntity& buff, int count) {
        for (int i = 0; i < count; ++i) {
            // The index wraps around, so a count of 4 with 2 rules attaches each of them twice.
            // With an empty list the count is 0, so the division by zero in the remainder is never
            // reached.
            rules_.Attach(affixesEffectID[i % RulesPerLayer()], manager.Total(), buff.caster.Get(), buff.FromEnhance.Get());
        }
    }

    std::vector<int> affixesEffectID;
    bool disableReplenishByBuffLayer = false;  // rules that have ended aren't replaced when the layers change
    AttachedRules rules_;
    int handledLayer_ = 0;
};
REGISTER(BuffEffectBase_AddAffixes);

// Applies each change once per layer, and reverses it when the buff is removed.
class BuffEffectBase_ModifyAffixesEffectParamterValue : public BuffEffectBase {
public:
    using Self = BuffEffectBase_ModifyAffixesEffectParamterValue;
    static void Describe(Fields<Self>& f) { f("modifyOperation", &Self::modifyOperation); }

private:
    void OnAdd(BuffManager& manager, BuffEntity&) override { StepTo(manager, 1); }
    // While the buff exists, at least one step stays applied, even if its layers drop to 0.
    void OnLayerChanged(BuffManager& manager, BuffEntity& buff) override { StepTo(manager, std::max(buff.CurrentBufflayer(), 1)); }
    void OnRemove(BuffManager& manager, BuffEntity&) override {
        for (ModifyOperation& operation : modifyOperation) {
            // Operations without a backup have never changed a variable, so there is nothing to
            // undo. The variable is looked up again because it may be gone by now.
            AffixVariable* variable = operation.HasBackup() ? operation.FindQuietly(manager.Total()) : nullptr;
            if (variable) operation.Undo(*variable, steps_);
        }
        // Reset only after the loop, because Undo needs the number of steps that were applied.
        steps_ = 0;
    }

    void StepTo(BuffManager& manager, int steps) {
        // Only the difference is applied. Going from 1 to 4 steps applies 3 more, and from 4 to 2
        // applies -2.
        const int difference = steps - std::exchange(steps_, steps);
        if (difference == 0) return;
        for (ModifyOperation& operation : modifyOperation) {
            AffixVariable* variable = operation.Find(manager.Total());
            if (!variable) continue;
            // The backup comes first, so that it sees the value before this step changes it.
            operation.BackUp(*variable);
            operation.Step(*variable, difference);
        }
    }

    std::vector<ModifyOperation> modifyOperation;
    int steps_ = 0;
};
REGISTER(BuffEffectBase_ModifyAffixesEffectParamterValue);

}  // namespace tallivar
