#pragma once

#include <any>
#include <functional>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "game/config/unlock/UnlockFormula.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/services/messages/MessageID.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;
struct CommodityVO;

// Manages the battle passes: turns their tokens into experience, and sends requests for purchases and claims.
class BattlePassManager : public GameManagerBase<BattlePassManager> {
public:
    using Done = std::function<void()>;

    // All battle passes, in the order of their table. Their addresses stay valid, even after a load
    std::span<BattlePassData> Passes() { return passes_; }
    BattlePassData* GetBattlePassData(int battlePassID);
    BattlePassData* GetRandomCanLevelUpBattlePass();

    bool HasCanLevelUP() const;
    bool HasCanReward() const;
    bool IsEntryUnlock();

    void SetBattlePassPurchased(int id);

    // Requests for purchases and rewards. Each is checked when its reply arrives, so one that was sent twice takes effect once. A failed
    // reply calls no callback
    void RequestPurchaseBattlePass(int id, Done onPurchased = {});
    // Requests the purchase of level `index` of the pass `id`, which must be the level after the current one. The callback receives the
    // experience that was gained, or null if nothing was bought.
    void RequestPurchaseBattlePassLevel(int id, int index, std::function<void(const BattlePassExpPreview*)> callback = {});
    void RequestRewardBattlePassLevelRewards(int id, int level, bool isPrimeReward, Done callback = {});
    void RequestQuickRewardBattlePass(int id, Done callback = {});

    static void NotifyBattlePassUIRefresh();

    void Init() override;
    void PostLoadInit() override;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    void Request(int id, MessageID message, std::any record, std::string_view failure, std::function<void(BattlePassData&)> onSuccess);
    bool Purchase(BattlePassData& pass, const CommodityVO& offer);
    std::optional<BattlePassExpPreview> PurchaseLevel(BattlePassData& pass, int index);
    void Claim(BattlePassData& pass, int firstLevel, int lastLevel, std::initializer_list<bool> primeKinds);
    void OnTokenChanged(int tokenId, int change);
    void RepairClaimedRewardUnlockState();

    std::vector<BattlePassData> passes_;
    UnlockFormula entryUnlockFormula_;
    bool isEntryUnlock_ = false;
};

}  // namespace tallivar
