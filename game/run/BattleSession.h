#pragma once

#include <memory>

#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/time/Routine.h"
#include "game/run/EventScope.h"

namespace tallivar {

class TagDamageAmpManager;
class VSBattleDataController;
class VSBattleParameterController;
class VSBattlePassController;
class VSBattleWaveController;
class VSDamageDetailManager;
class VSEnemyRewardController;
class VSEnemySpawnController;
class VSEnemyStatusEnhanceController;
class VSEnemyTotalController;
class VSFollowerController;
class VSHAtkController;
class VSMoleController;
class VSProjectileController;
class VSShopController;
class VSTimer;
class VSUIShowEffectController;

enum class BattleState { None, Loading, Preparing, Running, Paused, Exiting };
ENUM_NAMES(BattleState, None, Loading, Preparing, Running, Paused, Exiting);

// A run: its state and one instance of each controller. It only decides the order in which the controllers are entered and reset. Include
// the header of the controller that you use.
class BattleSession : public Object {
public:
    static constexpr int DefaultProjectileCleanupBudgetPerFrame = 32;

    BattleSession();
    ~BattleSession() override;

    BattleState State() const { return state_; }
    bool IsRunning() const { return state_ == BattleState::Running; }

    // Enters the run's controllers in their order. Does nothing if the session has already been entered.
    void Enter();
    // Changes the state to Paused or Running. Does nothing before the run has been entered and while it is being left.
    void Pause(bool pause);

    // Ends what belongs to the room that the hero leaves, for the next one or for good: remarks, and creatures that haven't appeared yet.
    void LeaveRoom();

    // `SoftReset` returns the controllers to the start of a run. `HardReset` also releases what the run has left in shared services
    void SoftReset(bool clearProjectiles);
    void HardReset(bool clearProjectiles);
    Routine HardResetBudgeted(int projectileMaxPerFrame = DefaultProjectileCleanupBudgetPerFrame);

    // Subscriptions to events of other objects. They end when the run is left.
    EventScope Events;

    // The run's clocks and controllers, which are never null
    const std::unique_ptr<VSTimer> Timer;
    const std::unique_ptr<VSBattleWaveController> Wave;
    const std::unique_ptr<VSEnemySpawnController> Spawn;
    const std::unique_ptr<VSEnemyTotalController> Total;
    const std::unique_ptr<VSFollowerController> Follower;
    const std::unique_ptr<VSMoleController> Mole;
    const std::unique_ptr<VSEnemyRewardController> Reward;
    const std::unique_ptr<VSBattleDataController> Data;
    const std::unique_ptr<VSEnemyStatusEnhanceController> EnemyStatus;
    const std::unique_ptr<VSShopController> Shop;
    const std::unique_ptr<VSDamageDetailManager> DamageDetail;
    const std::unique_ptr<VSHAtkController> HAtk;
    const std::unique_ptr<VSBattleParameterController> Parameter;
    const std::unique_ptr<VSUIShowEffectController> UIShowEffect;
    const std::unique_ptr<VSProjectileController> Projectile;
    const std::unique_ptr<TagDamageAmpManager> TagDamageAmp;
    const std::unique_ptr<VSBattlePassController> BattlePassController;

private:
    void SetState(BattleState state);

    BattleState state_ = BattleState::None;
};

}  // namespace tallivar
