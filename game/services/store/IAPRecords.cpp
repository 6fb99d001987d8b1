/*
 * Turns a row of the goods table into a store product, and names the fields of the records that
 * hold the store's answers. `IAPMessage::Receive` reads such an answer into an
 * `IAPProductInfoData`, which contains one `IAPSkuItem` for each product found.
 */
#include "game/services/store/IAPRecords.h"

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/rows/hub/GoodsTables.h"

namespace tallivar {

IAPProductVO IAPProductVO::From(const CommodityVO& row) {
    // The values are matched to the members by position. The first three are all strings, so a
    // swap would compile without a warning.
    return {row.ItemID(), row.ItemName(), row.ItemDesc(), row.ItemPrice(), row.productId, row.isConsumable};
}

std::string IAPSkuItem::ToString() const {
    return Format("[productId]:{0} [title]:{1} [desc]:{2} [price]:{3} [formatPrice]:{4} [priceCurrencyCode]:{5} [skuType:]{6}", productId,
                  title, desc, price, formatPrice, priceCurrencyCode, skuType);
}

void IAPSkuItem::Describe(Fields<IAPSkuItem>& f) {
    f("productId", &IAPSkuItem::productId);
    f("title", &IAPSkuItem::title);
    f("desc", &IAPSkuItem::desc);
    f("price", &IAPSkuItem::price);
    f("formatPrice", &IAPSkuItem::formatPrice);
    f("priceCurrencyCode", &IAPSkuItem::priceCurrencyCode);
    f("skuType", &IAPSkuItem::skuType);
}

void IAPProductInfoData::Describe(Fields<IAPProductInfoData>& f) {
    f("skuItems", &IAPProductInfoData::skuItems);
    f("invalidIds", &IAPProductInfoData::invalidIds);
}

}  // namespace tallivar
