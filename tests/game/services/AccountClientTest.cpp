#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <any>
#include <functional>
#include <map>
#include <string>

#include "engine/app/App.h"
#include "engine/app/Keyring.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Scenes.h"
#include "engine/net/WebRequest.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/cloud/CloudClient.h"
#include "game/services/messages/MessageID.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/services/panels/PanelCanvas.h"
#include "game/services/platform/LoginFlow.h"
#include "game/services/platform/SocialManager.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "tests/game/services/OnlineTest.h"
#include "tests/game/services/TestServer.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using AccountClient = OnlineTest;

TEST(ShippedServices, AreSilentAndAllowEverything) {
    LogTrace log;
    App app{{.firstScene = "MainScene"}};
    app.RunWhileLoading();
    app.Run(2);
    EXPECT_THAT(log.errors, IsEmpty());
    EXPECT_EQ(The<WebClient>().requestsMade, 0);
    EXPECT_EQ(TheIfAny<Keyring>(), nullptr);
    EXPECT_EQ(Scenes::Find<PanelCanvas>(Inactive::Too), nullptr);
    EXPECT_TRUE(AntiAddictionSystem::Instance()->CheckPayAvailable(1'000'000));

    AccountModules& account = *Visitor::Account();
    EXPECT_EQ(account.user.UserId(), "LocalPlayer");
    int failures = 0;
    const OnFailure count = [&](const FailResponse&) { ++failures; };
    account.user.SendSms({"13800000000"}, {}, count);
    account.email.GetEmail(0, 1, {}, count);
    account.trackingPoint.PostChannel("TEST", {}, count);
    app.Run(0.1);
    EXPECT_EQ(failures, 3);
    EXPECT_EQ(The<WebClient>().requestsSent, 0);
}

TEST_F(AccountClient, EachOperationSendsItsFormToItsMethod) {
    AccountModules& account = *Visitor::Account();
    const struct {
        std::string path, body;
        std::function<void()> call;
    } cases[] = {
        {"/halden/register", R"({"operateType":0,"account":"a","password":"p","nickName":"n","phone":null,"captcha":null})",
         [&] { account.user.Register(AccountPasswordRegisterForm("a", "p", "n"), success, failure); }},
        {"/halden/userRegister", R"({"operateType":1,"account":"1","password":"p","captcha":"2"})",
         [&] { account.user.Register(PhoneCaptchaRegisterForm("1", "2", "p"), success, failure); }},
        {"/halden/ModifyUser", R"({"captcha":"c","password":"p","phone":"1"})",
         [&] {
             account.user.ModifyUser({"c", "p", "1"}, success, failure);
         }},
        {"/halden/sendSms", R"({"account":"a"})", [&] { account.captchaModule.SendSmsByAccount("a", success, failure); }},
        {"/halden/getEmail", R"({"pageIndex":1,"pageSize":2})", [&] { account.email.GetEmail(1, 2, success, failure); }},
        {"/halden/getVornNotice", R"({"id":null,"noticeShow":1,"pageIndex":1,"pageSize":2})",
         [&] { account.notice.GetVornNotice(1, 2, success, failure); }},
        {"/halden/checkSensitiveWords", R"({"content":"x"})", [&] { account.sensitive.CheckSensitiveWords({"x"}, success, failure); }},
        {"/plat/track/data/submitTrackData",
         R"({"eventParams":{"channelName":"TEST","projectName":null},"projectName":"VIZERIVAZE_VADAZAD","eventId":"channel_statistics"})",
         [&] { account.trackingPoint.PostChannel("TEST", success, failure); }}};
    for (const auto& [path, body, call] : cases) {
        server.Answer(path, R"({"code":200,"data":null,"unknown":1})");
        call();
        ASSERT_THAT(Outcome(), ElementsAre("success")) << path;
        EXPECT_EQ(server.Seen().back().body, body);
        EXPECT_EQ(server.Seen().back().headers["Content-Type"], "application/json");
    }
}

TEST_F(AccountClient, EveryBadReplyEndsInOneFailure) {
    const struct {
        int status;
        std::string body, heard;
    } cases[] = {{404, "", "|NotFound"},
                 {500, "broken", "|broken"},
                 {200, "<html>", "|"},
                 {200, R"({"code":"500","message":"no"})", "500|no"},
                 {200, R"({"code":"200","data":{"records":7}})", "200|"}};
    for (const auto& [status, body, expected] : cases) {
        server.Answer("/halden/getEmail", body, status);
        Visitor::Account()->email.GetEmail(0, 1, success, failure);
        EXPECT_THAT(Outcome(), ElementsAre(expected));
    }
}

TEST_F(AccountClient, SecretsReachNoDoubtfulPeer) {
    for (const auto security : {TestServer::Security::None, TestServer::Security::UnknownAuthority, TestServer::Security::Expired,
                                TestServer::Security::OtherName}) {
        TestServer doubtful(security);
        ServiceConfig::Instance().url = doubtful.Url();
        User().ModifyUser({"c", "password", "1"}, success, failure);
        EXPECT_THAT(Outcome(), ElementsAre(testing::MatchesRegex("\\|.+")));
        EXPECT_THAT(doubtful.Seen(), IsEmpty());
    }
}

TEST_F(AccountClient, ALoginIsSignedAndStoresOnlyAWholeReply) {
    const struct {
        int status;
        std::string body, heard;
    } cases[] = {{302, server.Url() + "/elsewhere", "-1|This request follows no redirect"},
                 {200, R"({"code":"101","message":"wrong"})", "101|wrong"},
                 {200, R"({"errer":1,"_data":{"userId":7,"platformId":"p","token":"t"}})", "200|OK"},
                 {200, R"({"_data":{"userId":7,"platformId":"p","token":"t\r\nEvil: 1"}})", "200|OK"},
                 {200, R"({"_data":{"userId":7,"platformId":"p","token":"t"}})", "success"}};
    for (const auto& [status, body, expected] : cases) {
        server.Answer("/cloud/login", body, status);
        User().Login("neva", "a&b c", success, failure);
        EXPECT_THAT(Outcome(), ElementsAre(expected));
        EXPECT_EQ(User().UserId(), expected == "success" ? "7" : "");
    }
    ASSERT_EQ(server.Seen().size(), std::size(cases));
    auto [method, target, body, headers] = server.Seen().back();
    EXPECT_EQ(target, "/cloud/login?username=neva&password=a%26b%20c");
    EXPECT_EQ(headers["Sign"], CloudClient::CreateSign(headers["Timestamp"], key, false));
    EXPECT_EQ(CloudClient::CreateSign("a", "bc", true), "900150983cd24fb0d6963f7d28e17f72,a,master");
}

TEST_F(AccountClient, HttpStatusesBecomeMessageStatuses) {
    NetManager& messages = *NetManager::instance();
    messages.EnableHaldenRequestTransport(true);
    messages.callRetryCount = 0;
    for (const auto& [status, name] :
         std::map<int, std::string>{{200, "Success"}, {203, "Failed"}, {403, "Unauthorized"}, {404, "NotFound"}, {504, "Timeout"}}) {
        server.Answer("/halden/RequestRandomDrink", "", status);
        messages.Call(MessageID::RequestRandomDrink, {},
                      [&](MessageStatus got, const std::any&) { heard.emplace_back(NameOfMember(got)); });
        EXPECT_THAT(Outcome(), ElementsAre(name));
    }
    EXPECT_EQ(server.Seen().back().body, "{}");
}

TEST_F(AccountClient, SocialProgressAddsUpAndLoginFlowsEnd) {
    SocialManager& social = *Visitor::Social();
    social.ReportAchievementProgress("a", 25, false);
    social.ReportAchievementProgress("a", 3, 10, true);
    EXPECT_EQ(social.GetAchieveProgress("a"), 60);
    social.ReportAchievementProgress("b", 1, 0, false);
    EXPECT_EQ(social.GetAchieveProgress("b"), 0);
    social.ReportAchievementProgress("b", 150, false);
    EXPECT_EQ(social.GetAchieveProgress("b"), 100);

    LoginFlow::CreateLoginFlow().StartLogin([&] { heard.push_back("in"); }, [&](const std::string& reason) { heard.push_back(reason); });
    EXPECT_THAT(Outcome(), ElementsAre("in"));
    EXPECT_THROW(LoginFlow::CreateCustomLoginFlow<XBoxLoginFlow>(), std::bad_cast);
}

}  // namespace
}  // namespace tallivar
