// Small widgets that are used on cards.
#pragma once

#include <string_view>

#include "engine/core/Colour.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;
class Label;
class UIListComponent;
struct AddEffectData;

// The text with an enhancement's effect.
class ComEnhanceEffect : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceEffect>& f);

    Ref<Label> txtDes;

    // Shows this text. Placeholders in it are replaced by the values of the rules' global variables.
    void Refresh(std::string_view des);
};

// Shows those effects of an enhancement that the hero only gets from a certain attribute value on, together with this value.
class ComEnhanceSubEffect final : public ComEnhanceEffect {
public:
    static void Describe(Fields<ComEnhanceSubEffect>& f);

    Ref<Label> txtUnlockNeed;
    Colour lockedColor, unlockedColor;

    void Refresh(const CharacterTotalController* total, const AddEffectData& group, const BaseEnhanceTemplate& enhance,
                 std::string_view des);
};

// A label with one of an enhancement's tags.
class ComEnhanceTag final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceTag>& f);

    Ref<Label> txtTagName;

    using UIComponent::Init;
    // Shows this text on the label. An empty or missing text doesn't change the label.
    void Init(std::string_view text);
};

// A label with the quality of an enhancement as text.
class ComRarity final : public UIComponent {
public:
    static void Describe(Fields<ComRarity>& f);

    Ref<Label> txtRarity;

    void SetData(std::string_view text);
};

// Fills a list with one mark for each level of a module: paper colour for owned levels, brass for the level that would be gained. Other
// enhancements have no marks.
void ShowLevelMarks(UIListComponent& marks, const BaseEnhanceTemplate* enhancement, int ownedLevel, bool showsGain);
Colour QualityColour(int quality);

}  // namespace tallivar
