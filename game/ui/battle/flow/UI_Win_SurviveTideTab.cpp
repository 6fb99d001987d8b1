/*
 * Runs the panel of a survival tide, which shows its time, two difficulty bars and a depth page,
 * and lets the player leave by holding a button or a key. Each update closes the window if the
 * tide no longer runs; otherwise it redraws, reads the hold, moves a progress value between 0 and
 * 100 and ends the tide when that is full. The pointer callbacks just record which pointer is
 * holding, and ReadHold joins that with the key.
 */
#include <memory>
#include <optional>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/widgets/PointerRelays.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/text/Text.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/input/bindings/InputCenter.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/ui/battle/controls/Gauges.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/battle/flow/TideProgress.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

struct KeshSurviveTideTabUIParam : IUIParam {
    Ref<SurvivalTide> tide;
};

class KeshSurviveTideParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshSurviveTideParam>& f);

    Ref<Label> txtTime;
    Ref<ComGeneralProgressBar> totalDiffBar, splitDiffBar, runProgressBar;
    Ref<SceneObject> btnRun;
    // Pages: whether the boss is defeated; the difficulty; whether this is the last wave
    Ref<UIController> ctrlState, ctrlDifficulty, ctrlIsLastWave;
    // How fast the progress of holding the button changes, in percent per second
    float increaseSpeed = 100, decreaseSpeed = 200;
    Event<> onDeeper, onHoldBegan, onHoldEnded;
};

void KeshSurviveTideParam::Describe(Fields<KeshSurviveTideParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtTime", &KeshSurviveTideParam::txtTime);
    f("totalDiffBar", &KeshSurviveTideParam::totalDiffBar);
    f("splitDiffBar", &KeshSurviveTideParam::splitDiffBar);
    f("runProgressBar", &KeshSurviveTideParam::runProgressBar);
    f("btnRun", &KeshSurviveTideParam::btnRun);
    f("ctrlState", &KeshSurviveTideParam::ctrlState);
    f("ctrlDifficulty", &KeshSurviveTideParam::ctrlDifficulty);
    f("ctrlIsLastWave", &KeshSurviveTideParam::ctrlIsLastWave);
    f("increaseSpeed", &KeshSurviveTideParam::increaseSpeed);
    f("decreaseSpeed", &KeshSurviveTideParam::decreaseSpeed);
    f("onDeeper", &KeshSurviveTideParam::onDeeper);
    f("onHoldBegan", &KeshSurviveTideParam::onHoldBegan);
    f("onHoldEnded", &KeshSurviveTideParam::onHoldEnded);
}
REGISTER(KeshSurviveTideParam);

// Shows the duration and the difficulty of a tide. Holding the window's button or the action Interact leaves the tide.
class UI_Win_SurviveTideTab final : public HudWindow<UI_Win_SurviveTideTab, KeshSurviveTideParam> {
public:
    // May be called while the window has no parts yet. The flag is kept, and OnShowing calls this
    // again to put it on the page.
    void SetBossCleared(bool isCleared) {
        isBossCleared_ = isCleared;
        if (WindowParam()) Parts().ctrlState->SetSelectedIndex(isCleared);
    }

    void HandleUpdate(float deltaTime) override {
        // The tide can stop while the window is open, so this is checked before the rest of the
        // update reads it.
        if (!tide_ || !tide_->running) return CloseSelf();
        ShowTide();

        SetHolding(ReadHold());
        // With the default speeds a full hold takes 1 second. From 40, a frame of 0.1 seconds
        // gives 50 while holding and 20 after letting go.
        progress_ = Clamp(progress_ + (isHolding_ ? Parts().increaseSpeed : -Parts().decreaseSpeed) * deltaTime, 0.f, fullProgress);
        Parts().runProgressBar->SetProgressValue(progress_ / fullProgress);
        if (progress_ >= fullProgress) RunAway();
    }

private:
    static constexpr float fullProgress = 100;
    static constexpr int runAwayBuffID = 10;

    void OnInitialize() override {
        UIEventListener& pointer = UIEventListener::Get(*Parts().btnRun);
        pointer.onPressDown.Add(this, [this](SceneObject&, const PointerEvent& event) {
            // Keeps the pointer's id, so a second left press takes the hold over from the first.
            if (event.button == PointerButton::Left) holdingPointer_ = event.pointer;
        });
        // Only the pointer that holds can end the hold. Leaving the button counts as letting go,
        // and coming back needs a new press.
        const auto release = [this](SceneObject&, const PointerEvent& event) {
            if (holdingPointer_ == event.pointer) holdingPointer_.reset();
        };
        pointer.onPressUp.Add(this, release);
        pointer.onHoverOut.Add(this, release);
    }

    void OnShowing(const UIParam& param) override {
        HudWindow::OnShowing(param);
        const auto argument = ParamAs<KeshSurviveTideTabUIParam>(param);
        // Without the parameter the tide is null, and the next update closes the window.
        tide_ = argument ? argument->tide : nullptr;
        SetBossCleared(isBossCleared_);
        const BattleSession* run = VSBattleManager::CurrentSession();
        Parts().ctrlIsLastWave->SetSelectedIndex(run && run->Wave->isLastWave());
        if (tide_ && run) ShowTide();
    }

    void OnClosing() override {
        HudWindow::OnClosing();
        tide_ = nullptr;
        holdingPointer_.reset();
        // Raises onHoldEnded if the window closes in the middle of a hold, so listeners get an end
        // for the beginning they heard.
        SetHolding(false);
        progress_ = 0;
        Parts().runProgressBar->SetProgressValue(0);
    }

    void ShowTide() const {
        const float time = tide_->CurrentTime();
        const TideProgress progress =
            TideProgress::At(time, SurvivalTide::Rows(), TallivarGameConfigSetting::instance()->surviveTideEnhanceInterval);
        SetText(Parts().txtTime, FormatTime_MMSS_TimeSpan(time));
        Parts().totalDiffBar->SetProgressValue(progress.total);
        Parts().splitDiffBar->SetProgressValue(progress.split);

        UIController& depth = *Parts().ctrlDifficulty;
        const int before = depth.SelectedIndex();
        // The row counts from 1 and the pages from 0, so a uiStateIndex of 3 selects page 2.
        // Without a row the page stays as it is.
        if (const SurviveTideVO* row = tide_->GetVO().row) depth.SetSelectedIndex(row->uiStateIndex - 1);
        // Compares with the page shown before, so the event is raised on a step up, not on each
        // redraw.
        if (depth.SelectedIndex() > before) Parts().onDeeper.Raise();
    }

    // Interact also confirms in windows. So a key that has been held since a window was open is ignored.
    bool ReadHold() {
        const bool isUncovered = !Visitor::Window()->WindowInCharge() && VSBattleManager::IsStartBattle();
        // A gap in the frame numbers means that the key wasn't watched in between. If the last
        // call was in frame 100, frame 101 keeps the flag and frame 105 clears it. The exchange
        // stands first in the condition so that the frame is stored on each call.
        if (std::exchange(lastFrame_, Time::Frame()) != Time::Frame() - 1 || !isUncovered) isKeyFresh_ = false;
        // A press made before another window took charge doesn't count afterwards; the button must
        // be pressed again.
        if (!isUncovered) holdingPointer_.reset();
        const bool isKeyHeld = InputCenter::IsActionPressed(0, InputActionId::Interact);
        // A key that is up, or went down in this very frame, counts as fresh. One that is still
        // held from a window stays stale until it is released.
        if (!isKeyHeld || InputCenter::IsActionDown(0, InputActionId::Interact)) isKeyFresh_ = true;
        return isUncovered && (holdingPointer_ || (isKeyHeld && isKeyFresh_));
    }

    void SetHolding(bool isHolding) {
        // Raises an event only when the state changes, although this is called on each update.
        if (std::exchange(isHolding_, isHolding) != isHolding) (isHolding ? Parts().onHoldBegan : Parts().onHoldEnded).Raise();
    }

    void RunAway() {
        // Without a hero the buff is left out, but the tide still ends. Needs a tide, which
        // HandleUpdate has checked.
        if (CharacterTotalController* hero = RoleAssetManager::Hero()) hero->buffManager->AddBuff(runAwayBuffID, hero);
        tide_->OnEnd();
        CloseSelf();
    }

    Ref<SurvivalTide> tide_;
    // The id of the pointer that holds the button, or empty.
    std::optional<int> holdingPointer_;
    std::int64_t lastFrame_ = 0;
    float progress_ = 0;
    bool isBossCleared_ = false, isHolding_ = false, isKeyFresh_ = false;
};
REGISTER_SCREEN(UI_Win_SurviveTideTab);

void OpenTideWindow(SurvivalTide& tide, bool isBossClear) {
    const auto argument = std::make_shared<KeshSurviveTideTabUIParam>();
    argument->tide = tide;
    // Set before opening, because OnShowing puts the stored flag on the page. This also replaces
    // the flag left by an earlier tide.
    UI_Win_SurviveTideTab::Instance()->SetBossCleared(isBossClear);
    UI_Win_SurviveTideTab::Open(argument);
}

void ShowTideBossCleared() { UI_Win_SurviveTideTab::Instance()->SetBossCleared(true); }

}  // namespace tallivar
