#pragma once

#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class Graphic;
class Selectable;

// A widget that says which control receives the focus for it.
class IUIPrimarySelectableProvider {
public:
    virtual Selectable* GetPrimarySelectable() = 0;

protected:
    ~IUIPrimarySelectableProvider() = default;
};

// A widget that can receive the focus. It adds a Button, whose clicks are those of the widget.
class UIButton : public UIComponent, public IUIPrimarySelectableProvider {
public:
    void Init() override { EnsurePrimarySelectable(nullptr); }
    Selectable* GetPrimarySelectable() override;
    void InvokeClick(UIEventClickContext& context) override;

protected:
    Button& EnsurePrimarySelectable(Graphic* preferredGraphic);
    // Called at a click of the widget, after the click's listeners.
    virtual void OnClick() {}
};

// Returns the widget's Button and adds it if it is missing. The button is made interactable, its clicks are connected to the widget, and if
// it has no target graphic, it gets the preferred one or the first at or below the widget.
Button& EnsurePrimaryButton(UIComponent& widget, Graphic* preferredGraphic = nullptr);

}  // namespace tallivar
