#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

struct CommodityVO;

// A product in the device's store. `ItemID` is its id in the game's tables, `ProductId` that in the store.
struct IAPProductVO {
    static IAPProductVO From(const CommodityVO& row);

    std::string ItemID, ItemName, ItemDesc;
    float ItemPrice = 0;
    std::string ProductId;
    bool IsConsumable = false;
};

// What the device's store knows about a product.
struct IAPSkuItem {
    static void Describe(Fields<IAPSkuItem>& f);
    std::string ToString() const;

    std::string productId, title, desc, price, formatPrice, priceCurrencyCode, skuType;
};

struct IAPProductInfoData {
    static void Describe(Fields<IAPProductInfoData>& f);

    std::vector<IAPSkuItem> skuItems;
    std::vector<std::string> invalidIds;
};

// What the game shows about a product, with the store's price.
struct IAPProvideData {
    std::string cfgId, title, desc, formatPrice;
};

}  // namespace tallivar
