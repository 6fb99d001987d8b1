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

// One plate of the bar.
class ComTopBarCom final : public Component {
public:
    static void Describe(Fields<ComTopBarCom>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;

    int Shown() const { return shown_; }
    // A number that is rolling there already rolls on.
    void Show(int num);
    // From here to the number that it was told last.
    void Roll(int from, float seconds);

    // Icon and number swell to this scale and settle again.
    void Swell(float peak, float risingSeconds, float fallingSeconds) const;
    void StopEffects();

private:
    void Write(int num);

    int shown_ = 0;  // also on the way
    std::optional<int> goal_;
};

// An icon on its way to the bar, or the amount that rises or drops beside a plate.
class ComFlyIcon final : public Component {
public:
    static void Describe(Fields<ComFlyIcon>& f);

    Ref<Picture> icon;
    Ref<Label> txtNum;
};

// What the player owns, as a row of plates: { "include": "top_bar" }. A cost shows at once. A gain waits until nothing holds it back,
// then its icons fly into the plate and the number rolls up.
class ComTopBar final : public Component {
public:
    static void Describe(Fields<ComTopBar>& f);

    Ref<UIListComponent> list;
    Ref<SceneObject> gainEffectRoot;
    Ref<SceneObject> gainEffectStart;  // the middle of the screen, if none is named
    AssetRef<Template> flyIconPrefab, deltaPrefab;
    std::string gainAudioId;

    bool delayGainEffectUntilGeneralRewardClosed = true;
    int flyIconMaxCount = 16;
    float flyIconCreateDuration = 0.45f, flyIconScatterDuration = 0.24f, flyIconMoveDuration = 0.42f;
    Vec2 flyIconScatterRange{130, 80};
    float flyIconScale = 1;
    // The amount starts at the icon's lower right corner, moved by the offset. A gain rises from there, and a cost drops.
    Vec2 gainNumOffset{-12, -58}, costNumOffset{-12, -30};
    float gainNumMoveDistance = 28, costNumMoveDistance = 28;
    float gainNumDuration = 0.5f, gainNumRollDuration = 0.35f;
    float costScaleDuration = 0.26f, costPeakScale = 1.22f, costNumDuration = 0.45f;
    float refreshPunchDuration = 0.3f, refreshPunchScale = 0.28f;

    // Coin, Gem and Return Tickets.
    static std::vector<Stuff> WholePurse();

    // The entries name tokens and fodder; the amounts are always read from their managers
    void InitTopBar(std::vector<Stuff> entries = WholePurse());
    void RefreshTopBar();
    ComTopBarCom* TryGetTopBarItem(StuffType type, int id) const;

    // Holding gains back
    void HoldGainEffects();
    void ReleaseGainEffects(float extraDelay = 0);

    // While suppressed, the numbers leave out new gains and nothing flies. Manual gains end that, and fly in their place
    void SetSuppressPositiveGainEffectEvents(bool suppress);
    void PlayManualGainEffects(std::vector<Stuff> gains, float delay = 0);

    // The first lets running animations go on; the second ends everything, and so does being disabled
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
    std::list<Stuff> suppressedGains_, pendingGains_, flyingGains_;  // owned already, and left out of the numbers
    int quietFrames_ = 0;
    bool held_ = false, suppressed_ = false;
    double blockedUntil_ = 0;
};

}  // namespace tallivar
