#pragma once

#include <memory>

#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class ComTopBar;
class Button;
class ComStuffAmount;
class SceneObject;

// The content of the purchase window for a pass. Each pass has its own template.
class ComBattlePurchaseInstance final : public UIComponent {
public:
    static void Describe(Fields<ComBattlePurchaseInstance>& f);

    Ref<Button> btnPurchase;
    Ref<ComStuffAmount> price;
};

struct KeshBattlePassPurchaseUIParam : IUIParam {
    static void Describe(Fields<KeshBattlePassPurchaseUIParam>& f);

    int battlePassID = 0;
};

class KeshBattlePassPurchaseParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshBattlePassPurchaseParam>& f);

    Ref<ComTopBar> comTopBar;
    Ref<Button> btnClose;
    Ref<SceneObject> parentComponent;
};

// Sells the prime rewards of a pass. The window closes after the purchase, and stays open if the player can't pay.
class UI_Win_BattlePassPurchase final : public HubWindow<KeshBattlePassPurchaseParam> {
public:
    static std::shared_ptr<UI_Win_BattlePassPurchase> Instance();
    static void Show(int battlePassID);

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosed() override;
    FocusPage Page() const override;

    Ref<ComBattlePurchaseInstance> offer_;
};

}  // namespace tallivar
