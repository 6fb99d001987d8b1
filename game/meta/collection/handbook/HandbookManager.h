#pragma once

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "engine/core/Event.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/collection/handbook/HandbookEntry.h"
#include "game/meta/collection/handbook/HandbookProviders.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;

// The handbook of heroes and modules: it lists them, sells them, and stores which ones the player has opened or chosen as favorites.
class HandbookManager : public GameManagerBase<HandbookManager> {
public:
    // Sets the object that provides the entries of one type, in place of the previous one. A type without a provider has no entries
    void Register(std::unique_ptr<HandbookProvider> provider);
    bool HasProvider(HandbookType type) const { return providers_.contains(type); }
    std::vector<HandbookEntry> Query(HandbookType type, const HandbookQuery& query = {}) const;
    Event<HandbookType> OnAnyCodexChanged;

    // Whether the player owns the hero, special attack or module of this entry now, even if the entry was created before the purchase.
    static bool IsPurchase(const HandbookEntry& entry);
    // Buys a module, unless it is locked or already owned. Heroes and special attacks are sold by the AgentManager.
    static void RequestPurchase(const HandbookEntry& entry);

    // The entries that the player has opened or chosen as favorites. A type has a red dot if an unlocked entry of it hasn't been opened yet
    void MarkSeen(HandbookType type, int id);
    bool HasRedDot(HandbookType type) const;
    void ToggleFavorite(HandbookType type, int id);
    bool IsFavorite(HandbookType type, int id) const;

    void Init() override;

private:
    struct Snapshot {
        static void Describe(Fields<Snapshot>& f);

        std::set<int> seenAgents, seenEnhances, favoriteAgents, favoriteEnhances;
    };

    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    std::map<HandbookType, std::unique_ptr<HandbookProvider>> providers_;
    Snapshot marks_;
};

}  // namespace tallivar
