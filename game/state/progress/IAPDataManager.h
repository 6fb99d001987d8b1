#pragma once

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The player's permanent purchases in the device's store.
class IAPDataManager : public GameManagerBase<IAPDataManager> {
public:
    bool PurchasedReviveCard() const { return purchasedReviveCard_; }
    void SetPurchasedReviveCard(bool purchased);

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    bool purchasedReviveCard_ = false;
};

}  // namespace tallivar
