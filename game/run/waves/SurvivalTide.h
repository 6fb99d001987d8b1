#pragma once

#include <functional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/assets/Loan.h"

namespace tallivar {

class AbsorbCoinItemBehaviour;
class CharacterTotalController;
struct SurviveTideVO;

// The last part of each room: it fills with creatures that grow stronger with time, until the player chooses to leave.
class SurvivalTide final : public Component, public IUpdateable {
public:
    // How many creatures a living boss counts as when their number is limited to `MaxEnemyExitsCount`.
    static constexpr int BossPlaces = 80;

    // The strength of new creatures: the current row of the table SurviveTide, its index among the rows of this tide, and how many times
    // creatures have become stronger since the row began.
    struct Strength {
        const SurviveTideVO* row = nullptr;
        int index = -1, extraEnhanceCount = -1;
    };

    static void Describe(Fields<SurvivalTide>& f);

    int MaxEnemyExitsCount = 0;  // how many creatures can be alive or being spawned at once
    Curve RandomFillCurve;       // new creatures per second, by the fraction of `MaxEnemyExitsCount` that is free
    Vec2 spawnRadius{5, 20};
    Ref<SceneObject> protalGameObject;  // the portal through which the hero leaves the room; it appears at the hero's feet
    Ref<AbsorbCoinItemBehaviour> absorbCoinItemObject;

    bool running = false;
    bool bossClearState = false;  // whether the room's boss was dead when the tide began
    float CurrentTime() const { return currentTime_; }
    // The rows of the table SurviveTide for the run's current tide, and the current strength of new creatures
    static const std::vector<const SurviveTideVO*>& Rows();
    Strength GetVO() const;

    void Run(bool isBossClear, std::function<void()> onEnd);
    // Both end the tide. `OnEnd` is for when the player leaves: it shows the portal out of the room and calls `onEnd`. `Stop` does neither
    void OnEnd();
    void Stop();

    // Shows the portal through which the hero leaves the room, at the hero's feet. It pulls in all pickups in the room, and the hero gets
    // them.
    void ShowExit();
    CharacterTotalController* ForceGenerateEnemyIn(Vec3 position);
    // Kills the tide's creatures without reward.
    void ClearRoom();

    bool StopIfNotRunning() const override { return true; }
    void HandleUpdate(float deltaTime) override;
    void OnDisabled() override;

private:
    void TryGenerateEnemy();
    void OnAsyncTideSpawned(CharacterTotalController* enemy);
    void Halt();

    std::vector<Loan<CharacterTotalController>> exitsCharacterTotal_;
    std::function<void()> onEnd_;
    int pendingSpawnCount_ = 0;
    float currentTime_ = 0, untilGeneration_ = 0, addCount_ = 0;
};

}  // namespace tallivar
