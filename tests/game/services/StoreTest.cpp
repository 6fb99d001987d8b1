/*
 * Follows a purchase through the store manager in both directions: requests go out to a plugin,
 * and replies come back as named messages with a text, which the manager turns into events. The
 * fixture records the two sides separately, the requests in the plugin's calls and the events in
 * one string, so that their order can be compared. The last case replaces the plugin with a local
 * store that needs no messages.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Engine.h"
#include "engine/core/Ref.h"
#include "engine/core/text/Format.h"
#include "game/services/store/IAPManager.h"
#include "game/services/store/IAPRecords.h"
#include "game/services/store/StorePlugin.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

// Writes down what it is asked and answers nothing by itself, so a test plays the store's part by
// calling IAPMessage::Receive.
struct ScriptedPlugin : StorePlugin {
    void Init(const std::string& name, const std::string& key) override { calls.push_back(name + " " + key); }
    bool IsIAPSupported() override { return true; }
    void RequstProduct(const std::string& json) override { calls.push_back(json); }
    void BuyProduct(const std::string& json) override { calls.push_back(json); }

    std::vector<std::string> calls;
};

class Store : public testing::Test {
protected:
    Store() {
        // The plugin must be in place before Init, because Init already calls it.
        StorePlugin::Current() = plugin;
        // Events carry the first value, such as "1", while messages from the store use the product
        // name, such as "pearls". The trailing true makes a product consumable.
        store.Init("key", {{"1", "Pearls", "", 6, "pearls", true}, {"2", "Pass", "", 30, "pass"}});
        for (const auto& [event, name] : {std::pair(&store.On_ProductBuyReady, "ready"),
                                          {&store.On_ProductBuyFinish, "finish"},
                                          {&store.On_ProductBuyComplete, "complete"},
                                          {&store.On_ProductBuyCancel, "cancel"}}) {
            // The name is copied into the handler, which runs long after the loop's binding is
            // gone.
            event->Add(&plugin, [this, name = name](const std::string& id) { heard += Format("{0}{1} ", name, id); });
        }
        // Stands outside the loop because this event has a second parameter, the error, which is
        // not recorded.
        store.On_ProductBuyFail.Add(&plugin, [this](const std::string& id, const std::string&) { heard += Format("fail{0} ", id); });
    }

    LogTrace log;
    Engine engine;
    ScriptedPlugin plugin;
    IAPManager& store = *IAPManager::Instance();
    std::string heard;
};

TEST_F(Store, EveryPurchaseFinishesOnce) {
    // Finish comes before complete, but after cancel and fail. In the last row the text can't be
    // parsed, so the events carry an empty id.
    const char* cases[][3] = {{"ProductBuyComplete", "pearls", "ready1 finish1 complete1 "},
                              {"ProductBuyCancled", "pearls", "ready1 cancel1 finish1 "},
                              {"ProductBuyFailed", R"({"productId":"pearls","error":"no"})", "ready1 fail1 finish1 "},
                              {"ProductBuyFailed", "{", "ready1 fail finish "}};
    for (const auto& [message, text, expected] : cases) {
        store.Purchase("1");
        IAPMessage::Receive(message, text);
        // Takes the text and empties it, so that the next row starts from nothing.
        EXPECT_EQ(std::exchange(heard, {}), expected);
    }
    // An unknown id fails without a message from the store. The plugin isn't asked either: its
    // last call below is still the one for pearls.
    store.Purchase("9");
    EXPECT_EQ(heard, "ready9 fail9 finish9 ");
    EXPECT_EQ(plugin.calls.front(), "IAPManager key");
    EXPECT_EQ(plugin.calls.back(), R"({"productId":"pearls","isConsumable":true})");
}

TEST_F(Store, OnlyKnownProductsAreReturnedAndOnlyForTheLastRequest) {
    const auto note = [&](const std::vector<IAPProvideData>& products) {
        for (const IAPProvideData& product : products) heard += product.cfgId + product.title;
    };
    store.RequestProductInfo({"1", "2"}, note, [&](const std::string&) { heard += " failed"; });
    // Of two entries for the same product the later wins, giving "2" and "new". The unknown "x" is
    // dropped, and pearls, which the reply lacks, isn't reported.
    IAPMessage::Receive("RecieveProductInfos",
                        R"({"skuItems":[{"productId":"pass","title":"old"},{"productId":"pass","title":"new"},{"productId":"x"}]})");
    // The callbacks are still in place after the first reply, so an unreadable second one reaches
    // the failure callback.
    IAPMessage::Receive("RecieveProductInfos", "{");
    EXPECT_EQ(heard, "2new failed");
}

TEST(LocalStore, EveryPurchaseSucceedsAtOnce) {
    LogTrace log;
    Engine engine;
    IAPManager& store = *IAPManager::Instance();
    store.Init("", {{"1", "Pearls", "Ten", 6.5f, "pearls"}}, std::make_unique<IAPForLocal>());
    std::string heard;
    const Subscription bought = store.On_ProductBuyComplete.Add([&](const std::string& id) { heard += id; });
    store.Purchase("1");
    store.RequestProductInfo({"1", "2"}, [&](const auto& products) { heard += products.at(0).title + products.at(0).formatPrice; }, {});
    // The "1" comes from the purchase event, raised within Purchase itself. The price text is made
    // from 6.5, as no store supplies one.
    EXPECT_EQ(heard, "1Pearls￥6.5");
}

}  // namespace
}  // namespace tallivar
