#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/assets/Loan.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// The thief that comes when many pickups are left lying. It carries experience, loses some at each hit, and escapes if it lives too long.
// This decides when it comes and goes, and drops what it has lost; being hit and swallowing are in its template.
class VSMoleController : public Object {
public:
    explicit VSMoleController(BattleSession& session) : session_(session) { Reset(); }

    void HandleUpdate(float deltaTime);
    void Reset();

    // Coming and going
    bool AutoAppearEnabled() const { return autoAppearEnabled_; }
    void SetAutoAppearEnabled(bool enabled) { autoAppearEnabled_ = enabled; }
    void TryAppearMole(float deltaTime);
    // At once, at that place or near the hero. False if one is out already, or can't be made.
    bool ManualSpawnMole(std::optional<Vec3> position = {});
    void TryEscapeMole();
    bool IsMoleActive() const { return isOut_ && moleTotal_; }
    CharacterTotalController* MoleTotal() const { return moleTotal_.Get(); }

    // The experience that it carries. Swallowing adds to it, and each hit takes its share.
    int expStorageValue = 0;
    // Queues experience, which is dropped as orbs over time.
    void AddExpDrop(int exp);

private:
    CharacterTotalController* Spawn(Vec3 position);
    void OnMoleDied(CharacterTotalController& mole);
    Routine DropDefeatRewards(float secondsSinceLastDefeat, Vec3 position);

    int PacketSize() const;
    void TryCreateMoleExp(float deltaTime);
    void CreateMoleExp(size_t packets);
    void RememberOrbPlace();
    float RunTime() const;

    BattleSession& session_;

    Loan<CharacterTotalController> moleTotal_;
    bool isOut_ = false, autoAppearEnabled_ = true;
    float moleActiveTime_ = 0, appearInterval_ = 0;
    float preApeearTime_ = 0, preDefeatTime_ = 0;  // on the run's clock

    std::deque<int> createMoleExpQueue_;
    Vec3 orbPlace_;
    float accumIntervalTimer_ = 0;
    std::optional<float> deathDropDeadline_;  // after a defeat, all must have dropped by then
};

}  // namespace tallivar
