#include "game/ui/focus/pages/UIRewardFocusUtility.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/motion/PlayAudioOnClick.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/press/UIComponentEventAdapter.h"
#include "game/ui/focus/FocusMarks.h"

namespace tallivar {
namespace {

Selectable* ControlOf(UIComponent& widget) {
    auto* provider = dynamic_cast<IUIPrimarySelectableProvider*>(&widget);
    Selectable* primary = provider ? provider->GetPrimarySelectable() : nullptr;
    return primary ? primary : widget.Get<Selectable>();
}

}  // namespace

void UIRewardFocusUtility::EnsureSelectableSetup(Selectable* element, bool enableCancel) {
    if (!element) return;
    SceneObject& object = element->GetObject();
    if (!element->target) element->target = object.InChildren<Graphic>(Inactive::Too);
    object.GetOrAdd<ActionBaseForm>();
    if (enableCancel && !object.Get<Action2Form>()) object.Add<Action2Form>().isDepth = false;
}

void AddDefaultFocusForms(Selectable& selectable) { UIRewardFocusUtility::EnsureSelectableSetup(&selectable); }

void UIRewardFocusUtility::ConfigureExplicitNavigation(Selectable* element, Selectable* up, Selectable* down, Selectable* left,
                                                       Selectable* right) {
    if (element) element->neighbours = Neighbours{up, down, left, right};
}

Selectable* UIRewardFocusUtility::PrepareRewardSelectable(UIComponent* widget) {
    if (!widget) return nullptr;
    Selectable* element = ControlOf(*widget);
    if (!element) element = &widget->GetObject().Add<Button>();
    if (!element->target) element->target = widget->GetObject().InChildren<Graphic>(Inactive::Too);
    element->SetInteractable(true);
    UIComponentEventAdapter::Ensure(widget)->RefreshButtonBinding();
    EnsureSelectableSetup(element);
    return element;
}

Selectable* UIRewardFocusUtility::PrepareClickableComponentSelectable(UIComponent* widget) {
    Selectable* element = PrepareRewardSelectable(widget);
    if (element) element->GetObject().GetOrAdd<UIComponentSelectableConfirmBridge>().Bind(widget);
    return element;
}

void UIRewardFocusUtility::InvokeComponentClick(UIComponent* widget) {
    if (auto* button = widget ? dynamic_cast<Button*>(ControlOf(*widget)) : nullptr) return button->clicked.Raise();
    InvokeComponentEventClick(widget);
}

void UIRewardFocusUtility::InvokeComponentEventClick(UIComponent* widget) {
    if (!widget) return;
    UIEventClickContext context = widget->CreateEventContext();
    widget->InvokeClick(context);
}

void UIRewardFocusUtility::PlayClickAudio(const Selectable* element) {
    PlayAudioOnClick* sound = element ? element->Get<PlayAudioOnClick>() : nullptr;
    if (sound && sound->IsActiveAndEnabled()) sound->Play();
}

void UIComponentSelectableConfirmBridge::InputAction1() {
    if (!target_) target_ = Get<UIComponent>();
    if (target_.As<UIButton>()) return UIRewardFocusUtility::InvokeComponentClick(target_.Get());
    UIRewardFocusUtility::InvokeComponentEventClick(target_.Get());
}
REGISTER(UIComponentSelectableConfirmBridge);

}  // namespace tallivar
