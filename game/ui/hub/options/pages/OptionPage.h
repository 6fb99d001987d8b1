#pragma once

#include <initializer_list>

#include "engine/core/Ref.h"

namespace tallivar {

class Component;
class KeshOptionParam;
class SceneObject;
class Selectable;
class UIFocusPageScope;
class UISelectableProvider;
class UITabPage;

// Base of the three pages of the options window, with the controls that the focus can reach on a page.
class OptionPage : public Object {
public:
    // The player whose options are changed.
    static constexpr int PlayerIndex = 0;

    UITabPage& TabPage() const { return *tabPage_; }
    bool IsVisible() const;
    UIFocusPageScope& Scope() const { return *scope_; }

    // Must be called whenever the page becomes visible, because only usable controls are included.
    virtual void RefreshFocusScope() = 0;

protected:
    OptionPage(KeshOptionParam& parts, UITabPage& tabPage);

    KeshOptionParam& Parts() const { return *parts_; }
    // Sets the controls that the focus can reach on this page. The focus starts in the provider's list if there is one, or else at the
    // first control. Null references are ignored.
    void SetFocusScope(std::initializer_list<Ref<Selectable>> controls, UISelectableProvider* provider = nullptr);

private:
    Ref<KeshOptionParam> parts_;
    Ref<UITabPage> tabPage_;
    Ref<UIFocusPageScope> scope_;
};

}  // namespace tallivar
