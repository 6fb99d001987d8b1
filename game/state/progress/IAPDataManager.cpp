/*
 * Saves and restores a single purchase flag, and marks the save as changed only when the flag
 * really changes.
 */
#include "game/state/progress/IAPDataManager.h"

namespace tallivar {
namespace {

struct SaveDto {
    static void Describe(Fields<SaveDto>& f) { f("purchasedReviveCard", &SaveDto::purchasedReviveCard); }

    bool purchasedReviveCard = false;
};

}  // namespace

void IAPDataManager::SetPurchasedReviveCard(bool purchased) {
    // `exchange` returns the old value, so setting the same value again causes no save.
    if (std::exchange(purchasedReviveCard_, purchased) != purchased) MarkDirty();
}

void IAPDataManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "IAPData", SaveDto{purchasedReviveCard_}); }

void IAPDataManager::OnDeExpose(const ISaveData& leaf) {
    SaveDto saved;
    ReadEntry(leaf, "IAPData", saved);
    purchasedReviveCard_ = saved.purchasedReviveCard;
}

}  // namespace tallivar
