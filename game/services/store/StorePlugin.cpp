/*
 * Connects `IAPManager` with the plugin for the device's store, exchanging JSON or plain ids as
 * text. Purchases and product requests go from `IAPForGooglePlay` to the current plugin, and are
 * dropped if there is none. The answers come back through `IAPMessage::Receive`, which translates
 * the store's product ids to the game's ids before it informs the manager. `IAPForLocal` bypasses
 * the plugin and answers from the manager's own product data.
 */
#include "game/services/store/StorePlugin.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/store/IAPManager.h"
#include "game/services/store/IAPRecords.h"

namespace tallivar {

Ref<StorePlugin>& StorePlugin::Current() {
    // A local type can't be named elsewhere, so this function is the only way to reach the
    // reference.
    struct Installed {
        Ref<StorePlugin> plugin;
    };
    return The<Installed>().plugin;
}

void IAPMessage::Receive(std::string_view message, const std::string& text) {
    IAPManager& store = *IAPManager::Instance();
    // Message names are compared exactly, so the plugin must send them with the spelling used
    // here. Unknown names are ignored.
    if (message == "RecieveProductInfos" && !text.empty()) {
        const std::optional<IAPProductInfoData> info = ServiceJson::FromJson<IAPProductInfoData>(text);
        Log::Info("[IAPMessage]Product information received: IAPProductInfoData");
        info ? store.RequestProductsFinish(info->skuItems) : store.RequestProductsFail("The store's answer is unreadable");
    } else if (message == "ProductRequestFail") {
        Log::Info("[IAPMessage]The product request has failed: {0}", text);
        store.RequestProductsFail(text);
    } else if (message == "ProductBuyComplete") {
        Log::Info("[IAPMessage]购买完成{0}", text);  // bought
        // Here the text is the bare product id of the store, not JSON.
        store.BuyComplete(store.GetCfgId(text));
    } else if (message == "ProductBuyCancled") {
        Log::Info("[IAPMessage]购买取消{0}", text);  // cancelled
        store.BuyCancel(store.GetCfgId(text));
    } else if (message == "RestoreComplete") {
        Log::Info("[IAPMessage]恢复购买完成:{0}", text);  // earlier purchases were restored
        store.On_ProductResumeComplete.Raise(store.GetCfgId(text));
    } else if (message == "ProductBuyFailed") {
        // Unlike the other purchase messages, a failure arrives as a record with `productId` and
        // `error`. An unreadable text becomes an empty Json, so the manager still hears of the
        // failure, with a substitute error.
        const Json failure = ServiceJson::TryParse(text).value_or(Json());
        const std::string productId = ServiceJson::TextOf(failure["productId"]);
        const std::string error = failure.IsRecord() ? ServiceJson::TextOf(failure["error"]) : "The store's answer is unreadable";
        Log::Info("[IAPMessage]购买失败:{0} 错误信息{1}", productId, error);  // the purchase failed
        store.BuyFail(store.GetCfgId(productId), error);
    }
}

void IAPForGooglePlay::OnInitImplement() {
    Log::Info("[IAPBridge]InitIAp:{0}==***", IAPManager::GOName);
    if (StorePlugin::Current()) StorePlugin::Current()->Init(IAPManager::GOName, IAPManager::Instance()->GooglePublicKey());
}

void IAPForGooglePlay::OnPurchaseImplement(const IAPProductVO& item) {
    Log::Info("[IAPBridge]SendBuyProduct:{0} isConsumable:{1}", item.ProductId, item.IsConsumable);
    Json order;
    order.Set("productId", item.ProductId);
    order.Set("isConsumable", item.IsConsumable);
    if (StorePlugin::Current()) StorePlugin::Current()->BuyProduct(order.Dump());
}

void IAPForGooglePlay::OnPurchaseRestoreImplement() { Log::Info("[IAPBridge]Restore!"); }

void IAPForGooglePlay::OnRequestProductsImplement(const std::vector<std::string>& cfgIds) {
    Json request;
    // `Set` returns the list inside `request`, so what is added below ends up in the request
    // itself.
    Json& productIds = request.Set("productIds", Json::List());
    for (const std::string& cfgId : cfgIds) {
        const IAPProductVO* item = IAPManager::Instance()->GetProductData(cfgId);
        // An id without a product still takes a place, as an empty Json, so the list has as many
        // entries as `cfgIds`.
        productIds.Add(item ? Json(item->ProductId) : Json());
    }
    Log::Info("[IAPBridge]RequstProducts:{0}", request.Dump());
    if (StorePlugin::Current()) StorePlugin::Current()->RequstProduct(request.Dump());
}

void IAPForLocal::OnRequestProductsImplement(const std::vector<std::string>& cfgIds) {
    std::vector<IAPSkuItem> products;
    for (const std::string& cfgId : cfgIds) {
        const IAPProductVO* item = IAPManager::Instance()->GetProductData(cfgId);
        if (!item) continue;
        const std::string price = Format("￥{0}", item->ItemPrice);
        // Fills the first five fields by position: the price text serves as both `price` and
        // `formatPrice`, while `priceCurrencyCode` and `skuType` stay empty.
        products.push_back({item->ProductId, item->ItemName, item->ItemDesc, price, price});
    }
    // The answer is given before this method returns, so whoever waits for it must be listening
    // before the request.
    IAPManager::Instance()->RequestProductsFinish(products);
}

}  // namespace tallivar
