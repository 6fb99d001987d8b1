// Small widgets that show a value as a bar, a sign or a colour.
#pragma once

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"
#include "game/battle/skills/specials/HAtkManager_Chargable.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Label;
class Picture;

// Returns the number that is shown for an amount of health. It is rounded up, so that nobody who is alive has 0.
int ShownHealth(float health);

// A bar for a value from 0 to 1. A picture without a sprite is scaled instead of filled.
class ComGeneralProgressBar final : public UIComponent {
public:
    static void Describe(Fields<ComGeneralProgressBar>& f);

    Ref<Picture> imageValue;

    void SetProgressValue(float value);
};

// A pooled picture with a fill amount.
class ImageValue final : public Component, public IAssetCache {
public:
    static void Describe(Fields<ImageValue>& f);

    Ref<Picture> controlImage;

    void SetFillAmount(float amount);
};

// Shows how far a special attack is charged, by three signs that fill up one after the other.
class ComponentChargeSign final : public Component, public IAssetCache, public IChargeSign {
public:
    static void Describe(Fields<ComponentChargeSign>& f);

    Ref<Picture> signLeft, signMid, signRight;

    void Charge(float left, float middle, float right) override;
    void Clear() { Charge(0, 0, 0); }
};

// A price, coloured by whether the player can pay it.
class TxtShopCommodityPrice final : public Component {
public:
    static void Describe(Fields<TxtShopCommodityPrice>& f);

    Ref<Label> txtPrice;
    Colour enoughColor, notEnoughColor;

    void SetPrice(int price, bool purchasable);
};

}  // namespace tallivar
