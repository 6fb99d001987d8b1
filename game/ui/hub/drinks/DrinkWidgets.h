#pragma once

#include <string_view>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class UIController;
struct DrinkCollectionVO;
struct DrinkVO;

// A drink or a set of drinks on the bar's shelves.
class ComDrinkSlot final : public Component {
public:
    static void Describe(Fields<ComDrinkSlot>& f);

    Ref<Picture> icon;
    Ref<Button> button;
    Ref<UIController> ctrlRarity;                                       // the quality, from 0
    Ref<UIController> ctrlLockState, ctrlSelectState, ctrlActiveState;  // page 1: tried before, selected, active for the next run

    void Refresh(const DrinkVO& drink);
    void Refresh(const DrinkCollectionVO& collection);
    int BindingID() const { return bindingID_; }

private:
    void Bind(int id, std::string_view iconName, int quality, bool isUnlocked);

    int bindingID_ = 0;
};
using ComCollectionSlot = ComDrinkSlot;

enum class DrinkActionPanelState { Empty, NeedPurchase, Purchased, NotNeedPurchase };

// Shows the selected drink or set of drinks in detail.
class ComDrinkDes final : public Component {
public:
    static void Describe(Fields<ComDrinkDes>& f);

    Ref<Picture> imageIcon, imagePrice;
    Ref<Label> txtName, txtDes, txtPrice;
    Ref<UIController> ctrlNeedPurchase;  // one page for each DrinkActionPanelState

    void RefreshByComDrink(const DrinkVO& drink) const;
    void RefreshByComCollection(const DrinkCollectionVO& collection) const;
    void RefreshEmpty() const;

private:
    void Show(std::string_view iconName, std::string_view nameId, std::string_view describeId, DrinkActionPanelState state) const;
};

}  // namespace tallivar
