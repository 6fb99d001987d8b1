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

// One thing gained in a run: a module, a dish, the carrier of a prop. It is a copy of a prototype in content/modules, and its words, prices
// and levels stand in its row. Cards, pickups and the owner's `EnhanceManager` share it, so it always lives in a shared_ptr.
class BaseEnhanceTemplate : public Object, public IStuffData, public std::enable_shared_from_this<BaseEnhanceTemplate> {
public:
    static void Describe(Fields<BaseEnhanceTemplate>& f);
    // A copy of the authored fields: level 1, no owner.
    virtual std::shared_ptr<BaseEnhanceTemplate> Create() const = 0;

    int enhanceTemplateID = 0;
    bool canInherit = false;      // a shadow clone copies it
    std::vector<int> buffIDList;  // each entry takes one instance of that buff along when this is removed

    // The entry of the draw pool that it came from, and how many copies from each entry have levelled it up.
    int fromRandomStuffDataID = -1;
    std::map<int, int> levelUpExtraFromeRandomStuffData;

    // As goods
    tallivar::StuffType StuffType() const override { return StuffType::Enhance; }
    int ID() const override { return enhanceTemplateID; }
    int Num() const override { return num_; }
    void SetNum(int num) override { num_ = num; }

    // Its row, or null. The others answer 0 or none without one.
    const EnhanceTemplateVO* Define() const;
    int Quality() const;
    int BuyCost() const;
    int CurrentSellCost() const;
    AssetRef<Sprite> EnhanceIcon() const;
    bool IsModule() const;

    // Its level. `SetLevel` tells no effect and leaves `CurrentValue` as it is.
    int CurrentEnhanceLevel() const { return level_.FinalValue(); }
    IntNumeric& CurrentEnhanceLevelNumeric() { return level_; }
    virtual void SetLevel(int level);
    // A limit of 0 counts as reached here, but as no limit in `LevelUp`.
    bool MaxLv() const;

    // The row's value for a level, and the remembered one for its own.
    float GetExpectValue(int level) const;
    float CurrentValue() const;
    void SetCurrentValue(float value) { currentValue_ = value; }
    virtual bool ValueRefresh();

    // Its owner; and the same, but the hero while it has none.
    CharacterTotalController* Owner() const { return total_.Get(); }
    CharacterTotalController* Total() const;

    // Whether offering it to that character makes sense.
    virtual bool CheckCanEnhance(const CharacterTotalController& character) const;
    virtual bool IsActivePropEnhance() const = 0;
    // The rule whose cooldown its slot shows; 0 for none.
    virtual int MainAffixesEffectID() const { return mainAffixesEffectID_; }
    virtual std::vector<std::string> DescribeExtraStr() const { return {}; }

    // The steps that the `EnhanceManager` takes. False refuses.
    virtual bool AddEnhance(CharacterTotalController& character);
    virtual bool AddEnhanceTemp(CharacterTotalController& character) { return true; }
    virtual bool LevelUp(const BaseEnhanceTemplate& joined);
    virtual bool InheritOriEnhance(const BaseEnhanceTemplate& replaced) { return ValueRefresh(); }
    virtual bool RemoveEnhance();
    virtual bool NeedUpdate() const { return false; }
    virtual bool UpdateEnhance(float deltaTime) { return NeedUpdate(); }

    // Run-time state that a preset should keep.
    virtual std::optional<std::string> GetEnhanceSaveDataStr() const { return std::nullopt; }
    virtual void SetEnhanceSaveData(std::string_view text) {}

    // Tells the rules `OnAddEnhance`.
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
