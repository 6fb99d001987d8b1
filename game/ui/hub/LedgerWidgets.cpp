/*
 * Fills small widgets that several windows share, and scrolls lists to a wanted entry.
 * ComStuffAmount and ComTagButton only display what they are given: a tag button reports the
 * wanted state on a click, and changes its look at the next Bind. RevealEntry measures an item
 * against the viewport, and scrolls only if the entry has no item or part of it is hidden.
 */
#include "game/ui/hub/LedgerWidgets.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/Skin.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"

namespace tallivar {
namespace {

// Subtracts the part of the item inside the view from its full size. An item 100 high with 30
// below the edge has 30 hidden, so it isn't in view. Less than half a unit still counts as in
// view.
bool IsInView(const Rect& item, const Rect& view) {
    constexpr float tolerance = 0.5f;
    const Area box = item.BoxIn(view);
    const Vec2 hidden = box.Size() - box.Within(view.Box()).Size();
    return std::max(hidden.x, hidden.y) < tolerance;
}

}  // namespace

void ComStuffAmount::Describe(Fields<ComStuffAmount>& f) {
    f("icon", &ComStuffAmount::icon);
    f("txtNum", &ComStuffAmount::txtNum);
}
REGISTER(ComStuffAmount);

void ComStuffAmount::Show(const std::optional<Stuff>& stuff) const {
    ShowIconNamed(icon, stuff ? IconOfStuff(stuff->type, stuff->id) : "");
    SetText(txtNum, stuff ? std::to_string(stuff->num) : "");
}

void ComStuffAmount::ShowPrice(const Stuff& price, Button& button, std::string_view look) const {
    // An unaffordable price overrides the caller's look, for both the number and the button.
    if (!Price(price).IsCovered()) look = "dear";
    Show(price);
    txtNum->SetColour(Skin::Get().LookNamed(look).at(ControlState::Normal).text->value);
    button.SetLook(look);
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
    // The call goes through a copy, because the listener may call Bind, which replaces onToggled_
    // while it is still running. Page 0 means off, so a click there requests true.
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
    const UIComponent* item = list.TryGetActiveItem(index);
    if (!item || !IsInView(item->GetRect(), *list.viewport)) list.ScrollToIndex(index, AlignMode::Nearest);
    // Asks again, since scrolling may have given the entry an item.
    return list.TryGetActiveItem(index);
}

}  // namespace tallivar
