#pragma once

#include <deque>
#include <optional>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/assets/Loan.h"

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// The thief that appears when many pickups are left on the ground. It carries experience, loses some with each hit, and escapes if it lives
// too long. This class controls when it appears and leaves, and drops the experience that it has lost. The behaviour for being hit and for
// taking orbs is in its template.
class VSMoleController : public Object {
public:
    explicit VSMoleController(BattleSession& session) : session_(session) { Reset(); }

    void HandleUpdate(float deltaTime);
    void Reset();

    // Appearing and leaving
    bool AutoAppearEnabled() const { return autoAppearEnabled_; }
    void SetAutoAppearEnabled(bool enabled) { autoAppearEnabled_ = enabled; }
    void TryAppearMole(float deltaTime);
    // Spawns the mole at once, at this place or near the hero. False if it is already there, or can't be created.
    bool ManualSpawnMole(std::optional<Vec3> position = {});
    void TryEscapeMole();
    bool IsMoleActive() const { return isOut_ && moleTotal_; }
    CharacterTotalController* MoleTotal() const { return moleTotal_.Get(); }

    // The experience that the mole carries. Orbs that it takes are added, and each hit removes a part.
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
    float preApeearTime_ = 0, preDefeatTime_ = 0;  // when the mole last appeared and was last defeated, on the run's clock

    std::deque<int> createMoleExpQueue_;
    Vec3 orbPlace_;
    float accumIntervalTimer_ = 0;
    std::optional<float> deathDropDeadline_;  // when all orbs of a defeated mole must have dropped, on the run's clock
};

}  // namespace tallivar
