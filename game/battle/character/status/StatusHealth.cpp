// The part of `CharacterStatus` for health, healing, regeneration and an enemy's health bar.
#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/state/settings/UserData.h"

namespace tallivar {
namespace {

// In seconds. It also keeps the loop in `UpdateAction` finite while `regenerationInterval_` still
// has its initial value of 0.
constexpr float shortestRegenerationStep = 0.1f;

// Values of the player's setting for health bars.
constexpr int barsAlways = 1, barsNever = 2;

void ShowHealthBar(CharacterTotalController* total, const BeHurtInfo* hit) {
    if (TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance()) effects->HPShow(total, hit);
}

}  // namespace

void CharacterStatus::SetHP(float value) {
    // Without numerics `MaxHP()` is 0, and the limit would cut any positive health to 0.
    if (hasNumerics_ && value > MaxHP()) {
        value = MaxHP();
        // Listeners still see the old health here. With 90 of 100, `SetHP(120)` raises this event
        // at 90 and the one below at 100. At full health only this one is raised.
        onHPChange.Raise(*this);
    }
    if (value == hp_) return;
    changeHP_ = value - hp_;
    hp_ = value;
    onHPChange.Raise(*this);
}

float CharacterStatus::HPRATE() const {
    const float max = MaxHP();
    return max > 0 ? hp_ / max : 0;
}

void CharacterStatus::ClampHP() {
    if (hp_ > MaxHP()) SetHP(MaxHP());
}

bool CharacterStatus::AddHP(float add) {
    if (!(add > 0) || IsDead() || hp_ >= MaxHP()) return false;
    HPRecoverInfo heal{.baseValue = add};
    onAddHPAmend.Invoke(heal);
    // With `add` 10, a `recoverRate` of 1.5 and a `GainHPRecoverRate` of 0.2, this heals 10 * 1.5
    // * 1.2 = 18.
    SetHP(hp_ + heal.FinalValue() * HPRecoveryRate());

    const Vec3 place = total->pointManager ? total->pointManager->GetPoint("Poison").Position() : total->Position();
    NumberShowManager::EnqueueAddHP().Raise(total.Get(), place, FloorToInt(std::min(add, 1e9f)));
    RaiseAffixEvent(AffixesEffectTriggerType::OnTotalRecoverHp, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = total;
        event.recoverHPValue = heal.FinalValue();
    });
    return changeHP_ != 0;
}

// ---- Maximum health

void CharacterStatus::AddMaxHP(FloatModifierAdd& modifier, std::optional<float> targetChangeValue) {
    SetMaxHPModifier(modifier, modifier.addValue, targetChangeValue);
}

void CharacterStatus::AddMaxHP(FloatModifierMulti& modifier, std::optional<float> targetChangeRate) {
    SetMaxHPModifier(modifier, modifier.rate, targetChangeRate);
}

// `value` refers to the modifier's own field, so writing it changes an attached modifier in place,
// and the numeric must then be marked for a refresh. For a modifier that isn't attached yet,
// `target` is ignored: the caller must have stored the amount in it.
void CharacterStatus::SetMaxHPModifier(FloatModifier& modifier, float& value, std::optional<float> target) {
    FloatNumeric* max = GetStatusByType(CharacterStatusType::maxHP);
    if (!max) return;
    const float before = MaxHP();
    if (!max->ContainsModifier(modifier)) {
        max->AddModifier(modifier);
    } else if (target) {
        value = *target;
        max->AddRefreshDirty();
    } else {
        Log::Error("想要改变已经附加进去的MaxHP但是没有传对应的数值");  // no new value was passed for a modifier that was already added
        return;
    }
    ChangeMaxHP(MaxHP() - before);
}

void CharacterStatus::ReduceMaxHP(FloatModifier& modifier) {
    FloatNumeric* max = GetStatusByType(CharacterStatusType::maxHP);
    if (!max || !max->ContainsModifier(modifier)) return;
    const float before = MaxHP();
    max->RemoveModifier(modifier);
    ChangeMaxHP(MaxHP() - before);
}

// Runs after the maximum has changed, so that even a character at full health has room to heal:
// 100 of 100 becomes 120 of 120 without healing bonuses. If the maximum falls to 80 instead, 90
// health becomes 80, but 50 stays 50.
void CharacterStatus::ChangeMaxHP(float diff) {
    if (diff >= 0) {
        AddHP(diff);
    } else {
        ClampHP();
    }
}

// ---- Regeneration
// Heals one point at a time. If that would happen too often, heals more at once.

void CharacterStatus::RestartRegeneration() {
    const float perSecond = FinalValue(CharacterStatusType::HPRecoverValue);
    if (perSecond <= 0) return;
    regenerationTime_ = 0;
    // At 4 points per second a step lasts 0.25 s and heals 1 point. At 20 the interval is 0.05 s,
    // which `UpdateAction` raises to 0.1 s, healing 2 points.
    regenerationInterval_ = 1 / perSecond;
}

void CharacterStatus::UpdateAction(float deltaTime) {
    if (FinalValue(CharacterStatusType::HPRecoverValue) == 0) return;
    const auto step = [this] { return std::max(regenerationInterval_, shortestRegenerationStep); };
    regenerationTime_ += deltaTime;
    // A long frame takes several steps: 0.7 s at an interval of 0.25 s heals twice and carries 0.2
    // s over.
    while (regenerationTime_ > step()) {
        regenerationTime_ -= step();
        AddHP(FinalValue(CharacterStatusType::HPRecoverValue) * step());
    }
}

// ---- Enemy's health bar

void CharacterStatus::ShowHPAction(const BeHurtInfo& info) {
    if (Visitor::UserData()->GetHPShowType() != barsNever) ShowHealthBar(total.Get(), &info);
}

void CharacterStatus::HPShowRegister() {
    if (!total) return;
    // Removing first prevents a double registration when this is called again, and ends the
    // updates if the setting is no longer `barsAlways`.
    total->onUpdateAction.Remove(this, &CharacterStatus::UpdateHPShow);
    if (Visitor::UserData()->GetHPShowType() == barsAlways) total->onUpdateAction.Add(this, &CharacterStatus::UpdateHPShow);
}

void CharacterStatus::UpdateHPShow() {
    // Stores the current state and returns the previous one. The bar is thus shown once more after
    // death and then left alone until the character lives again.
    const bool wasShownDead = std::exchange(hasTriggeredDeadHPShow_, IsDead());
    if (!IsDead() || !wasShownDead) ShowHealthBar(total.Get(), nullptr);
}

}  // namespace tallivar
