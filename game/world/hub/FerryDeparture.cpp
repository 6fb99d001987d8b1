/*
 * Carries a departure from the chosen hero to the start of the run. Begin stores the choices and
 * prepares the battle before the timeline plays, so that the warm-up can use that time. The end
 * comes either as an event or from OnFrame, and both lead to OnTeleportOutEnd. SetInProgress keeps
 * the flag, the input blocker and the listener in step.
 */
#include "game/world/hub/FerryDeparture.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/Director.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/Marks.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/Departure.h"
#include "game/run/VSBattleManager.h"
#include "game/run/warmup/BattleWarmupService.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/saving/GameManager.h"
#include "game/world/hub/BaseMapInitter.h"

namespace tallivar {

void FerryDeparture::Describe(Fields<FerryDeparture>& f) {
    f("director", &FerryDeparture::director);
    f("audioId", &FerryDeparture::audioId).Mark(AudioId);
}
REGISTER(FerryDeparture);

void FerryDeparture::Begin(int heroId, int skillId) {
    if (inProgress_) return;

    BaseMapInitter& square = *BaseMapInitter::CurrentInstance();
    square.SwapCurrentPlayer(heroId);
    // The hero and the special attack come from the caller, while the difficulty is the one
    // already in the profile.
    StoreRunChoices(heroId, skillId, PlayerManager::Instance()->PlayerData().SelectedDifficulty);
    VSBattleManager::instance()->PrepareBattleDataIfNeeded();
    BattleWarmupService::StartCurrentBattleWarmup();

    SetInProgress(true);
    PlaySound(audioId);
    if (CharacterTotalController* hero = square.CurrentRole()) PlayBoarding(*hero);
}

void FerryDeparture::PlayBoarding(CharacterTotalController& hero) const {
    hero.interactionManager->SetIsActive(false);
    // Without a director nothing plays, and OnFrame ends the departure at its next call.
    if (!director) return;

    director->Bind("ParameterTrack", hero.actionManager.Get());
    for (const char* track : {"SetPositionTrack", "PlayFXTrack", "HideTrack"}) director->Bind(track, &hero.GetObject());
    director->Play();
}

void FerryDeparture::SetInProgress(bool inProgress) {
    // Acts only on a change, so OnDisabled can call this whether or not a departure is running.
    if (std::exchange(inProgress_, inProgress) == inProgress) return;
    ReceiverBase::SetInputBlocker(Ref(this), inProgress);
    if (inProgress) {
        Visitor::EventCenter()->AddListener(ON_TELEPORT_OUT_END, this, &FerryDeparture::OnTeleportOutEnd);
    } else if (EventCenter* events = Visitor::EventCenter()) {
        events->RemoveListenersOf(this);
    }
}

void FerryDeparture::OnFrame() {
    // Covers a timeline that stops without posting the event, which would otherwise leave the
    // input blocked.
    if (inProgress_ && !(director && director->HasGraph())) OnTeleportOutEnd();
}

void FerryDeparture::OnTeleportOutEnd() {
    // Cleared first, so that the event and OnFrame can't both start a run for one departure.
    SetInProgress(false);
    // The game may already be changing to another scene.
    const bool isLeaving = IsLoadingViewShown() || GameManager::instance()->IsRestarting() || !BaseMapInitter::instance()->HasEnteredBase();
    if (!isLeaving) StartChosenRun();
}

}  // namespace tallivar
