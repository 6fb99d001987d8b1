#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/fields/Asset.h"
#include "game/common/Numerics.h"
#include "game/state/progress/goods/IStuffData.h"

namespace tallivar {

class CharacterTotalController;
class Sprite;
struct EnhanceTemplateVO;

// An enhancement: something that a hero gains during a run, such as a module, a dish, or the carrier of a prop. It is a copy of a prototype
// in content/modules. Its texts, prices and levels are in the enhancement table. It must be owned by a shared_ptr, because cards, pickups
// and the owner's `EnhanceManager` share it.
class BaseEnhanceTemplate : public Object, public IStuffData, public std::enable_shared_from_this<BaseEnhanceTemplate> {
public:
    static void Describe(Fields<BaseEnhanceTemplate>& f);
    // Returns a copy with the settings of the enhancement's file. The copy has level 1 and no owner.
    virtual std::shared_ptr<BaseEnhanceTemplate> Create() const = 0;

    int enhanceTemplateID = 0;
    bool canInherit = false;      // whether shadow clones of the owner get a copy
    std::vector<int> buffIDList;  // ids of buffs that are removed with the enhancement; of several buffs with the same id, only one is

    // The row of the table RandomStuffData from which the enhancement was drawn, or -1. For each row, the map has the number of further
    // copies that have only raised the enhancement's level.
    int fromRandomStuffDataID = -1;
    std::map<int, int> levelUpExtraFromeRandomStuffData;

    // The functions of IStuffData
    tallivar::StuffType StuffType() const override { return StuffType::Enhance; }
    int ID() const override { return enhanceTemplateID; }
    int Num() const override { return num_; }
    void SetNum(int num) override { num_ = num; }

    // The enhancement's entry in the enhancement table, or null. Without an entry the other functions return 0 or null.
    const EnhanceTemplateVO* Define() const;
    int Quality() const;
    int BuyCost() const;
    int CurrentSellCost() const;
    AssetRef<Sprite> EnhanceIcon() const;
    bool IsModule() const;

    // The level of the enhancement. `SetLevel` only changes this number, while `LevelUp` also updates the effects and `CurrentValue`
    int CurrentEnhanceLevel() const { return level_.FinalValue(); }
    IntNumeric& CurrentEnhanceLevelNumeric() { return level_; }
    virtual void SetLevel(int level);
    // Returns whether the maximum level is reached. A maximum of 0 counts as reached here, while `LevelUp` treats it as unlimited.
    bool MaxLv() const;

    // A number for the effects of the enhancement, which depends on its level. GetExpectValue returns the one that the enhancement table
    // has for a level. CurrentValue is stored, and ValueRefresh updates it to the current level
    float GetExpectValue(int level) const;
    float CurrentValue() const;
    void SetCurrentValue(float value) { currentValue_ = value; }
    virtual bool ValueRefresh();

    // Owner() is the character that has the enhancement, or null. Total() returns the hero instead of null.
    CharacterTotalController* Owner() const { return total_.Get(); }
    CharacterTotalController* Total() const;

    // Returns whether the character can get this enhancement or its next level: the maximum isn't reached, and the character has an
    // enhancement of each series that this one requires.
    virtual bool CheckCanEnhance(const CharacterTotalController& character) const;
    virtual bool IsActivePropEnhance() const = 0;
    // The id of the rule whose cooldown is displayed on the enhancement's slot, or 0.
    virtual int MainAffixesEffectID() const { return mainAffixesEffectID_; }
    virtual std::vector<std::string> DescribeExtraStr() const { return {}; }

    // Called by the `EnhanceManager`. AddEnhance and AddEnhanceTemp return false if the character can't have the enhancement
    virtual bool AddEnhance(CharacterTotalController& character);
    virtual bool AddEnhanceTemp(CharacterTotalController& character) { return true; }
    virtual bool LevelUp(const BaseEnhanceTemplate& joined);
    virtual bool InheritOriEnhance(const BaseEnhanceTemplate& replaced) { return ValueRefresh(); }
    virtual bool RemoveEnhance();
    virtual bool NeedUpdate() const { return false; }
    virtual bool UpdateEnhance(float deltaTime) { return NeedUpdate(); }

    // Data that the enhancement has collected during the run, as text, so that developers can save it in a preset.
    virtual std::optional<std::string> GetEnhanceSaveDataStr() const { return std::nullopt; }
    virtual void SetEnhanceSaveData(std::string_view text) {}

    // Notifies the rules with the event `OnAddEnhance` that a character has got this enhancement.
    void RaiseAdded(CharacterTotalController* unit);

protected:
    Ref<CharacterTotalController> total_;

private:
    int mainAffixesEffectID_ = 0;
    int num_ = 0;
    IntNumeric level_{1};
    mutable std::optional<float> currentValue_;
};

}  // namespace tallivar
