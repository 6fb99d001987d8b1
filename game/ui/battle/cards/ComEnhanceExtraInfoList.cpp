/*
 * Builds the popup with an enhancement's extra texts and places it next to a card.
 * PopupBeside::Show copies the template, fills the copy and only then places it, because the
 * position depends on the size that the texts give it. PopupBeside holds one copy at most: Show
 * closes the previous one first, and Close destroys it.
 */
#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"

#include "engine/assets/Template.h"
#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/Layout.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"

namespace tallivar {
namespace {

void PlaceBeside(Rect& popup, const Rect& card, const Rect& root) {
    constexpr float gap = 12;
    const Area cardBox = card.BoxIn(root), rootBox = root.Box();
    const Vec2 middle = (rootBox.min + rootBox.max) * 0.5f, cardMiddle = (cardBox.min + cardBox.max) * 0.5f;
    const bool opensRight = cardMiddle.x < middle.x;

    popup.SetAnchors(Vec2(0.5f), Vec2(0.5f));
    popup.SetPivot({opensRight ? 0 : 1, 0.5f});
    // The box that is read below must already have the size of the new texts.
    Layout::Rebuild(popup);

    // In a root from x = -400 to 400, a card from -300 to -100 has its middle left of the centre.
    // The popup opens to the right, at -100 + 12 = -88.
    const Vec2 wanted(opensRight ? cardBox.max.x + gap : cardBox.min.x - gap, cardMiddle.y);
    const Area own = popup.Box();
    // The min keeps the popup within the root's upper bounds and the max within the lower ones,
    // which win if it is larger than the root. The position counts from the anchors at the root's
    // middle, so that is subtracted.
    popup.SetAnchoredPosition(glm::max(glm::min(wanted, rootBox.max - own.max), rootBox.min - own.min) - middle);
}

}  // namespace

// Tests for IDs only. TextsOf can still return nothing if all their texts are blank.
bool HasSmallPrint(const BaseEnhanceTemplate* enhancement) {
    const EnhanceTemplateVO* row = enhancement ? enhancement->Define() : nullptr;
    return row && !row->extraDesID.empty();
}

void ComEnhanceExtraInfo::Describe(Fields<ComEnhanceExtraInfo>& f) { f("txtDes", &ComEnhanceExtraInfo::txtDes); }
REGISTER(ComEnhanceExtraInfo);

void ComEnhanceExtraInfo::RefreshText(std::string_view text) { SetRichText(txtDes, text); }

void ComEnhanceExtraInfoList::Describe(Fields<ComEnhanceExtraInfoList>& f) { f("rows", &ComEnhanceExtraInfoList::rows); }
REGISTER(ComEnhanceExtraInfoList);

std::vector<std::string> ComEnhanceExtraInfoList::TextsOf(const BaseEnhanceTemplate* enhancement) {
    std::vector<std::string> texts;
    if (const EnhanceTemplateVO* row = enhancement ? enhancement->Define() : nullptr) {
        for (const std::string& id : row->extraDesID) texts.push_back(ToLocalizeStr(id));
    }
    std::erase_if(texts, IsBlankOrMissing);
    return texts;
}

void ComEnhanceExtraInfoList::Refresh(std::vector<std::string> texts) {
    // TextsOf has already removed blank texts, but a list from another caller may contain some.
    std::erase_if(texts, IsBlankOrMissing);
    rows->Rebuild(static_cast<int>(texts.size()), [&](int i, SceneObject& row) { row.Need<ComEnhanceExtraInfo>().RefreshText(texts[i]); });
}

bool PopupBeside::Show(const AssetRef<Template>& list, std::vector<std::string> texts, const Rect& card, SceneObject* root) {
    Close();
    if (const Canvas* canvas = root ? nullptr : Canvas::Nearest(card.GetObject())) root = &canvas->GetObject();
    // The previous popup is closed by now, even if no new one can be shown.
    if (!list || !Rect::Of(root) || texts.empty()) return false;

    popup_ = list->Copy(root).Need<ComEnhanceExtraInfoList>();
    popup_->Refresh(std::move(texts));
    PlaceBeside(popup_->GetRect(), card, *Rect::Of(root));
    return true;
}

void PopupBeside::Close() {
    // The member is emptied first, so a further call finds nothing to close.
    const Ref<ComEnhanceExtraInfoList> popup = std::exchange(popup_, nullptr);
    if (!popup) return;
    popup->GetObject().SetActive(false);
    Destroy(popup->GetObject());
}

}  // namespace tallivar
