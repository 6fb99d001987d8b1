/*
 * Drives the account windows as a player would, with clicks, typing, keys or the gamepad, against
 * a server whose replies the tests set beforehand. Play runs a script of inputs, and WaitToSee or
 * WaitFor lets the game go on until a reply has had its effect. The checks then look at the text
 * on screen, the requests in server.Seen and the remembered login. The last test builds two games
 * in turn over one data folder to see what a new start remembers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <unistd.h>

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/app/Keyring.h"
#include "engine/assets/Template.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/FieldPath.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/messages/NetManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/account/forms/FormWindows.h"
#include "game/ui/account/forms/InputForms.h"
#include "game/ui/account/forms/UserModes.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/account/login/LoginWindows.h"
#include "game/ui/account/login/UI_Main_UserLogin.h"
#include "game/ui/account/login/UserWindows.h"
#include "game/ui/components/overlays/PlainOverlays.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "tests/game/services/OnlineTest.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

using AccountWindows = OnlineTest;

TEST_F(AccountWindows, AllControlsCanBeReachedAndWindowsClosedByGamepad) {
    const std::shared_ptr<KeshWindow> windows[] = {UI_Main_UserLogin::Instance(), UI_Main_UserInfo::Instance(),
                                                   UI_Main_UserService::Instance(), UI_Win_AccountLogin::Instance(),
                                                   UI_Win_AccountRegister::Instance()};
    // Each window is closed before the next is opened, so that one can't take the pad's input from
    // another.
    for (const auto& window : windows) {
        Visitor::Window()->Open(window);
        app.Run(0.6);
        EXPECT_THAT(Unreachable(*window), testing::IsEmpty()) << window->Asset()->Name();
        // Some windows have a second page
        if (window == UI_Main_UserLogin::Instance()) UI_Main_UserLogin::Instance()->TryHandleTab(1);
        // Shows the other page of windows that have one, and the step lets the change take effect
        // before the controls are checked again.
        if (auto* modes = window->Asset()->InChildren<UI_UserBackBase>()) modes->SwitchMode(false);
        app.Step();
        EXPECT_THAT(Unreachable(*window), testing::IsEmpty()) << window->Asset()->Name();
        Play("pad B\nrun 0.6s");
        EXPECT_FALSE(window->IsOpen());
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(AccountWindows, OnlyValidFormsReachTheService) {
    server.Answer("/halden/sendSms", R"({"code":"200"})");
    server.Answer("/halden/userRegister", R"({"code":"200"})");
    Visitor::Window()->Open(UI_Win_AccountRegister::Instance());
    // The first click on BtnRegister comes with an empty form and must send nothing, which is why
    // just two requests are expected below: the SMS and the registration.
    Play("expect 账号名需5至16位\nclick BtnRegister\nclick BtnSwitch\nclick \"Phone number\"\ntype 13800000000\nclick BtnCode");
    WaitToSee("已发送验证码短信(60秒)");
    Play("click Code\ntype 123456\nclick BtnRegister");
    WaitToSee("注册成功，请返回登录");
    ASSERT_EQ(server.Seen().size(), 2u);
    // No password was typed in this form, so the eight digits sent were made by the game.
    EXPECT_THAT(Json::Parse(server.Seen().back().body)["password"].Text(), testing::MatchesRegex("[0-9]{8}"));
}

TEST_F(AccountWindows, AFailedLoginShowsTheServersTextWithoutTagsAndForgetsTheAccount) {
    // Kept before the window opens, which fills its fields from it, so the click on BtnLogin needs
    // no typing.
    RememberedLogin{"marlow", "lantern99"}.Keep();
    AccountLoginSettings::Instance().projectName = "test";
    AccountLoginSystem::StartSystemIfNecessary("test", true, false);
    server.Answer("/cloud/login", R"({"code":101,"message":"<b>no"})");
    AccountLoginSystem::OpenLoginWindow();
    Play("click BtnLogin");
    // The angle brackets of the server's text come out as full-width ones, so the label can't read
    // them as a tag.
    WaitToSee("＜b＞no");
    EXPECT_EQ(server.Seen().back().target, "/cloud/login?username=marlow&password=lantern99");
    EXPECT_EQ(RememberedLogin::Load().account + RememberedLogin::Load().password, "");
}

TEST_F(AccountWindows, AfterAFailedTokenLoginAPasswordLoginReportsOnceAndClosesTheWindow) {
    int told = 0;
    const auto param = std::make_shared<AccountLoginUIParam>();
    param->LoginSuccessCallBack = [&] { ++told; };
    // With auto login on and a token present, opening the window starts the token login by itself.
    Visitor::UserData()->SetAutoLogin(true);
    User().token = "t0ken";
    server.Answer("/halden/loginWithToken", R"({"code":"401","message":"old"})");
    Visitor::Window()->Open(UI_Win_AccountLogin::Instance(), nullptr, param);
    app.Run(0.6);
    // Waiting for the mask to close isn't enough, since it may also be closed before the request
    // starts. So a request must have been seen as well.
    WaitFor([&] { return !server.Seen().empty() && !TopUILayer::instance()->manager->IsOpened(UI_Top_ServiceMask::Instance()); });
    EXPECT_TRUE(UI_Win_AccountLogin::Instance()->IsOpen());
    EXPECT_EQ(told, 0);

    server.Answer("/cloud/login", R"({"_data":{"userId":7,"platformId":"p","token":"t0ken"}})");
    Play("click Account\ntype marlow\nclick Password\ntype lantern99\nrun 0.1s\nclick BtnAction");
    WaitFor([&] { return told > 0; });
    // Leaves time for the window to close and for an unwanted second callback to show up in told.
    app.Run(0.6);
    EXPECT_FALSE(UI_Win_AccountLogin::Instance()->IsOpen());
    EXPECT_EQ(told, 1);
}

TEST_F(AccountWindows, TheHubsLoginShowsErrors) {
    NetManager::instance()->EnableHaldenRequestTransport(true);
    NetManager::instance()->callRetryCount = 0;
    std::vector<std::string> failures;
    const auto window = UI_Main_UserLogin::Instance();
    Visitor::Window()->Open(window);
    window->OnLoginFail.Add(&log, [&](const FailResponse& failure) { failures.push_back(failure.code + "|" + failure.message); });
    // The agreement is accepted first, and the login with no account entered stops at the format
    // message, which is closed before the fields are filled in.
    Play(
        "run 0.6s\nclick \"I have read and accept the agreement\"\nclick BtnLogin\nrun 0.6s\nexpect "
        "账号格式错误：仅限字母、数字、下划线，长度\nclick 确定\n"
        "run 0.6s\nclick Account\ntype marlow\nclick Password\ntype lantern99");
    for (const auto& [status, body] : {std::pair(504, ""), {200, ""}, {200, R"({"code":"200","data":{}})"}, {200, R"({"code":"7"})"}}) {
        server.Answer("/halden/RequestLogin", body, status);
        // The count from before the call tells a new failure from the earlier ones, so each reply
        // is awaited before the next is set.
        const auto before = failures.size();
        window->Login();
        WaitFor([&] { return failures.size() > before; });
    }
    EXPECT_THAT(failures, testing::ElementsAre("3|登录失败：Timeout", "|登录返回为空", "200|Login response is invalid", "7|"));
}

TEST_F(AccountWindows, TheSimpleFormsShowTheirResults) {
    SceneObject& modes = *CopyTemplate("account_modes");
    UI_UserBackBase& back = modes.Need<UI_UserBackBase>();
    const auto act = [&](std::initializer_list<std::pair<const char*, const char*>> inputs) {
        for (const auto& [form, text] : inputs) modes.Child(form)->Need<InputForm>().input->Set(text);
        // Gives the forms a step to take in the new text before the action reads it.
        app.Step();
        back.ActionToUrl();
    };
    const auto waitToRead = [&](const char* label, const std::string& text) {
        WaitFor([&] { return modes.Child(label)->Need<Label>().Text() == text; });
    };
    app.Step();
    act({{"ByAccount/Account", ""}, {"ByAccount/Password", "lantern99"}});
    app.Step();
    EXPECT_THAT(server.Seen(), testing::IsEmpty());
    server.Answer("/cloud/login", R"({"_data":{"userId":7,"platformId":"p","token":"t0ken"}})");
    // Only the account is set, as the password from the first attempt is still in its field.
    act({{"ByAccount/Account", "marlow"}});
    waitToRead("ByAccount/Outcome", "登录成功：7");
    server.Answer("/halden/loginWithToken", R"({"code":"200","data":{"data":{"userId":"8"}}})");
    // The method is looked up by its name at run time, so renaming AutoLogin breaks this line
    // without a compile error.
    EXPECT_TRUE(CallByName(ViewOf<Component>(modes.Child("ByAccount")->Need<UI_UserModeBase>()), "AutoLogin"));
    waitToRead("ByAccount/Outcome", "登录成功：8");

    // Each switch moves one page on, here from account to phone and later from phone to the
    // newcomer's form.
    back.SwitchMode(false);
    act({{"ByPhone/Phone", "13800000000"}, {"ByPhone/Code", "123456"}});
    EXPECT_THAT(log.errors, testing::ElementsAre("该接口已经移除"));
    back.SwitchMode(false);
    server.Answer("/halden/register", R"({"code":"9","message":"taken"})");
    act({{"Newcomer/NewAccount", "marlow"}, {"Newcomer/NewPassword", "lantern99"}});
    waitToRead("Newcomer/Told", "注册失败：taken");
    back.ToOtherBack();
    EXPECT_FALSE(modes.IsActive());
}

TEST_F(AccountWindows, AShortMessageDisappearsByItself) {
    AccountLoginSettings::Instance().projectName = "test";
    AccountLoginSystem::StartSystemIfNecessary("test", true, false);
    TipMessageBox::Open(true);
    Play("expect \"One moment\"\nrun 1.1s");
    EXPECT_EQ(FindVisible("One moment"), nullptr);
}

// Logs in on two successive evenings, using only keys or only the gamepad.
TEST(AccountEvening, ALoginWorksWithoutAMouseAndIsRemembered) {
    // The process id keeps test programs that run at the same time out of each other's folder.
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("evening" + std::to_string(getpid()));
    for (const bool byPad : {false, true}) {
        SCOPED_TRACE(byPad ? "pad" : "keys");
        // The simulated keyring belongs to one game, so it is carried over here from the first
        // evening to the second.
        std::map<std::string, std::string> keyring;
        {
            OnlineGame game({.dataFolder = folder});
            NetManager::instance()->EnableHaldenRequestTransport(true);
            game.server.Answer("/halden/sendSms", R"({"code":"200"})");
            game.server.Answer("/halden/register", R"({"code":"200"})");
            game.server.Answer("/halden/RequestLogin", R"({"code":"101","message":"Not tonight"})");
            LoginAndAnti::OpenLoginWindow();
            game.app.Run(0.6);
            game.Use(byPad, "BtnToRegister");
            for (const auto& [field, text] : {std::pair("NewAccount", "marlow"), {"NewPassword", "lantern99"}, {"Phone", "13800000000"}})
                game.Use(byPad, field, text);
            game.Use(byPad, "BtnCode");
            game.Use(byPad, "Code", "123456");
            game.Use(byPad, "I have read and accept the agreement");
            game.Use(byPad, "BtnRegister");
            game.WaitToSee("BtnLogin");
            game.app.Run(0.6);

            game.Use(byPad, "I have read and accept the agreement");
            game.Use(byPad, "Remember my password");
            game.Use(byPad, "BtnLogin");
            // The refused login leaves the fields filled, so the second attempt just clicks
            // BtnLogin again.
            game.WaitToSee("Not tonight");
            game.app.Run(0.6);
            game.Use(byPad, "确定");
            game.app.Run(0.6);
            game.server.Answer("/halden/RequestLogin", R"({"code":"200","data":{"token":"t0ken","data":{"userId":"7"}}})");
            game.Use(byPad, "BtnLogin");
            game.WaitFor([] { return OnlineGame::User().UserId() == "7"; });
            keyring = The<Keyring>().simulated;
        }
        {
            OnlineGame game({.dataFolder = folder});
            // Must be set before the window opens, because its fields are filled then.
            The<Keyring>().simulated = keyring;
            LoginAndAnti::OpenLoginWindow();
            const LoginFields& fields = UI_Main_UserLogin::Instance()->Asset()->NeedInChildren<LoginFields>();
            EXPECT_EQ(fields.account->Text() + fields.password->Text(), "marlowlantern99");
            EXPECT_TRUE(fields.agreement->IsOn() && fields.savePassword->IsOn());
        }
        // The gamepad round must begin without the login that the keyboard round saved.
        std::filesystem::remove_all(folder);
    }
}

}  // namespace
}  // namespace tallivar
