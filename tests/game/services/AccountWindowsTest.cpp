#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <memory>

#include "engine/core/Ref.h"
#include "engine/core/fields/Json.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/forms/FormWindows.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/account/login/UI_Main_UserLogin.h"
#include "game/ui/account/login/UserWindows.h"
#include "tests/game/services/OnlineTest.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

using AccountWindows = OnlineTest;

TEST_F(AccountWindows, CanBeWalkedAndClosedByPad) {
    const std::shared_ptr<KeshWindow> windows[] = {UI_Main_UserLogin::Instance(), UI_Main_UserInfo::Instance(),
                                                   UI_Main_UserService::Instance(), UI_Win_AccountLogin::Instance(),
                                                   UI_Win_AccountRegister::Instance()};
    for (const auto& window : windows) {
        Visitor::Window()->Open(window);
        app.Run(0.6);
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
    Play("expect 账号名需5至16位\nclick BtnRegister\nclick BtnSwitch\nclick \"Phone number\"\ntype 13800000000\nclick BtnCode");
    WaitToSee("已发送验证码短信(60秒)");
    Play("click Code\ntype 123456\nclick BtnRegister");
    WaitToSee("注册成功，请返回登录");
    ASSERT_EQ(server.Seen().size(), 2u);
    EXPECT_THAT(Json::Parse(server.Seen().back().body)["password"].Text(), testing::MatchesRegex("[0-9]{8}"));
}

TEST_F(AccountWindows, AFailedLoginShowsThePeersTextPlainlyAndForgetsTheAccount) {
    RememberedLogin{"marlow", "lantern99"}.Keep();
    AccountLoginSettings::Instance().projectName = "test";
    AccountLoginSystem::StartSystemIfNecessary("test", true, false);
    server.Answer("/cloud/login", R"({"code":101,"message":"<b>no"})");
    AccountLoginSystem::OpenLoginWindow();
    Play("click BtnLogin");
    WaitToSee("＜b＞no");
    EXPECT_EQ(server.Seen().back().target, "/cloud/login?username=marlow&password=lantern99");
    EXPECT_EQ(RememberedLogin::Load().account + RememberedLogin::Load().password, "");
}

}  // namespace
}  // namespace tallivar
