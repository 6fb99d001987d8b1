/*
 * Fills the two widgets of the bar from table rows and from the player's state in DrinkManager. A
 * slot shows one drink or set and remembers its id, by which the window finds the row again. The
 * detail panel shows one entry at a time and picks a page that fits its purchase state. Neither
 * widget follows changes by itself, so both have to be refreshed after an order.
 */
#include "game/ui/hub/drinks/DrinkWidgets.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComDrinkSlot::Describe(Fields<ComDrinkSlot>& f) {
    f("icon", &ComDrinkSlot::icon);
    f("button", &ComDrinkSlot::button);
    f("ctrlRarity", &ComDrinkSlot::ctrlRarity);
    f("ctrlLockState", &ComDrinkSlot::ctrlLockState);
    f("ctrlSelectState", &ComDrinkSlot::ctrlSelectState);
    f("ctrlActiveState", &ComDrinkSlot::ctrlActiveState);
}
REGISTER(ComDrinkSlot);

void ComDrinkSlot::Refresh(const DrinkVO& drink) {
    // The active mark is set only for drinks. The overload for sets leaves ctrlActiveState on the
    // page it has.
    Bind(drink.id, drink.icon, drink.quality, DrinkManager::Instance()->IsDrinkUnlocked(drink.id));
    ctrlActiveState->SetSelectedIndex(DrinkManager::Instance()->CurrentDrinkId() == drink.id);
}

void ComDrinkSlot::Refresh(const DrinkCollectionVO& collection) {
    Bind(collection.id, collection.icon, collection.quality, DrinkManager::Instance()->IsCollectionUnlocked(collection.id));
}

void ComDrinkSlot::Bind(int id, std::string_view iconName, int quality, bool isUnlocked) {
    bindingID_ = id;
    icon->SetSprite(SpriteManager::Instance()->GetSprite(iconName));
    // Qualities in the tables count from 1 and pages from 0, so quality 3 selects page 2. A flag
    // converts to page 0 or 1.
    ctrlRarity->SetSelectedIndex(quality - 1);
    ctrlLockState->SetSelectedIndex(isUnlocked);
}

void ComDrinkDes::Describe(Fields<ComDrinkDes>& f) {
    f("imageIcon", &ComDrinkDes::imageIcon);
    f("imagePrice", &ComDrinkDes::imagePrice);
    f("txtName", &ComDrinkDes::txtName);
    f("txtDes", &ComDrinkDes::txtDes);
    f("txtPrice", &ComDrinkDes::txtPrice);
    f("ctrlNeedPurchase", &ComDrinkDes::ctrlNeedPurchase);
}
REGISTER(ComDrinkDes);

void ComDrinkDes::RefreshByComDrink(const DrinkVO& drink) const {
    const bool isPoured = DrinkManager::Instance()->CurrentDrinkId() == drink.id;
    Show(drink.icon, drink.name, drink.describe, isPoured ? DrinkActionPanelState::Purchased : DrinkActionPanelState::NeedPurchase);

    const std::vector<Stuff> price = ZipStuff(drink.priceTypes, drink.priceIDs, drink.priceNums);
    // Only the first part of a price is shown. Without a price the number is 0, and the picture
    // stays as it was.
    SetText(txtPrice, "{0}", price.empty() ? 0 : price.front().num);
    if (!price.empty()) imagePrice->SetSprite(SpriteManager::Instance()->GetSprite(price.front().type, price.front().id));
}

void ComDrinkDes::RefreshByComCollection(const DrinkCollectionVO& collection) const {
    Show(collection.icon, collection.name, collection.describe, DrinkActionPanelState::NotNeedPurchase);
}

void ComDrinkDes::RefreshEmpty() const { Show("hub_drinks", "85_2", "124_13", DrinkActionPanelState::Empty); }

void ComDrinkDes::Show(std::string_view iconName, std::string_view nameId, std::string_view describeId, DrinkActionPanelState state) const {
    imageIcon->SetSprite(SpriteManager::Instance()->GetSprite(iconName));
    SetText(txtName, ToLocalizeStr(nameId));
    SetRichText(txtDes, ToLocalizeStr(describeId));
    // The enum's order is the order of the pages: NeedPurchase is page 1. A new state has to be
    // added in both places.
    ctrlNeedPurchase->SetSelectedIndex(static_cast<int>(state));
}

}  // namespace tallivar
