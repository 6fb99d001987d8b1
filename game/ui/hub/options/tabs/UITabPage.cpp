#include "game/ui/hub/options/tabs/UITabPage.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void UITabPage::Describe(Fields<UITabPage>& f) { f("pageRoot", &UITabPage::pageRoot); }
REGISTER(UITabPage);

void UITabPage::SetVisible(bool visible) { (pageRoot ? *pageRoot : GetObject()).SetActive(visible); }

}  // namespace tallivar
