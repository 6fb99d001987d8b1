/*
 * Connects the handbook's callers to one provider for each type and keeps the player's marks.
 * Entries are built afresh by the provider at each query, whereas the marks are sets of ids in
 * marks_, which are saved and loaded. The red dot joins the two: it compares the unlocked entries
 * of a query with the ids seen. Purchases go to the managers that hold ownership, so an entry made
 * earlier stays as it was and has to be queried again.
 */
#include "game/meta/collection/handbook/HandbookManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

// Returns null for all other types.
auto* MarksOfType(HandbookType type, auto& agents, auto& enhances) {
    return type == HandbookType::Agent ? &agents : type == HandbookType::Enhance ? &enhances : nullptr;
}

}  // namespace

void HandbookManager::Init() {
    Register(std::make_unique<AgentHandbookProvider>());
    Register(std::make_unique<EnhanceHandbookProvider>());
}

void HandbookManager::Register(std::unique_ptr<HandbookProvider> provider) {
    const HandbookType type = provider->Type();
    // The lambda captures the type by value, since the provider is moved into the map on the next
    // line and listeners have to learn which type changed.
    provider->OnDataChanged.Add(this, [this, type] { OnAnyCodexChanged.Raise(type); });
    providers_[type] = std::move(provider);
}

std::vector<HandbookEntry> HandbookManager::Query(HandbookType type, const HandbookQuery& query) const {
    return HasProvider(type) ? providers_.at(type)->BuildEntries(query) : std::vector<HandbookEntry>();
}

// ---- Buying

bool HandbookManager::IsPurchase(const HandbookEntry& entry) {
    if (entry.Kind == StuffType::Enhance) return EnhanceUnlockManager::Instance()->IsPurchaseEnhance(entry.Id);
    if (entry.Kind == StuffType::HeroSkill) return AgentManager::Instance()->IsSkillOwned(entry.Id);
    // A hero counts as owned when its first special attack is: with skillIDs {12, 15}, owning 15
    // alone isn't enough. A missing row or an empty list gives false.
    const AgentVO* agent = AgentCfg::Instance().GetData(entry.Id);
    return agent && !agent->skillIDs.empty() && AgentManager::Instance()->IsSkillOwned(agent->skillIDs.front());
}

void HandbookManager::RequestPurchase(const HandbookEntry& entry) {
    Log::Info("未实现-向服务器请求购买");  // requesting the purchase from a server isn't implemented: it is decided here
    EnhanceUnlockManager& enhances = *EnhanceUnlockManager::Instance();
    // Asks the managers instead of reading the flags in the entry, which may be out of date, so a
    // module bought in the meantime isn't charged again.
    if (entry.Kind != StuffType::Enhance || !enhances.IsUnlockedEnhance(entry.Id) || IsPurchase(entry)) return;

    const Stuff cost = entry.cost;
    if (!GeneralRewardManager::Cost(cost.type, cost.id, cost.num)) {
        ShowNotice(MessageType::PurchaseCostNotEnough);
        // The player can't afford the module.
        return Log::Info("购买失败，资源不足-强化ID:{0},需要{1}类型的{2}物品{3}个", entry.Id, NameOfMember(cost.type), cost.id, cost.num);
    }
    Log::Info("本地购买了强化ID:{0}", entry.Id);  // the module was bought
    enhances.UnlockEnhance(entry.Id);
    if (WindowManager* windows = Visitor::Window()) windows->SendCmd(UICMD::RefreshHandBook);
}

// ---- Marks

void HandbookManager::MarkSeen(HandbookType type, int id) {
    // insert reports whether the id is new, so opening the same entry again doesn't mark the save
    // as changed.
    if (auto* seen = MarksOfType(type, marks_.seenAgents, marks_.seenEnhances); seen && seen->insert(id).second) MarkDirty();
}

bool HandbookManager::HasRedDot(HandbookType type) const {
    const auto* seen = MarksOfType(type, marks_.seenAgents, marks_.seenEnhances);
    // With unlocked entries 1, 2 and 3 and seen ids {1, 3}, entry 2 raises the dot. Locked entries
    // can't, because the query leaves them out.
    return seen && std::ranges::any_of(Query(type, {.includeLocked = false}),
                                       [&](const HandbookEntry& entry) { return !seen->contains(entry.Id); });
}

void HandbookManager::ToggleFavorite(HandbookType type, int id) {
    auto* favorites = MarksOfType(type, marks_.favoriteAgents, marks_.favoriteEnhances);
    // If the id can't be inserted, it was a favorite already, and the toggle removes it.
    if (favorites && !favorites->insert(id).second) favorites->erase(id);
    MarkDirty();
}

bool HandbookManager::IsFavorite(HandbookType type, int id) const {
    const auto* favorites = MarksOfType(type, marks_.favoriteAgents, marks_.favoriteEnhances);
    return favorites && favorites->contains(id);
}

// ---- Saving

void HandbookManager::Snapshot::Describe(Fields<Snapshot>& f) {
    f("seenAgents", &Snapshot::seenAgents);
    f("seenEnhances", &Snapshot::seenEnhances);
    f("favoriteAgents", &Snapshot::favoriteAgents);
    f("favoriteEnhances", &Snapshot::favoriteEnhances);
}

void HandbookManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, SaveKey(), marks_); }

void HandbookManager::OnDeExpose(const ISaveData& leaf) {
    marks_ = {};
    ReadEntry(leaf, SaveKey(), marks_);
}

}  // namespace tallivar
