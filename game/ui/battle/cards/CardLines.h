// The small widgets that a card is filled with.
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

// What an enhancement does.
class ComEnhanceEffect : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceEffect>& f);

    Ref<Label> txtDes;

    // Places in the text are filled from the rules' global variables.
    void Refresh(std::string_view des);
};

// What a further group of its effects does, and which attribute unlocks it.
class ComEnhanceSubEffect final : public ComEnhanceEffect {
public:
    static void Describe(Fields<ComEnhanceSubEffect>& f);

    Ref<Label> txtUnlockNeed;
    Colour lockedColor, unlockedColor;

    void Refresh(const CharacterTotalController* total, const AddEffectData& group, const BaseEnhanceTemplate& enhance,
                 std::string_view des);
};

// One tag, as a chip.
class ComEnhanceTag final : public UIComponent {
public:
    static void Describe(Fields<ComEnhanceTag>& f);

    Ref<Label> txtTagName;

    using UIComponent::Init;
    // An empty or missing text leaves the old one.
    void Init(std::string_view text);
};

// A quality in words.
class ComRarity final : public UIComponent {
public:
    static void Describe(Fields<ComRarity>& f);

    Ref<Label> txtRarity;

    void SetData(std::string_view text);
};

// Fills a list with one mark for each level of a module: paper for those owned, brass for one about to be gained. Others get no marks.
void ShowLevelMarks(UIListComponent& marks, const BaseEnhanceTemplate* enhancement, int ownedLevel, bool showsGain);
Colour QualityColour(int quality);

}  // namespace tallivar
