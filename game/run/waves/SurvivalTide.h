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

// The end of a stage: the room fills with creatures that grow stronger with time, until the player chooses to leave.
class SurvivalTide final : public Component, public IUpdateable {
public:
    // The number of the tide's places that a living boss takes. Fewer creatures can then be alive at the same time.
    static constexpr int BossPlaces = 80;

    // The strength of new creatures: the current row of the table SurviveTide, its index among the rows of this tide, and the number of
    // further steps since the row began.
    struct Strength {
        const SurviveTideVO* row = nullptr;
        int index = -1, extraEnhanceCount = -1;
    };

    static void Describe(Fields<SurvivalTide>& f);

    int MaxEnemyExitsCount = 0;  // the number of places, for creatures that are alive or being spawned
    Curve RandomFillCurve;       // creatures per second, by the fraction of free places
    Vec2 spawnRadius{5, 20};
    Ref<SceneObject> protalGameObject;  // the exit, shown at the hero's feet
    Ref<AbsorbCoinItemBehaviour> absorbCoinItemObject;

    bool running = false;
    bool bossClearState = false;  // whether the stage's boss was dead when the tide began
    float CurrentTime() const { return currentTime_; }
    // The rows of the run's current tide, and its current strength.
    static const std::vector<const SurviveTideVO*>& Rows();
    Strength GetVO() const;

    void Run(bool isBossClear, std::function<void()> onEnd);
    // Both end the tide. `OnEnd` is for when the player leaves. `Stop` neither shows the exit nor calls `onEnd`.
    void OnEnd();
    void Stop();

    // Shows the exit at the hero's feet. It pulls in everything that lies in the room.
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
