/*
 * Runs the cooldowns of a character's consumable items and uses them by id. UpdateAction passes
 * the scaled frame time to the items, whose currentTime grows until it reaches cdTime; a
 * successful use sets it back to 0. The healing item is used through ReleaseItem, while the
 * reviving one acts by itself when the health changes. Items reach their owner through the
 * manager, so they have to be initialized before use.
 */
#include "game/battle/skills/props/BattleItemManager.h"

#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {
namespace {

class AddHPBattleItem final : public BattleItemForm {
public:
    static void Describe(Fields<AddHPBattleItem>& f) {
        f.Base<BattleItemForm>();
        f("addHP", &AddHPBattleItem::addHP_);
    }

    // At full health the item is refused, so that its cooldown isn't spent for nothing.
    bool CheckReleaseStatus() const override { return OwnerStatus().HPRATE() < 1 && BattleItemForm::CheckReleaseStatus(); }

    // No number is displayed here, because the heal itself does that.
    bool ReleaseItem() override {
        OwnerStatus().AddHP(static_cast<float>(addHP_.FinalValue()));
        currentTime = 0;
        return true;
    }

private:
    IntNumeric addHP_;
};
REGISTER(AddHPBattleItem);

// Revives the owner automatically when its health reaches 0.
class ResurrectionBattleItem final : public BattleItemForm {
public:
    static void Describe(Fields<ResurrectionBattleItem>& f) {
        f.Base<BattleItemForm>();
        f("rate", &ResurrectionBattleItem::rate_);
    }

    void Init(BattleItemManager& manager) override {
        BattleItemForm::Init(manager);
        healthChanges_ = OwnerStatus().onHPChange.Add([this](CharacterStatus& status) { CheckDeath(status); });
    }

    void Clear() override {
        // The handler captures `this`, so it is removed while the item still exists.
        healthChanges_.End();
        BattleItemForm::Clear();
    }

    // This item can't be used by hand, so BattleItemManager::ReleaseItem returns false for it.
    bool ReleaseItem() override { return false; }

private:
    void CheckDeath(CharacterStatus& status) {
        // With a maximum health of 200 and a rate of 0.5, the owner comes back with 100. A result
        // of 0 or less is refused below, since it would spend the cooldown without reviving
        // anyone.
        const float health = status.MaxHP() * rate_;
        if (!status.IsDead() || !CheckReleaseStatus() || health <= 0) return;
        // The cooldown restarts before the health is set, because SetHP may raise onHPChange and
        // call this function again.
        currentTime = 0;
        status.SetHP(health);
    }

    float rate_ = 0.5f;
    Subscription healthChanges_;
};
REGISTER(ResurrectionBattleItem);

// A list of the existing items, for authors of characters.
class BattleItemDataEditor : public AssetSingleton<BattleItemDataEditor> {
public:
    static void Describe(Fields<BattleItemDataEditor>& f) { f("itemData", &BattleItemDataEditor::itemData); }

    std::vector<std::unique_ptr<BattleItemForm>> itemData;
};
REGISTER_SETTINGS(BattleItemDataEditor);

}  // namespace

void BattleItemForm::Describe(Fields<BattleItemForm>& f) {
    f("itemID", &BattleItemForm::itemID);
    f("cdTime", &BattleItemForm::cdTime);
    // The start value can be configured: with a cdTime of 10, an item that starts at 10 is ready
    // at once, and one that starts at 0 has to wait first.
    f("currentTime", &BattleItemForm::currentTime);
}

void BattleItemForm::Init(BattleItemManager& manager) { manager_ = manager; }

// Only valid between Init and Clear, as manager_ isn't checked.
CharacterStatus& BattleItemForm::OwnerStatus() const { return *manager_->Total().status; }

bool BattleItemForm::UpdateTime(float deltaTime) {
    if (currentTime >= cdTime) return true;
    // With a cdTime of 5, a step of 0.2 from 4.9 gives 5.1. The item is ready from then on, but
    // this call still returns false.
    currentTime += deltaTime;
    return false;
}

void BattleItemManager::Describe(Fields<BattleItemManager>& f) {
    f("enable", &BattleItemManager::enable);
    f("timeScale", &BattleItemManager::timeScale);
    f("itemlist", &BattleItemManager::itemlist);
}
REGISTER(BattleItemManager);

// Registers itself, because CharacterTotalController has no field for this manager.
void BattleItemManager::OnStarted() {
    CharacterTotalController& root = GetObject().NeedInParents<CharacterTotalController>();
    ManagerBase::Init(root);
    root.onUpdateAction.Add(this, &BattleItemManager::UpdateAction);
}

void BattleItemManager::Init() {
    for (const auto& item : itemlist) item->Init(*this);
}

void BattleItemManager::UpdateAction(float deltaTime) {
    // A timeScale of 2 halves the waiting time. Direct calls of ItemUpdate ignore both `enable`
    // and the scale.
    if (enable) ItemUpdate(deltaTime * timeScale.FinalValue());
}

void BattleItemManager::ItemUpdate(float deltaTime) {
    for (const auto& item : itemlist) item->UpdateTime(deltaTime);
}

bool BattleItemManager::ReleaseItem(int itemID) {
    // If two items share an id, only the first is ever considered, even if it is still cooling
    // down.
    const auto found = std::ranges::find(itemlist, itemID, &BattleItemForm::itemID);
    return found != itemlist.end() && (*found)->CheckReleaseStatus() && (*found)->ReleaseItem();
}

void BattleItemManager::ClearItem() {
    for (const auto& item : itemlist) item->Clear();
    itemlist.clear();
}

}  // namespace tallivar
