// The message layer, with a transport whose replies are set by the test.
#include <deque>

#include "engine/core/time/Time.h"
#include "engine/ui/Visible.h"
#include "game/services/messages/MessageProtocolRegistry.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/PlayerDataMessages.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/overlays/UI_Top_NetworkMask.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/Trace.h"

namespace tallivar {

namespace {

// Replies within the call as long as it has answers. Other calls have to wait.
struct ScriptedTransport : INetTransport {
    void Send(const NetRequest& request, NetCompletion onCompleted) override {
        sent(Format("{0}.{1}", request.Sequence, request.Attempt));
        if (answers.empty()) return waiting.push_back(std::move(onCompleted));
        onCompleted(answers.front());
        answers.pop_front();
    }

    std::deque<NetResult> answers;
    std::vector<NetCompletion> waiting;
    Trace sent;
};

class Messages : public RunTest {
protected:
    Messages() { app.RunWhileLoading(); }

    static NetManager& Net() { return *NetManager::instance(); }
    static bool IsMasked() { return TopUILayer::instance()->manager->IsOpened(UI_Top_NetworkMask::Instance()); }

    void DrawDrink() {
        Net().Call<RandomDrinkS2C>(MessageID::RequestRandomDrink, {}, [this](MessageStatus status, const RandomDrinkS2C* drawn) {
            heard(Format("{0}:{1}", NameOfMember(status), drawn ? drawn->resultDrink : 0));
        });
    }

    std::shared_ptr<ScriptedTransport> transport = std::make_shared<ScriptedTransport>();
    Trace heard;
};

TEST_F(Messages, LocalRepliesArriveWithinTheCallEvenInAPauseAndLeaveNoMask) {
    DrawDrink();
    EXPECT_EQ(heard.Take(), "Success:0");
    app.Run(0.5);
    EXPECT_EQ(FindVisible("UI_Top_NetworkMask"), nullptr);

    Play("begin neva 101 1 calm\nopen UI_Win_Option");
    Net().RegisterMockResponse(MessageID::RequestRandomDrink, [](const std::any&) { return RandomDrinkS2C{7}; });
    DrawDrink();
    Net().Post<GetPlayerDataS2C>(MessageID::RequestGetPlayerData, {},
                                 [this](MessageStatus, const GetPlayerDataS2C* save) { heard(Format("{0}", save->code)); });
    Net().Call(MessageID::RequestUnlockDrink, StartGamblingC2S{},
               [this](MessageStatus status, const std::any&) { heard(NameOfMember(status)); });
    EXPECT_EQ(heard.Take(), "Success:7 200 Failed");
    EXPECT_FALSE(IsMasked());
}

TEST_F(Messages, FailedCallsAreRepeatedAndRepliesAreConverted) {
    using enum MessageStatus;
    struct Case {
        std::deque<NetResult> answers;
        std::string sent, heard;
    };
    const Case cases[] = {
        {{{Failed}, {Success, RandomDrinkS2C{3}}}, "1.1 1.2", "Success:3"},
        {{{Failed}, {Failed}}, "2.1 2.2", "Failed:0"},
        {{{Unauthorized}}, "3.1", "Unauthorized:0"},
        {{{Success, StartGamblingS2C{3}}}, "4.1", "Success:0"},
        {{{Success, {}, R"({"resultDrink":5})"}}, "5.1", "Success:5"},
        {{{Success, {}, "{broken"}}, "6.1", "Success:0"},
    };
    Net().SetTransport(transport);
    for (const Case& test : cases) {
        transport->answers = test.answers;
        DrawDrink();
        app.Run(0.3);
        EXPECT_EQ(transport->sent.Take(), test.sent);
        EXPECT_EQ(heard.Take(), test.heard);
    }
    EXPECT_EQ(log.warnings.size(), 2u);
    log.errors.clear();  // from the broken JSON
}

TEST_F(Messages, CallsAreQueuedBehindTheMaskAndALateReplyIsIgnored) {
    Net().SetTransport(transport);
    DrawDrink();
    DrawDrink();
    app.Run(8.5);
    transport->waiting.front()(NetResult::CreateSuccess());
    app.Run(7.5);
    EXPECT_EQ(heard.Take(), "");
    EXPECT_EQ(transport->sent.Take(), "1.1 1.2");
    app.Run(0.5);
    EXPECT_EQ(heard.Take(), "Timeout:0");
    EXPECT_TRUE(IsMasked());

    transport->waiting.back()(NetResult::CreateSuccess());
    app.Step();
    EXPECT_EQ(heard.Take(), "Success:0");
    EXPECT_FALSE(IsMasked());
}

TEST_F(Messages, ExceptionsDoNotStopOtherCallsAndAMaskOfOthersStays) {
    TopUILayer::instance()->manager->OpenTop(UI_Top_NetworkMask::Instance());
    Net().RegisterCustomSender(MessageID::RequestLogin, [](const NetRequest&, NetCompletion) { throw std::runtime_error("no line"); });
    Net().Call(MessageID::RequestLogin, {}, [this](MessageStatus status, const std::any&) {
        heard(NameOfMember(status));
        throw std::runtime_error("careless");
    });
    DrawDrink();
    app.Run(0.5);
    EXPECT_EQ(heard.Take(), "Failed Success:0");
    EXPECT_TRUE(IsMasked());
    EXPECT_EQ(std::exchange(log.errors, {}).size(), 3u);
}

TEST(MessageProtocols, RecordsAreWrittenAsJsonAndUnknownIdsHaveNoType) {
    EXPECT_EQ(MessageProtocolRegistry::GetRequestType(MessageID::RequestQuickRewardBattlePass)->toJson(QuickRewardBattlePassC2S{4}),
              R"({"battlePassId":4})");
    EXPECT_NE(MessageProtocolRegistry::TryGetProtocol(MessageID::None), nullptr);
    EXPECT_EQ(MessageProtocolRegistry::GetResponseType(MessageID{14}), nullptr);
}

}  // namespace

}  // namespace tallivar
