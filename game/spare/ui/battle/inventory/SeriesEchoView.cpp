/*
 * Counts the hero's enhancements per series and lights the buttons according to the counts. `Init`
 * counts what is already owned and then subscribes to additions and removals, which go through the
 * same `Count`. Each change refreshes all buttons below the object, and a click reads the lit
 * state at that moment.
 */
#include "game/spare/ui/battle/inventory/SeriesEchoView.h"

#include <memory>
#include <string>

#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/common/SceneObjects.h"
#include "game/config/enums/EnhanceKinds.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/battle/inventory/EnhanceViews.h"
#include "game/ui/battle/inventory/SelectButtons.h"

namespace tallivar {

void LitSelectButton::Describe(Fields<LitSelectButton>& f) {
    f.Base<SelectButtonBase>();
    f("targetImages", &LitSelectButton::targetImages);
    f("enableSprite", &LitSelectButton::enableSprite);
    f("disableSprite", &LitSelectButton::disableSprite);
}

// Keeps the state for `IsLit` as well as changing the pictures, because the click handlers ask for
// it later.
void LitSelectButton::SetLit(bool isLit) {
    isLit_ = isLit;
    for (const Ref<Picture>& image : targetImages) ReplaceSprite(*image, isLit ? enableSprite : disableSprite);
}

void SeriesButton::Describe(Fields<SeriesButton>& f) {
    f.Base<LitSelectButton>();
    f("enhanceSeriesType", &SeriesButton::enhanceSeriesType);
}
REGISTER(SeriesButton);

void EchoButton::Describe(Fields<EchoButton>& f) {
    f.Base<LitSelectButton>();
    f("enhanceSeriesType0", &EchoButton::enhanceSeriesType0);
    f("enhanceSeriesType1", &EchoButton::enhanceSeriesType1);
}
REGISTER(EchoButton);

REGISTER(SeriesEchoView);

void SeriesEchoView::Init(EnhanceManager& enhancements, EnhanceInfoView& infoView) {
    allSeriesNum_.clear();
    // Darkens all buttons first. If the hero owns nothing, or only enhancements that `Count`
    // ignores, no later call in `Init` would do so.
    ShowCounts();
    for (const std::shared_ptr<BaseEnhanceTemplate>& enhance : enhancements.EnhanceList()) Count(*enhance, 1);
    added_ = enhancements.onEnhanceAdd.Add([this](BaseEnhanceTemplate& enhance) { Count(enhance, 1); });
    removed_ = enhancements.onEnhanceRemove.Add([this](BaseEnhanceTemplate& enhance) { Count(enhance, -1); });

    const auto nameOnClick = [&](LitSelectButton& button, std::string nameKey) {
        // The handler outlives this function, so it keeps its own copy of the key and a `Ref` to
        // the view. A dark button passes an empty key.
        button.onClick = [&button, info = Ref(infoView), nameKey] { info->ShowEnhanceInfo(nullptr, button.IsLit() ? nameKey : "", ""); };
    };
    for (SeriesButton* button : GetObject().AllInChildren<SeriesButton>())
        nameOnClick(*button, std::string(NameOfMember(button->enhanceSeriesType)));
    for (EchoButton* button : GetObject().AllInChildren<EchoButton>()) {
        // The key joins both member names in the order of the fields, so types named a and b give
        // "a-b" and not "b-a".
        nameOnClick(*button, Format("{0}-{1}", NameOfMember(button->enhanceSeriesType0), NameOfMember(button->enhanceSeriesType1)));
    }
}

void SeriesEchoView::Count(const BaseEnhanceTemplate& enhance, int change) {
    // Enhancements of the series `extra` are never counted, so they light no button.
    if (enhance.Define()->seriesType == EnhanceSeriesType::extra) return;
    // A series not seen before starts at 0. With two enhancements of a series the count is 2, and
    // after one is removed it is 1 and the button stays lit.
    allSeriesNum_[enhance.Define()->seriesType] += change;
    ShowCounts();
}

void SeriesEchoView::ShowCounts() {
    // Inactive buttons are included, so they already have the right state when they are shown.
    for (SeriesButton* button : GetObject().AllInChildren<SeriesButton>(Inactive::Too))
        button->SetLit(allSeriesNum_[button->enhanceSeriesType] > 0);
    for (EchoButton* button : GetObject().AllInChildren<EchoButton>(Inactive::Too)) {
        // Counts of 2 and 0 leave the echo dark, while 1 and 1 light it.
        button->SetLit(allSeriesNum_[button->enhanceSeriesType0] > 0 && allSeriesNum_[button->enhanceSeriesType1] > 0);
    }
}

}  // namespace tallivar
