#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class CharacterStatus;
class Label;
class Selectable;
class UIListComponent;

// An attribute with its value. A click shows an explanation.
class ComAttributeValue final : public UIButton {
public:
    static void Describe(Fields<ComAttributeValue>& f);

    Ref<Label> txtType, txtValue;

    void Refresh(CharacterStatusType type, float finalValue);

    // Returns an attribute's value as text: a percentage with up to two decimals if the table of limits says so, otherwise an integer
    static std::string FormatValueForDisplay(CharacterStatusType type, float finalValue);
    static std::string FormatPercent(float percent);

private:
    void OnClick() override;

    CharacterStatusType type_{};
};

// Shows several of the hero's attributes, one per row.
class ComAttributeDesList final : public Component {
public:
    static void Describe(Fields<ComAttributeDesList>& f);

    Ref<UIListComponent> listAttributeValue;
    std::vector<CharacterStatusType> statusShowOrder;

    void Refresh(const CharacterStatus& status);
    Selectable* FirstRow() const;
};

}  // namespace tallivar
