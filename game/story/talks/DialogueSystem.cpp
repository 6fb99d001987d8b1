/*
 * Connects a `TalkRunner`, which goes through a dialogue, with the boxes that show it. `TryStart`
 * blocks the input and starts the runner, whose lines and choices arrive here through
 * `TalkRequests`. `ShowLine` waits for the player and then calls `proceed`, which lets the runner
 * go on. When the runner raises `finished`, `HandleControllerFinish` undoes all this and tells the
 * listeners. `ForceStop` only stops the runner and leaves the rest to that same path.
 */
#include "game/story/talks/DialogueSystem.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/input/Devices.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/Needs.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/story/talks/DialogueShowManager.h"
#include "game/story/talks/TalkData.h"
#include "game/story/talks/boxes/DialogueChoiceShowBox.h"
#include "game/story/talks/boxes/StoryBox.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {

namespace {

// Touches count as the left mouse button.
bool IsDialogueConfirmHeld() {
    return InputCenter::IsActionPressed(0, InputActionId::UIConfirm) || The<Devices>().Held(MouseControl::LeftButton) ||
           !The<Devices>().Touches().empty();
}

// With `allowHeld`, a button that is held down counts in every frame and not just in the one in
// which it was pressed.
bool TryConsumeDialogueConfirm(bool allowHeld) {
    const bool byKey = InputCenter::IsActionDown(0, InputActionId::UIConfirm);
    const bool byPointer = The<Devices>().WentDown(MouseControl::LeftButton) ||
                           std::ranges::count(The<Devices>().Touches(), Touch::Phase::Began, &Touch::phase) > 0;
    // The cooldown is asked last, so that it is used up only if there really was a press.
    if (!(byKey || byPointer || (allowHeld && IsDialogueConfirmHeld())) || !UIInputTriggerCooldown::TryConsumeConfirm()) return false;
    if (byKey) InputCenter::SyncPromptFromAction(0, InputActionId::UIConfirm);
    return true;
}

}  // namespace

void DialogueSystem::Init() {
    The<TalkRequests>().onLine.Add(this, &DialogueSystem::OpenTalkBox);
    The<TalkRequests>().onChoice.Add(this, &DialogueSystem::OpenChoiceBox);
}

bool DialogueSystem::IsRunning() const { return activeController_ && activeController_->IsRunning(); }

bool DialogueSystem::TryStart(TalkRunner* controller, std::function<void()> onFinished) {
    if (!controller) Log::Warning("DialogueService.TryStart: controller is null.");
    // A refused start doesn't call `onFinished`. That is left to the caller, as in
    // `StartDialogue`.
    if (!controller || IsRunning()) return false;

    // All that `HandleControllerFinish` needs is set before the runner starts, so that a dialogue
    // which ends within `Start` is cleared up as well.
    activeController_ = controller;
    onFinished_ = std::move(onFinished);
    BlockInput(true);
    controller->finished.Add(this, &DialogueSystem::HandleControllerFinish);
    controller->Start();
    OnDialogueStarted.Raise(*controller);
    return true;
}

void DialogueSystem::ForceStop() {
    if (activeController_) activeController_->Stop();
}

void DialogueSystem::HandleControllerFinish(bool success) {
    // The controller is taken out first, so that `IsRunning` is already false when listeners are
    // told and they can start the next dialogue. Removing the handler keeps a runner that is
    // started again from calling it twice.
    if (const Ref<TalkRunner> finished = std::exchange(activeController_, nullptr)) finished->finished.RemoveAllOf(this);
    // While the program quits, neither the display nor the listeners are used, as they may be gone
    // already.
    if (Engine::Quitting()) return;
    line_.Stop();
    if (DialogueShowManager* show = DialogueShowManager::Current()) show->Restart();
    BlockInput(false);

    // Emptied before anything is raised, because a listener or the callback itself may call
    // `TryStart`, which stores a new callback here that must be kept.
    const std::function<void()> onFinished = std::exchange(onFinished_, nullptr);
    OnDialogueFinished.Raise(success);
    if (onFinished) onFinished();
}

void DialogueSystem::BlockInput(bool blocked) {
    ReceiverBase::SetInputBlocker(Ref(this), blocked);
    if (DialogueShowManager* show = DialogueShowManager::Current()) show->onlyInputMask->SetActive(blocked);
    inputBlockers.Raise(blocked);
}

void DialogueSystem::OpenTalkBox(const TalkLine& line) {
    line_.Stop();
    if (DialogueShowManager::Current()) line_ = Start(ShowLine(line));
}

// The line is taken by value, because the routine runs on over many frames, when the caller's
// object may no longer exist.
Routine DialogueSystem::ShowLine(TalkLine line) {
    const Ref<StoryBox> box = DialogueShowManager::Current()->OpenTalkBox(line.statement->Text(), line.actor.Get());
    // Statements of other types have no sound here and are shown silently.
    const auto* data = dynamic_cast<const TalkData*>(line.statement.get());
    if (data && data->audio && Visitor::Audio()) Visitor::Audio()->PlayTimelineSound(data->audio);

    // Waits until the press that ended the previous line is released.
    while (IsDialogueConfirmHeld()) co_await NextFrame();
    // The first press completes the text and the next one ends the line. Holding the button is
    // enough for the first step, but the second needs a new press, so that a held button doesn't
    // skip lines unread. If the text has completed by itself, one press is enough.
    while (!box->ShowComplete()) {
        if (TryConsumeDialogueConfirm(true)) box->SetShowComplete();
        // The press that completed the text still counts as new in this frame. Without the wait it
        // would end the line too.
        co_await NextFrame();
    }
    while (!TryConsumeDialogueConfirm(false)) co_await NextFrame();
    // Likewise, the press that ended the line must be over before `proceed`, or it could also
    // confirm what appears next.
    co_await NextFrame();

    // The box is closed before `proceed`, which may open the next line in the same box.
    box->CloseAtOnce();
    line.proceed();
}

void DialogueSystem::OpenChoiceBox(const TalkChoice& choice) {
    if (DialogueShowManager* show = DialogueShowManager::Current()) show->choiceBox->Init(choice);
}

void DialogueTreeConfigManager::Describe(Fields<DialogueTreeConfigManager>& f) { f("keyToTree", &DialogueTreeConfigManager::keyToTree); }
REGISTER(DialogueTreeConfigManager);

AssetRef<Talk> DialogueTreeConfigManager::GetDialogueTree(const std::string& key) const {
    if (const auto found = keyToTree.find(key); found != keyToTree.end()) return found->second;
    Log::Error("Dialogue tree with key '{0}' not found.", key);
    return {};
}

// ---- Functions for other layers

bool IsDialogueRunning() { return DialogueSystem::HasInstance() && DialogueSystem::instance()->IsRunning(); }

// If the dialogue can't start, it ends at once, so that its speaker can be used again.
void StartDialogue(TalkRunner& tree, std::function<void()> onFinished) {
    // The callback is passed as a copy, because it is still needed if the start is refused. After
    // a successful start, `HandleControllerFinish` calls it instead, so it isn't called twice.
    if (!DialogueSystem::instance()->TryStart(&tree, onFinished) && onFinished) onFinished();
}

}  // namespace tallivar
