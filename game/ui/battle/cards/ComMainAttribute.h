#pragma once

#include <array>

#include "engine/core/Colour.h"
#include "engine/core/curves/Curve.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class Label;

// The value of one main attribute. A click shows an explanation.
class ComMainAttributeSlot final : public UIButton {
public:
    static void Describe(Fields<ComMainAttributeSlot>& f);

    Ref<Label> attributeValueText;
    CharacterStatusType bindCharacterStatusType{};

    void SetAttribute(CharacterStatusType type) { bindCharacterStatusType = type; }

private:
    void OnClick() override;
};

// Strength, agility and intellect. The numbers count up or down to new values, and are coloured while a temporary buff changes them.
class ComMainAttribute final : public UIComponent {
public:
    static constexpr float ColorDeltaEpsilon = 0.0001f;
    static void Describe(Fields<ComMainAttribute>& f);

    Ref<ComMainAttributeSlot> comStr, comAgi, comInt;
    float tweenDuration = 0.3f;
    Curve easing;  // how the numbers count to new values; without keys they slow down towards the end
    Colour tempBuffPositiveColor = Colour::FromBytes(92, 217, 92), tempBuffNegativeColor = Colour::FromBytes(245, 93, 93);

    void SetValue(int strength, int agility, int intellect);
    void SetStrValue(int value) { CountTo(counts_[0], value); }
    void SetAgiValue(int value) { CountTo(counts_[1], value); }
    void SetIntValue(int value) { CountTo(counts_[2], value); }
    // Shows the hero's strength, agility and intellect, rounded down.
    void ShowHero();
    void SnapAllToTarget();
    void RefreshBuffHighlight();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct NumberTween {
        void Show(int value);

        Ref<ComMainAttributeSlot> slot;
        bool active = false;
        int start = 0, end = 0, displayed = 0;
        float elapsed = 0;
        Colour defaultColor;
    };

    void OnUpdate(float deltaTime) override;
    void CountTo(NumberTween& count, int value);
    void Recolour(const NumberTween& count) const;

    std::array<NumberTween, 3> counts_;
};

}  // namespace tallivar
