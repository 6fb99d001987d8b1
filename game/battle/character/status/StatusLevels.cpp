// The part of `CharacterStatus` for experience, levels, and the effects of strength, agility and intellect on other attributes.
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {
namespace {

// Pairs an attribute with the column of the transform table that says how much of it one point of
// a main attribute gives.
struct TransformTarget {
    CharacterStatusType kind;
    float MainAttributeTransVO::*perPoint;
};

// The position in this list selects the modifier in `MainAttribute::modifiers`, so a new entry
// also needs a higher `targetCount`.
constexpr TransformTarget transformTargets[] = {
    {CharacterStatusType::maxHP, &MainAttributeTransVO::maxHP},
    {CharacterStatusType::attackValue, &MainAttributeTransVO::attackValue},
    {CharacterStatusType::specialAttackValue, &MainAttributeTransVO::specialAttackValue},
    {CharacterStatusType::defenseValue, &MainAttributeTransVO::defenseValue},
    {CharacterStatusType::attackSpeedAddition, &MainAttributeTransVO::attackSpeedAdditonValue},
    {CharacterStatusType::critRate, &MainAttributeTransVO::critRate},
    {CharacterStatusType::critAddition, &MainAttributeTransVO::critAddition},
};

// Returns the row with this key, or else the last one. Returns null only for an empty table.
template <class Table>
auto RowOrLast(const Table& table, auto key) {
    const auto* row = table.GetData(key);
    // Groups as `(row || empty) ? row : back()`, so `back()` is reached only if the table has
    // rows.
    return row || table.ConfigList().empty() ? row : table.ConfigList().back();
}

void ReportProgress(const AchievementContext& progress) { Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, progress); }

}  // namespace

// ---- Experience and levels

float CharacterStatus::LevelUpNeedExp() const {
    const LevelUpNeedVO* row = RowOrLast(LevelUpNeedCfg::Instance(), Lv);
    return row ? row->needExp : 0;
}

float CharacterStatus::EXPRate() const {
    const float need = LevelUpNeedExp();
    return need > 0 ? exp / need : 0;
}

void CharacterStatus::AddExp(float addExp) {
    // Refuses NaN as well as zero and negative amounts. Infinite experience would stay infinite
    // however much the loop below subtracts.
    if (!(addExp > 0) || !std::isfinite(addExp)) return;
    addExp *= ExpExtraAddRate.FinalValue();
    exp += addExp;
    // Raised before the level-ups, so listeners see the old `Lv`, and `exp` may already exceed
    // what that level needs.
    RaiseAffixEvent(AffixesEffectTriggerType::OnCharacterAddExp, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = total;
        event.addExpNum = addExp;
    });
    if (total->IsMainPlayer()) ReportExp(addExp);

    // One gain can bring several levels: 250 experience with needs of 100 and then 120 leaves 150,
    // then 30, two levels higher. `exp` and the need are read again on each pass, since `LevelUp`
    // raises `Lv` and its listeners may add experience themselves.
    for (float need = LevelUpNeedExp(); exp >= need; need = LevelUpNeedExp()) {
        // Stops if the required experience is 0, or too small to change the value of `exp`, which would loop forever.
        if (!(exp - need < exp)) {
            Log::ErrorOnce("Level {0} needs {1} experience, so levelling stops there", Lv, need);
            break;
        }
        // Subtracted before `LevelUp`, so that its listeners see the experience counted from the
        // new level.
        exp -= need;
        LevelUp();
    }
    Visitor::EventCenter()->PostEvent(CHARACTER_ADD_EXP);
}

// Reports whole points only, because achievements count integers.
void CharacterStatus::ReportExp(float addExp) {
    // Fractions are kept for later calls: three gains of 0.4 report nothing twice, then 1, and
    // leave about 0.2. The limit of 1e9 keeps the conversion within the range of int, and anything
    // above it also waits for the next call.
    unreportedExp_ += addExp;
    const int whole = FloorToInt(std::min(unreportedExp_, 1e9f));
    if (whole <= 0) return;
    unreportedExp_ -= static_cast<float>(whole);
    ReportProgress({.eventType = AchievementEventType::AddExp, .amount = whole, .inBattle = true});
}

void CharacterStatus::LevelUp() {
    // `Lv` rises first because `Grow` looks up its row by the new level. The events come after
    // `Grow`, so listeners find the grown base values. Attributes that depend on strength, agility
    // and intellect follow only in `HandleLateUpdate`.
    const int before = Lv++;
    ShowLevelUp();
    Grow();
    Visitor::EventCenter()->PostEvent(CHARACTER_LEVEL_UP);
    RaiseAffixEvent(AffixesEffectTriggerType::OnCharacterLevelUp, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = total;
        event.levelUpPreLevel = before;
        event.levelUpCurrentLevel = Lv;
    });
    onLevelUp.Raise();
}

void CharacterStatus::ShowLevelUp() {
    FXBase* effect = FXManager::CreateAssetFX(TallivarGameConfigSetting::instance()->levelUpFX, this);
    if (!effect) return;
    SceneObject& point = total->pointManager ? total->pointManager->CommonPoint() : total->GetObject();
    // Read before `SetParent`, so `Release` gets the scale that the effect had without a parent.
    const Vec3 scale = effect->GetObject().Scale();
    effect->GetObject().SetParent(&point);
    effect->Release(point.Position(), scale);
}

void CharacterStatus::Grow() {
    const LevelGrowVO* row = RowOrLast(LevelGrowCfg::Instance(), Format("{0}{1}", statusID, Lv));
    if (!row || !hasNumerics_) return;
    // Growth goes into the base value, so it is permanent until the base is set again, and the
    // modifiers apply on top of it. A `strengthGrow` of 2 at a rate of 1.5 adds 3.
    const auto grow = [this](CharacterStatusType kind, float by) {
        FloatNumeric& numeric = Numeric(kind);
        numeric.SetBaseValue(numeric.BaseValue() + by);
        numeric.Calculation();
    };
    grow(CharacterStatusType::strength, row->strengthGrow * StrengthLevelUpGrowRate.FinalValue());
    grow(CharacterStatusType::agility, row->agilityGrow * AgilityLevelUpGrowRate.FinalValue());
    grow(CharacterStatusType::intellect, row->intellectGrow * IntellectLevelUpGrowRate.FinalValue());
    // The growth of the two attack values comes from this character's own numerics, not from the
    // row.
    grow(CharacterStatusType::attackValue, PhysicsAttackGrowValue.FinalValue());
    grow(CharacterStatusType::specialAttackValue, EnergyAttackGrowValue.FinalValue());
}

// ---- Main attributes

void CharacterStatus::SetReverseNegativeMainAttributeTransform(bool value) {
    if (std::exchange(reverseNegativeTransform_, value) == value) return;
    // Only marks the attributes. The next `HandleLateUpdate` recalculates their effects, and no
    // increase is announced, because `pendingIncrease` stays as it is.
    for (MainAttribute& main : mainAttributes_) main.needsTransform = true;
}

// Stores the initial values, so that they aren't reported as increases.
void CharacterStatus::WatchMainAttributes() {
    // The base values must be set before this runs, since `lastValue` is the point from which
    // increases are counted.
    for (size_t index = 0; index < mainAttributes_.size(); ++index) {
        mainAttributes_[index].lastValue = FinalValue(MainAttributeTypes[index]);
        mainAttributes_[index].pendingIncrease = 0;
        Numeric(MainAttributeTypes[index]).onValueChanged.Add(this, [this, index] { NoteMainAttribute(index); });
    }
}

void CharacterStatus::NoteMainAttribute(size_t index) {
    MainAttribute& main = mainAttributes_[index];
    const float value = FinalValue(MainAttributeTypes[index]);
    // Sums up the rises and ignores the falls: 10, 15, 12, 14 gives 5 + 0 + 2 = 7, although the
    // value grew by only 4.
    main.pendingIncrease += std::max(value - std::exchange(main.lastValue, value), 0.f);
    main.needsTransform = true;
}

void CharacterStatus::HandleLateUpdate() {
    if (!hasNumerics_) return;
    for (size_t index = 0; index < mainAttributes_.size(); ++index) {
        FinalValue(MainAttributeTypes[index]);  // reading a numeric is what reports its changes
        // However often an attribute changed since the last update, its effects are calculated
        // once. The flag is cleared beforehand, so a change made by a listener during the two
        // calls below sets it again for the next update.
        if (!std::exchange(mainAttributes_[index].needsTransform, false)) continue;
        TransformMainAttribute(index);
        AnnounceIncrease(index);
    }
}

void CharacterStatus::TransformMainAttribute(size_t index) {
    static_assert(std::size(transformTargets) == MainAttribute::targetCount);
    const CharacterStatusType kind = MainAttributeTypes[index];
    const MainAttributeTransVO* row = MainAttributeTransCfg::Instance().GetData(kind);
    if (!row) return;
    // With the reversal on, -8 strength counts as 8 points. Otherwise it lowers the dependent
    // attributes.
    const float points = reverseNegativeTransform_ ? std::abs(FinalValue(kind)) : FinalValue(kind);

    FloatModifierAdd* modifier = mainAttributes_[index].modifiers.data();
    for (const TransformTarget& target : transformTargets) {
        // Passes the whole effect, not the change: at 5 health per point, going from 20 to 25
        // points replaces 100 with 125.
        if (row->*target.perPoint > 0) Feed(target.kind, *modifier, points * row->*target.perPoint);
        // Advances for skipped targets too, so that each target keeps its own modifier.
        ++modifier;
    }
    if (!total->IsMainPlayer()) return;
    ReportProgress(
        {.eventType = AchievementEventType::AddAttribute, .inBattle = true, .intParam = static_cast<int>(kind), .floatParam = points});
}

// A new character with 100 of 100 health that gets 50 more starts at 150 of 150 through `SetHP`,
// without a heal. A wounded one with 60 of 100 goes through `AddMaxHP`, which heals it to 110 of
// 150 if no bonus applies.
void CharacterStatus::Feed(CharacterStatusType target, FloatModifierAdd& modifier, float value) {
    FloatNumeric& numeric = Numeric(target);
    const bool isHealth = target == CharacterStatusType::maxHP, isNew = !numeric.ContainsModifier(modifier);
    // Health from the main attributes is part of a new character's full health, and isn't reported as healing.
    const bool isFullFromTheStart = isHealth && isNew && hp_ >= MaxHP();
    // `AddMaxHP` ignores its second argument for a new modifier, so the amount must be in place
    // before. An attached one isn't touched here, because `SetMaxHPModifier` has to read the old
    // maximum first.
    if (isNew) modifier.addValue = value;
    if (isHealth && !isFullFromTheStart) return AddMaxHP(modifier, value);

    modifier.addValue = value;
    numeric.AddModifier(modifier);
    numeric.Calculation();
    if (isFullFromTheStart) SetHP(MaxHP());
}

void CharacterStatus::AnnounceIncrease(size_t index) {
    // Reset before the event is raised, so that an increase caused by a listener starts a new sum.
    // After a mere fall, or a switch of the reversal, the sum is 0 and nothing is announced.
    const float increase = std::exchange(mainAttributes_[index].pendingIncrease, 0.f);
    if (increase <= 0) return;
    RaiseAffixEvent(AffixesEffectTriggerType::OnCharacterMainAttributeChanged, [&](AffixesEffectEventContext& event) {
        event.currentTriggerUnit = total;
        event.hasChangedMainAttributeInfo = true;
        event.changedMainAttributeType = MainAttributeTypes[index];
        event.changedMainAttributeValue = FinalValue(MainAttributeTypes[index]);
        event.changedMainAttributeDeltaValue = increase;
    });
}

}  // namespace tallivar
