#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/enhancements/descriptions/CompiledStringFormat.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

// A group of effects of an enhancement. It can require that an attribute of the character has a minimum value, and that the enhancement has
// a minimum level.
struct AddEffectData {
    bool needUnlock = false;
    CharacterStatusType unlockStatusType{};
    float unlockStatusValue = 0;
    bool needLevelUnlock = false;
    int unlockLevel = 0;
    std::vector<std::unique_ptr<EnhanceTemplateEffectBase>> addEffects;

    static void Describe(Fields<AddEffectData>& f);

    // Returns whether the requirements are met. If there is no character, the hero's attributes are checked.
    bool IsUnlock(const CharacterTotalController* character, const BaseEnhanceTemplate& enhance) const;
    void Active();
    void UnActive();

private:
    void DropEmptyEntries() { std::erase(addEffects, nullptr); }
};

// The standard enhancement. It consists of groups of effects, and each group is active while its conditions are met.
class AddEffectEnhanceTemplate : public BaseEnhanceTemplate {
public:
    static void Describe(Fields<AddEffectEnhanceTemplate>& f);
    std::shared_ptr<BaseEnhanceTemplate> Create() const override;

    std::vector<AddEffectData> addEffectDatas;
    std::vector<StringFormatData> stringFormatDatas;

    bool AddEnhance(CharacterTotalController& character) override;
    // Called while the player sells a reward that the hero hasn't taken. Activates only the effects that attach a rule for the event
    // `OnSaleModule`.
    bool AddEnhanceTemp(CharacterTotalController& character) override;
    // Raises the level and returns true. At the maximum level it only notifies the effects, so that a dish has its effect each time it is
    // eaten.
    bool LevelUp(const BaseEnhanceTemplate& joined) override;
    bool RemoveEnhance() override;

    bool IsActivePropEnhance() const override;
    int MainAffixesEffectID() const override;

    // Returns the lines of the description, one for each of `stringFormatDatas`, with the current values from the rules. If a line has
    // changed since the last call, `playEffect` is called with the line's `EffectName`.
    std::vector<std::string> GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect = {});

    // Returns all effects of the given class, in the order of the enhancement's file.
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
