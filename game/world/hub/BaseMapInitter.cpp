/*
 * Brings up the harbour square behind the loading view and keeps its heroes running afterwards.
 * AsyncInit starts the sound, settles which hero is led, places that hero, wakes the others, and
 * only then opens the view and lets the ticks begin. The led hero isn't stored here: CurrentRole
 * derives it from the profile, so a change of heroes is a write to the profile between two calls
 * of CurrentRole. Until hasEnteredBase_ is set, OnStep and OnFrame do nothing.
 */
#include "game/world/hub/BaseMapInitter.h"

#include <stdexcept>

#include "engine/core/fields/Fields.h"
#include "engine/render/camera/CameraBrain.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/timeline/GameTimelines.h"
#include "game/common/Marks.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/presentation/sound/HarbourWater.h"
#include "game/run/warmup/BattleWarmupService.h"
#include "game/state/progress/PlayerManager.h"
#include "game/world/Needs.h"
#include "game/world/hub/Dummy.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/rooms/RoomEdgeColliderGenerator.h"
#include "game/world/scenes/DefaultLevelManager.h"

namespace tallivar {
namespace {

// Seconds for which the loading view stays, so that it doesn't merely flash.
constexpr float lingeringTime = 0.5f;
// Above BaseDummyWarmupCompleteProcess, so the bar still moves forward when the lingering ends.
constexpr float enteringProcess = 0.98f;
// Seconds after a change of heroes until the new one can use anything.
constexpr float lookTime = 0.5f;

// With 2 of 8 heroes woken, the bar stands a quarter of the way from SceneCompleteProcess to 0.95.
// The count must not be zero, which holds because the loop that calls this doesn't run for an
// empty list.
void ShowWakingProgress(size_t woken, size_t count) {
    const float share = static_cast<float>(woken) / count;
    SetLoadingBar(Lerp(DefaultLevelManager::SceneCompleteProcess, BaseMapInitter::BaseDummyWarmupCompleteProcess, share));
}

// Searches inactive objects too, because RefreshLocks also goes through heroes that were never
// woken.
Dummy& DummyOf(const CharacterTotalController& hero) { return hero.GetObject().NeedInChildren<Dummy>(Inactive::Too); }

// Replaces the hero in the profile if that hero hasn't been earned.
void ReplaceLockedHero() {
    const std::vector<int> playable = AgentManager::Instance()->GetUsableAgentIds();
    PlayerManager& player = *PlayerManager::Instance();
    // If heroes 1 and 3 are playable and the profile holds 2, it changes to 1. With no playable
    // hero there is nothing to change to, and the profile stays as it is.
    if (!playable.empty() && std::ranges::count(playable, player.PlayerData().DefaultAgentID) == 0)
        player.SetDefaultAgentID(playable.front());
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

// ---- Arriving

Task<bool> BaseMapInitter::AsyncInit() {
    // If the square is prepared again, the ticks stop until OnEntered.
    hasEnteredBase_ = false;
    co_await NextFrame();

    StartMusic();
    // Has to come before LeadCurrentRole, which finds its hero through the profile.
    ReplaceLockedHero();
    // Has to come before the others are woken. The led hero is active by then and so isn't among
    // the sleepers, who are all set to not led.
    LeadCurrentRole();
    for (RoomEdgeColliderGenerator* edges : GetObject().AllInChildren<RoomEdgeColliderGenerator>()) edges->Generate();
    InitForStart();
    if (activateInactiveDummiesDuringLoading) co_await ActivateInactiveDummiesAsync();

    // Needed even after the waking, since that is skipped by the setting and shows nothing if
    // there are no sleepers.
    SetLoadingBar(BaseDummyWarmupCompleteProcess);
    co_await RealSeconds(lingeringTime);
    SetLoadingBar(enteringProcess);
    OnEntered();
    co_return true;
}

void BaseMapInitter::StartMusic() const {
    RoomCreateForm::StopRoomAmbient();
    HarbourWater::KeepSounding(waterAudioId);
    BackgroundMusicManager::Instance()->PlayInPlace(bgmAudioId);
}

void BaseMapInitter::InitForStart() {
    CharacterTotalController* const hero = CurrentRole();
    if (!hero) return;

    hero->GetObject().SetPosition(initPos->Position());
    hero->GetObject().SetActive(true);
    vcam->lens.projection = Projection::Orthographic;
    // The hero has just been put at initPos, so the camera should start there and not travel to
    // it.
    if (CameraBrain* brain = CameraController::MainCameraBrain()) brain->Snap();
}

// Activates a few heroes in each frame, so that the loading view doesn't stall.
Task<> BaseMapInitter::ActivateInactiveDummiesAsync() {
    std::vector<Ref<CharacterTotalController>> sleepers = idToHeroDummy;
    // Filtered once, before the first wait, so that the total behind the loading bar stays fixed.
    std::erase_if(sleepers, [](const Ref<CharacterTotalController>& hero) { return !hero || hero->GetObject().IsActiveSelf(); });

    for (size_t woken = 0; woken < sleepers.size();) {
        ShowWakingProgress(woken, sleepers.size());
        co_await NextFrame();
        // At least one hero is taken each time, or a setting of 0 would keep the loop from ending.
        // With 7 sleepers and a setting of 3, the groups are 3, 3 and 1.
        const size_t end = std::min(woken + std::max(dummyActivationsPerFrame, 1), sleepers.size());
        for (; woken < end; ++woken) {
            // A hero may have been destroyed during the wait. It still counts as woken, so the bar
            // reaches its end.
            if (!sleepers[woken]) continue;
            sleepers[woken]->GetObject().SetActive(true);
            DummyOf(*sleepers[woken]).SetLed(false);
        }
        ShowWakingProgress(woken, sleepers.size());
        co_await NextFrame();
    }
}

void BaseMapInitter::OnEntered() {
    ShowSquareView(CurrentRole());
    // From here on the heroes are ticked. FerryDeparture also reads this to tell whether a run may
    // still start from the square.
    hasEnteredBase_ = true;
    Visitor::EventCenter()->AddListener(ON_AGENT_UNLOCK, this, &BaseMapInitter::RefreshLocks);
    BattleWarmupService::StartGlobalWarmup();
    PlayGameTimeline(GameTimelineType::SceneEnter);
}

void BaseMapInitter::EnterRoom(RoomCreateForm*) { throw std::logic_error("The square has no rooms to enter"); }

// ---- Heroes

CharacterTotalController* BaseMapInitter::CurrentRole() const {
    // Hero 1 is at index 0. The subtraction is unsigned, so an id of 0 wraps round to a huge
    // index, fails the range check and leads to the first hero.
    const size_t index = PlayerManager::Instance()->PlayerData().DefaultAgentID - size_t{1};
    if (index < idToHeroDummy.size() && idToHeroDummy[index]) return idToHeroDummy[index].Get();
    return idToHeroDummy.empty() ? nullptr : idToHeroDummy.front().Get();
}

// Doesn't release the hero who was led before; SetCurrentPlayer does that first.
void BaseMapInitter::LeadCurrentRole() {
    CharacterTotalController* const hero = CurrentRole();
    if (!hero) return;

    hero->GetObject().SetActive(true);
    DummyOf(*hero).SetLed(true);
    vcam->follow = hero->GetObject();
}

void BaseMapInitter::SetCurrentPlayer(int heroId) {
    // Must come before the profile changes, because afterwards CurrentRole answers with the new
    // hero.
    if (CharacterTotalController* left = CurrentRole()) DummyOf(*left).SetLed(false);
    PlayerManager::Instance()->SetDefaultAgentID(heroId);
    LeadCurrentRole();

    CharacterTotalController* const hero = CurrentRole();
    if (!hero) return;
    SetSquareViewHero(hero);
    // The previous hero stands next to the new one, and the second press of a double press would choose it again.
    hero->interactionManager->LookFirst(lookTime);
}

void BaseMapInitter::SwapCurrentPlayer(int heroId) {
    CharacterTotalController* const left = CurrentRole();
    SetCurrentPlayer(heroId);
    // The choice may lead to the same hero again, who should then stay in place and not be sent
    // home.
    if (CurrentRole() == left) return;
    // Read the position before GoHomeAtOnce moves the previous hero away from it.
    CurrentRole()->GetObject().SetPosition(left->Position());
    DummyOf(*left).GoHomeAtOnce();
}

// Runs when a hero is unlocked, so that the hero's look and switch change while the player is on
// the square.
void BaseMapInitter::RefreshLocks() const {
    for (const Ref<CharacterTotalController>& hero : idToHeroDummy) {
        if (hero) DummyOf(*hero).RefreshLock();
    }
}

void BaseMapInitter::OnStep() { TickHeroes(&CharacterTotalController::PhysicUpdate); }
void BaseMapInitter::OnFrame() { TickHeroes(&CharacterTotalController::LogicUpdate); }

void BaseMapInitter::TickHeroes(void (CharacterTotalController::*tick)()) const {
    if (!hasEnteredBase_) return;
    for (const Ref<CharacterTotalController>& hero : idToHeroDummy) {
        if (hero && hero->GetObject().IsActive()) (hero.Get()->*tick)();
    }
}

}  // namespace tallivar
