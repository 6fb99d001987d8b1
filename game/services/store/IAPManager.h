#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "game/Framework/boot/Singleton.h"
#include "game/services/store/IAPRecords.h"

namespace tallivar {

// A backend for purchases. It reports its results to `IAPManager`, at once or later.
class BaseIAP {
public:
    virtual ~BaseIAP() = default;

    virtual void OnInitImplement() {}
    virtual void OnPurchaseImplement(const IAPProductVO& item) = 0;
    virtual void OnPurchaseRestoreImplement() {}
    virtual void OnRequestProductsImplement(const std::vector<std::string>& cfgIds) = 0;
};

// Lets the player buy products for real money. Products are named by their ids in the game's tables. Before `Init` every request is only
// logged. `GetCfgId` returns an empty text for unknown ids.
class IAPManager : public Singleton<IAPManager> {
public:
    using ProductsSuccessHandle = std::function<void(const std::vector<IAPProvideData>&)>;
    using ProductsFailHandle = std::function<void(const std::string& error)>;

    static constexpr const char* GOName = "IAPManager";

    // Starts the connection to a store. Only the first call has an effect. Without a backend, the phone's store is used.
    void Init(std::string googlePublicKey, std::vector<IAPProductVO> items = {}, std::unique_ptr<BaseIAP> backend = nullptr);
    void UpdateIAPConfigs(std::vector<IAPProductVO> items);
    const std::string& GooglePublicKey() const { return googlePublicKey_; }

    // Asks the store for its information on products. The two functions are kept until the next request, so they can be called more than
    // once.
    void RequestProductInfo(std::vector<std::string> cfgIds, ProductsSuccessHandle success, ProductsFailHandle fail);
    void Purchase(const std::string& cfgId);
    void PurchaseRestore();

    const std::vector<IAPProductVO>& GetProductDatas() const { return items_; }
    const IAPProductVO* GetProductData(const std::string& cfgId) const { return Find(&IAPProductVO::ItemID, cfgId); }
    const IAPProductVO* GetProductDataByProductId(const std::string& productId) const { return Find(&IAPProductVO::ProductId, productId); }
    std::string GetCfgId(const std::string& productId) const;

    // Events of purchases, with the product's id in the game's tables; "Fail" also has the error. Each purchase raises "Ready" and "Finish"
    // once. "Complete" is raised after "Finish", but "Fail" and "Cancel" before it. "ResumeComplete" reports that an earlier purchase was
    // restored
    Event<std::string> On_ProductBuyReady, On_ProductBuyComplete, On_ProductBuyCancel, On_ProductBuyFinish, On_ProductResumeComplete;
    Event<std::string, std::string> On_ProductBuyFail;
    Event<std::vector<IAPProvideData>> On_ProductInfosHandle;

    // Functions that a backend calls to report its results
    void RequestProductsFinish(const std::vector<IAPSkuItem>& products);
    void RequestProductsFail(const std::string& error) const;
    void BuyComplete(std::string cfgId) const;
    void BuyFail(std::string cfgId, const std::string& error) const;
    void BuyCancel(std::string cfgId) const;

private:
    bool CheckEnabled() const;
    const IAPProductVO* Find(std::string IAPProductVO::*id, const std::string& value) const;

    std::unique_ptr<BaseIAP> backend_;
    std::string googlePublicKey_;
    std::vector<IAPProductVO> items_;
    std::vector<std::string> requested_;
    ProductsSuccessHandle onProducts_;
    ProductsFailHandle onProductsFail_;
};

}  // namespace tallivar
