#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComDrinkDes;
class ComDrinkSlot;
class ComTopBar;
class Group;
class Label;
class SceneObject;
class Selectable;
struct DrinkVO;

class KeshDrinkParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshDrinkParam>& f);

    Ref<ComTopBar> comTopBar;
    std::vector<Ref<ComDrinkSlot>> drinkSlots, collectionSlots;  // by row of their table; surplus slots are hidden
    Ref<ComDrinkDes> comDrinkDes;
    Ref<Button> btnDrinkInfo, btnRandomDrink, BtnOrderDrink, BtnClose;
    Ref<Label> txtRandomNum;
    Ref<SceneObject> ImageRandomPerform;  // highlights drinks during a draw

    // The result of an order, which covers the window until the player clicks or presses a button
    Ref<Button> drinkChoiceMask;
    Ref<ComDrinkSlot> resultSlot;
    Ref<Label> resultName;

    Ref<Label> txtPurchaseNotEnoughTip;
    Ref<Group> refusal;  // the panel that contains `txtPurchaseNotEnoughTip`
};

// The bar, where the player orders a drink for the next run or draws a free one.
class UI_Win_Drink final : public HubWindow<KeshDrinkParam> {
public:
    static std::shared_ptr<UI_Win_Drink> Instance();

    // Keys and gamepad. While the result of an order is shown, confirm hides it and directions are ignored
    bool TryHandleConfirm() override;
    bool TryHandleNavigation(Vec2 direction) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnResume() override;
    void OnClosing() override;

    FocusPage Page() const override;
    void OnConfirm(Selectable& focus) override;
    void OnFocused(Selectable& element) override;

    void Refresh();
    void Select(ComDrinkSlot* slot);
    const DrinkVO* SelectedDrink() const;
    ComDrinkSlot* SlotOfDrink(int drinkId) const;

    void RequestOrderDrink();
    void RequestRandomDrink();
    // Calls `request`. If this would replace a drink, the player is asked first.
    void OnceGlassIsFree(std::function<void()> request);
    void OnPoured(int drinkId, bool wasDrawn);
    Routine PlayDraw(Ref<ComDrinkSlot> result);
    void ShowResult(ComDrinkSlot& slot);
    void ShowFloatingTip(std::string_view textId) const;

    bool IsBusy() const { return awaitsAnswer_ || !draw_.Done(); }
    bool IsResultShown() const;

    Ref<ComDrinkSlot> selected_;
    bool awaitsAnswer_ = false;
    RoutineHandle draw_;
    Vec2 tipPlace_{};
};

}  // namespace tallivar
