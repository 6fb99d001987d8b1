/*
 * Passes requests for products and purchases to a store backend, and turns its reports into
 * callbacks and events. The list in items_ translates between the game's ids and the store's. Init
 * must come first, since requests stop at CheckEnabled while there is no backend. A backend may
 * answer within the call that asks it, so what the answer needs is stored before that call.
 */
#include "game/services/store/IAPManager.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "game/services/store/IAPRecords.h"
#include "game/services/store/StorePlugin.h"

namespace tallivar {

void IAPManager::Init(std::string googlePublicKey, std::vector<IAPProductVO> items, std::unique_ptr<BaseIAP> backend) {
    if (backend_) return;
    googlePublicKey_ = std::move(googlePublicKey);
    items_ = std::move(items);
    backend_ = backend ? std::move(backend) : std::make_unique<IAPForGooglePlay>();
    // Comes last so that a backend can already use the key and the products while it starts.
    backend_->OnInitImplement();
}

bool IAPManager::CheckEnabled() const {
    if (!backend_) Log::Info("[IAPManager]支付功能未启用");  // payments aren't enabled
    return backend_ != nullptr;
}

void IAPManager::UpdateIAPConfigs(std::vector<IAPProductVO> items) {
    // Pointers that GetProductData returned earlier are invalid after this.
    if (CheckEnabled()) items_ = std::move(items);
}

const IAPProductVO* IAPManager::Find(std::string IAPProductVO::*id, const std::string& value) const {
    const auto found = std::ranges::find(items_, value, id);
    return CheckEnabled() && !value.empty() && found != items_.end() ? &*found : nullptr;
}

std::string IAPManager::GetCfgId(const std::string& productId) const {
    const IAPProductVO* item = GetProductDataByProductId(productId);
    return item ? item->ItemID : "";
}

void IAPManager::RequestProductInfo(std::vector<std::string> cfgIds, ProductsSuccessHandle success, ProductsFailHandle fail) {
    if (!CheckEnabled()) return;
    // Replaces the previous request, so a late answer to that one goes to the new functions and is
    // matched with the new ids.
    requested_ = cfgIds;
    onProducts_ = std::move(success);
    onProductsFail_ = std::move(fail);
    backend_->OnRequestProductsImplement(cfgIds);
}

void IAPManager::Purchase(const std::string& cfgId) {
    if (!CheckEnabled()) return;
    // Raised before the product is looked up, so an unknown product also gets a "Ready" to go with
    // the "Finish" from BuyFail, and a handler may still replace the products.
    On_ProductBuyReady.Raise(cfgId);
    const IAPProductVO* item = GetProductData(cfgId);
    item ? backend_->OnPurchaseImplement(*item) : BuyFail(cfgId, "Unknown product");
}

void IAPManager::PurchaseRestore() {
    if (CheckEnabled()) backend_->OnPurchaseRestoreImplement();
}

void IAPManager::RequestProductsFinish(const std::vector<IAPSkuItem>& products) {
    Log::Info("[IAPManager]获取到产品列表: {0}", products.size());  // the products have come
    std::vector<IAPProvideData> all, answer;
    for (const IAPSkuItem& product : products) {
        if (const IAPProductVO* item = GetProductDataByProductId(product.productId))
            all.push_back({item->ItemID, product.title, product.desc, product.formatPrice});
    }
    // The answer keeps the order of the request and leaves out ids that are unknown or that the
    // store didn't return. If the store lists a product twice, the last one counts.
    for (const std::string& cfgId : requested_) {
        const IAPProductVO* item = GetProductData(cfgId);
        const auto last = std::find_if(products.rbegin(), products.rend(),
                                       [&](const IAPSkuItem& product) { return item && product.productId == item->ProductId; });
        if (last != products.rend()) answer.push_back({cfgId, last->title, last->desc, last->formatPrice});
    }
    // The copy keeps the function alive if it calls RequestProductInfo, which replaces
    // onProducts_.
    if (const ProductsSuccessHandle success = onProducts_) success(answer);
    On_ProductInfosHandle.Raise(all);
}

void IAPManager::RequestProductsFail(const std::string& error) const {
    if (const ProductsFailHandle fail = onProductsFail_) fail(error);
}

// The id is taken by value here and in the two functions below, so it stays valid if a handler
// replaces the products it came from.
void IAPManager::BuyComplete(std::string cfgId) const {
    Log::Info("[IAPManager]BuyComplete:{0}", cfgId);
    On_ProductBuyFinish.Raise(cfgId);
    On_ProductBuyComplete.Raise(cfgId);
}

void IAPManager::BuyFail(std::string cfgId, const std::string& error) const {
    Log::Info("[IAPManager]BuyFail:{0} error:{1}", cfgId, error);
    On_ProductBuyFail.Raise(cfgId, error);
    On_ProductBuyFinish.Raise(cfgId);
}

void IAPManager::BuyCancel(std::string cfgId) const {
    Log::Info("[IAPManager]BuyCancle:{0}", cfgId);
    On_ProductBuyCancel.Raise(cfgId);
    On_ProductBuyFinish.Raise(cfgId);
}

}  // namespace tallivar
