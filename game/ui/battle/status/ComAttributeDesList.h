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

// One attribute with its value. A click explains it.
class ComAttributeValue final : public UIButton {
public:
    static void Describe(Fields<ComAttributeValue>& f);

    Ref<Label> txtType, txtValue;

    void Refresh(CharacterStatusType type, float finalValue);

    // A whole number or, where the limit table says so, a percentage with at most two decimals
    static std::string FormatValueForDisplay(CharacterStatusType type, float finalValue);
    static std::string FormatPercent(float percent);

private:
    void OnClick() override;

    CharacterStatusType type_{};
};

// A row for each of these attributes of the hero.
class ComAttributeDesList final : public Component {
public:
    static void Describe(Fields<ComAttributeDesList>& f);

    Ref<UIListComponent> listAttributeValue;
    std::vector<CharacterStatusType> statusShowOrder;

    void Refresh(const CharacterStatus& status);
    Selectable* FirstRow() const;
};

}  // namespace tallivar
