#include "game/world/hub/BaseMapInitter.h"

#include <stdexcept>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/camera/CameraBrain.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/Needs.h"
#include "game/battle/run/warmup/BattleWarmupService.h"
#include "game/common/Marks.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/presentation/sound/HarbourWater.h"
#include "game/state/progress/PlayerManager.h"
#include "game/world/hub/Walker.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/scenes/DefaultLevelManager.h"

namespace tallivar {
namespace {

// Keeps the loading view from being a mere flash.
constexpr float lingeringTime = 0.5f;
constexpr float enteringProcess = 0.98f;

void ShowWakingProgress(size_t woken, size_t count) {
    const float share = static_cast<float>(woken) / count;
    SetLoadingBar(Lerp(DefaultLevelManager::SceneCompleteProcess, BaseMapInitter::BaseDummyWarmupCompleteProcess, share));
}

}  // namespace

void BaseMapInitter::Describe(Fields<BaseMapInitter>& f) {
    f("bgmAudioId", &BaseMapInitter::bgmAudioId).Mark(AudioId);
    f("waterAudioId", &BaseMapInitter::waterAudioId).Mark(AudioId);
    f("vcam", &BaseMapInitter::vcam);
    f("initPos", &BaseMapInitter::initPos);
    f("idToHeroDummy", &BaseMapInitter::idToHeroDummy);
    f("activateInactiveDummiesDuringLoading", &BaseMapInitter::activateInactiveDummiesDuringLoading);
    f("dummyActivationsPerFrame", &BaseMapInitter::dummyActivationsPerFrame);
}
REGISTER(BaseMapInitter);

// Arriving

Task<bool> BaseMapInitter::AsyncInit() {
    hasEnteredBase_ = false;
    co_await NextFrame();

    StartMusic();
    LeadCurrentRole();
    InitForStart();
    if (activateInactiveDummiesDuringLoading) co_await ActivateInactiveDummiesAsync();

    SetLoadingBar(BaseDummyWarmupCompleteProcess);
    co_await RealSeconds(lingeringTime);
    SetLoadingBar(enteringProcess);
    OnEntered();
    co_return true;
}

void BaseMapInitter::StartMusic() const {
    RoomCreateForm::StopRoomAmbient();
    HarbourWater::KeepSounding(waterAudioId);
    if (!bgmAudioId.empty()) BackgroundMusicManager::Instance()->Play(bgmAudioId);
}

void BaseMapInitter::InitForStart() {
    Walker* const hero = CurrentRole();
    if (!hero) return;

    hero->GetObject().SetPosition(initPos->Position());
    hero->GetObject().SetActive(true);
    vcam->lens.projection = Projection::Orthographic;
    if (CameraBrain* brain = CameraController::MainCameraBrain()) brain->Snap();
}

// A few in each frame, so that the loading view doesn't stall.
Task<> BaseMapInitter::ActivateInactiveDummiesAsync() {
    std::vector<Ref<Walker>> sleepers = idToHeroDummy;
    std::erase_if(sleepers, [](const Ref<Walker>& hero) { return !hero || hero->GetObject().IsActiveSelf(); });

    for (size_t woken = 0; woken < sleepers.size();) {
        ShowWakingProgress(woken, sleepers.size());
        co_await NextFrame();
        const size_t end = std::min(woken + std::max(dummyActivationsPerFrame, 1), sleepers.size());
        for (; woken < end; ++woken) {
            if (sleepers[woken]) sleepers[woken]->GetObject().SetActive(true);
        }
        ShowWakingProgress(woken, sleepers.size());
        co_await NextFrame();
    }
}

void BaseMapInitter::OnEntered() {
    ShowSquareView(CurrentRole());
    hasEnteredBase_ = true;
    BattleWarmupService::StartGlobalWarmup();
}

void BaseMapInitter::EnterRoom(RoomCreateForm*) { throw std::logic_error("The square has no rooms to enter"); }

// The heroes

Walker* BaseMapInitter::CurrentRole() const {
    const size_t index = PlayerManager::Instance()->PlayerData().DefaultAgentID - size_t{1};
    if (index < idToHeroDummy.size() && idToHeroDummy[index]) return idToHeroDummy[index].Get();
    return idToHeroDummy.empty() ? nullptr : idToHeroDummy.front().Get();
}

void BaseMapInitter::LeadCurrentRole() {
    Walker* const hero = CurrentRole();
    if (!hero) return;

    hero->GetObject().SetActive(true);
    hero->SetLed(true);
    vcam->follow = hero->GetObject();
}

Task<> BaseMapInitter::SetCurrentPlayer(int heroId) {
    if (Walker* left = CurrentRole()) left->SetLed(false);
    PlayerManager::Instance()->SetDefaultAgentID(heroId);
    LeadCurrentRole();

    const Ref<Walker> hero = CurrentRole();
    if (!hero) co_return;
    SetSquareViewHero(hero.Get());

    // He must not hear the press that chose him: the one who was left stands right there, and would be chosen back.
    hero->Receiver().SetEnabled(false);
    co_await NextFrame();
    if (hero && hero == CurrentRole()) hero->Receiver().SetEnabled(true);
}

void BaseMapInitter::OnStep() { TickHeroes(&Walker::PhysicUpdate); }

void BaseMapInitter::OnLate() { TickHeroes(&Walker::LogicUpdate); }

void BaseMapInitter::TickHeroes(void (Walker::*tick)(float)) const {
    if (!hasEnteredBase_) return;
    for (const Ref<Walker>& hero : idToHeroDummy) {
        if (hero && hero->GetObject().IsActive()) (hero.Get()->*tick)(Time::Delta());
    }
}

}  // namespace tallivar
