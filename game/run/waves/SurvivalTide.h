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
    // A living boss takes so many of the places, which keeps the tide thin.
    static constexpr int BossPlaces = 80;

    // The row in force, its place among the rows of this tide, and how many further steps of strength have passed since it began.
    struct Strength {
        const SurviveTideVO* row = nullptr;
        int index = -1, extraEnhanceCount = -1;
    };

    static void Describe(Fields<SurvivalTide>& f);

    int MaxEnemyExitsCount = 0;  // places, for creatures that live or are on their way
    Curve RandomFillCurve;       // creatures a second, by the share of free places
    Vec2 spawnRadius{5, 20};
    Ref<SceneObject> protalGameObject;  // the exit, shown at the hero's feet
    Ref<AbsorbCoinItemBehaviour> absorbCoinItemObject;

    bool running = false;
    bool bossClearState = false;  // the stage's boss had fallen when it began
    float CurrentTime() const { return currentTime_; }
    // The rows of the run's current tide, and the one in force.
    static const std::vector<const SurviveTideVO*>& Rows();
    Strength GetVO() const;

    void Run(bool isBossClear, std::function<void()> onEnd);
    // The player leaves. `Stop` ends it without the exit and without `onEnd`.
    void OnEnd();
    void Stop();

    // At the hero's feet. It pulls in all that lies in the room.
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
