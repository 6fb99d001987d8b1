#include "game/run/VSBattleManager.h"

#include "engine/core/time/Time.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/common/Logger.h"
#include "game/input/Needs.h"
#include "game/run/VSQAController.h"
#include "game/run/VSTimer.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/run/spawning/VSMoleController.h"
#include "game/run/warmup/RunWarmups.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

namespace {

template <class Controller>
Controller* ControllerOf(const std::unique_ptr<Controller> BattleSession::*member, std::string_view name) {
    if (const BattleSession* session = VSBattleManager::CurrentSession()) return (session->*member).get();
    // The controller was requested without a session.
    if (const Logger* logger = Logger::Instance()) logger->LogError(Format("没有初始化Session却在获取{0}", name));
    return nullptr;
}

}  // namespace

VSBattleManager::VSBattleManager() : warmups_(std::make_unique<RunWarmups>()), qaController_(std::make_unique<VSQAController>()) {}
VSBattleManager::~VSBattleManager() = default;

void VSBattleManager::Init() {
    if (GameCenter* program = Visitor::GameCenter()) program->AddListener(APPLICATION_Quit, this, &VSBattleManager::SettleBeforeQuitting);
}

BattleSession* VSBattleManager::CurrentSession() {
    const VSBattleManager* manager = CurrentInstance();
    return manager ? manager->session_.get() : nullptr;
}

ISceneMapInitter* VSBattleManager::sceneMapInitter() { return Visitor::Level() ? Visitor::Level()->CurrentSceneMapInitter() : nullptr; }

RoomCreateForm* VSBattleManager::currentRoom() {
    const ISceneMapInitter* map = sceneMapInitter();
    return map ? map->CurrentRoom() : nullptr;
}

VSBattleDataController* VSBattleManager::DataController() const { return ControllerOf(&BattleSession::Data, __func__); }
VSEnemySpawnController* VSBattleManager::SpawnController() const { return ControllerOf(&BattleSession::Spawn, __func__); }
VSShopController* VSBattleManager::ShopController() const { return ControllerOf(&BattleSession::Shop, __func__); }
VSEnemyRewardController* VSBattleManager::RewardController() const { return ControllerOf(&BattleSession::Reward, __func__); }
VSMoleController* VSBattleManager::MoleController() const { return ControllerOf(&BattleSession::Mole, __func__); }
VSBattleWaveController* VSBattleManager::WaveController() const { return ControllerOf(&BattleSession::Wave, __func__); }
VSHAtkController* VSBattleManager::HAtkController() const { return ControllerOf(&BattleSession::HAtk, __func__); }
VSEnemyStatusEnhanceController* VSBattleManager::StatusEnhanceController() const {
    return ControllerOf(&BattleSession::EnemyStatus, __func__);
}
VSTimer* VSBattleManager::Timer() const { return ControllerOf(&BattleSession::Timer, __func__); }
VSEnemyTotalController* VSBattleManager::TotalController() const { return ControllerOf(&BattleSession::Total, __func__); }
VSDamageDetailManager* VSBattleManager::DamageDetailManager() const { return ControllerOf(&BattleSession::DamageDetail, __func__); }
VSBattleParameterController* VSBattleManager::BattleParameterController() const {
    return ControllerOf(&BattleSession::Parameter, __func__);
}
VSFollowerController* VSBattleManager::FollowerController() const { return ControllerOf(&BattleSession::Follower, __func__); }
VSUIShowEffectController* VSBattleManager::UIShowEffectController() const { return ControllerOf(&BattleSession::UIShowEffect, __func__); }
VSProjectileController* VSBattleManager::ProjectileController() const { return ControllerOf(&BattleSession::Projectile, __func__); }
TagDamageAmpManager* VSBattleManager::TagDamageAmpManager() const { return ControllerOf(&BattleSession::TagDamageAmp, __func__); }
VSBattlePassController* VSBattleManager::BattlePassController() const {
    return ControllerOf(&BattleSession::BattlePassController, __func__);
}

std::function<void()> VSBattleManager::WhileCurrent(std::function<void()> callback) const {
    return [self = Ref(this), generation = sessionGeneration_, callback = std::move(callback)] {
        if (self && self->IsCurrentBattleSession(generation) && callback) callback();
    };
}

// ---- Pausing

void PauseRun(const RefBase& owner, bool paused) {
    if (VSBattleManager* manager = VSBattleManager::CurrentInstance()) manager->Pause(owner, paused);
}

void VSBattleManager::SetPauseOwner(PauseOwner owner, bool pause) {
    if (pause) {
        pauseOwners_.insert(std::move(owner));
    } else {
        pauseOwners_.erase(owner);
    }
    if (session_) session_->Pause(!pauseOwners_.empty());
}

void VSBattleManager::ForceClearPauseState(bool keepSessionPaused) {
    pauseOwners_.clear();
    if (session_) session_->Pause(keepSessionPaused);
}

// ---- Ticking

void VSBattleManager::OnStep() {
    if (!TicksControllers()) return;
    session_->Total->HandleFixedUpdate();
    session_->Follower->HandleFixedUpdate();
}

void VSBattleManager::OnFrame() {
    qaController_->HandleUpdate();
    // The options window ends a run by clearing this flag.
    if (isFighting_ && !IsStartBattle()) StopTheFight();
    if (!TicksControllers()) return;

    session_->Timer->HandleUpdate(Time::Delta());
    session_->UIShowEffect->HandleUpdate(Time::Delta());
    session_->Wave->HandleUpdate();
    session_->Total->HandleUpdate();
    session_->Mole->HandleUpdate(Time::Delta());
    session_->Follower->HandleUpdate();
}

void VSBattleManager::OnLate() {
    if (!TicksControllers()) return;
    session_->Total->HandleLateUpdate();
    session_->Follower->HandleLateUpdate();
}

}  // namespace tallivar
