#pragma once

#include <memory>
#include <set>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class BaseEnhanceTemplate;

// The enhancements of a character, which are upgrades for a run: owned ones (modules and dishes), extra ones that belong to a special
// attack, and a temporary one while the shop sells something that the hero doesn't own. All functions ignore null, and refuse an
// enhancement that isn't in the enhancement table. Modules are accepted even when all slots are full, so callers must check `IsModuleMax`
// first.
class EnhanceManager : public ManagerBase {
public:
    using Shared = std::shared_ptr<BaseEnhanceTemplate>;
    using List = std::vector<Shared>;

    static void Describe(Fields<EnhanceManager>& f);

    // Adds the enhancement. If the character already has one with the same id, that one gets another level instead. TryJoinEnhance also
    // posts `ON_ENHANCE_CHANGED`.
    void JoinEnhance(Shared enhance);
    void TryJoinEnhance(Shared enhance);
    void AddEnhance(Shared enhance);
    void TryJoinExtraEnhance(Shared enhance);
    // Replaces the temporary enhancement. Returns the new one, or null if it was refused.
    BaseEnhanceTemplate* TryJoinEnhanceTemp(Shared enhance);
    // Add enhancements without raising events. ReplaceEnhancesSilently posts one `ON_ENHANCE_CHANGED` at the end.
    void AddEnhanceSilently(Shared enhance);
    void ReplaceEnhancesSilently(List enhances);

    // Puts the new enhancement into the slot of the old one. ReplaceEnhanceAt also works for extra enhancements, and returns false if the
    // character doesn't have the old one.
    void ReplaceEnhance(Shared enhance, BaseEnhanceTemplate* old);
    bool ReplaceEnhanceAt(Shared enhance, BaseEnhanceTemplate* old);

    // Remove enhancements. `ClearEnhances` keeps the extra ones
    void RemoveEnhance(BaseEnhanceTemplate* enhance);
    void RemoveExtraEnhance(BaseEnhanceTemplate* enhance);
    void ClearTempEnhance();
    void ClearEnhances();
    bool RemoveModuleAtIndex(int index);
    bool RemoveLastModule() { return RemoveModuleAtIndex(static_cast<int>(moduleList_.size()) - 1); }
    bool RemoveModuleByTemplateId(int templateId);

    // The character's enhancements. Copy a list before a loop that may add or remove enhancements.
    const List& EnhanceList() const { return enhanceList_; }
    const List& ModuleList() const { return moduleList_; }  // modules in the order of their slots
    const List& ExtraEnhanceList() const { return extraEnhanceList_; }
    const List& UpdateList() const { return updateList_; }
    List LevelEnhanceList() const;
    std::set<int> EnhanceIDSet() const;
    BaseEnhanceTemplate* TempEnhance() const { return tempEnhance_.get(); }

    // Returns the owned enhancement with this id, or null. `GetSameType` logs a warning if the given enhancement isn't in the enhancement
    // table.
    BaseEnhanceTemplate* GetEnhance(int templateId) const;
    BaseEnhanceTemplate* GetSameType(const BaseEnhanceTemplate& enhance) const;

    // Functions for the shop and the reward windows. IsModuleMax returns whether all slots for modules are full
    bool IsModuleMax() const;
    bool CanUpgrade(const BaseEnhanceTemplate& enhance) const;
    int CalculateTotalEnergy() const;
    // Returns how many copies of an entry of the draw pool the character has. Copies that have only raised the level of an enhancement are
    // counted too.
    int GetOwnedRandomStuffCount(int randomStuffDataID, bool includeExtra, bool includeTemp) const;

    int CurrentActivePropIndex() const { return currentActivePropIndex_; }
    void SetCurrentActivePropIndex(int index);

    // While the manager is disabled, enhancements aren't updated.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    void UpdateAction(float deltaTime) override;

    // Raised when any enhancement was added or removed: an owned, an extra or the temporary one.
    Event<BaseEnhanceTemplate&> onEnhanceAdd, onEnhanceRemove;
    Event<int, int> OnCurrentActivePropIndexChange;  // arguments: old index, new index

private:
    bool Apply(const Shared& enhance);
    void Register(const Shared& enhance);
    void Announce(BaseEnhanceTemplate& enhance);
    void Withdraw(Shared enhance);

    bool enable_ = true;
    List enhanceList_, moduleList_, extraEnhanceList_, updateList_;
    Shared tempEnhance_;
    int currentActivePropIndex_ = -1;
};

}  // namespace tallivar
