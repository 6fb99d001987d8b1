/*
 * Takes one screen through the states Hidden, Showing, Showed, Closing and back to Hidden. Show
 * stores its request until the template is there; ShowWaiting then takes it through BeginShow, the
 * motion if there is one, and EndShow. Close goes the opposite way and ends in EndClose. Hooks and
 * listeners can call back into the entry in between, so each change of state makes a Passage, and
 * the remaining steps run only while it is the newest.
 */
#include "game/Framework/screens/View.h"

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/BaseUIMotion.h"
#include "game/Framework/screens/LogicManager.h"

namespace tallivar {

// Represents a change to a new state. It keeps the entry and the screen alive, and detects when a hook has started another change.
class View::Passage {
public:
    // If OnShowing calls Close during the first opening, the count goes from 1 to 2. The Passage
    // of BeginShow has number 1, so it turns false and SHOW isn't posted.
    Passage(View& record, State state) : record_(record.shared_from_this()), screen_(record.ui_), number_(++record.passageCount_) {
        record.state_ = state;
    }

    explicit operator bool() const { return record_->passageCount_ == number_; }

private:
    std::shared_ptr<View> record_;
    std::shared_ptr<KeshScreen> screen_;
    int number_;
};

View::View(std::shared_ptr<KeshScreen> screen) : ui_(std::move(screen)) {
    ui_->AddListener(KeshLogic::UI_LOAD_COMPLETE, this, &View::ShowWaiting);
    ui_->AddListener(KeshLogic::UI_DESTROY, this, &View::Destroy);
}

void View::SetMotion(std::shared_ptr<BaseUIMotion> motion) {
    CleanMotion();
    motion_ = std::move(motion);
}

void View::SetCommandsOn(bool on) {
    // The flag changes only for a screen that takes commands, and an unchanged flag ends the call,
    // so repeated calls don't add the listener twice.
    if (!ui_ || !ui_->TakesCommands() || std::exchange(commandsOn_, on) == on) return;
    if (on)
        Visitor::EventCenter()->AddListener(ON_UI_CMD_SEND, ui_.get(), &KeshScreen::OnCmd);
    else
        Visitor::EventCenter()->RemoveListener(ON_UI_CMD_SEND, ui_.get(), &KeshScreen::OnCmd);
}

void View::Show(UIParam param, std::function<void(KeshScreen&)> afterShow) {
    if (!ui_) return;
    if (ui_->IsDistroyed()) return Destroy();
    ui_->owner_ = this;
    expectsShow_ = false;
    // Replaces a request that is still waiting, together with its afterShow and any closing noted
    // for it.
    waiting_ = WaitingShow{std::move(param), std::move(afterShow)};
    if (ui_->IsPrefabComplete() || ui_->IsCreateComplete()) ShowWaiting();
}

void View::ShowWaiting() {
    if (!waiting_) return;
    const auto keepAlive = shared_from_this();
    const std::shared_ptr<KeshScreen> screen = ui_;
    // Taken out first, so that a hook can store a new request without this one overwriting or
    // repeating it.
    const WaitingShow show = *std::exchange(waiting_, std::nullopt);
    BeginShow(show.param);
    if (show.closeWithEffect) Close(*show.closeWithEffect);
    if (show.afterShow) show.afterShow(*screen);
}

void View::BeginShow(const UIParam& param) {
    CleanMotion();
    const Passage goesOn(*this, State::Showing);
    if (!ui_->IsCreateComplete()) Visitor::Logic()->CreateAsset(*ui_, ui_->Prefab(), container_.Get());
    if (goesOn) ui_->SetActive(true);
    if (goesOn) ui_->OnShowing(param);
    if (goesOn) ui_->DispatchEvent(KeshScreen::SHOW, param);
    if (goesOn) DispatchEvent(SHOW, this);
    if (!goesOn) return;
    if (motion_) return PlayMotion(true);
    EndShow();
}

void View::EndShow() {
    const Passage goesOn(*this, State::Showed);
    ui_->OnShowed();
    if (goesOn) ui_->DispatchEvent(KeshScreen::SHOWED);
    if (goesOn) DispatchEvent(SHOWED, this);
}

void View::Close(bool useEffect) {
    // While the template is loading the state is usually still Hidden, so the wish is noted here
    // and ShowWaiting carries it out.
    if (waiting_) waiting_->closeWithEffect = useEffect;
    if (!IsOpen() || IsClosing()) return;

    CleanMotion();
    const Passage goesOn(*this, State::Closing);
    // Cleared before the hook, so that the screen's own IsOpen is already false in OnClosing.
    ui_->owner_ = {};
    ui_->OnClosing();
    if (goesOn) ui_->DispatchEvent(KeshScreen::CLOSE);
    if (goesOn) DispatchEvent(CLOSE, this);
    if (!goesOn) return;
    if (useEffect && motion_) return PlayMotion(false);
    EndClose();
}

void View::EndClose() {
    const Passage goesOn(*this, State::Hidden);
    ui_->SetActive(false);
    if (goesOn) ui_->OnClosed();
    if (goesOn) ui_->DispatchEvent(KeshScreen::CLOSED);
    if (goesOn) DispatchEvent(CLOSED, this);
    // ExpectShow keeps an uncached screen alive here; the next Show clears that flag.
    if (goesOn && !ui_->IsCache() && !expectsShow_) Destroy();
}

void View::Resume() {
    if (!IsOpen()) return;
    const auto keepAlive = shared_from_this();
    const std::shared_ptr<KeshScreen> screen = ui_;
    screen->OnResume();
    screen->DispatchEvent(KeshScreen::RESUME);
    DispatchEvent(RESUME, this);
}

void View::Destroy() {
    if (!ui_) return;
    // Cuts short the step in progress, and keeps this entry alive if a DROPPED listener releases
    // it.
    const Passage last(*this, State::Hidden);
    SetMotion(nullptr);
    SetCommandsOn(false);
    waiting_.reset();
    // Emptied before the screen is destroyed, because its UI_DESTROY leads back here and must find
    // nothing to do.
    const std::shared_ptr<KeshScreen> screen = std::exchange(ui_, nullptr);
    screen->owner_ = {};
    DispatchEvent(DROPPED, this);
    RemoveAllEvent();
    screen->Destroy();
}

void View::PlayMotion(bool forward) {
    // A motion may be shared by several screens, and still be moving another one.
    if (motion_->IsRunning()) motion_->Finish();
    motion_->SetAsset(ui_.get());
    // Added only after another screen's run has been finished above, so that its end isn't taken
    // for this one's.
    motion_->AddListener(BaseUIMotion::COMPLETE, this, &View::OnMotionComplete);
    motion_->Play(forward);
}

void View::OnMotionComplete() {
    motion_->RemoveListener(BaseUIMotion::COMPLETE, this, &View::OnMotionComplete);
    if (IsClosing()) return EndClose();
    EndShow();
}

// Listeners are removed first, so that an interrupted motion doesn't complete the opening or closing.
void View::CleanMotion() {
    if (!motion_) return;
    motion_->RemoveListener(BaseUIMotion::COMPLETE, this, &View::OnMotionComplete);
    if (motion_->IsRunning()) motion_->Finish();
}

}  // namespace tallivar
