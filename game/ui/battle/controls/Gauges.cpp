/*
 * Passes values straight to pictures and labels. The widgets keep no value of their own and don't
 * limit what they get, so callers have to pass fills that are already between 0 and 1.
 */
#include "game/ui/battle/controls/Gauges.h"

#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// For example, 0.2 is shown as 1 and 99.5 as 100, while exactly 0 stays 0.
int ShownHealth(float health) { return static_cast<int>(std::ceil(health)); }

void ComGeneralProgressBar::Describe(Fields<ComGeneralProgressBar>& f) {
    f.Base<UIComponent>();
    f("imageValue", &ComGeneralProgressBar::imageValue);
}
REGISTER(ComGeneralProgressBar);

void ComGeneralProgressBar::SetProgressValue(float value) {
    // Only the x scale changes, so 0.25 gives a quarter of the width at full height.
    imageValue->GetSprite() ? imageValue->SetFill(value) : imageValue->GetObject().SetLocalScale({value, 1, 1});
}

void ImageValue::Describe(Fields<ImageValue>& f) { f("controlImage", &ImageValue::controlImage); }
REGISTER(ImageValue);

void ImageValue::SetFillAmount(float amount) { controlImage->SetFill(amount); }

void ComponentChargeSign::Describe(Fields<ComponentChargeSign>& f) {
    f("signLeft", &ComponentChargeSign::signLeft);
    f("signMid", &ComponentChargeSign::signMid);
    f("signRight", &ComponentChargeSign::signRight);
}
REGISTER(ComponentChargeSign);

void ComponentChargeSign::Charge(float left, float middle, float right) {
    signLeft->SetFill(left);
    signMid->SetFill(middle);
    signRight->SetFill(right);
}

void TxtShopCommodityPrice::Describe(Fields<TxtShopCommodityPrice>& f) {
    f("txtPrice", &TxtShopCommodityPrice::txtPrice);
    f("enoughColor", &TxtShopCommodityPrice::enoughColor);
    f("notEnoughColor", &TxtShopCommodityPrice::notEnoughColor);
}
REGISTER(TxtShopCommodityPrice);

// The caller decides whether the player can pay. The price isn't compared with anything here, so
// the colour has to be refreshed by another call when the player's money changes.
void TxtShopCommodityPrice::SetPrice(int price, bool purchasable) {
    SetText(txtPrice, "{0}", price);
    txtPrice->SetColour(purchasable ? enoughColor : notEnoughColor);
}

}  // namespace tallivar
