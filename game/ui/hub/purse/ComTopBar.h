#pragma once

#include <list>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {

class Label;
class Picture;
class SceneObject;
class UIListComponent;

// One currency in the bar.
class ComTopBarCom final : public Component {
public:
    static void Describe(Fields<ComTopBarCom>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;

    int Shown() const { return shown_; }
    // Shows this amount. If the number is already counting towards it, the counting continues.
    void Show(int num);
    // Counts from this value to the amount that was last passed to Show.
    void Roll(int from, float seconds);

    // Enlarges the icon and the number to this scale, and back.
    void Swell(float peak, float risingSeconds, float fallingSeconds) const;
    void StopEffects();

private:
    void Write(int num);

    int shown_ = 0;  // the displayed amount, which changes while the number counts
    std::optional<int> goal_;
};

// An icon that flies to the bar, or an amount that rises or drops beside a currency.
class ComFlyIcon final : public Component {
public:
    static void Describe(Fields<ComFlyIcon>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;
};

// Shows the player's currencies: { "include": "top_bar" }. Costs are shown at once. A gain has to wait while the reward window is open, or
// after `HoldGainEffects`. Then icons fly to the currency, and its number counts up.
class ComTopBar final : public Component {
public:
    static void Describe(Fields<ComTopBar>& f);

    Ref<UIListComponent> list;
    Ref<SceneObject> gainEffectRoot;
    Ref<SceneObject> gainEffectStart;  // where icons of gains start to fly, by default the middle of the screen
    AssetRef<Template> flyIconPrefab, deltaPrefab;
    std::string gainAudioId;

    bool delayGainEffectUntilGeneralRewardClosed = true;
    int flyIconMaxCount = 16;
    float flyIconCreateDuration = 0.45f, flyIconScatterDuration = 0.24f, flyIconMoveDuration = 0.42f;
    Vec2 flyIconScatterRange{130, 80};
    float flyIconScale = 1;
    // Where the amount of a gain or a cost appears, as an offset from the lower right corner of the currency's icon. Gains rise from there,
    // and costs drop.
    Vec2 gainNumOffset{-12, -58}, costNumOffset{-12, -30};
    float gainNumMoveDistance = 28, costNumMoveDistance = 28;
    float gainNumDuration = 0.5f, gainNumRollDuration = 0.35f;
    float costScaleDuration = 0.26f, costPeakScale = 1.22f, costNumDuration = 0.45f;
    float refreshPunchDuration = 0.3f, refreshPunchScale = 0.28f;

    // The currencies that the bar shows by default: Coin, Gem and Return Tickets.
    static std::vector<Stuff> WholePurse();

    // The currencies that the bar shows, by type and id. Their amounts are always read from their managers
    void InitTopBar(std::vector<Stuff> entries = WholePurse());
    void RefreshTopBar();
    ComTopBarCom* TryGetTopBarItem(StuffType type, int id) const;

    // Delay the display of gains, and end the delay after `extraDelay` more seconds
    void HoldGainEffects();
    void ReleaseGainEffects(float extraDelay = 0);

    // For windows that decide themselves when gains are shown. While these are suppressed, new gains are neither added to the numbers nor
    // animated. `PlayManualGainEffects` ends this and animates the given gains instead
    void SetSuppressPositiveGainEffectEvents(bool suppress);
    void PlayManualGainEffects(std::vector<Stuff> gains, float delay = 0);

    // Remove the animations of gains: the first function only those that wait, the second also those that are running. The second is also
    // called when the bar is disabled
    void ClearPendingGainEffects();
    void ResetGainEffectRuntimeState();

    void OnCreated() override;
    void OnDisabled() override { ResetGainEffectRuntimeState(); }
    void OnFrame() override;

private:
    int IndexOf(StuffType type, int id) const;
    int DisplayNum(int index) const;
    bool ShouldDelayGainEffect() const;

    void OnPlayerDataChanged(Stuff change);
    Routine PlayCostEffect(Stuff cost);
    Routine PlayGainEffect(Stuff gain, float delay);
    float PlayFlyIconEffect(const ComTopBarCom& item, int amount);
    void PlayDeltaNumEffect(const ComTopBarCom& item, int change);

    std::vector<Stuff> entries_;
    // Gains that the player already owns, but that the bar's numbers don't contain yet: those after `SetSuppressPositiveGainEffectEvents`,
    // those that wait for the reward window to close or for `ReleaseGainEffects`, and those whose icons are flying.
    std::list<Stuff> suppressedGains_, pendingGains_, flyingGains_;
    int quietFrames_ = 0;
    bool held_ = false, suppressed_ = false;
    double blockedUntil_ = 0;
};

}  // namespace tallivar
