#include "game/ui/components/overlays/UI_Top_UISelector.h"

#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/common/Phone.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/overlays/ComSelector.h"

namespace tallivar {

REGISTER_SCREEN(UI_Top_UISelector);

bool UI_Top_UISelector::ShouldShowSelector() { return !isPhone; }

void UI_Top_UISelector::EnsureOpened() {
    const TopUILayer* layer = ShouldShowSelector() && Visitor::Logic() ? TopUILayer::instance() : nullptr;
    if (layer && !layer->manager->IsOpened(Instance())) layer->manager->OpenTop(Instance());
}

void UI_Top_UISelector::OnInitialize() {
    Overlay::OnInitialize();
    selector_ = Asset()->InChildren<ComSelector>(Inactive::Too);
}

void UI_Top_UISelector::OnShowed() {
    StayOnTop();
    UpdateRunner::instance()->AddUpdateable(this);
    HideSelector();
}

void UI_Top_UISelector::OnClosed() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    HideSelector();
}

void UI_Top_UISelector::HandleUpdate(float deltaTime) {
    if (!ShouldShowSelector() || !IsOpen() || !selector_) return HideSelector();
    StayOnTop();
    const ShownFocus focus = InputPromptService::UsesGamepad() ? FindShownFocus() : ShownFocus();
    if (!focus.rect) return selector_->Hide();
    selector_->Show(focus.rect.Get(), focus.state);
}

void UI_Top_UISelector::HideSelector() {
    if (selector_) selector_->Hide();
}

// Moves only if necessary, because each move sorts the drawing order again.
void UI_Top_UISelector::StayOnTop() const {
    SceneObject& object = *Asset();
    if (object.Parent() && object.Parent()->Children().back() != &object) object.SetAsLastSibling();
}

}  // namespace tallivar
