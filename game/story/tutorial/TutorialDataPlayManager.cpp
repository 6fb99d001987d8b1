#include "game/story/tutorial/TutorialDataPlayManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Selectable.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/story/tutorial/UI_Win_BattleMessageMask.h"
#include "game/story/windows/UI_Win_BattleMessage.h"
#include "game/ui/battle/cards/windows/HoldButton.h"
#include "game/ui/battle/shop/UI_Win_Shop.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"
#include "game/ui/focus/screens/MenuInput.h"

namespace tallivar {

// ---- Queue

void TutorialDataPlayManager::PlayData(TutorialType type, std::vector<TutorialStep> steps, std::function<void()> onComplete) {
    requests_.push_back({type, std::move(steps), std::move(onComplete)});
    if (requests_.size() == 1) ShowOrFinish();
}

void TutorialDataPlayManager::Stop() {
    GlobalMesseageController::Instance()->playManager.Hold(Ref(this), false);
    requests_.clear();
    stepIndex_ = 0;
    waitsForTarget_ = false;
    UI_Win_BattleMessage::Hide();
    UI_Win_BattleMessageMask::Hide();
}

std::optional<TutorialType> TutorialDataPlayManager::CurrentType() const {
    return requests_.empty() ? std::nullopt : std::optional(requests_.front().type);
}

bool TutorialDataPlayManager::IsPlayingOrQueued(TutorialType type) const { return std::ranges::count(requests_, type, &Request::type) > 0; }

void TutorialDataPlayManager::ShowOrFinish() {
    const std::vector<TutorialStep>& steps = requests_.front().steps;
    if (stepIndex_ >= std::ssize(steps)) return FinishCurrentDataAndTryNext();
    GlobalMesseageController::Instance()->playManager.Hold(Ref(this), true);

    const TutorialStep step = steps[stepIndex_];
    target_ = TutorialTarget(step.getRectType);
    waitsForTarget_ = step.clickMask;
    targetSeenTime_ = Time::UnscaledNow();
    ShowMask();
    UI_Win_BattleMessage::Show(step.battleMessageID);
}

void TutorialDataPlayManager::ShowMask() {
    BattleMessageMaskUIParam mask;
    mask.onClick = [this] { OnMaskClicked(); };
    mask.onConfirm = [this] { OnConfirm(); };
    mask.getHoles = [self = Ref(this)](std::vector<Area>& holes) {
        if (self) self->target_.AddHoles(holes);
    };
    mask.allowHolePassThrough = waitsForTarget_;
    UI_Win_BattleMessageMask::StartupOrRefreshMask(std::move(mask));
}

// Leaves the windows open if another request follows, so that the run stays paused in between.
void TutorialDataPlayManager::FinishCurrentDataAndTryNext() {
    waitsForTarget_ = false;
    try {
        if (const std::function<void()> onComplete = std::exchange(requests_.front().onComplete, nullptr)) onComplete();
    } catch (const std::exception& error) {
        Log::Error("TutorialDataPlayManager: onComplete callback threw exception: {0}", error.what());
    }
    if (requests_.size() < 2) return Stop();
    requests_.pop_front();
    stepIndex_ = 0;
    ShowOrFinish();
}

// ---- Advancing

void TutorialDataPlayManager::OnMaskClicked() {
    if (!waitsForTarget_ && Time::UnscaledNow() >= lastAdvanceTime_ + minAdvanceInterval) ManualAdvanceCurrentStep();
}

void TutorialDataPlayManager::OnConfirm() {
    if (!waitsForTarget_) return OnMaskClicked();
    if (CanPressTarget() && !target_.Control()->Get<HoldButton>()) SelectInputManager::BaseAction1(*target_.Control());
}

void TutorialDataPlayManager::ManualAdvanceCurrentStep() {
    if (requests_.empty()) return;
    // The press that buys something also counts as a confirm when it is released. It must not end the next step as well.
    if (InputCenter::IsActionPressed(0, InputActionId::UIConfirm)) UIInputTriggerCooldown::BlockConfirmUntilRelease();
    if (waitsForTarget_) SelectFormsManager::ClearCurrent();
    lastAdvanceTime_ = Time::UnscaledNow();
    ++stepIndex_;
    ShowOrFinish();
}

Routine TutorialDataPlayManager::AutoNextCoroutine(float seconds) {
    co_await Seconds(seconds);
    co_await Until([this] { return Time::UnscaledNow() >= lastAdvanceTime_ + minAdvanceInterval; });
    ManualAdvanceCurrentStep();
}

void TutorialDataPlayManager::PlayStep(int index) {
    if (requests_.empty() || index < 0 || index >= std::ssize(requests_.front().steps)) return;
    stepIndex_ = index;
    ShowOrFinish();
}

// ---- Steps that wait for their target

bool TutorialDataPlayManager::CanPressTarget() {
    const Selectable* control = target_.Control();
    const SceneObject* mask = UI_Win_BattleMessageMask::Instance()->Asset();
    if (!control || !mask) return false;
    const Area box = control->GetRect().ScreenBox();
    for (const Hit& hit : HitsAt((box.min + box.max) / 2.f)) {
        if (!hit.object->IsWithin(*mask)) return hit.object->IsWithin(control->GetObject());
    }
    return false;
}

void TutorialDataPlayManager::Tick() {
    if (!waitsForTarget_) return;
    if (CanPressTarget()) {
        targetSeenTime_ = Time::UnscaledNow();
        const bool takesKeys = !UI_Win_BattleMessage::IsTyping();
        if (HoldFocus() && takesKeys && Visitor::Window()->IsOpened<UI_Win_Shop>()) {
            UI_Win_Shop::Instance()->TryHandleTutorialShortcut(target_.Type());
        } else if (HoldButton* hold = target_.Control()->Get<HoldButton>()) {
            hold->Update(*MenuInput::ScreenOnTop(), takesKeys);
        }
    } else if (Time::UnscaledNow() >= targetSeenTime_ + patienceWithTarget) {
        waitsForTarget_ = false;
        ShowMask();
    }
}

bool TutorialDataPlayManager::HoldFocus() {
    const bool usesGamepad = InputPromptService::UsesGamepad();
    Selectable* control = waitsForTarget_ && usesGamepad ? target_.Control() : nullptr;
    if (control && SelectFormsManager::CurrentSelect() != control) SelectFormsManager::SetCurrentSelect(control);
    return control != nullptr;
}

}  // namespace tallivar
