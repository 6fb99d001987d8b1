#pragma once

#include <functional>
#include <memory>

#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/battle/flow/RunWindow.h"

namespace tallivar {

class Button;
class Label;
class Picture;
struct CommodityVO;

struct QuickPurchaseFodderUIParam : IUIParam {
    const CommodityVO* commodity = nullptr;
    std::function<void()> onConfirm, onCancel;
};

class KeshQuickPurchaseFodderParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshQuickPurchaseFodderParam>& f);

    Ref<Picture> iconCommodity, iconCostFirstStuff;
    Ref<Label> txtCommodityDesc, txtCostFirstStuffNum;
    Ref<Button> btnConfirm, btnCancle;
};

// Asks whether to buy one item. The window only checks the price, and the caller makes the purchase.
class UI_Win_QuickPurchaseFodder final
    : public RunWindow<UI_Win_QuickPurchaseFodder, KeshQuickPurchaseFodderParam, WindowHolds::ControlsAndTime> {
public:
    // Asks the player whether to buy the item with this id. Logs an error if the item isn't in the table.
    static void ShowPurchaseCommodity(int commodityID, std::function<void()> onConfirm, std::function<void()> onCancel = {});

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override { offer_ = nullptr; }

    void Confirm();
    void Cancel();

    std::shared_ptr<QuickPurchaseFodderUIParam> offer_;
};

}  // namespace tallivar
