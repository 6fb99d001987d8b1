#include "game/ui/hub/LedgerWidgets.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"

namespace tallivar {

void ComStuffAmount::Describe(Fields<ComStuffAmount>& f) {
    f("icon", &ComStuffAmount::icon);
    f("txtNum", &ComStuffAmount::txtNum);
}
REGISTER(ComStuffAmount);

void ComStuffAmount::Show(const std::optional<Stuff>& stuff) const {
    ShowIconNamed(icon, stuff ? IconOfStuff(stuff->type, stuff->id) : "");
    SetText(txtNum, stuff ? std::to_string(stuff->num) : "");
}

void ComTagButton::Describe(Fields<ComTagButton>& f) {
    f.Base<UIButton>();
    f("ctrlSeleted", &ComTagButton::ctrlSeleted);
    f("txtName", &ComTagButton::txtName);
    f("imageRedDot", &ComTagButton::imageRedDot);
}
REGISTER(ComTagButton);

void ComTagButton::Bind(std::string_view text, bool isOn, std::function<void(bool)> onToggled) {
    SetText(txtName, text);
    ctrlSeleted->SetSelectedIndex(isOn);
    onToggled_ = std::move(onToggled);
    UIRewardFocusUtility::PrepareRewardSelectable(this);
}

void ComTagButton::OnClick() {
    if (const auto onToggled = onToggled_) onToggled(ctrlSeleted->SelectedIndex() == 0);
}

void ShowIconNamed(const Ref<Picture>& picture, std::string_view name) {
    if (!picture) return;
    picture->SetSprite(SpriteManager::Instance()->GetSprite(name));
    picture->SetEnabled(static_cast<bool>(picture->GetSprite()));
}

void RefillList(UIVirtualList& list, int count) {
    list.SetDataCount(count);
    list.RefreshAll();
}

UIComponent* RevealEntry(UIVirtualList& list, int index) {
    if (index < 0 || index >= list.DataCount()) return nullptr;
    list.ScrollToIndex(index, AlignMode::Nearest);
    return list.TryGetActiveItem(index);
}

}  // namespace tallivar
