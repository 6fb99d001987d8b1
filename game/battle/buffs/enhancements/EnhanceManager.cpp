/*
 * Keeps the lists of a character's enhancements in step with the effects those enhancements have
 * on the character. A permanent or extra addition first passes Apply, which checks the table row
 * and lets the enhancement attach itself; only then is it listed and announced. Single removals
 * take the enhancement out of its list and hand it to Withdraw, which undoes its effects and tells
 * the listeners. An owned module is in both enhanceList_ and moduleList_, and updateList_ repeats
 * owned and extra ones that need updates, so these lists must change together.
 */
#include "game/battle/buffs/enhancements/EnhanceManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/config/rows/battle/EnhanceTables.h"

namespace tallivar {
namespace {

void PostEnhanceChanged() { Visitor::EventCenter()->PostEvent(ON_ENHANCE_CHANGED); }

// Null gives false without a warning, so callers can pass an unchecked pointer.
bool HasRow(const BaseEnhanceTemplate* enhance) {
    if (enhance && !enhance->Define()) Log::WarningOnce("ID为:{0}的强化没有配置", enhance->enhanceTemplateID);  // it has no table row
    return enhance && enhance->Define();
}

// Returns the index, or -1 if the list doesn't contain the enhancement.
int PlaceIn(const EnhanceManager::List& list, const BaseEnhanceTemplate* enhance) {
    // Compares addresses and not ids, so another copy of the same enhancement isn't found.
    const auto found = std::ranges::find(list, enhance, &EnhanceManager::Shared::get);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

EnhanceManager::Shared TakeFrom(EnhanceManager::List& list, const BaseEnhanceTemplate* enhance) {
    const int place = PlaceIn(list, enhance);
    if (place < 0) return nullptr;
    // The pointer is moved out before the erase, so the caller receives the list's share of the
    // ownership.
    EnhanceManager::Shared taken = std::move(list[place]);
    list.erase(list.begin() + place);
    return taken;
}

void MoveToPlace(EnhanceManager::List& list, const BaseEnhanceTemplate* enhance, int place) {
    if (place < 0) return;
    if (EnhanceManager::Shared moved = TakeFrom(list, enhance)) {
        // Taking the entry out shortens the list by one, so the place is limited to the new size,
        // which means the end.
        list.insert(list.begin() + std::min<size_t>(place, list.size()), std::move(moved));
    }
}

BaseEnhanceTemplate* FindOfId(const EnhanceManager::List& list, int templateId) {
    const auto found = std::ranges::find(list, templateId, &BaseEnhanceTemplate::enhanceTemplateID);
    return found == list.end() ? nullptr : found->get();
}

}  // namespace

void EnhanceManager::Describe(Fields<EnhanceManager>& f) { f("enable", &EnhanceManager::enable_); }
REGISTER(EnhanceManager);

// ---- Adding

void EnhanceManager::JoinEnhance(Shared enhance) {
    if (!enhance) return;
    if (BaseEnhanceTemplate* owned = GetSameType(*enhance)) {
        // LevelUp raises an event, and a handler could remove the enhancement from the list while
        // it is still running.
        const Shared keepAlive = owned->shared_from_this();
        owned->LevelUp(*enhance);
    } else {
        AddEnhance(std::move(enhance));
    }
}

void EnhanceManager::TryJoinEnhance(Shared enhance) {
    if (!enhance) return;
    JoinEnhance(std::move(enhance));
    PostEnhanceChanged();
}

void EnhanceManager::AddEnhance(Shared enhance) {
    if (!Apply(enhance)) return;
    // Registered before the events, so that their listeners already find the enhancement in the
    // lists.
    Register(enhance);
    if (enhance->IsModule()) PostEnhanceChanged();
    Announce(*enhance);
}

void EnhanceManager::AddEnhanceSilently(Shared enhance) {
    if (Apply(enhance)) Register(enhance);
}

void EnhanceManager::TryJoinExtraEnhance(Shared enhance) {
    if (!Apply(enhance)) return;
    // Extra enhancements stay out of moduleList_, so even a module takes no slot here.
    extraEnhanceList_.push_back(enhance);
    if (enhance->NeedUpdate()) updateList_.push_back(enhance);
    Announce(*enhance);
}

BaseEnhanceTemplate* EnhanceManager::TryJoinEnhanceTemp(Shared enhance) {
    if (!enhance) return nullptr;
    // The previous temporary enhancement is withdrawn first, even if the new one is then refused.
    ClearTempEnhance();
    if (HasRow(enhance.get()) && enhance->AddEnhanceTemp(Total())) {
        tempEnhance_ = enhance;
        Announce(*enhance);
    }
    PostEnhanceChanged();
    // Read again after the events, so the result is null if a handler has cleared it in the
    // meantime.
    return TempEnhance();
}

bool EnhanceManager::Apply(const Shared& enhance) { return HasRow(enhance.get()) && enhance->AddEnhance(Total()); }

void EnhanceManager::Register(const Shared& enhance) {
    enhanceList_.push_back(enhance);
    if (enhance->IsModule()) moduleList_.push_back(enhance);
    if (enhance->NeedUpdate()) updateList_.push_back(enhance);
}

void EnhanceManager::Announce(BaseEnhanceTemplate& enhance) {
    onEnhanceAdd.Raise(enhance);
    enhance.RaiseAdded(total.Get());
}

// ---- Replacing

void EnhanceManager::ReplaceEnhance(Shared enhance, BaseEnhanceTemplate* old) {
    if (!old || !HasRow(enhance.get())) return;
    // RemoveEnhance drops the list's pointer, but the old enhancement is still needed for the
    // event at the end.
    const Shared keepAlive = old->shared_from_this();
    // Both places must be read before the removal. They are -1 if the old one isn't in the list,
    // and MoveToPlace then does nothing.
    const int place = PlaceIn(enhanceList_, old), slot = PlaceIn(moduleList_, old);
    // Runs while the old enhancement is still attached, before its removal clears the owner.
    enhance->InheritOriEnhance(*old);
    RemoveEnhance(old);
    AddEnhance(enhance);
    // AddEnhance appends, so the new one is moved back. Replacing B with D in A, B, C gives A, C
    // after the removal, A, C, D after the addition, and A, D, C here.
    MoveToPlace(enhanceList_, enhance.get(), place);
    MoveToPlace(moduleList_, enhance.get(), slot);
    PostEnhanceChanged();
    RaiseAffixEvent(AffixesEffectTriggerType::OnReplaceEnhance, [&](AffixesEffectEventContext& event) {
        event.oldEnhance = old;
        event.newEnhance = event.currentTriggerEnhance = enhance.get();
    });
}

bool EnhanceManager::ReplaceEnhanceAt(Shared enhance, BaseEnhanceTemplate* old) {
    if (!HasRow(enhance.get())) return false;
    if (PlaceIn(enhanceList_, old) >= 0) {
        ReplaceEnhance(std::move(enhance), old);
        return true;
    }
    if (PlaceIn(extraEnhanceList_, old) < 0) return false;
    enhance->InheritOriEnhance(*old);
    RemoveExtraEnhance(old);
    // The replacement of an extra enhancement becomes an owned one at the end of the list, since
    // there is no slot to take over.
    AddEnhance(std::move(enhance));
    return true;
}

void EnhanceManager::ReplaceEnhancesSilently(List enhances) {
    moduleList_.clear();
    updateList_.clear();
    if (const Shared temp = std::exchange(tempEnhance_, nullptr)) temp->RemoveEnhance();
    // The list is emptied before its enhancements are removed, so code that runs during the
    // removal no longer finds them in it. No onEnhanceRemove is raised.
    for (const Shared& owned : std::exchange(enhanceList_, {})) owned->RemoveEnhance();
    for (const Shared& extra : std::exchange(extraEnhanceList_, {})) extra->RemoveEnhance();
    for (Shared& enhance : enhances) AddEnhanceSilently(std::move(enhance));
    PostEnhanceChanged();
}

// ---- Removing

void EnhanceManager::RemoveEnhance(BaseEnhanceTemplate* enhance) { Withdraw(TakeFrom(enhanceList_, enhance)); }
void EnhanceManager::RemoveExtraEnhance(BaseEnhanceTemplate* enhance) { Withdraw(TakeFrom(extraEnhanceList_, enhance)); }
void EnhanceManager::ClearTempEnhance() { Withdraw(std::exchange(tempEnhance_, nullptr)); }

// Takes the pointer by value, so the enhancement outlives its list entries until the handlers of
// onEnhanceRemove have run. Null arrives when TakeFrom found nothing, and is ignored.
void EnhanceManager::Withdraw(Shared enhance) {
    if (!enhance) return;
    std::erase(updateList_, enhance);
    enhance->RemoveEnhance();
    // A module keeps its slot until its own RemoveEnhance has run, although it has already left
    // enhanceList_.
    std::erase(moduleList_, enhance);
    onEnhanceRemove.Raise(*enhance);
    PostEnhanceChanged();
}

void EnhanceManager::ClearEnhances() {
    ClearTempEnhance();
    // Loops over a copy because RemoveEnhance erases from enhanceList_.
    for (const Shared& enhance : List(enhanceList_)) RemoveEnhance(enhance.get());
    PostEnhanceChanged();
}

bool EnhanceManager::RemoveModuleAtIndex(int index) {
    if (index < 0 || index >= std::ssize(moduleList_)) return false;
    RemoveEnhance(moduleList_[index].get());
    return true;
}

bool EnhanceManager::RemoveModuleByTemplateId(int templateId) {
    if (BaseEnhanceTemplate* owned = FindOfId(moduleList_, templateId)) {
        RemoveEnhance(owned);
        return true;
    }
    // Owned modules go first. Of the extra enhancements, only the first with this id is
    // considered, and it must be a module.
    BaseEnhanceTemplate* extra = FindOfId(extraEnhanceList_, templateId);
    if (!extra || !extra->IsModule()) return false;
    RemoveExtraEnhance(extra);
    return true;
}

// ---- Finding enhancements, shop and rewards, updating

BaseEnhanceTemplate* EnhanceManager::GetEnhance(int templateId) const { return FindOfId(enhanceList_, templateId); }

BaseEnhanceTemplate* EnhanceManager::GetSameType(const BaseEnhanceTemplate& enhance) const {
    return HasRow(&enhance) ? GetEnhance(enhance.enhanceTemplateID) : nullptr;
}

EnhanceManager::List EnhanceManager::LevelEnhanceList() const {
    List levelled = enhanceList_;
    std::erase_if(levelled, [](const Shared& enhance) { return !enhance->Define()->hasEnhanceLevel; });
    return levelled;
}

std::set<int> EnhanceManager::EnhanceIDSet() const {
    std::set<int> ids;
    for (const Shared& enhance : enhanceList_) ids.insert(enhance->enhanceTemplateID);
    return ids;
}

bool EnhanceManager::IsModuleMax() const { return std::ssize(moduleList_) >= Total().status->EnhanceSlotCount(); }

bool EnhanceManager::CanUpgrade(const BaseEnhanceTemplate& enhance) const {
    const BaseEnhanceTemplate* owned = GetEnhance(enhance.enhanceTemplateID);
    return owned && !owned->MaxLv();
}

int EnhanceManager::CalculateTotalEnergy() const {
    int energy = 0;
    // Counts the price once per level: a cost of 4 at level 3 and a cost of 5 at level 1 give 17.
    for (const Shared& enhance : enhanceList_) energy += enhance->BuyCost() * enhance->CurrentEnhanceLevel();
    return energy;
}

int EnhanceManager::GetOwnedRandomStuffCount(int randomStuffDataID, bool includeExtra, bool includeTemp) const {
    // Ids below 1 are refused, as -1 marks an enhancement that wasn't drawn from a row.
    if (randomStuffDataID < 1) return 0;
    int count = 0;
    const auto add = [&](const Shared& enhance) {
        // If an enhancement from row 7 was raised by two copies from row 7 and one from row 9, it
        // adds 3 for row 7 and 1 for row 9.
        const auto levels = enhance->levelUpExtraFromeRandomStuffData.find(randomStuffDataID);
        if (levels != enhance->levelUpExtraFromeRandomStuffData.end()) count += levels->second;
        if (enhance->fromRandomStuffDataID == randomStuffDataID) ++count;
    };
    std::ranges::for_each(enhanceList_, add);
    if (includeExtra) std::ranges::for_each(extraEnhanceList_, add);
    if (includeTemp && tempEnhance_) add(tempEnhance_);
    return count;
}

void EnhanceManager::SetCurrentActivePropIndex(int index) {
    // The exchange stores the new index before the event is raised, so handlers that ask the
    // manager already see it.
    if (index != currentActivePropIndex_) OnCurrentActivePropIndexChange.Raise(std::exchange(currentActivePropIndex_, index), index);
}

void EnhanceManager::UpdateAction(float deltaTime) {
    // An update may change the list or disable the manager, so the size and enable_ are checked at
    // each step, and a copied pointer keeps the current enhancement alive.
    for (size_t index = 0; enable_ && index < updateList_.size(); ++index) Shared(updateList_[index])->UpdateEnhance(deltaTime);
}

}  // namespace tallivar
