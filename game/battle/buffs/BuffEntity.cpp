/*
 * Runs a buff on a character from the first layer to removal: it calls the effects' hooks, counts
 * down the time and shows the visual effects. `Enter` adds the effects one by one, repeated adding
 * goes through `CommomInherit`, and `TimeUpdate` reports when the time is over. Any hook may end
 * the buff while it runs. For that reason `Exit` only sets a flag during a hook, and `Withdraw`
 * does the cleanup once the outermost hook has returned. `addedEffects_` records how many effects
 * are still owed their `OnRemove`.
 */
#include "game/battle/buffs/BuffEntity.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/DeepCopy.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/common/Marks.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {
namespace {

int WaveOfRun() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Wave->CurrentWave : 0;
}

std::string WordsOfBuff(int id, Text BuffVO::*words) {
    const BuffVO* row = BuffCfg::Instance().GetData(id);
    // The member pointer selects the column, so names and descriptions share the lookup and the
    // text for a missing row.
    return row ? ToLocalizeStr(row->*words) : "缺少配置";  // "the row is missing"
}

}  // namespace

BuffEntity::BuffEntity() = default;
BuffEntity::~BuffEntity() = default;

void BuffEntity::Describe(Fields<BuffEntity>& f) {
    f("buffID", &BuffEntity::buffID);
    f("showInUI", &BuffEntity::showInUI);
    f("showFlyIconAnim", &BuffEntity::showFlyIconAnim);
    f("icon", &BuffEntity::icon);
    f("canDeadDispel", &BuffEntity::canDeadDispel);
    f("IsWaveLifeTime", &BuffEntity::IsWaveLifeTime);
    f("isDebuff", &BuffEntity::isDebuff);
    f("isEternal", &BuffEntity::isEternal);
    f("lifeTime", &BuffEntity::lifeTime);
    f("effectUpdateInterval", &BuffEntity::effectUpdateInterval);
    f("waveLifeTime", &BuffEntity::waveLifeTime);
    f("fxPair", &BuffEntity::fxPair).Mark(EffectId);
    f("attachToFxManager", &BuffEntity::attachToFxManager);
    f("pointName", &BuffEntity::pointName);
    f("canExitsRepeat", &BuffEntity::canExitsRepeat);
    f("maxLayer", &BuffEntity::maxLayer);
    f("buffTags", &BuffEntity::buffTags);
    f("listBuffEffect", &BuffEntity::listBuffEffect);
}
REGISTER(BuffEntity);

std::unique_ptr<BuffEntity> BuffEntity::Create() const {
    std::unique_ptr<BuffEntity> copy = Clone(*this);
    // These three members aren't listed in `Describe`, so they are copied by hand. Running data
    // such as the remaining time and the number of added effects isn't carried over here.
    copy->layer_ = layer_;
    copy->caster = caster;
    copy->FromEnhance = FromEnhance;
    return copy;
}

const BuffVO* BuffEntity::Define() const { return BuffCfg::Instance().GetData(buffID); }
std::string BuffEntity::Name() const { return WordsOfBuff(buffID, &BuffVO::name); }
std::string BuffEntity::Description() const { return WordsOfBuff(buffID, &BuffVO::describe); }

bool BuffEntity::IsAffectingStatus(CharacterStatusType statusType) const {
    return std::ranges::any_of(listBuffEffect, [&](const auto& effect) { return effect && effect->IsAffectingStatus(statusType); });
}

void BuffEntity::CollectStatusModifiers(CharacterStatusType statusType, std::vector<const FloatModifier*>& result) const {
    for (const auto& effect : listBuffEffect) {
        if (effect) effect->CollectStatusModifiers(statusType, result);
    }
}

// ---- Adding, stacking, removing

void BuffEntity::Enter(BuffManager& manager) {
    RefreshEffectUpdateSchedule();
    while (addedEffects_ < listBuffEffect.size() && !hasExited_) {
        // The count goes up before `OnAdd` runs, so an effect that ends the buff in its own
        // `OnAdd` still gets `OnRemove`. If the second of three effects does so, the first two are
        // removed and the third is never added.
        if (BuffEffectBase* effect = EffectAt(addedEffects_++)) RunAsHook(manager, [&] { effect->OnAdd(manager, *this); });
    }
    // The cleanup has already run at this point. Visual effects started now would be left without
    // anything to end them.
    if (hasExited_) return;
    RefreshInheritTime();
    ReleaseFx(manager.Total());
}

void BuffEntity::CommomInherit(BuffManager& manager, const BuffEntity& incoming) {
    if (incoming.caster) caster = incoming.caster;
    // At the maximum the layer stays, so the effects get `OnRepeatAdd` but no `OnLayerChanged`.
    // Below it they get both, the layer change first. The time starts anew either way.
    if (layer_ < maxLayer) ChangeLayer(manager, layer_ + 1);
    NotifyRepeatAdd(manager);
}

void BuffEntity::Inherit(BuffManager& manager, const BuffEntity&) {
    // Announces the present layer again without changing the layer, caster or time.
    TellEffects(manager, [&](BuffEffectBase& effect) { effect.OnLayerChanged(manager, *this); });
}

void BuffEntity::ChangeLayer(BuffManager& manager, int layer) {
    if (layer == layer_) return;
    // Set before the effects are told, so that they read the new number. The maximum isn't checked
    // here but by the caller.
    layer_ = layer;
    TellEffects(manager, [&](BuffEffectBase& effect) { effect.OnLayerChanged(manager, *this); });
}

void BuffEntity::NotifyRepeatAdd(BuffManager& manager) {
    TellEffects(manager, [&](BuffEffectBase& effect) { effect.OnRepeatAdd(manager, *this); });
    RefreshInheritTime();
}

void BuffEntity::Exit(BuffManager& manager) {
    hasExited_ = true;
    // While a hook runs, the effects are still in use, so `RunAsHook` does the withdrawal later. A
    // second `Exit` is harmless, because nothing is owed any more.
    if (runningHooks_ == 0) Withdraw(manager);
}

void BuffEntity::Withdraw(BuffManager& manager) {
    // Setting the count to 0 first keeps `OnRemove` from running twice for an effect, and keeps
    // `TellEffects` from reaching effects that are being removed.
    const size_t owed = std::exchange(addedEffects_, 0);
    for (size_t index = 0; index < owed; ++index) {
        if (BuffEffectBase* effect = EffectAt(index)) Guarded("a buff's effect", [&] { effect->OnRemove(manager, *this); });
    }
    EndFx();
}

// ---- Time

float BuffEntity::CurrentTime() const {
    // A buff for 2 waves that started in wave 3 has 1 left in wave 4 and 0 in wave 5, where
    // `TimeUpdate` ends it.
    return IsWaveLifeTime ? static_cast<float>(initWaveLifeTime_ + waveLifeTime - WaveOfRun()) : currentTime_;
}

void BuffEntity::RefreshInheritTime() {
    if (IsWaveLifeTime) initWaveLifeTime_ = WaveOfRun();
    currentTime_ = lifeTime;
}

void BuffEntity::RefreshTime(float time) {
    RefreshInheritTime();
    // A time of 0 means the buff's usual duration. Any other time lasts until the next refresh,
    // which returns to `lifeTime`.
    if (time != 0) currentTime_ = time;
    // Only whole waves count: 2.7 becomes 2, and 0.5 keeps the present number. Unlike the time
    // above, this overwrites the setting of this copy, so later refreshes use it too.
    if (IsWaveLifeTime && FloorToInt(time) != 0) waveLifeTime = FloorToInt(time);
    Visitor::EventCenter()->PostEvent(ON_BUFF_CHANGED);
}

// The end is checked before the time is reduced, so a buff is still active in the tick in which its time runs out.
bool BuffEntity::TimeUpdate(BuffManager& manager, float deltaTime) {
    if (!isEternal) {
        // A negative `lifeTime` never runs out. This return also skips the effect updates below,
        // which an eternal buff does get.
        if (!IsWaveLifeTime && lifeTime < 0) return false;
        // With a `lifeTime` of 1 and ticks of 0.5, the time goes to 0.5, 0 and -0.5, and the
        // fourth tick returns true. Removing the buff is left to the caller.
        if (IsWaveLifeTime ? CurrentTime() <= 0 : currentTime_ < 0) return true;
    }
    currentTime_ -= deltaTime;
    if (hasUpdatableEffects_) UpdateEffectsByInterval(manager, deltaTime);
    return false;
}

void BuffEntity::RefreshEffectUpdateSchedule() {
    float shortest = 0;
    for (const auto& effect : listBuffEffect) {
        if (!effect || !effect->RequiresUpdate()) continue;
        hasUpdatableEffects_ = true;
        const float preferred = effect->PreferredUpdateInterval();
        // A preference of 0 is no wish and doesn't count: wishes of 0, 0.5 and 0.1 give 0.1.
        if (preferred > 0 && (shortest == 0 || preferred < shortest)) shortest = preferred;
    }
    // The buff's own setting wins over the effects' wishes. If neither is given, the interval is 0
    // and the effects are updated in each tick.
    updateInterval_ = effectUpdateInterval > 0 ? effectUpdateInterval : shortest;
}

void BuffEntity::UpdateEffectsByInterval(BuffManager& manager, float deltaTime) {
    updateElapsed_ += deltaTime;
    if (updateElapsed_ < updateInterval_) return;
    // The whole collected time is passed on, so none is lost. With an interval of 0.1 and ticks of
    // 0.04, the third tick passes 0.12. A single long tick gives one call, not several.
    const float elapsed = std::exchange(updateElapsed_, 0);
    int updated = 0;
    TellEffects(manager, [&](BuffEffectBase& effect) {
        ++updated;
        effect.OnUpdate(manager, *this, elapsed);
    });
    BattleRuntimeStats::RecordBuffEffectUpdate(updated);
}

// ---- Calling the effects

void BuffEntity::RunAsHook(BuffManager& manager, FunctionRef<void()> work) {
    const BuffManager::Busy busy(manager);
    ++runningHooks_;
    Guarded("a buff's effect", work);
    // Hooks can be nested, for example when `OnUpdate` changes the layer. Only the outermost one
    // withdraws the buff, so no effect is removed while its own code is still running. `busy`
    // lasts until after that.
    if (--runningHooks_ == 0 && hasExited_) Withdraw(manager);
}

void BuffEntity::TellEffects(BuffManager& manager, FunctionRef<void(BuffEffectBase&)> hook) {
    // Both conditions are read again for each effect, because a hook may end the buff. During
    // `Enter`, effects that haven't been added yet aren't told anything.
    for (size_t index = 0; index < addedEffects_ && !hasExited_; ++index) {
        if (BuffEffectBase* effect = EffectAt(index)) RunAsHook(manager, [&] { hook(*effect); });
    }
}

BuffEffectBase* BuffEntity::EffectAt(size_t index) const {
    // A null effect is logged and skipped by the callers, but keeps its place, so the indices
    // still match `addedEffects_`.
    if (!listBuffEffect[index]) Log::ErrorOnce("ID为:{0}的Buff有为Null的效果", buffID);  // one of this buff's effects is null
    return listBuffEffect[index].get();
}

// ---- Visual effects

void BuffEntity::ReleaseFx(CharacterTotalController& total) {
    if (fxPair.empty()) return;
    // The effects are drawn for a small body, and would hardly be visible on a boss.
    constexpr float smallRadius = 0.6f, largestGrowth = 2;
    // A radius of 0.9 gives a growth of 1.5. Smaller bodies than 0.6 don't shrink the effect, and
    // from 1.2 on it stays at 2.
    const float growth = Clamp(total.Radius() / smallRadius, 1.f, largestGrowth);
    const auto showOn = [&](const auto& body) {
        // The body itself is the fallback if it lacks the manager that the setting asks for.
        SceneObject* parent = &body.GetObject();
        if (attachToFxManager && body.fxManager) parent = &body.fxManager->GetObject();
        if (!attachToFxManager && body.pointManager) parent = &body.pointManager->GetPoint(pointName);
        FXBase* fx = FXManager::CreateAssetFX(fxPair, &total);
        if (!fx) return;
        // Kept so that `EndFx` can end it with the buff.
        fxBaseList_.emplace_back(fx);
        fx->GetObject().SetParent(parent);
        fx->Release(parent->Position(), parent->Scale() * growth, parent->Rotation());
    };

    // Each shape of the character gets its own effect, so that the buff is still visible after a change of shape.
    const auto* shaped = dynamic_cast<const EmotionCharacterTotalController*>(&total);
    if (!shaped || !shaped->normalShape) return showOn(total);
    showOn(*shaped->normalShape);
    for (const Ref<EmotionShapeForm>& shape : shaped->switchShapeList) {
        if (shape) showOn(*shape);
    }
}

void BuffEntity::EndFx() {
    // The list is emptied before the effects are ended, so a repeated call finds nothing to do.
    // Loans that have become empty are skipped.
    for (const Loan<FXBase>& fx : std::exchange(fxBaseList_, {})) {
        if (fx) fx->ReleaseOver();
    }
}

void CustomBuffEntity::Describe(Fields<CustomBuffEntity>& f) {
    f.Base<BuffEntity>();
    f("subBuffEntity", &CustomBuffEntity::subBuffEntity);
}
REGISTER(CustomBuffEntity);

std::string CustomBuffEntity::Description() const {
    std::string lines = BuffEntity::Description() + '\n';
    // Adds one line for each listed buff, in the order of the list. These ids supply text here and
    // don't add any buffs.
    for (const int id : subBuffEntity) lines += WordsOfBuff(id, &BuffVO::describe) + '\n';
    return lines;
}

}  // namespace tallivar
