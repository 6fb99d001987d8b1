/*
 * Shows three attribute numbers that count towards new values and are coloured by temporary buffs.
 * The setters and ShowHero give a target to CountTo, OnUpdate moves the active counts, and
 * NumberTween::Show writes the label. All of them share counts_, whose order of strength, agility
 * and intellect must match CharacterStatus::MainAttributeTypes. OnCreated fills it from the
 * labels, so a target set earlier is lost. The colour doesn't depend on the counting: it is
 * refreshed with each new target, and with each buff change while enabled.
 */
#include "game/ui/battle/cards/ComMainAttribute.h"

#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"
#include "game/common/text/Text.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComMainAttributeSlot::Describe(Fields<ComMainAttributeSlot>& f) { f("attributeValueText", &ComMainAttributeSlot::attributeValueText); }
REGISTER(ComMainAttributeSlot);

void ComMainAttributeSlot::OnClick() {
    // Without a current effect manager or its tips, a click does nothing.
    const TallivarEffectManager* displays = TallivarEffectManager::CurrentInstance();
    if (displays && displays->mainAttributeInfoTipsShow) displays->mainAttributeInfoTipsShow->Show(bindCharacterStatusType, &GetObject());
}

void ComMainAttribute::Describe(Fields<ComMainAttribute>& f) {
    f("comStr", &ComMainAttribute::comStr);
    f("comAgi", &ComMainAttribute::comAgi);
    f("comInt", &ComMainAttribute::comInt);
    f("tweenDuration", &ComMainAttribute::tweenDuration);
    f("easing", &ComMainAttribute::easing);
    f("tempBuffPositiveColor", &ComMainAttribute::tempBuffPositiveColor);
    f("tempBuffNegativeColor", &ComMainAttribute::tempBuffNegativeColor);
}
REGISTER(ComMainAttribute);

void ComMainAttribute::NumberTween::Show(int value) {
    // The text is only written when the number changes, since many frames of a count round to the
    // same integer.
    if (std::exchange(displayed, value) != value && slot) SetText(slot->attributeValueText, "{0}", value);
}

void ComMainAttribute::OnCreated() {
    const std::array slots{comStr, comAgi, comInt};
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->SetAttribute(CharacterStatus::MainAttributeTypes[i]);
        const Ref<Label> label = slots[i]->attributeValueText;
        // The number and colour in the label become the starting state. This colour is the one
        // that returns when no buff applies.
        const int value = ToInt32(label->Text());
        counts_[i] = {.slot = slots[i], .start = value, .end = value, .displayed = value, .defaultColor = label->GetColour()};
        // Written directly, because Show would skip a value that is already in displayed.
        SetText(label, "{0}", value);
    }
}

void ComMainAttribute::OnEnabled() {
    UIComponent::OnEnabled();
    Visitor::EventCenter()->AddListener(ON_BUFF_CHANGED, this, &ComMainAttribute::RefreshBuffHighlight);
    // Buff changes aren't heard while disabled, so the colours may be out of date by now.
    RefreshBuffHighlight();
}

void ComMainAttribute::OnDisabled() {
    UIComponent::OnDisabled();
    Visitor::EventCenter()->RemoveListener(ON_BUFF_CHANGED, this, &ComMainAttribute::RefreshBuffHighlight);
}

void ComMainAttribute::SetValue(int strength, int agility, int intellect) {
    SetStrValue(strength);
    SetAgiValue(agility);
    SetIntValue(intellect);
}

void ComMainAttribute::ShowHero() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return;
    for (size_t i = 0; i < counts_.size(); ++i)
        CountTo(counts_[i], FloorToInt(hero->status->FinalValue(CharacterStatus::MainAttributeTypes[i])));
}

// A running count gets the new target, but keeps its start value and time.
void ComMainAttribute::CountTo(NumberTween& count, int value) {
    // Because a running count keeps its start and time, a new target makes the number jump. In a
    // count from 10 to 20 with the default easing, half the time gives a share of 0.875 and shows
    // 19. If the target becomes 26 at that moment, the same share gives 24.
    count.end = value;
    if (!count.active && value != count.displayed) {
        count.active = true;
        count.start = count.displayed;
        count.elapsed = 0;
    }
    Recolour(count);
}

void ComMainAttribute::OnUpdate(float deltaTime) {
    for (NumberTween& count : counts_) {
        if (!count.active) continue;
        count.elapsed += deltaTime;
        // The lower limit avoids a division by zero. A duration of 0 therefore ends the count in
        // the first frame that takes at least 0.0001.
        const float time = Clamp01(count.elapsed / std::max(tweenDuration, 0.0001f));
        const float share = easing.Empty() ? Eased(Ease::CubicOut, time) : easing.Evaluate(time);
        // The last step shows the end value itself, so the count arrives exactly even if the curve
        // doesn't end at 1.
        count.active = time < 1;
        count.Show(count.active ? RoundToInt(Lerp<float>(static_cast<float>(count.start), static_cast<float>(count.end), share))
                                : count.end);
    }
}

void ComMainAttribute::SnapAllToTarget() {
    for (NumberTween& count : counts_) {
        // The start and elapsed time can stay as they are, because CountTo sets both when it
        // begins a new count.
        count.active = false;
        count.Show(count.end);
    }
}

void ComMainAttribute::RefreshBuffHighlight() {
    for (const NumberTween& count : counts_) Recolour(count);
}

void ComMainAttribute::Recolour(const NumberTween& count) const {
    if (!count.slot) return;
    const RoleAssetManager* roles = RoleAssetManager::CurrentInstance();
    // Without a RoleAssetManager the delta is 0, which gives the default colour. So does a delta
    // within ColorDeltaEpsilon of zero, such as 0.00005.
    const float delta = roles ? roles->GetMainRoleAttributeTemporaryBuffDelta(count.slot->bindCharacterStatusType) : 0;
    Label& label = *count.slot->attributeValueText;
    label.SetColour(delta > ColorDeltaEpsilon    ? tempBuffPositiveColor
                    : delta < -ColorDeltaEpsilon ? tempBuffNegativeColor
                                                 : count.defaultColor);
}

}  // namespace tallivar
