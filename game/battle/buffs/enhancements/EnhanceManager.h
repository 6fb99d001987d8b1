#pragma once

#include <memory>
#include <set>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class BaseEnhanceTemplate;

// A character's enhancements, in three places: the owned ones (modules and dishes), the extra ones that a special attack brings, and a
// temporary one while the shop sells what the hero doesn't own. Every operation ignores none, and refuses an enhancement without a row.
// It never refuses a module for want of a slot: callers ask `IsModuleMax` first.
class EnhanceManager : public ManagerBase {
public:
    using Shared = std::shared_ptr<BaseEnhanceTemplate>;
    using List = std::vector<Shared>;

    static void Describe(Fields<EnhanceManager>& f);

    // Adds it, or levels up the one of its id that is owned. The second also posts `ON_ENHANCE_CHANGED`.
    void JoinEnhance(Shared enhance);
    void TryJoinEnhance(Shared enhance);
    void AddEnhance(Shared enhance);
    void TryJoinExtraEnhance(Shared enhance);
    // Takes the place of the last temporary one, and answers the one that is there now.
    BaseEnhanceTemplate* TryJoinEnhanceTemp(Shared enhance);
    // Without any event; the second posts one `ON_ENHANCE_CHANGED` at the end.
    void AddEnhanceSilently(Shared enhance);
    void ReplaceEnhancesSilently(List enhances);

    // The new one takes the old one's slot. The second also replaces an extra one, and is false if the old one isn't here.
    void ReplaceEnhance(Shared enhance, BaseEnhanceTemplate* old);
    bool ReplaceEnhanceAt(Shared enhance, BaseEnhanceTemplate* old);

    // Removing. `ClearEnhances` spares the extra ones.
    void RemoveEnhance(BaseEnhanceTemplate* enhance);
    void RemoveExtraEnhance(BaseEnhanceTemplate* enhance);
    void ClearTempEnhance();
    void ClearEnhances();
    bool RemoveModuleAtIndex(int index);
    bool RemoveLastModule() { return RemoveModuleAtIndex(static_cast<int>(moduleList_.size()) - 1); }
    bool RemoveModuleByTemplateId(int templateId);

    // What is here. Copy a list before walking it with anything that may join or remove.
    const List& EnhanceList() const { return enhanceList_; }
    const List& ModuleList() const { return moduleList_; }  // in the order of the slots
    const List& ExtraEnhanceList() const { return extraEnhanceList_; }
    const List& UpdateList() const { return updateList_; }
    List LevelEnhanceList() const;
    std::set<int> EnhanceIDSet() const;
    BaseEnhanceTemplate* TempEnhance() const { return tempEnhance_.get(); }

    // The owned one of that id, or null. `GetSameType` warns of an enhancement without a row.
    BaseEnhanceTemplate* GetEnhance(int templateId) const;
    BaseEnhanceTemplate* GetSameType(const BaseEnhanceTemplate& enhance) const;

    // What the shop and the reward windows ask
    bool IsModuleMax() const;
    bool CanUpgrade(const BaseEnhanceTemplate& enhance) const;
    int CalculateTotalEnergy() const;
    // How many copies from that entry of the draw pool have gone into what is here.
    int GetOwnedRandomStuffCount(int randomStuffDataID, bool includeExtra, bool includeTemp) const;

    int CurrentActivePropIndex() const { return currentActivePropIndex_; }
    void SetCurrentActivePropIndex(int index);

    // While it is off, no enhancement is ticked.
    bool Enable() const { return enable_; }
    void SetEnable(bool enable) { enable_ = enable; }
    void UpdateAction(float deltaTime) override;

    // Raised for owned, extra and temporary ones alike.
    Event<BaseEnhanceTemplate&> onEnhanceAdd, onEnhanceRemove;
    Event<int, int> OnCurrentActivePropIndexChange;  // old, new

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
