// The reactions that a template can list in a BeInteractiveBase.
#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/TalkAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"
#include "game/world/interaction/reactions/SelectData.h"

namespace tallivar {
namespace {

using Interactor = RayHandle3DToInteractive;

// Gets the talk point through the character's TalkAction. The result is null if the character, its
// action manager or the action is missing, so each caller tests it before use.
ITalkPoint* TalkPointOf(const Interactor& handle) {
    const CharacterTotalController* total = handle.Character();
    const TalkAction* talk = total && total->actionManager ? total->actionManager->FindAction<TalkAction>() : nullptr;
    return talk ? talk->TalkPoint() : nullptr;
}

// Without a talk point there is nowhere to show the choices, and the call does nothing.
void OpenChoices(const Interactor& handle, std::span<const SelectData> entries, bool withCamera) {
    if (ITalkPoint* point = TalkPointOf(handle)) CreateSelectList(*point, entries, withCamera);
}

// Looks the talk point up again instead of remembering it from the opening. Boxes are closed by
// index, one for each entry: three entries close 0, 1 and 2. The caller must therefore pass the
// same list that it opened.
void CloseChoices(const Interactor& handle, std::span<const SelectData> entries) {
    ITalkPoint* point = TalkPointOf(handle);
    // The test of `point` is part of the loop condition, so a missing talk point ends the loop
    // before its first round.
    for (int index = 0; point && index < std::ssize(entries); ++index) CloseSelectBox(*point, index);
}

}  // namespace

// Describes one entry of the `selectList` fields of the two reactions below that offer choices.
void SelectData::Describe(Fields<SelectData>& f) {
    f("id", &SelectData::id);
    f("context", &SelectData::context);
    f("callback", &SelectData::callback);
}

// ---- Reactions to an approach

// Raises its event without waiting for a confirmation.
struct EnterInteractiveActionAutoInteract final : EnterInteractiveActionBase {
    static void Describe(Fields<EnterInteractiveActionAutoInteract>& f) {
        f("takeAction", &EnterInteractiveActionAutoInteract::takeAction);
    }

    // Listeners get the character instead of the handle. It can be null, as TalkPointOf also
    // allows for, so a listener has to test it.
    void EnterInteractiveAction(Interactor& handle) override { takeAction.Raise(handle.Character()); }
    void ExitInteractiveAction(Interactor&) override {}

    Event<CharacterTotalController*> takeAction;
};
REGISTER(EnterInteractiveActionAutoInteract);

// Offers the choices for as long as the character is near: they open on approach and close on
// leaving, whether or not one was picked. The camera flag is fixed to false here, while
// InteractiveCreateSelectList has a field for it.
struct EnterInteractiveCreateSelectList final : EnterInteractiveActionBase {
    static void Describe(Fields<EnterInteractiveCreateSelectList>& f) { f("selectList", &EnterInteractiveCreateSelectList::selectList); }

    void EnterInteractiveAction(Interactor& handle) override { OpenChoices(handle, selectList, false); }
    void ExitInteractiveAction(Interactor& handle) override { CloseChoices(handle, selectList); }

    std::vector<SelectData> selectList;
};
REGISTER(EnterInteractiveCreateSelectList);

// Shows a single text instead of choices. Opening and closing each look up the talk point, so
// either does nothing if the character has none at that moment.
struct EnterInteractiveOpenTalkBoxForTips final : EnterInteractiveActionBase {
    static void Describe(Fields<EnterInteractiveOpenTalkBoxForTips>& f) {
        f("context", &EnterInteractiveOpenTalkBoxForTips::context);
        f("isOpenVirtualCam", &EnterInteractiveOpenTalkBoxForTips::isOpenVirtualCam);
    }

    void EnterInteractiveAction(Interactor& handle) override {
        if (ITalkPoint* point = TalkPointOf(handle)) OpenTalkBoxForTips(*point, context, isOpenVirtualCam);
    }
    void ExitInteractiveAction(Interactor& handle) override {
        if (ITalkPoint* point = TalkPointOf(handle)) CloseTalkBox(*point);
    }

    std::string context;
    bool isOpenVirtualCam = false;
};
REGISTER(EnterInteractiveOpenTalkBoxForTips);

// Passes approach and leaving on to listeners set in the template. They receive the handle itself
// by reference, not just the character as in EnterInteractiveActionAutoInteract.
struct EnterInteractiveAuthoredEvent final : EnterInteractiveActionBase {
    static void Describe(Fields<EnterInteractiveAuthoredEvent>& f) {
        f("enterAuthoredEvent", &EnterInteractiveAuthoredEvent::enterAuthoredEvent);
        f("exitAuthoredEvent", &EnterInteractiveAuthoredEvent::exitAuthoredEvent);
    }

    void EnterInteractiveAction(Interactor& handle) override { enterAuthoredEvent.Raise(handle); }
    void ExitInteractiveAction(Interactor& handle) override { exitAuthoredEvent.Raise(handle); }

    Event<Interactor&> enterAuthoredEvent, exitAuthoredEvent;
};
REGISTER(EnterInteractiveAuthoredEvent);

// ---- Reactions to a use

struct InteractiveCreateSelectList final : InteractiveActionBase {
    static void Describe(Fields<InteractiveCreateSelectList>& f) {
        f("selectList", &InteractiveCreateSelectList::selectList);
        f("isOpenVirtualCam", &InteractiveCreateSelectList::isOpenVirtualCam);
    }

    void StartInteractiveAction(Interactor& handle) override { OpenChoices(handle, selectList, isOpenVirtualCam); }
    // Closes as many boxes as `selectList` has entries now, so the list must keep its length while
    // the choices are open.
    void EndInteractiveAction(Interactor& handle) override { CloseChoices(handle, selectList); }

    std::vector<SelectData> selectList;
    bool isOpenVirtualCam = false;
};
REGISTER(InteractiveCreateSelectList);

// The counterpart of EnterInteractiveAuthoredEvent for a use: one event for its start and one for
// its end, both with the handle by reference.
struct InteractiveAuthoredEvent final : InteractiveActionBase {
    static void Describe(Fields<InteractiveAuthoredEvent>& f) {
        f("startAuthoredEvent", &InteractiveAuthoredEvent::startAuthoredEvent);
        f("endAuthoredEvent", &InteractiveAuthoredEvent::endAuthoredEvent);
    }

    void StartInteractiveAction(Interactor& handle) override { startAuthoredEvent.Raise(handle); }
    void EndInteractiveAction(Interactor& handle) override { endAuthoredEvent.Raise(handle); }

    Event<Interactor&> startAuthoredEvent, endAuthoredEvent;
};
REGISTER(InteractiveAuthoredEvent);

}  // namespace tallivar
