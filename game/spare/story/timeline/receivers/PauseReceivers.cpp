// Receivers that pause a cutscene until something happens in the game.
#include <memory>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/Markers.h"
#include "engine/timeline/PlayableDirectorSkip.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/TalkAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/spare/battle/hit/volumes/EventsTrigger.h"
#include "game/ui/components/overlays/ActionMasks.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/world/interaction/reactions/SelectData.h"

namespace tallivar {

// Keeps the director paused from a notification until `Resume` is called. The notification pauses
// the director and calls `OnPause`, where a subclass starts to wait for its condition. When the
// condition is met, `Resume` is called, which lets the director run and calls `OnResume` to stop
// the waiting. A skip takes the same path if `IsSkippable` allows it.
class PauseReceiverBase : public CustomReceiverBase {
public:
    static void Describe(Fields<PauseReceiverBase>& f);

    // Notified of the same marker after the resume.
    std::vector<Ref<CustomReceiverBase>> nextCustomReceivers;

    void Resume() {
        if (PlayableDirectorSkip* skip = playableDirector->Get<PlayableDirectorSkip>()) skip->OnSkip.RemoveAllOf(this);
        // Cleared before the next receivers run, so that a notification which reaches this
        // receiver again can start a new pause.
        isHolding_ = false;
        // The director has to run again before the next receivers are notified. If one of them
        // pauses it, that pause lasts, while in the reverse order this call would undo it at once.
        playableDirector->Resume();
        OnResume();
        for (const Ref<CustomReceiverBase>& next : nextCustomReceivers) {
            if (next) next->OnNotify(currentOrigin.Get(), currentNotification.Get(), currentContext.Get());
        }
    }

protected:
    // Called to start and to stop waiting
    virtual void OnPause() = 0;
    virtual void OnResume() = 0;
    // Read at the start of each pause. If it is false, the pause isn't tied to the skip event at
    // all.
    virtual bool IsSkippable() const { return true; }

private:
    void OnNotify() final {
        playableDirector->Pause();
        // During a pause, a further notification only pauses the director again. Without this
        // check `OnPause` would run a second time and subscribe or open its UI twice.
        if (std::exchange(isHolding_, true)) return;
        PlayableDirectorSkip* skip = playableDirector->Get<PlayableDirectorSkip>();
        if (skip && IsSkippable()) skip->OnSkip.Add(this, &PauseReceiverBase::Resume);
        OnPause();
    }

    bool isHolding_ = false;
};

void PauseReceiverBase::Describe(Fields<PauseReceiverBase>& f) {
    f.Base<CustomReceiverBase>();
    f("nextCustomReceivers", &PauseReceiverBase::nextCustomReceivers);
    f.Operation("Resume", &PauseReceiverBase::Resume);
}

// Pauses until the player hits one of these characters.
class PauseForBeDamaged final : public PauseReceiverBase {
public:
    static void Describe(Fields<PauseForBeDamaged>& f);

    std::vector<Ref<CharacterTotalController>> totals;

private:
    void OnPause() override {
        for (const Ref<CharacterTotalController>& total : totals) {
            // Empty entries are passed over, and the other characters are still watched.
            if (!total) continue;
            hits_.push_back(total->battleObjectManager->onBeDamagedOver.Add([this](BeHurtInfo& hit) {
                // A hit without an attacker, or by an attacker without the player tag, leaves the
                // pause in place.
                if (hit.attacker && hit.attacker->HasTag(EntityTag::Player)) Resume();
            }));
        }
    }
    // One hit is enough for the whole list. With three characters, the first hit by the player
    // drops all three subscriptions, and so does a skip.
    void OnResume() override { hits_.clear(); }

    std::vector<Subscription> hits_;
};

void PauseForBeDamaged::Describe(Fields<PauseForBeDamaged>& f) {
    f.Base<PauseReceiverBase>();
    f("totals", &PauseForBeDamaged::totals);
}
REGISTER(PauseForBeDamaged);

// Pauses until something enters the trigger.
class PauseForBeTrigger final : public PauseReceiverBase {
public:
    static void Describe(Fields<PauseForBeTrigger>& f);

    Ref<EventsTrigger> eventsTrigger;

private:
    void OnPause() override {
        entry_ = eventsTrigger->validEnterEvent.Add([this] { Resume(); });
    }
    // Ends the subscription, so that something that enters the trigger later doesn't call `Resume`
    // when there is no pause.
    void OnResume() override { entry_.End(); }

    Subscription entry_;
};

void PauseForBeTrigger::Describe(Fields<PauseForBeTrigger>& f) {
    f.Base<PauseReceiverBase>();
    f("eventsTrigger", &PauseForBeTrigger::eventsTrigger);
}
REGISTER(PauseForBeTrigger);

// Pauses until a click or a confirm.
class PauseForClickButton final : public PauseReceiverBase {
    void OnPause() override {
        const auto mask = std::make_shared<KeshButtonMaskUIParam>();
        // The action belongs to the mask's parameters and not to this receiver, so it checks a
        // `Ref` before it resumes.
        mask->buttonAction = [self = Ref(this)] {
            if (self) self->Resume();
        };
        TopUILayer::instance()->manager->OpenTop(UI_Top_ButtonMask::Instance(), nullptr, mask);
    }
    // This also runs after a skip, when nobody has clicked and the mask would otherwise remain
    // open.
    void OnResume() override { TopUILayer::instance()->manager->Close(UI_Top_ButtonMask::Instance()); }
};
REGISTER(PauseForClickButton);

// Shows choices at a talk point, and pauses until one of their callbacks calls `Resume`. A skip doesn't end the pause.
class PauseForTalkSelect final : public PauseReceiverBase {
public:
    static void Describe(Fields<PauseForTalkSelect>& f);

    Ref<TalkAction> talkAction;  // by default that of the hero
    std::vector<SelectData> selectList;
    bool isOpenVirtualCam = false;

private:
    bool IsSkippable() const override { return false; }

    void OnPause() override {
        if (ITalkPoint* point = Point()) CreateSelectList(*point, selectList, isOpenVirtualCam);
    }

    void OnResume() override {
        ITalkPoint* point = Point();
        // The boxes are closed by their index in `selectList`, so a list of three closes 0, 1 and
        // 2. The list must therefore keep its size during the pause. Without a talk point the loop
        // ends at once.
        for (int i = 0; point && i < std::ssize(selectList); ++i) CloseSelectBox(*point, i);
    }

    // Uses the configured action, or else looks up the hero's and keeps it in `talkAction` for
    // later calls. The point itself is asked for anew each time. The result is null if there is no
    // action or if the action has no point.
    ITalkPoint* Point() {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (!talkAction && hero) talkAction = hero->actionManager->FindAction<TalkAction>();
        return talkAction ? talkAction->TalkPoint() : nullptr;
    }
};

void PauseForTalkSelect::Describe(Fields<PauseForTalkSelect>& f) {
    f.Base<PauseReceiverBase>();
    f("talkAction", &PauseForTalkSelect::talkAction);
    f("selectList", &PauseForTalkSelect::selectList);
    f("isOpenVirtualCam", &PauseForTalkSelect::isOpenVirtualCam);
}
REGISTER(PauseForTalkSelect);

}  // namespace tallivar
