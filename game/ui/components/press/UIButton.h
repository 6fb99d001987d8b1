#pragma once

#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class Graphic;
class Selectable;

// A widget that knows which of its controls takes the focus.
class IUIPrimarySelectableProvider {
public:
    virtual Selectable* GetPrimarySelectable() = 0;

protected:
    ~IUIPrimarySelectableProvider() = default;
};

// A widget that the focus can reach: it brings a Button along, whose confirm is its click.
class UIButton : public UIComponent, public IUIPrimarySelectableProvider {
public:
    void Init() override { EnsurePrimarySelectable(nullptr); }
    Selectable* GetPrimarySelectable() override;
    void InvokeClick(UIEventClickContext& context) override;

protected:
    Button& EnsurePrimarySelectable(Graphic* preferredGraphic);
    // After the listeners of the click.
    virtual void OnClick() {}
};

// The widget's Button, which is added without a look if it has none. Afterwards that is interactable, its clicks are the widget's, and
// it has a target: its own, else the preferred graphic, else the first at or below the widget.
Button& EnsurePrimaryButton(UIComponent& widget, Graphic* preferredGraphic = nullptr);

}  // namespace tallivar
