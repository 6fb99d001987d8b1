#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/settings/HubSettings.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class Label;
class LocalizationLabel;
class Picture;
class SceneObject;
class UIController;
class UIListComponent;

// An offer of gems for money. A payment is only checked and recorded by the play-time rules. No money is charged, and no gems are given.
class RechargeItemForm final : public Component {
public:
    static void Describe(Fields<RechargeItemForm>& f);

    Ref<Picture> image_Icon;
    Ref<Label> local_Num, local_ExtraNum, txt_Price;

    void SetIAPInfo(const IAPData& data) const;
};

// The row for one day's gift. The check-in page has no rows yet.
class ClockInItemForm final : public Component {
public:
    static void Describe(Fields<ClockInItemForm>& f);

    Ref<Label> local_Day, local_Num;
    Ref<LocalizationLabel> local_Status;
    Ref<SceneObject> image_Wait, image_Wire, image_Complete, image_Over;
    std::vector<std::string> clockInStatusKey;  // text ids for a future day, for today, and for a gift that was taken

    // Shows the gift of one day. The status is 0 for a day in the future, 1 for today, and 2 if the gift was already taken. A past day
    // without a taken gift has no status.
    void SetClockInInfo(const ClockInData& data, int status) const;
};

struct IAPMallUIParam : IUIParam {
    bool needOpenPurchaseExtraReviveCardPage = false, needClockIn = false;
};

class KeshIAPMallParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshIAPMallParam>& f);

    Ref<UIController> ctrlTab;  // pages: recharge, check-in
    Ref<UIListComponent> listRecharge;
    Ref<Button> button_Recharge, button_ClockIn, button_Close;

    // The banner with the number of gems in the last purchase. It is shown again after a restart
    Ref<Button> button_AddShow;
    Ref<Label> lcoal_AddShow;

    // The extra revive card, and the page for buying it
    Ref<Button> button_ExtraReviveCard, button_BuyExtraReviveCard, button_BuyExtraReviveCardPageBlackBackground;
    Ref<Label> txt_PayPrice;
    int reviveCardPrice = 0;  // in yuan
    Ref<SceneObject> nothingHere;
};

// The shop for gems. Nothing in the game opens it.
class UI_Win_IAPMall final : public HubWindow<KeshIAPMallParam> {
public:
    static std::shared_ptr<UI_Win_IAPMall> Instance();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    FocusPage Page() const override;

    void PayIAPCoin(const IAPData& data) const;
    void ShowBanner(std::optional<int> added) const;
    void ShowReviveCardPage(bool shown) const;
    void BuyReviveCard() const;
};

}  // namespace tallivar
