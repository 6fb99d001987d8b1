/*
 * Keeps the opened windows in a list arranged by sort order and derives the rest from it: depths,
 * the dark backdrop and the window that gets the keys. `Open` puts a record into the list and lets
 * it appear, and `Close` asks the record to close. The list and the depths then follow in the
 * hooks `OnViewShow`, `OnViewClose` and `OnViewDropped`, which restack the windows and post
 * `CHANGED`. Resuming the window on top waits for the next frame, and is dropped if another window
 * has come to the top by then.
 */
#include "game/Framework/screens/WindowManager.h"

#include <ranges>

#include "engine/core/TypeName.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/screens/DarkModal.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/ViewManager.h"

namespace tallivar {
namespace {

// The cast is unchecked. It relies on records entering the stack only through `Open`, which takes
// a `KeshWindow`.
KeshWindow* WindowOf(const std::shared_ptr<View>& record) { return static_cast<KeshWindow*>(record->UI().get()); }

bool IsExactly(const KeshWindow* window, const std::type_info& type) { return window && typeid(*window) == type; }

// Whether a window is modal is only known after its template was loaded.
bool OnlyFloatsBy(const KeshWindow& window) {
    const auto* control = dynamic_cast<const IUIInputControl*>(&window);
    // While the template is still loading, `IsModal` isn't asked, so a window that needs neither
    // receiver nor pause counts as floating until then.
    return control && !control->NeedReceiver() && !control->NeedGamePause() && !(window.IsOpen() && window.IsModal());
}

}  // namespace

WindowManager::WindowManager(Ref<SceneObject> windowLayer, std::shared_ptr<DarkModal> darkModal)
    : BaseViewManager(windowLayer), darkModal_(std::move(darkModal)) {
    darkModal_->AddListener(DarkModal::CLICK_MODAL, this, &WindowManager::OnClickModal);
    // With the empty stack this finds no modal window and switches the backdrop off.
    Restack();
}

void WindowManager::Open(std::shared_ptr<KeshWindow> window, std::shared_ptr<BaseUIMotion> motion, UIParam param) {
    if (!window || window->IsDistroyed() || IsOpened(window.get())) return;

    const std::shared_ptr<View> record = GetOrCreateView(window);
    record->SetMotion(std::move(motion));
    record->SetCommandsOn(true);
    Push(record);
    AppearView(*record, std::move(param));
}

// Windows with a higher sort order stay above.
void WindowManager::Push(std::shared_ptr<View> record) {
    // Windows of equal order don't count as higher, so the new one goes above them. With orders 0,
    // 0, 5, a new 0 is inserted at index 2.
    const auto liesHigher = [&](const auto& other) { return WindowOf(other)->SortOrder() > WindowOf(record)->SortOrder(); };
    stack_.insert(std::ranges::find_if(stack_, liesHigher), record);
}

void WindowManager::Raise(const KeshScreen* window) {
    if (!IsOpened(window) || IsTopWindow(window)) return;
    const std::shared_ptr<View> record = FindView(window);
    std::erase(stack_, record);
    Push(record);
    Restack();
    DispatchEvent(CHANGED);
    ResumeTop();
}

void WindowManager::Close(const KeshScreen* window, bool useEffect) {
    if (!IsOpened(window)) return;
    const std::shared_ptr<View> record = FindView(window);
    if (record->IsClosing()) return;

    // Keeps the screen alive for the event below, even if closing releases the record's hold on
    // it.
    const std::shared_ptr<KeshScreen> screen = record->UI();
    record->Close(useEffect);
    const bool reopenedByAHook = screen->IsOpen();
    // A hook may have called `Open` again, which has just switched the commands on. They must stay
    // on then.
    if (!reopenedByAHook) record->SetCommandsOn(false);
    onCloseUI.Raise(*screen);
}

void WindowManager::CloseAll(bool useEffect) {
    // Closing removes records from `stack_`, so the loop runs over a copy. Windows that a hook has
    // closed meanwhile are skipped by `Close`.
    for (const std::shared_ptr<View>& record : std::vector(stack_)) Close(WindowOf(record), useEffect);
}

KeshWindow* WindowManager::TopWindow() const { return stack_.empty() ? nullptr : WindowOf(stack_.back()); }

std::string_view WindowManager::TopWindowName() const {
    const KeshWindow* top = TopWindow();
    return top ? std::string_view(NameOf(typeid(*top))) : "";
}

KeshWindow* WindowManager::WindowInCharge() const {
    for (const std::shared_ptr<View>& record : stack_ | std::views::reverse) {
        KeshWindow* const window = WindowOf(record);
        if (!OnlyFloatsBy(*window) && !window->IsDone()) return window;
    }
    return nullptr;
}

bool WindowManager::HasInputBlocker() const {
    const auto* control = dynamic_cast<const IUIInputControl*>(WindowInCharge());
    return control && (control->NeedReceiver() || control->NeedGamePause());
}

bool WindowManager::IsTopWindow(const std::type_info& type) const { return IsExactly(TopWindow(), type); }

bool WindowManager::IsOpened(const KeshScreen* window) const {
    return std::ranges::any_of(stack_, [&](const auto& record) { return record->UI().get() == window; });
}

bool WindowManager::IsOpened(const std::type_info& type) const {
    return std::ranges::any_of(stack_, [&](const auto& record) { return IsExactly(WindowOf(record), type); });
}

void WindowManager::SendCmd(UICMD cmd, std::vector<std::any> param) {
    Visitor::EventCenter()->PostEvent(ON_UI_CMD_SEND, UIEvent{cmd, std::move(param)});
}

void WindowManager::OnViewShow(View* record) {
    if (SceneObject* shown = record->UI()->Asset()) FirstLook::Begin(*shown);
    if (SceneObject* backdrop = darkModal_->Asset()) FirstLook::Begin(*backdrop);
    Restack();
    DispatchEvent(CHANGED);
}

void WindowManager::OnViewClose(View* record) {
    // A record that was already taken out ends here, so the top window isn't resumed twice for it.
    if (std::erase(stack_, record->shared_from_this()) == 0) return;
    Restack();
    DispatchEvent(CHANGED);
    ResumeTop();
}

void WindowManager::ResumeTop() {
    const std::shared_ptr<View> top = stack_.empty() ? nullptr : stack_.back();
    if (UICoroutineManager* host = UICoroutineManager::instance()) host->StartManagedCoroutine(ResumeNextFrame(top));
}

Routine WindowManager::ResumeNextFrame(std::shared_ptr<View> top) {
    co_await NextFrame();
    if (!top && Visitor::View())
        Visitor::View()->ResumeCurrentView();
    else if (!stack_.empty() && stack_.back() == top)
        top->Resume();
}

void WindowManager::OnClickModal() {
    if (modalWindow_) modalWindow_->OnClickModalHandle();
}

// Moves as few windows as possible. A closing window has already left the stack, and keeps its position until it is gone.
void WindowManager::Restack() {
    modalWindow_ = {};
    const KeshWindow* below = nullptr;
    for (const std::shared_ptr<View>& record : stack_) {
        KeshWindow* window = WindowOf(record);
        if (!window->Asset()) continue;
        // Only a window that lies too low is moved. With depths 3, 7, 5 the third one is set to 7.
        if (below && window->Depth() < below->Depth()) window->SetDepth(below->Depth());
        if (window->IsModal()) modalWindow_ = window;
        below = window;
    }

    darkModal_->SetActive(static_cast<bool>(modalWindow_));
    if (!modalWindow_) return;
    const int place = modalWindow_->Depth();
    // With the modal window at depth 4, a backdrop at 1 goes to 3, and one at 6 goes to 4.
    darkModal_->SetDepth(darkModal_->Depth() < place ? place - 1 : place);
    darkModal_->SetAlpha(modalWindow_->ModalAlpha());
}

}  // namespace tallivar
