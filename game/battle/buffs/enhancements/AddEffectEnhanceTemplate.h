#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/enhancements/descriptions/CompiledStringFormat.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

// A group of effects, which may wait for an attribute or a level.
struct AddEffectData {
    bool needUnlock = false;
    CharacterStatusType unlockStatusType{};
    float unlockStatusValue = 0;
    bool needLevelUnlock = false;
    int unlockLevel = 0;
    std::vector<std::unique_ptr<EnhanceTemplateEffectBase>> addEffects;

    static void Describe(Fields<AddEffectData>& f);

    // Without a character it asks the hero.
    bool IsUnlock(const CharacterTotalController* character, const BaseEnhanceTemplate& enhance) const;
    void Active();
    void UnActive();

private:
    void DropEmptyEntries() { std::erase(addEffects, nullptr); }
};

// The usual enhancement: groups of effects, each applied for as long as its conditions hold.
class AddEffectEnhanceTemplate : public BaseEnhanceTemplate {
public:
    static void Describe(Fields<AddEffectEnhanceTemplate>& f);
    std::shared_ptr<BaseEnhanceTemplate> Create() const override;

    std::vector<AddEffectData> addEffectDatas;
    std::vector<StringFormatData> stringFormatDatas;

    bool AddEnhance(CharacterTotalController& character) override;
    // Applies only the effects that attach a rule on `OnSaleModule`.
    bool AddEnhanceTemp(CharacterTotalController& character) override;
    // The effects are told also when the level can't rise, so a dish feeds at every helping.
    bool LevelUp(const BaseEnhanceTemplate& joined) override;
    bool RemoveEnhance() override;

    bool IsActivePropEnhance() const override;
    int MainAffixesEffectID() const override;

    // One line for each of `stringFormatDatas`, with the numbers that its rules hold now.
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

    // The effects of one class, in the order of the file.
    template <class Effect>
    std::vector<Effect*> EffectsOf() const {
        std::vector<Effect*> found;
        for (const AddEffectData& group : addEffectDatas) {
            for (const auto& effect : group.addEffects) {
                if (auto* match = dynamic_cast<Effect*>(effect.get())) found.push_back(match);
            }
        }
        return found;
    }

private:
    void BindEffects();
    void OnStatusChanged();
    void Refresh(AddEffectData& group);

    bool isAdded_ = false;
    CompiledDescription description_;
};

}  // namespace tallivar
