/*
 * Shows the player's currencies and animates their changes. OnPlayerDataChanged starts a routine
 * at once for a cost, but queues a gain until OnFrame finds that nothing delays it. The number of
 * a currency is the owned amount minus the gains in suppressedGains_, pendingGains_ and
 * flyingGains_, so a gain must leave these lists before a refresh can count it. PlayGainEffect
 * does this when the icons arrive, and then lets the number roll up. ComTopBarCom keeps the
 * displayed number apart from its goal, so refreshes in between don't interrupt the counting.
 */
#include "game/ui/hub/purse/ComTopBar.h"

#include "engine/core/Random.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/core/time/Wait.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenedValue.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Layout.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/common/Marks.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/Needs.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// Each type other than Fodder is looked up as a token.
int OwnedAmount(const Stuff& good) {
    return good.type == StuffType::Fodder ? FodderManager::Instance()->Owned(good.id)
                                          : TokenManager::Instance()->GetToken(TokenType{good.id});
}

}  // namespace

// ---- Currencies

void ComTopBarCom::Describe(Fields<ComTopBarCom>& f) {
    f("icon", &ComTopBarCom::icon);
    f("txtNum", &ComTopBarCom::txtNum);
}
REGISTER(ComTopBarCom);

void ComTopBarCom::Write(int num) {
    shown_ = num;
    SetText(txtNum, "{0}", num);
}

void ComTopBarCom::Show(int num) {
    // Stores the new goal and compares it with the old one. If 120 is displayed while counting to
    // 150, Show(150) changes nothing, but Show(200) stops the counting and writes 200. The first
    // call always writes, even for 0, because goal_ is still empty.
    if (std::exchange(goal_, num) == num) return;
    KillTweens(*this);
    Write(num);
}

// Show must have been called before, because goal_ is read here without a check.
void ComTopBarCom::Roll(int from, float seconds) {
    KillTweens(*this);
    // Show has usually just written the final amount, so the starting value has to replace it
    // before the first step of the tween.
    Write(from);
    // Tweens the share and not the amount, because a float can't represent every int.
    const auto show = [this, from = double(from), to = double(*goal_)](const TweenedValue& share) {
        Write(static_cast<int>(std::nearbyint(std::lerp(from, to, double(share.As<float>())))));
    };
    // The tween belongs to this component, so KillTweens(*this) in Show, Roll and StopEffects ends
    // it. Unscaled time keeps it running while the game's time is slowed or paused.
    TweenTo(*this, {[] { return TweenedValue(0.f); }, show}, 1.f, seconds).Ease(Ease::CubicOut).Unscaled();
}

void ComTopBarCom::Swell(float peak, float risingSeconds, float fallingSeconds) const {
    for (SceneObject* part : {&icon->GetObject(), &txtNum->GetObject()}) {
        // A swell that is still running is stopped and its scale reset, so that repeated changes
        // don't start from an enlarged size. These tweens belong to the parts and not to the
        // component, so Roll and Swell can run side by side.
        KillTweens(*part);
        part->SetLocalScale(Vec3(1));
        Sequence()
            .Append(Scale(*part, Vec3(peak), risingSeconds))
            .Append(Scale(*part, Vec3(1), fallingSeconds).Ease(Ease::SineInOut))
            .Target(*part)
            .Unscaled();
    }
}

void ComTopBarCom::StopEffects() {
    KillTweens(*this);
    // The picture or the label may already be gone when the bar is disabled.
    if (!icon || !txtNum) return;
    // A roll that was stopped halfway would leave a wrong number, so the goal is written. It's
    // empty if Show was never called.
    if (goal_) Write(*goal_);
    for (SceneObject* part : {&icon->GetObject(), &txtNum->GetObject()}) {
        KillTweens(*part);
        part->SetLocalScale(Vec3(1));
    }
}

void ComFlyIcon::Describe(Fields<ComFlyIcon>& f) {
    f("icon", &ComFlyIcon::icon);
    f("txtNum", &ComFlyIcon::txtNum);
}
REGISTER(ComFlyIcon);

// ---- Bar

void ComTopBar::Describe(Fields<ComTopBar>& f) {
    f("list", &ComTopBar::list);
    f("gainEffectRoot", &ComTopBar::gainEffectRoot);
    f("gainEffectStart", &ComTopBar::gainEffectStart);
    f("flyIconPrefab", &ComTopBar::flyIconPrefab);
    f("deltaPrefab", &ComTopBar::deltaPrefab);
    f("gainAudioId", &ComTopBar::gainAudioId).Mark(AudioId);
    f("delayGainEffectUntilGeneralRewardClosed", &ComTopBar::delayGainEffectUntilGeneralRewardClosed);
    f("flyIconMaxCount", &ComTopBar::flyIconMaxCount);
    f("flyIconCreateDuration", &ComTopBar::flyIconCreateDuration);
    f("flyIconScatterDuration", &ComTopBar::flyIconScatterDuration);
    f("flyIconMoveDuration", &ComTopBar::flyIconMoveDuration);
    f("flyIconScatterRange", &ComTopBar::flyIconScatterRange);
    f("flyIconScale", &ComTopBar::flyIconScale);
    f("gainNumOffset", &ComTopBar::gainNumOffset);
    f("gainNumMoveDistance", &ComTopBar::gainNumMoveDistance);
    f("gainNumDuration", &ComTopBar::gainNumDuration);
    f("gainNumRollDuration", &ComTopBar::gainNumRollDuration);
    f("costScaleDuration", &ComTopBar::costScaleDuration);
    f("costPeakScale", &ComTopBar::costPeakScale);
    f("costNumOffset", &ComTopBar::costNumOffset);
    f("costNumMoveDistance", &ComTopBar::costNumMoveDistance);
    f("costNumDuration", &ComTopBar::costNumDuration);
    f("refreshPunchDuration", &ComTopBar::refreshPunchDuration);
    f("refreshPunchScale", &ComTopBar::refreshPunchScale);
}
REGISTER(ComTopBar);

std::vector<Stuff> ComTopBar::WholePurse() {
    return {{StuffType::Token, static_cast<int>(TokenType::Coin)},
            {StuffType::Token, static_cast<int>(TokenType::Gem)},
            {StuffType::Fodder, TallivarGameConfigSetting::instance()->PurchaseReviveFodderID}};
}

void ComTopBar::OnCreated() {
    EventCenter& events = *Visitor::EventCenter();
    // The signed change travels in the num field of Stuff: negative for a cost, positive for a
    // gain.
    events.AddListener(ON_TOKEN_CHANGED, this, [this](int id, int change) { OnPlayerDataChanged({StuffType::Token, id, change}); });
    events.AddListener(ON_FODDER_CHANGED, this, [this](int id, int change) { OnPlayerDataChanged({StuffType::Fodder, id, change}); });
}

void ComTopBar::InitTopBar(std::vector<Stuff> entries) {
    entries_ = std::move(entries);
    RefreshTopBar();
}

void ComTopBar::RefreshTopBar() {
    list->Rebuild(static_cast<int>(entries_.size()), [this](int index, SceneObject& plate) {
        ComTopBarCom& item = plate.Need<ComTopBarCom>();
        item.icon->SetSprite(SpriteManager::Instance()->GetSprite(entries_[index].type, entries_[index].id));
        // Uses Show and not Write, so that a number which is already rolling to this amount isn't
        // cut short.
        item.Show(DisplayNum(index));
    });
}

int ComTopBar::IndexOf(StuffType type, int id) const {
    // Compares the type as well, because a token and a fodder can have the same id.
    const auto found = std::ranges::find_if(entries_, [&](const Stuff& entry) { return entry.type == type && entry.id == id; });
    return found == entries_.end() ? -1 : static_cast<int>(found - entries_.begin());
}

ComTopBarCom* ComTopBar::TryGetTopBarItem(StuffType type, int id) const {
    const SceneObject* plate = list->GetItemGO(IndexOf(type, id));
    return plate ? plate->Get<ComTopBarCom>() : nullptr;
}

// Subtracts gains that haven't been shown yet, so that the number can count up later.
int ComTopBar::DisplayNum(int index) const {
    const Stuff& entry = entries_[index];
    // With 500 owned, 50 waiting and 30 flying, the bar shows 420. The sum is kept in 64 bits so
    // that subtracting many gains can't overflow.
    std::int64_t num = OwnedAmount(entry);
    for (const std::list<Stuff>* gains : {&suppressedGains_, &pendingGains_, &flyingGains_}) {
        for (const Stuff& gain : *gains) {
            if (gain.type == entry.type && gain.id == entry.id) num -= gain.num;
        }
    }
    // The player may spend a gain before it has been shown. With 20 left and a gain of 50 waiting,
    // the result would be -30, so 0 is shown.
    return static_cast<int>(std::max<std::int64_t>(num, 0));
}

// ---- Reacting to changes

void ComTopBar::OnPlayerDataChanged(Stuff change) {
    // A change that is skipped here isn't lost, as the next refresh reads the owned amount from
    // the manager.
    if (!IsActiveAndEnabled() || IndexOf(change.type, change.id) < 0) return;
    if (change.num < 0) Start(PlayCostEffect(change));
    // The number isn't refreshed for a gain. It's only recorded, so that DisplayNum holds it back
    // until its animation.
    if (change.num > 0) (suppressed_ ? suppressedGains_ : pendingGains_).push_back(change);
}

bool ComTopBar::ShouldDelayGainEffect() const {
    return held_ || Time::UnscaledNow() < blockedUntil_ || (delayGainEffectUntilGeneralRewardClosed && IsRewardWindowOpen());
}

// Waits two frames before showing a gain, because the reward window may be about to open.
void ComTopBar::OnFrame() {
    // Counts frames in a row in which gains wait and nothing delays them. An empty list or a delay
    // sets it back to 0, so after a delay the two frames start again.
    quietFrames_ = pendingGains_.empty() || ShouldDelayGainEffect() ? 0 : quietFrames_ + 1;
    if (quietFrames_ < 2) return;
    // The list is emptied before the routines start, because PlayGainEffect enters each gain in
    // flyingGains_, and a gain in both lists would be subtracted twice.
    for (const Stuff& gain : std::exchange(pendingGains_, {})) Start(PlayGainEffect(gain, 0));
}

void ComTopBar::HoldGainEffects() {
    held_ = true;
    blockedUntil_ = 0;
}

void ComTopBar::ReleaseGainEffects(float extraDelay) {
    held_ = false;
    // If this is called at second 10 with a delay of 0.5, gains stay blocked until 10.5, and then
    // OnFrame still waits for its two frames. The time is unscaled, as in ShouldDelayGainEffect.
    blockedUntil_ = Time::UnscaledNow() + extraDelay;
}

void ComTopBar::SetSuppressPositiveGainEffectEvents(bool suppress) {
    suppressed_ = suppress;
    // The dropped gains count as shown from now on, but the numbers change only at the next
    // RefreshTopBar.
    if (!suppress) suppressedGains_.clear();
}

void ComTopBar::PlayManualGainEffects(std::vector<Stuff> gains, float delay) {
    // Clears the suppressed gains first, or the same gain would be subtracted once as suppressed
    // and once as flying. With 150 owned and a gain of 50, the bar shows 100 before and during the
    // flight.
    SetSuppressPositiveGainEffectEvents(false);
    for (const Stuff& gain : gains) {
        if (gain.num > 0 && IndexOf(gain.type, gain.id) >= 0) Start(PlayGainEffect(gain, delay));
    }
    // Comes after the routines have been started, because they hold back the given gains through
    // flyingGains_. Suppressed gains that weren't passed in appear in the numbers here.
    RefreshTopBar();
}

void ComTopBar::ClearPendingGainEffects() {
    // The routines must stop before the lists are cleared: a waiting PlayGainEffect keeps an
    // iterator into flyingGains_ and would later erase an element that no longer exists.
    StopAllRoutines();
    for (std::list<Stuff>* gains : {&suppressedGains_, &pendingGains_, &flyingGains_}) gains->clear();
}

void ComTopBar::ResetGainEffectRuntimeState() {
    ClearPendingGainEffects();
    held_ = suppressed_ = false;
    blockedUntil_ = 0;
    if (!list || !gainEffectRoot) return;

    // Flying icons and rising or dropping amounts are all copied under gainEffectRoot, so this
    // removes both.
    for (SceneObject* flying : gainEffectRoot->Children()) Destroy(flying);
    for (const Ref<SceneObject>& plate : list->Items()) {
        if (plate) plate->Need<ComTopBarCom>().StopEffects();
    }
}

// ---- Animations

Routine ComTopBar::PlayCostEffect(Stuff cost) {
    // The item is used without a check, since OnPlayerDataChanged starts this only for a currency
    // in the bar.
    const Ref<ComTopBarCom> item = TryGetTopBarItem(cost.type, cost.id);
    item->Swell(costPeakScale, costScaleDuration / 2, costScaleDuration / 2);
    co_await RealSeconds(costScaleDuration / 2);

    // Half of the duration has passed, so the number changes while it is largest. The item is
    // tested afterwards because it may have disappeared during the wait or the refresh.
    RefreshTopBar();
    if (item) PlayDeltaNumEffect(*item, cost.num);
}

Routine ComTopBar::PlayGainEffect(Stuff gain, float delay) {
    // Entered before the first wait, so that refreshes during the delay and the flight leave this
    // gain out. A std::list keeps the iterator valid while other gains are added and erased.
    const auto flying = flyingGains_.insert(flyingGains_.end(), gain);
    if (delay > 0) co_await RealSeconds(delay);
    Ref<ComTopBarCom> item = TryGetTopBarItem(gain.type, gain.id);
    if (item) co_await RealSeconds(PlayFlyIconEffect(*item, gain.num));

    // Read before the refresh, because Show overwrites the displayed number with the new amount.
    const int before = item ? item->Shown() : 0;
    // Must come before the refresh, or DisplayNum would still subtract this gain and the number
    // would have nothing to count up to.
    flyingGains_.erase(flying);
    RefreshTopBar();
    // Looked up again, since the bar may have been rebuilt or given other currencies during the
    // waits.
    item = TryGetTopBarItem(gain.type, gain.id);
    if (!item) co_return;

    // The smaller value keeps the number from counting down. If 100 was displayed but a cost has
    // brought the new amount to 70, it starts at 70.
    item->Roll(std::min(before, item->Shown()), gainNumRollDuration);
    // This scale is added to 1, unlike costPeakScale. By default the item grows to 1.28 in 0.1
    // seconds and shrinks back in 0.2.
    item->Swell(1 + refreshPunchScale, refreshPunchDuration / 3, refreshPunchDuration * 2 / 3);
    PlayDeltaNumEffect(*item, gain.num);
    if (!gainAudioId.empty()) PlaySound(gainAudioId);
}

// The icons appear one after the other, and then fly to the bar together. Returns the seconds until they arrive.
float ComTopBar::PlayFlyIconEffect(const ComTopBarCom& item, int amount) {
    // With 0 seconds to wait, PlayGainEffect goes on to the number without any icons.
    if (!flyIconPrefab || !item.icon->GetSprite()) return 0;

    // The list may just have been rebuilt, and the positions read below need a finished layout.
    Layout::UpdateNow();
    const Vec3 start = gainEffectRoot->ToLocal(gainEffectStart ? gainEffectStart->Position() : Vec3(Vec2(The<Screen>().Size()) / 2.f, 0));
    const Vec3 end = gainEffectRoot->ToLocal(item.icon->GetObject().Position());
    // A gain of 5 sends 5 icons, and a gain of 200 sends 16 by default. The inner max keeps the
    // upper limit from falling below 1, which std::clamp requires.
    const int count = std::clamp(amount, 1, std::max(flyIconMaxCount, 1));
    // By default 0.45 + 0.24 + 0.02 = 0.71 seconds, so the icons arrive after 1.13.
    const float flightStart = flyIconCreateDuration + flyIconScatterDuration + 0.02f;

    for (int i = 0; i < count; ++i) {
        SceneObject& icon = flyIconPrefab->Copy(gainEffectRoot.Get());
        icon.Need<ComFlyIcon>().icon->SetSprite(item.icon->GetSprite());
        icon.SetLocalPosition(start);
        icon.SetLocalScale(Vec3(0.8f * flyIconScale));

        Random& dice = The<CosmeticRandom>();
        const Vec2 scatter = flyIconScatterRange * Vec2{dice.Range(-1.f, 1.f), dice.Range(-1.f, 1.f)};
        // Three icons start at 0, 0.15 and 0.3 seconds by default. As i is less than count, the
        // last one has finished scattering before flightStart, and its two moves don't overlap.
        const float delay = flyIconCreateDuration * i / count;
        Sequence()
            .Insert(delay, MoveLocal(icon, start + Vec3(scatter, 0), flyIconScatterDuration).Ease(Ease::SineOut))
            .Insert(delay, Scale(icon, Vec3(flyIconScale), flyIconScatterDuration).Ease(Ease::BackOut))
            .Insert(flightStart, MoveLocal(icon, end, flyIconMoveDuration).Ease(Ease::QuadIn))
            .Target(icon)
            .Unscaled()
            .Then([flown = Ref(&icon)] { Destroy(flown); });
    }
    return flightStart + flyIconMoveDuration;
}

// A gain rises. A cost drops and has an icon.
void ComTopBar::PlayDeltaNumEffect(const ComTopBarCom& item, int change) {
    if (!deltaPrefab) return;
    const bool isGain = change > 0;
    const float seconds = isGain ? gainNumDuration : costNumDuration;
    const Vec3 way(0, isGain ? gainNumMoveDistance : -costNumMoveDistance, 0);

    SceneObject& delta = deltaPrefab->Copy(gainEffectRoot.Get());
    const ComFlyIcon& parts = delta.Need<ComFlyIcon>();
    // A negative number brings its own sign, so only a gain needs one in the text.
    SetText(parts.txtNum, isGain ? "+{0}" : "{0}", change);
    parts.icon->SetSprite(item.icon->GetSprite());
    parts.icon->GetObject().SetActive(!isGain);

    const Vec3 corner = gainEffectRoot->ToLocal(item.icon->GetRect().WorldCorners()[3]);
    const Vec3 start = corner + Vec3(isGain ? gainNumOffset : costNumOffset, 0);
    delta.SetLocalPosition(start);
    delta.SetLocalScale(Vec3(0.85f));
    // The fade starts after a fifth of the time and lasts the full time, so it outlives the
    // movement: with 0.5 seconds, the amount stops at 0.5 and is gone at 0.6. The Ref covers the
    // case that ResetGainEffectRuntimeState has already destroyed it.
    Sequence()
        .Insert(0, Scale(delta, Vec3(1), 0.35f * seconds).Ease(Ease::BackOut))
        .Insert(0, MoveLocal(delta, start + way, seconds))
        .Insert(0.2f * seconds, Fade(delta.Need<Group>(), 0, seconds).Ease(Ease::QuadIn))
        .Target(delta)
        .Unscaled()
        .Then([faded = Ref(&delta)] { Destroy(faded); });
}

}  // namespace tallivar
