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

// One of the three pages of the options, and the controls among which the focus may move there.
class OptionPage : public Object {
public:
    // The player the options are for.
    static constexpr int PlayerIndex = 0;

    UITabPage& TabPage() const { return *tabPage_; }
    bool IsVisible() const;
    UIFocusPageScope& Scope() const { return *scope_; }

    // Only usable controls join a scope, so this is called whenever the page has come into view.
    virtual void RefreshFocusScope() = 0;

protected:
    OptionPage(KeshOptionParam& parts, UITabPage& tabPage);

    KeshOptionParam& Parts() const { return *parts_; }
    // The focus enters at the provider's first element, else at the first control. Those that are none are passed over.
    void SetFocusScope(std::initializer_list<Ref<Selectable>> controls, UISelectableProvider* provider = nullptr);

private:
    Ref<KeshOptionParam> parts_;
    Ref<UITabPage> tabPage_;
    Ref<UIFocusPageScope> scope_;
};

}  // namespace tallivar
