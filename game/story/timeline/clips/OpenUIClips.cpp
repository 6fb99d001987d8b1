// Clips that open a window or an overlay. With "needPause" the timeline is paused until the screen has closed.
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/BaseTimelineBehaviour.h"
#include "engine/timeline/Director.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/BaseUIMotion.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/timeline/GameTimelines.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/story/ScreenClass.h"
#include "game/ui/battle/flow/UI_Win_MarkStatistics.h"
#include "game/ui/battle/flow/UI_Win_ReviveChoice.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/overlays/UI_Top_SkipTimeline.h"

namespace tallivar {

// Shows a screen and ties the timeline's pause to it. `OnStart` listens for the director's pause
// and calls `Open`, where a subclass picks its screen and passes it to `ShowWindow` or
// `ShowOverlay`. These remember the screen and listen for its closing, and `OnScreenClosed` then
// resumes the director.
class OpenUIBehaviour : public BaseTimelineBehaviour {
public:
    static void Describe(Fields<OpenUIBehaviour>& f);

    bool autoClose = true;  // at the clip's end, and on a skip

    void OnStart(const Playhead&) override {
        director->paused.Add(this, &OpenUIBehaviour::OnPaused);
        Open();
    }
    void OnEnd(const Playhead&) override { OnSkip(); }
    void OnSkip() override {
        // Done even without `autoClose`, so the director no longer calls this clip. The listener
        // on the screen stays, so a screen that is left open can still resume the director when it
        // closes later.
        director->paused.RemoveAllOf(this);
        if (!autoClose || !screen_) return;
        // Windows and overlays are kept by different managers, and the screen's type decides which
        // one has to close it.
        const bool isWindow = std::dynamic_pointer_cast<KeshWindow>(screen_) != nullptr;
        isWindow ? Visitor::Window()->Close(screen_.get()) : TopUILayer::instance()->manager->Close(screen_.get());
    }
    // Closes the overlay if the timeline is stopped early, because nothing else would close it.
    void OnDestroyed() override {
        // May be null, and then there is no layer left from which to close an overlay.
        TopUILayer* layer = TopUILayer::CurrentInstance();
        if (!layer || !autoClose || !IsStart() || IsEnd() || std::dynamic_pointer_cast<KeshWindow>(screen_)) return;
        // Must come before the closing. Otherwise `OnScreenClosed` could run for a clip that is
        // being destroyed, resuming the director and calling `OnReleased`.
        StopWaiting();
        layer->manager->Close(screen_.get());
    }

protected:
    virtual void Open() = 0;
    // Called after the director has been resumed, and only if the screen closed while this clip
    // was still listening to it.
    virtual void OnReleased() {}

    void ShowWindow(const std::shared_ptr<KeshWindow>& window, bool withMotion, UIParam param = nullptr) {
        // The listener is added before the window opens, so a window that closes again while
        // opening isn't missed. A null window opens nothing.
        if (Await(window)) Visitor::Window()->Open(window, MotionIf(withMotion), std::move(param));
    }

    void ShowOverlay(const std::shared_ptr<KeshView>& overlay, bool withMotion, UIParam param = nullptr) {
        if (Await(overlay)) TopUILayer::instance()->manager->OpenTop(overlay, MotionIf(withMotion), std::move(param));
    }

    // Stops reacting to the screen's closing but keeps `screen_`, so `autoClose` can still close
    // it.
    void StopWaiting() {
        if (screen_) screen_->RemoveListenersOf(this);
    }

    // Logs an error if there is no screen of this type with that name.
    template <class Kind>
    static std::shared_ptr<Kind> Named(const std::string& className) {
        // Also null if the name belongs to a screen of the other kind, such as an overlay named
        // where a window is wanted.
        const auto screen = std::dynamic_pointer_cast<Kind>(NamedScreens::Find(className));
        if (!screen) Log::Error("A timeline can't open \"{0}\"", className);
        return screen;
    }

private:
    static std::shared_ptr<BaseUIMotion> MotionIf(bool wanted) { return wanted ? std::make_shared<AnimationMotion>() : nullptr; }

    // Remembers the screen and listens for its closing. False means that there is nothing to open.
    bool Await(std::shared_ptr<KeshScreen> screen) {
        screen_ = std::move(screen);
        if (screen_) screen_->AddListener(KeshScreen::CLOSED, this, &OpenUIBehaviour::OnScreenClosed);
        return screen_ != nullptr;
    }

    void OnScreenClosed() {
        // Removed first, because the screen object may be opened again by others, and its next
        // closing has nothing to do with this clip.
        StopWaiting();
        // Covers both orders of events. `Resume` ends a pause that is already under way, while the
        // flag lets `OnPaused` end one that is yet to come. If the player closes the screen at
        // second 2 and the pause point is at second 5, the timeline runs on at 5.
        isResume_ = true;
        if (director) director->Resume();
        OnReleased();
    }

    // If the screen was closed before the pause point, the pause ends at once.
    void OnPaused(Director& paused) {
        // Reading the flag also clears it, so one early closing cancels one pause and not the
        // pauses after it.
        if (std::exchange(isResume_, false)) paused.Resume();
    }

    std::shared_ptr<KeshScreen> screen_;
    bool isResume_ = false;
};

void OpenUIBehaviour::Describe(Fields<OpenUIBehaviour>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("autoClose", &OpenUIBehaviour::autoClose);
}

// Opens a window chosen by name. A name that doesn't lead to a window is logged by `Named`, and
// nothing opens.
class OpenWindowBehaviour final : public OpenUIBehaviour {
public:
    static void Describe(Fields<OpenWindowBehaviour>& f);

    std::string windowTypeName;
    bool animationMotion = false;

private:
    void Open() override { ShowWindow(Named<KeshWindow>(windowTypeName), animationMotion); }
};

void OpenWindowBehaviour::Describe(Fields<OpenWindowBehaviour>& f) {
    f.Base<OpenUIBehaviour>();
    f("windowTypeName", &OpenWindowBehaviour::windowTypeName).Mark(ScreenClass);
    f("animationMotion", &OpenWindowBehaviour::animationMotion);
}
REGISTER(OpenWindowBehaviour);

// A field of an overlay's parameter. The text is converted to the field's type.
struct ParamStruct {
    static void Describe(Fields<ParamStruct>& f);

    std::string fieldName, fieldValue;
};

void ParamStruct::Describe(Fields<ParamStruct>& f) {
    f("fieldName", &ParamStruct::fieldName);
    f("fieldValue", &ParamStruct::fieldValue);
}

// Opens an overlay. If it is opened with a parameter, closing it doesn't end the pause.
class OpenTopBehaviour final : public OpenUIBehaviour {
public:
    static void Describe(Fields<OpenTopBehaviour>& f);

    std::string viewTypeName;
    bool animationMotion = false, needParam = false;
    std::string paramTypeName;
    std::vector<ParamStruct> paramList;

private:
    void Open() override {
        std::vector<ParamField> fields;
        for (const ParamStruct& field : paramList) fields.push_back({field.fieldName, field.fieldValue});
        // The parameter's type name and its fields have no effect unless `needParam` is set.
        ShowOverlay(Named<KeshView>(viewTypeName), animationMotion, needParam ? MakeUIParam(paramTypeName, fields) : nullptr);
        // Has to follow `ShowOverlay`, which adds the listener that is removed here. The overlay
        // is still closed at the clip's end if `autoClose` is set.
        if (needParam) StopWaiting();
    }
};

void OpenTopBehaviour::Describe(Fields<OpenTopBehaviour>& f) {
    f.Base<OpenUIBehaviour>();
    f("viewTypeName", &OpenTopBehaviour::viewTypeName).Mark(ScreenClass);
    f("animationMotion", &OpenTopBehaviour::animationMotion);
    f("needParam", &OpenTopBehaviour::needParam);
    f("paramTypeName", &OpenTopBehaviour::paramTypeName);
    f("paramList", &OpenTopBehaviour::paramList);
}
REGISTER(OpenTopBehaviour);

// Only shows the result, without paying out rewards.
class OpenMarkStatisticsBehaviour final : public OpenUIBehaviour {
public:
    static void Describe(Fields<OpenMarkStatisticsBehaviour>& f);

    bool isWin = false;

private:
    void Open() override {
        const auto result = std::make_shared<MarkStatisticsUIParam>();
        result->isSuccess = isWin;
        // Without a running session the window still opens, with the statistics at their initial
        // value.
        if (const BattleSession* run = VSBattleManager::CurrentSession()) result->markStatistics = run->Data->markStatistics;
        ShowWindow(UI_Win_MarkStatistics::Instance(), true, result);
    }
};

void OpenMarkStatisticsBehaviour::Describe(Fields<OpenMarkStatisticsBehaviour>& f) {
    f.Base<OpenUIBehaviour>();
    f("isWin", &OpenMarkStatisticsBehaviour::isWin);
}
REGISTER(OpenMarkStatisticsBehaviour);

// Offers a revive to the dead hero. If none is left, or the player declines, the run is lost.
class OpenReviveChoiceBehaviour final : public OpenUIBehaviour {
public:
    // The window has to stay until the player answers. If the clip closed it, `OnReleased` would
    // take that for a refusal and end the run.
    OpenReviveChoiceBehaviour() { autoClose = false; }

private:
    // Compared with `>=`, so wave 17 can still offer a revive and wave 18 can't.
    static constexpr int firstWaveWithoutRevive = 18;

    void Open() override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run) return;
        // The run's count must be greater than the manager's: 1 against 0 leaves a revive, 1
        // against 1 leaves none.
        const bool hasRevive = run->Data->LessReviveTimes() > VSBattleManager::instance()->LessReviveTimes;
        if (!hasRevive || run->Wave->CurrentWave >= firstWaveWithoutRevive) {
            // No window opens on this path, so no closing will come to end the pause.
            pauseOver = true;
            return VSBattleManager::instance()->EndBattle(false);
        }
        const auto choice = std::make_shared<ReviveChoiceUIParam>();
        // Only notes the choice; the revive itself waits in `OnReleased` until the window has
        // closed. The `Ref` covers the case that the clip is gone before the player answers.
        choice->onReviveAction = [self = Ref(this)] {
            if (self) self->isRevive_ = true;
        };
        ShowWindow(UI_Win_ReviveChoice::Instance(), true, choice);
    }

    void OnReleased() override {
        // A window that closes while the loading view is shown isn't taken as an answer, so
        // neither a revive nor a defeat follows.
        if (IsLoadingViewShown()) return;
        // `isRevive_` is false until the revive is chosen, so closing the window in any other way
        // counts as declining.
        isRevive_ ? PlayGameTimeline(GameTimelineType::GameReset) : VSBattleManager::instance()->EndBattle(false);
    }

    bool isRevive_ = false;
};
REGISTER(OpenReviveChoiceBehaviour);

// Shows a button that skips to another director of the TimelineManager above this one.
class OpenSkipTimelineBehaviour final : public OpenUIBehaviour {
public:
    static void Describe(Fields<OpenSkipTimelineBehaviour>& f);

    int skipIndex = 0;

private:
    void Open() override {
        const auto skip = std::make_shared<KeshSkipTimelineUIParam>();
        // Searched upwards from the director's own object, as `skipIndex` refers to the manager
        // that holds it.
        skip->timelineManager = director->GetObject().InParents<TimelineManager>();
        skip->skipIndex = skipIndex;
        // Unlike `OpenTopBehaviour` with a parameter, this keeps the closing listener, so the
        // director is resumed when the overlay closes. `autoClose` keeps its default, which
        // removes the button at the clip's end.
        ShowOverlay(UI_Top_SkipTimeline::Instance(), false, skip);
    }
};

void OpenSkipTimelineBehaviour::Describe(Fields<OpenSkipTimelineBehaviour>& f) {
    f.Base<OpenUIBehaviour>();
    f("skipIndex", &OpenSkipTimelineBehaviour::skipIndex);
}
REGISTER(OpenSkipTimelineBehaviour);

}  // namespace tallivar
