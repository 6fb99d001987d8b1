#include "game/ui/hub/options/pages/OptionPage.h"

#include "engine/ui/controls/Selectable.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/focus/pages/UIFocusPageScope.h"
#include "game/ui/hub/options/KeshOptionParam.h"
#include "game/ui/hub/options/tabs/UITabPage.h"

namespace tallivar {

OptionPage::OptionPage(KeshOptionParam& parts, UITabPage& tabPage)
    : parts_(parts), tabPage_(tabPage), scope_(tabPage.GetObject().GetOrAdd<UIFocusPageScope>()) {}

bool OptionPage::IsVisible() const { return tabPage_->GetObject().IsActive(); }

void OptionPage::SetFocusScope(std::initializer_list<Ref<Selectable>> controls, UISelectableProvider* provider) {
    std::vector<Selectable*> usable;
    for (const Ref<Selectable>& control : controls) AppendSelectable(usable, control.Get());
    scope_->SetConfiguration(nullptr, usable, {provider});
}

}  // namespace tallivar
