#include <climits>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/ShopManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

constexpr StuffType token = StuffType::Token, fodder = StuffType::Fodder, package = StuffType::GiftPackage;

class Goods : public Evenings {
protected:
    Goods() {
        Start();
        Purse().Add(TokenType::Coin, 100);
        Pockets().Add(3, 2);
        Events().AddListener(ON_TOKEN_CHANGED, &log, [this](int id, int change) { heard.push_back(Format("token {0} {1}", id, change)); });
        Events().AddListener(ON_FODDER_CHANGED, &log,
                             [this](int id, int change) { heard.push_back(Format("fodder {0} {1}", id, change)); });
    }

    static EventCenter& Events() { return *Visitor::EventCenter(); }
    static TokenManager& Purse() { return *TokenManager::Instance(); }
    static FodderManager& Pockets() { return *FodderManager::Instance(); }
    static int Coins() { return Purse().GetToken(TokenType::Coin); }

    std::vector<std::string> heard;
};

TEST_F(Goods, TokensCanBeNegativeAndAreLimitedToTheRangeOfInt) {
    Purse().Cost(TokenType::Gem, 5);
    Purse().SetToken(TokenType::Coin, 40);
    Purse().Add(TokenType::Coin, INT_MAX);
    Purse().SetToken(TokenType::Coin, -2);
    Purse().Cost(TokenType::Coin, INT_MAX);
    EXPECT_THAT(log.errors, ElementsAre("想要消耗不拥有的代币"));
    EXPECT_THAT(heard, ElementsAre("token 1 -60", "token 1 2147483607", "token 1 -2147483648", "token 1 -1", "token 1 -2147483646"));
    EXPECT_EQ(Coins(), INT_MIN);
}

TEST_F(Goods, FodderReportsTheNumberThatWasActuallyTaken) {
    Pockets().Cost(3, 3);
    Pockets().UseFodder(7, 1);
    Pockets().UseFodder(3, 5);
    EXPECT_THAT(log.errors, ElementsAre("想要消耗超过拥有数量的Fodder", "想要使用不存在的Fodder"));
    EXPECT_THAT(heard, ElementsAre("fodder 3 -2"));
    EXPECT_THAT(Pockets().FodderDictionary(), IsEmpty());
}

TEST_F(Goods, AnInvalidPriceIsRefusedBeforeAnythingIsTaken) {
    struct Row {
        std::vector<StuffType> types;
        std::vector<int> ids, nums;
    };
    for (const Row& price :
         {Row{{token, StuffType::Hero}, {1, 2}, {10, 1}}, Row{{token, token}, {1, 2}, {10, -1}}, Row{{token, token}, {1}, {10}}}) {
        EXPECT_FALSE(GeneralRewardManager::Cost(price.types, price.ids, price.nums));
        EXPECT_THROW(ShopManager::Instance()->Cost(price.types, price.ids, price.nums), std::out_of_range);
    }
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_THAT(log.lines, Contains("不支持的消耗配置:Hero"));
}

TEST_F(Goods, APriceIsAddedUpAndThenPaidEntryByEntry) {
    const std::vector types{token, fodder, token};
    const std::vector ids{1, 3, 1};
    EXPECT_FALSE(GeneralRewardManager::Cost(types, ids, std::vector{60, 1, 60}));
    EXPECT_FALSE(GeneralRewardManager::Cost(types, ids, std::vector{INT_MAX, 1, INT_MAX}));
    EXPECT_TRUE(GeneralRewardManager::Cost(types, ids, std::vector{60, 1, 40}));
    EXPECT_THAT(heard, ElementsAre("token 1 -60", "fodder 3 -1", "token 1 -40"));
}

TEST_F(Goods, AThrowingListenerDoesNotStopTheDelivery) {
    Events().AddListener(ON_TOKEN_CHANGED, &log, [] { throw std::runtime_error("rude"); });
    std::string outcomes;
    for (const int offer : {1, 1, 9}) {
        ShopManager::Instance()->RequestPurchaseCommodity(
            offer, [&] { outcomes += "yes "; }, [&] { outcomes += "no "; });
    }
    EXPECT_EQ(outcomes, "yes no no ");
    EXPECT_THAT(heard, ElementsAre("token 1 -60", "fodder 15 1"));
}

TEST_F(Goods, APaymentIsRefundedIfAListenerSpendsTheRest) {
    Events().AddListener(ON_TOKEN_CHANGED, &log, [] { Pockets().Cost(3, Pockets().Owned(3)); });
    EXPECT_FALSE(GeneralRewardManager::Cost(std::vector{token, fodder}, std::vector{1, 3}, std::vector{60, 1}));
    EXPECT_EQ(Coins(), 100);
}

TEST_F(Goods, PackagesAreOpenedAndShownAsTheirContents) {
    const std::vector types{package, package, package};
    const std::vector ids{5, 7, 8}, nums{2, 1, 1};
    GeneralRewardManager::AddReward(types, ids, nums, false);
    EXPECT_THAT(heard, ElementsAre("token 1 200", "fodder 3 2", "token 1 1"));
    EXPECT_THAT(log.errors, ElementsAre("Gift package 7 contains itself."));

    std::vector<std::string> shown;
    for (const auto& entry : GeneralRewardManager::ConvertToStuffDataListRecycle(types, ids, nums)) {
        shown.push_back(Format("{0} {1} {2}", NameOfMember(entry->StuffType()), entry->Num(), entry->IconPath()));
    }
    EXPECT_THAT(shown, ElementsAre("Token 200 token_1", "Fodder 2 fodder_3", "Token 1 token_1", "GiftPackage 1 "));
}

TEST_F(Goods, StoredNullsAndDamagedTokensAreSkipped) {
    disk.Plant(SaveFile(), SaveWith("FodderManager", "fodderDictionary", R"({"3":null,"15":{"id":15,"num":2}})"));
    Start();
    EXPECT_EQ(Pockets().FodderDictionary().size(), 1u);

    disk.Plant(SaveFile(), SaveWith("TokenManager", "tokenSet", R"({"1":{"num":5},"2":{"num":"many"}})"));
    Game().LoadAllModules();
    EXPECT_EQ(Coins(), 5);
    EXPECT_TRUE(Purse().NeedSave());
    EXPECT_THAT(log.errors, Contains(StartsWith("Token反序列化失败")));
}

}  // namespace
}  // namespace tallivar
