/*
 * Checks the account, cloud and message services by sending requests to a test server. Usually
 * server.Answer sets the reply first, then a service is called with callbacks that note their
 * result in heard, and Outcome waits for the notes, hands them over and leaves the list empty for
 * the next call. A success is noted as "success" and a failure as its code, a bar and its message.
 * Once Outcome is back, server.Seen shows what arrived. Settings such as the service url are
 * shared, so a change lasts for the steps that follow.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <any>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/app/Keyring.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "engine/net/WebRequest.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/config/settings/HubSettings.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/account/modules/UserRoleModule.h"
#include "game/services/cloud/CloudClient.h"
#include "game/services/messages/MessageID.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"
#include "game/services/panels/PanelCanvas.h"
#include "game/services/platform/BaseSocialPlatform.h"
#include "game/services/platform/LoginFlow.h"
#include "game/services/platform/SocialManager.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/state/saving/SaveDataService.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/account/login/UI_Main_UserLogin.h"
#include "tests/game/services/OnlineTest.h"
#include "tests/game/services/TestServer.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using AccountClient = OnlineTest;

TEST(ShippedServices, SendNothingAndAllowEverything) {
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
    // Without a service each of the three calls must still answer, here with a failure, so that a
    // caller waiting for a reply doesn't wait forever.
    const OnFailure count = [&](const FailResponse&) { ++failures; };
    account.user.SendSms({"13800000000"}, {}, count);
    account.email.GetEmail(0, 1, {}, count);
    account.trackingPoint.PostChannel("TEST", {}, count);
    app.Run(0.1);
    EXPECT_EQ(failures, 3);

    account.user.Login("marlow", "unread", {}, {});
    account.user.LoginWithToken("unread", {}, {});
    // The two ids are joined so that one comparison covers the account module and the game
    // setting. It also shows that the token login left the name from the first login in place.
    EXPECT_EQ(account.user.UserId() + Visitor::Settings()->gameSetting.userId, "marlow_marlow");
    LoginAndAnti::OpenLoginWindow();
    AccountLoginSystem::OpenLoginWindow();
    Visitor::Window()->Open(UI_Main_UserLogin::Instance());
    app.Run(1);
    EXPECT_FALSE(UI_Main_UserLogin::Instance()->IsOpen());
    EXPECT_EQ(TheIfAny<Keyring>(), nullptr);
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
    ServiceConfig::Instance().url += "/";  // the trailing slash is optional
    for (const auto& [path, body, call] : cases) {
        // The reply has null data and an unknown member, and its code is a number where other
        // tests send text. None of this may turn the call into a failure.
        server.Answer(path, R"({"code":200,"data":null,"unknown":1})");
        call();
        // Stops the test on a failure, because back() on an empty list of requests would be
        // undefined.
        ASSERT_THAT(Outcome(), ElementsAre("success")) << path;
        // The texts are compared as they are, so the order of the members and the null for unset
        // ones are part of what is checked.
        EXPECT_EQ(server.Seen().back().body, body);
        EXPECT_EQ(server.Seen().back().headers["Content-Type"], "application/json");
    }
}

TEST(ServiceFormat, ChecksWhatIsTyped) {
    const ServiceFormatConfig format;
    const struct {
        bool (ServiceFormatConfig::*check)(const std::string&) const;
        // The bad values sit just outside the rules: a phone number of 11 digits passes while 10
        // and 12 fail, and a captcha of 6 characters passes while 5 fail. An x may end an id of 18
        // characters but not one of 15.
        std::vector<std::string> good, bad;
    } cases[] = {
        {&ServiceFormatConfig::CheckMatchForPhone,
         {"13012345678", "14512345678", "16612345678", "19912345678"},
         {"12012345678", "1301234567", "130123456789", "14212345678"}},
        {&ServiceFormatConfig::CheckMatchForCaptcha, {"123456", "ab1234567c"}, {"12345", "123 456"}},
        {&ServiceFormatConfig::CheckMatchForMail, {"wick.odo@night-harbour.example"}, {"wick", "wick@", "a@b", "a b@c.d"}},
        {&ServiceFormatConfig::CheckMatchForIdCard, {"110105491231002", "11010519491231002x"}, {"11010549123100x", "1101051949123100"}},
        {&ServiceFormatConfig::CheckMatchForPostal, {"100000"}, {"10000", "1000000"}},
        {&ServiceFormatConfig::CheckMatchForAccount, {"neva_", "marlow_marlow_1"}, {"neva", "marlow_marlow_12", "neva 1", "nevá1"}},
        {&ServiceFormatConfig::CheckMatchForPassWord, {"lantern9"}, {"lantern", "lantern99lantern"}}};
    for (const auto& [check, good, bad] : cases) {
        for (const std::string& value : good) EXPECT_TRUE((format.*check)(value)) << value;
        for (const std::string& value : bad) EXPECT_FALSE((format.*check)(value)) << value;
    }
    // A long row of digits must be refused for its length. A matcher that recurses for each
    // character could exhaust the stack here.
    EXPECT_FALSE(format.CheckMatchForCaptcha(std::string(100'000, '1')));
}

TEST_F(AccountClient, EveryInvalidReplyCausesOneFailure) {
    const struct {
        int status;
        // Code and message as the failure callback gets them, joined by a bar. An empty 404 is
        // named after its status, a 500 passes on its body, and an unreadable reply leaves both
        // parts empty. The last row has a good code but a number in records, which still counts as
        // a failure.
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

TEST_F(AccountClient, SecretsAreOnlySentToTrustedServers) {
    for (const auto security : {TestServer::Security::None, TestServer::Security::UnknownAuthority, TestServer::Security::Expired,
                                TestServer::Security::OtherName}) {
        TestServer doubtful(security);
        ServiceConfig::Instance().url = doubtful.Url();
        User().ModifyUser({"c", "password", "1"}, success, failure);
        // The form holds a password, so the connection must be given up before the form is sent.
        // The failure therefore has a message but no code, and the server has seen no request.
        EXPECT_THAT(Outcome(), ElementsAre(testing::MatchesRegex("\\|.+")));
        EXPECT_THAT(doubtful.Seen(), IsEmpty());
    }
}

TEST_F(AccountClient, ALoginIsSignedAndOnlyStoresACompleteReply) {
    const struct {
        int status;
        // The third row differs from the valid one by its additional member errer, and the fourth
        // by a line break in the token, which would end a header line if the token were sent in
        // one. Both are refused although the status is 200. The valid row comes last because the
        // rows before it expect no user id.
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
    // One request for each row means that the redirect wasn't followed and no failed login was
    // repeated.
    ASSERT_EQ(server.Seen().size(), std::size(cases));
    auto [method, target, body, headers] = server.Seen().back();
    EXPECT_EQ(target, "/cloud/login?username=neva&password=a%26b%20c");
    for (const auto& [name, value] : headers) EXPECT_EQ(value.find(key), value.npos) << name;
    // The password is looked for both as typed and as encoded in the target. The key becomes part
    // of a regular expression, so it must hold no characters with a special meaning there.
    EXPECT_THAT(log.lines, testing::Each(testing::Not(testing::ContainsRegex("a&b|a%26b|" + key))));
    EXPECT_EQ(headers["Sign"], CloudClient::CreateSign(headers["Timestamp"], key, false));
    EXPECT_EQ(CloudClient::CreateSign("a", "bc", true), "900150983cd24fb0d6963f7d28e17f72,a,master");
}

TEST_F(AccountClient, TheCloudAcceptsCommandsAndOtherLogins) {
    NetManager::instance()->InitParseClient();
    CloudClient& cloud = *NetManager::instance()->ParseClient();
    const auto run = [&](const CloudClient& client, const CloudCommand& command) {
        // Error and body are joined, so a reply without an error gives just its JSON, and one
        // without a body ends in null. Outcome is awaited inside, which keeps a temporary client,
        // as used further down, alive until its reply is there.
        client.Run(command, [&](const CloudReply& reply) { heard.push_back(reply.error + reply.body.Dump()); });
        return Outcome().at(0);
    };
    server.Answer("/cloud/classes/boats", "[1,2]");
    EXPECT_EQ(run(cloud, {"classes/boats", "POST", "u5er", Json::Parse(R"({"a":1})")}), R"({"results":[1,2]})");
    auto sent = server.Seen().back();
    EXPECT_EQ(sent.headers["App-Id"] + " " + sent.headers["token"] + " " + sent.headers["Content-Type"],
              "TestApplication u5er application/json");
    EXPECT_EQ(sent.body, R"({"a":1})");
    server.Answer("/cloud/files/a", "<html>");
    EXPECT_EQ(run(cloud, {"files/a", "POST", "", "raw", "text/plain"}),
              "Invalid or alternatively-formatted response recieved from server.null");
    EXPECT_EQ(server.Seen().back().body, "raw");

    server.Answer("/cloud/users", R"({"code":101,"message":"odd"})", 201);
    cloud.LogInWith("store", Json::Parse(R"({"id":7})"),
                    [&](const CloudReply& reply) { heard.emplace_back(reply.IsNewUser() ? "new" : "old"); });
    EXPECT_THAT(Outcome(), ElementsAre("new"));
    EXPECT_EQ(server.Seen().back().body, R"({"authData":{"store":{"id":7}}})");
    EXPECT_EQ(cloud.Response->status, 201);
    EXPECT_THAT(log.warnings, ElementsAre("odd"));

    // The app id is checked before the key, so the empty setting complains about the id and, once
    // that is set, about the key.
    CloudStorageSetting setting;
    EXPECT_EQ(run(CloudClient(setting), {"a", "GET"}), "AppId不能为空!null");
    setting.applicationId = "a";
    EXPECT_EQ(run(CloudClient(setting), {"a", "GET"}), "Key不能为空!null");
    EXPECT_EQ(CloudClient::WriteDate(*CloudClient::ReadDate("2024-02-29 23:59:00")), "2024-02-29 23:59:00");
    // 2023 had no 29 February, while 2024 did. The month needs two digits, and the time can't be
    // left out.
    for (const char* bad : {"2023-02-29 23:59:00", "2024-1-31 23:59:00", "2024-01-31", ""}) EXPECT_FALSE(CloudClient::ReadDate(bad)) << bad;
}

TEST_F(AccountClient, ATokenLogsInAndIsSentFromThenOn) {
    // The user id sits two levels deep, in data.data, and the number 7 becomes text. The valid row
    // stands last, since the rows before it expect that no id was stored.
    const struct {
        std::string body, heard;
    } cases[] = {{R"({"code":"200","data":{}})", "200|Login response is invalid"},
                 {R"({"code":401,"message":"old"})", "401|old"},
                 {R"({"code":200,"data":{"data":{"userId":7,"nickName":null}}})", "success"}};
    for (const auto& [body, expected] : cases) {
        server.Answer("/halden/loginWithToken", body);
        User().LoginWithToken("t0ken", success, failure);
        EXPECT_THAT(Outcome(), ElementsAre(expected));
        EXPECT_EQ(server.Seen().back().body, R"({"token":"t0ken"})");
        // The token is in the body here, so no header may carry it yet, not even after an earlier
        // row sent the same token and was refused.
        EXPECT_EQ(server.Seen().back().headers["token"], "");
        EXPECT_EQ(User().UserId(), expected == "success" ? "7" : "");
    }
    ServiceConfig::Instance().ignoreTokenMethods = {"getVornNotice"};
    Visitor::Account()->email.GetEmail(0, 1, success, failure);
    Outcome();
    EXPECT_EQ(server.Seen().back().headers.at("token"), "t0ken");
    Visitor::Account()->notice.GetVornNotice(0, 1, success, failure);
    Outcome();
    EXPECT_EQ(server.Seen().back().headers["token"], "");
}

TEST_F(AccountClient, TheFirstValidClientTagIsSavedAndSent) {
    const auto post = [&](const std::string& tag) {
        // The headers returned belong to a request that left before this reply came, so a tag can
        // show in the next call at the earliest. The tag with a line break is dropped, "first" is
        // kept, and "second" comes too late to replace it.
        server.Answer("/plat/track/data/submitTrackData", R"({"code":"200","data":{"clientTag":")" + tag + R"("}})");
        Visitor::Account()->trackingPoint.PostEvent({}, [&] { heard.emplace_back("kept"); }, {});
        Outcome();
        return server.Seen().back().headers;
    };
    EXPECT_FALSE(post("a\\r\\nToken: b").contains("Client-Tag"));
    EXPECT_FALSE(post("first").contains("Client-Tag"));
    EXPECT_EQ(post("second").at("Client-Tag"), "first");
    EXPECT_EQ(TrackingPointModule::ClientTag(), "first");
}

TEST_F(AccountClient, ARolesLookIsUploadedAndDownloaded) {
    UserDataUrlConfigSetting::instance()->uploadInterface.interfaceName = "up";
    UserDataUrlConfigSetting::instance()->downloadInterface.interfaceName = "down";
    UserRoleModule roles;
    server.Answer("/halden/up", R"({"code":"200"})");
    // The role has no part called tail, so it is dropped, and parts that weren't given are sent as
    // empty text.
    roles.UploadUserRole(UserRoleData::SetData({{"hair", "red"}, {"tail", "long"}}), success, failure);
    EXPECT_THAT(Outcome(), ElementsAre("success"));
    const std::string sent = server.Seen().back().body;
    EXPECT_EQ(sent, R"({"sexual":"","head":"","face":"","hair":"red","upwear":"","downwear":"","shoes":""})");

    server.Answer("/halden/down", R"({"hair":"grey"})");
    roles.DownloadUserRole(success, failure);
    EXPECT_THAT(Outcome(), ElementsAre("success"));
    EXPECT_EQ(roles.roleData.hair, "grey");
    // An unreadable download must leave the role as it was, so grey is still there.
    server.Answer("/halden/down", "<html>");
    roles.DownloadUserRole(success, failure);
    EXPECT_THAT(Outcome(), ElementsAre("|The downloaded role is unreadable"));
    EXPECT_EQ(roles.roleData.hair, "grey");

    roles.GetRoleList({"t0ken"}, success, failure);
    // No callback comes from this call, so heard is read after a short run, as Outcome would wait
    // for a result.
    app.Run(0.1);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(AccountClient, HttpStatusesBecomeMessageStatuses) {
    NetManager& messages = *NetManager::instance();
    messages.EnableHaldenRequestTransport(true);
    // Without this a failed call could be repeated before its status is reported.
    messages.callRetryCount = 0;
    for (const auto& [status, name] :
         std::map<int, std::string>{{200, "Success"}, {203, "Failed"}, {403, "Unauthorized"}, {404, "NotFound"}, {504, "Timeout"}}) {
        server.Answer("/halden/RequestRandomDrink", "", status);
        messages.Call(MessageID::RequestRandomDrink, {},
                      [&](MessageStatus got, const std::any&) { heard.emplace_back(NameOfMember(got)); });
        EXPECT_THAT(Outcome(), ElementsAre(name));
    }
    EXPECT_EQ(server.Seen().back().body, "{}");

    ServiceConfig::Instance().url = "https://127.0.0.1:1";  // no server listens there
    messages.Call(MessageID::RequestRandomDrink, {}, [&](MessageStatus got, const std::any&) { heard.emplace_back(NameOfMember(got)); });
    EXPECT_THAT(Outcome(), ElementsAre("Failed"));
}

TEST_F(AccountClient, AnInvalidMessageGivesNoRecordAndIsNotLogged) {
    NetManager::instance()->EnableHaldenRequestTransport(true);
    // The record is a null pointer when the body is cut off, empty or has the wrong type for the
    // token, while a numeric code becomes text. A std::map sorts by key, so the rows don't run in
    // the written order and mustn't depend on each other.
    for (const auto& [body, expected] :
         std::map<std::string, std::string>{{R"({"code":200,"data":{"token":"t0ken"},"more":1})", "200 t0ken"},
                                            {R"({"code":"200","data":{"token":"t0ken)", "none"},
                                            {R"({"code":"200","data":{"token":["t0ken"]}})", "none"},
                                            {"", "none"}}) {
        server.Answer("/halden/RequestLogin", body);
        NetManager::instance()->Call<LoginS2C>(MessageID::RequestLogin, {}, [&](MessageStatus, const LoginS2C* reply) {
            heard.push_back(reply ? reply->code + " " + reply->data.token : "none");
        });
        EXPECT_THAT(Outcome(), ElementsAre(expected));
    }
    // This includes the bodies that couldn't be parsed, so an error message may not quote them.
    EXPECT_THAT(log.lines, testing::Each(testing::Not(testing::HasSubstr("t0ken"))));
}

TEST_F(AccountClient, SocialProgressAddsUpAndLoginFlowsComplete) {
    SocialManager& social = *Visitor::Social();
    social.ReportAchievementProgress("a", 25, false);
    social.ReportAchievementProgress("a", 3, 10, true);
    EXPECT_EQ(social.GetAchieveProgress("a"), 60);
    // A maximum of zero gives zero progress instead of a division by zero, and further down 150 is
    // cut to 100.
    social.ReportAchievementProgress("b", 1, 0, false);
    EXPECT_EQ(social.GetAchieveProgress("b"), 0);
    social.ReportAchievementProgress("b", 150, false);
    EXPECT_EQ(social.GetAchieveProgress("b"), 100);

    LoginFlow::CreateLoginFlow().StartLogin([&] { heard.push_back("in"); }, [&](const std::string& reason) { heard.push_back(reason); });
    EXPECT_THAT(Outcome(), ElementsAre("in"));
    EXPECT_THROW(LoginFlow::CreateCustomLoginFlow<XBoxLoginFlow>(), std::bad_cast);
}

TEST_F(AccountClient, AFailedLoadEndsTheLoginWithTheReason) {
    std::filesystem::remove(SaveDataService::LocalSaveFilePath());
    std::filesystem::create_directories(SaveDataService::LocalSaveFilePath());  // a folder can't be read as a file
    BaseLoginFlow& flow = LoginFlow::CreateLoginFlow();
    const auto logIn = [&] {
        flow.StartLogin([&] { heard.emplace_back("in"); }, [&](const std::string& reason) { heard.push_back(reason); });
        return Outcome();
    };
    EXPECT_THAT(logIn(), ElementsAre(testing::StartsWith("Load local save failed. code=-1, message=")));
    EXPECT_FALSE(flow.IsBusy() || flow.IsSuccess());
    EXPECT_THAT(logIn(), ElementsAre("in"));  // the damaged file has been moved away
}

// A platform that is ready at once and stores nothing itself.
struct ReadyPlatform : BaseSocialPlatform {
    // Reports back within the call, so Init is complete when it returns and the test needn't run
    // the app.
    void OnInitHandle() override { InitFinishCallBack(); }
    void OnShowAchProgressImplement(const std::string&, unsigned current, unsigned max) override {
        calls += Format("{0}/{1} ", current, max);
    }
    void OnUnlockAchievementImplement(const std::string& id) override { calls += "unlock" + id + " "; }
    void OnCleanAchievementImplement(const std::string& id) override { calls += "clean" + id + " "; }

    std::string calls;
};

TEST_F(AccountClient, OldUnlocksAreReportedToANewPlatform) {
    SocialManager& social = *Visitor::Social();
    // Unlocked before Init brings the platform, so Init has to pass it on, and does so before the
    // ready callback. The order in calls shows this: unlock2, then ready, then the later progress
    // and clean.
    social.UnlockAchievement("2");
    const auto platform = std::make_shared<ReadyPlatform>();
    social.Init(platform, [&] { platform->calls += "ready "; });
    social.ReportAchievementProgress("1", 3, 10, false);
    social.CleanAchievement("2");
    EXPECT_EQ(platform->calls, "unlock2 ready 3/10 clean2 ");
    EXPECT_FALSE(social.IsAchievementUnlocked("2"));
    // Dropping the platform also clears the stored progress and logs the error expected below.
    social.Init(nullptr);
    EXPECT_EQ(social.GetAchieveProgress("1"), 0);
    EXPECT_THAT(log.errors, ElementsAre("未实现SocialPlatform！"));
}

}  // namespace
}  // namespace tallivar
