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
// attack, and a temporary one while the player sells a reward that the hero hasn't taken. All functions ignore null, and refuse an
// enhancement that isn't in the enhancement table. Modules are accepted even when all slots are full, so callers must check `IsModuleMax`
// first.
class EnhanceManager : public ManagerBase {
public:
    using Shared = std::shared_ptr<BaseEnhanceTemplate>;
    using List = std::vector<Shared>;

    static void Describe(Fields<EnhanceManager>& f);

    // Add an enhancement. If the character already has one with the same id, JoinEnhance and TryJoinEnhance raise its level instead.
    // TryJoinEnhance always posts `ON_ENHANCE_CHANGED`, which redraws the list of modules, and JoinEnhance only for a new module.
    // TryJoinExtraEnhance adds one that belongs to the special attack
    void JoinEnhance(Shared enhance);
    void TryJoinEnhance(Shared enhance);
    void AddEnhance(Shared enhance);
    void TryJoinExtraEnhance(Shared enhance);
    // Adds a reward that the player is selling without taking it, so that its rules for the sale apply. Call ClearTempEnhance after the
    // sale. Returns the reward, or null if it was refused.
    BaseEnhanceTemplate* TryJoinEnhanceTemp(Shared enhance);
    // Add enhancements without raising events. ReplaceEnhancesSilently first removes all others, and posts one `ON_ENHANCE_CHANGED` at the
    // end
    void AddEnhanceSilently(Shared enhance);
    void ReplaceEnhancesSilently(List enhances);

    // Puts the new enhancement into the slot of the old one. ReplaceEnhanceAt also accepts an old one that belongs to the special attack,
    // and returns false if the character doesn't have the old one.
    void ReplaceEnhance(Shared enhance, BaseEnhanceTemplate* old);
    bool ReplaceEnhanceAt(Shared enhance, BaseEnhanceTemplate* old);

    // Remove enhancements. `ClearEnhances` keeps the extra ones, which belong to the special attack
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
    // Returns how many of the character's enhancements were drawn from this row of the table RandomStuffData. Copies that have only raised
    // the level of an enhancement are counted too. `includeExtra` adds those of the special attack, and `includeTemp` a reward that is
    // being sold.
    int GetOwnedRandomStuffCount(int randomStuffDataID, bool includeExtra, bool includeTemp) const;

    int CurrentActivePropIndex() const { return currentActivePropIndex_; }
    void SetCurrentActivePropIndex(int index);

    // While the manager is disabled, enhancements aren't updated.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    void UpdateAction(float deltaTime) override;

    // Raised when an enhancement was added or removed, including those of the special attack. A reward that the player sells without taking
    // it is added before the sale and removed after it.
    Event<BaseEnhanceTemplate&> onEnhanceAdd, onEnhanceRemove;
    Event<int, int> OnCurrentActivePropIndexChange;  // arguments: index of the previously selected prop and of the new one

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
