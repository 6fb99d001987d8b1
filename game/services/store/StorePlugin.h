#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/store/IAPManager.h"

namespace tallivar {

struct IAPProductVO;

// A phone's store. A desktop has none, and then no answer ever comes.
class StorePlugin : public Object {
public:
    // The one that the platform has put here, if any.
    static Ref<StorePlugin>& Current();
    static bool IAPEnabeld() { return Current() && Current()->IsIAPSupported(); }

    // It answers through `IAPMessage::Receive`
    virtual void Init(const std::string& receiverName, const std::string& publicKey) = 0;
    virtual bool IsIAPSupported() = 0;
    virtual void RequstProduct(const std::string& json) = 0;  // {"productIds": [...]}
    virtual void BuyProduct(const std::string& json) = 0;     // {"productId", "isConsumable"}
};

// Turns the plugin's answers into the events of `IAPManager`.
struct IAPMessage {
    static void Receive(std::string_view message, const std::string& text);
};

// Buys through the plugin.
class IAPForGooglePlay : public BaseIAP {
public:
    void OnInitImplement() override;
    void OnPurchaseImplement(const IAPProductVO& item) override;
    void OnPurchaseRestoreImplement() override;
    void OnRequestProductsImplement(const std::vector<std::string>& cfgIds) override;
};

// Gives everything away, inside the call. For tests alone.
class IAPForLocal : public BaseIAP {
public:
    void OnPurchaseImplement(const IAPProductVO& item) override { IAPManager::Instance()->BuyComplete(item.ItemID); }
    void OnRequestProductsImplement(const std::vector<std::string>& cfgIds) override;
};

}  // namespace tallivar
