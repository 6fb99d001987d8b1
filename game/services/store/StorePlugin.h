#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/store/IAPManager.h"

namespace tallivar {

struct IAPProductVO;

// The interface to a phone's store. On a desktop there is none, so requests are never answered.
class StorePlugin : public Object {
public:
    // The plugin for the device's store. Code for the platform must set it. Null if there is none.
    static Ref<StorePlugin>& Current();
    static bool IAPEnabeld() { return Current() && Current()->IsIAPSupported(); }

    // Functions that the plugin provides. It answers by calling `IAPMessage::Receive`. `receiverName` is the name to which it addresses its
    // answers, always "IAPManager"
    virtual void Init(const std::string& receiverName, const std::string& publicKey) = 0;
    virtual bool IsIAPSupported() = 0;
    virtual void RequstProduct(const std::string& json) = 0;  // {"productIds": [...]}
    virtual void BuyProduct(const std::string& json) = 0;     // {"productId", "isConsumable"}
};

// Converts the plugin's answers to events of `IAPManager`.
struct IAPMessage {
    static void Receive(std::string_view message, const std::string& text);
};

// Sells products through the device's store: passes purchases and requests for prices to `StorePlugin::Current`.
class IAPForGooglePlay : public BaseIAP {
public:
    void OnInitImplement() override;
    void OnPurchaseImplement(const IAPProductVO& item) override;
    void OnPurchaseRestoreImplement() override;
    void OnRequestProductsImplement(const std::vector<std::string>& cfgIds) override;
};

// A replacement for a store, for tests only: every purchase succeeds at once and is free.
class IAPForLocal : public BaseIAP {
public:
    void OnPurchaseImplement(const IAPProductVO& item) override { IAPManager::Instance()->BuyComplete(item.ItemID); }
    void OnRequestProductsImplement(const std::vector<std::string>& cfgIds) override;
};

}  // namespace tallivar
