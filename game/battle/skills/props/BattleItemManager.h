#pragma once

#include <memory>
#include <vector>

#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class BattleItemManager;
class CharacterStatus;

// A consumable item with a cooldown.
class BattleItemForm : public Object {
public:
    static void Describe(Fields<BattleItemForm>& f);

    int itemID = 0;
    float cdTime = 0;
    float currentTime = 0;  // seconds since the item was last used

    BattleItemManager* Manager() const { return manager_.Get(); }
    virtual void Init(BattleItemManager& manager);
    virtual void Clear() { manager_ = nullptr; }

    virtual bool CheckReleaseStatus() const { return currentTime >= cdTime; }
    virtual bool ReleaseItem() = 0;
    // Adds the time to the cooldown. Returns whether the cooldown was already over before.
    virtual bool UpdateTime(float deltaTime);

protected:
    CharacterStatus& OwnerStatus() const;

private:
    Ref<BattleItemManager> manager_;
};

// The consumable items of a character. Their cooldowns are updated each frame together with the character.
class BattleItemManager final : public ManagerBase {
public:
    static void Describe(Fields<BattleItemManager>& f);

    bool enable = true;
    FloatNumeric timeScale{1};
    std::vector<std::unique_ptr<BattleItemForm>> itemlist;

    // Uses the item. Returns false if it doesn't exist or its cooldown isn't over.
    bool ReleaseItem(int itemID);
    void ItemUpdate(float deltaTime);
    void ClearItem();

    void OnStarted() override;
    void UpdateAction(float deltaTime) override;

protected:
    void Init() override;
};

}  // namespace tallivar
