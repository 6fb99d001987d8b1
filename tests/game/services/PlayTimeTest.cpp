/*
 * Checks the play-time and payment rules, the real-name form and their panels, with a test server
 * for the replies and a calendar that the tests move by hand. Most tests first call Init to load
 * the fixture's settings, and call Check when the time rule must be in force as well. Server
 * answers have to be set before the step that requests them. The last three tests need no app and
 * work directly on rule data, a store and identity numbers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>
#include <map>
#include <string>
#include <utility>

#include "engine/assets/Template.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Calendar.h"
#include "engine/ui/Visible.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/messages/NetManager.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/panels/PanelScreen.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSaveDB.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/AntiUtil.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/account/login/LoginWindows.h"
#include "tests/game/services/PlayTimeTest.h"
#include "tests/screens/hands/Unreachable.h"

namespace tallivar {
namespace {

TEST_F(PlayTime, AMinorRegistersLogsInAndReachesTheTimeLimit) {
    Init();
    NetManager::instance()->EnableHaldenRequestTransport(true);
    server.Answer("/halden/sendSms", R"({"code":"200"})");
    server.Answer("/halden/register", R"({"code":"200"})");
    // The identity is JSON text inside a JSON string, so its quotes are escaped. Its birth date
    // must reach the preferences under the user's id, which the end of the test checks.
    server.Answer("/halden/RequestLogin",
                  R"({"code":200,"data":{"token":"tok3n","data":{"userId":"7","identity":"{\"Anti_BirthDay\":\"2010-03-04\"}"}}})");
    LoginAndAnti::OpenLoginWindow();
    Play(
        "click TabRegister\nclick NewAccount\ntype marlow\nclick NewPassword\ntype lantern99\nclick Phone\ntype 13800000000\n"
        "click BtnCode\nexpect \"60\"\nclick Code\ntype 123456\nclick \"I have read and accept the agreement\"\nclick BtnRegister");
    WaitToSee("BtnLogin");
    Play("click \"I have read and accept the agreement\"\nclick \"Remember my password\"\nclick BtnLogin");
    // The wait plays frames of zero length, so the login uses up none of the play time measured
    // below.
    WaitFor([] { return User().UserId() == "7"; });
    EXPECT_EQ(RememberedLogin::Load().password, "lantern99");
    app.Run(1.1);
    // The text comes from the pattern "{0} of {1}" in the settings, and the limit of 120 seconds
    // is shown as 2 minutes.
    WaitToSee("0 of 2");
    app.Run(14);
    // The count lags behind the play: after these fourteen seconds it still reads 0.
    EXPECT_EQ(rules.PlayedSeconds(), 0);
    Play("expect \"1 of 2\" 60s\nexpect \"Time is up\" 70s");
    EXPECT_FALSE(The<System>().WantsToQuit());
    // The notice alone does not quit the game. The player has to confirm first, and the pause
    // keeps the second press from following too quickly.
    Play("pad A\nrun 0.6s\npad A");
    EXPECT_TRUE(The<System>().WantsToQuit());

    ExpectNoLeak({"lantern99", "tok3n"});
    // The birth date may be stored in the preferences, so only the log is searched for it.
    // ExpectNoLeak would search the files too.
    EXPECT_THAT(log.lines, testing::Each(testing::Not(testing::HasSubstr("2010-03-04"))));
    EXPECT_EQ(The<Preferences>().Text("Anti_7_BirthDay"), "2010-03-04");
    // Played time belongs to a user: 7 has used up the allowance, yet 8 starts at 0.
    LoginAndAnti::StartUserAntiAddiction("8");
    EXPECT_EQ(rules.PlayedSeconds(), 0);
}

// Without a stored birth date, Check leads to the question who the player is. Closing that
// question opens the form, and the gamepad's B must not dismiss the form.
TEST_F(PlayTime, TheRealNameFormStaysUntilTheServiceConfirms) {
    Init();
    Check();
    Play(
        "expect \"Who are you?\"\nclick BtnClose\nexpect RealName\npad B\nrun 0.6s\nclick RealName\ntype Marlow\nclick Number\ntype "
        "110101201003040011");
    // The reply claims success but carries another number than the one typed and no name, so it
    // must be refused. The second reply repeats both and is accepted.
    server.Answer("/real", R"({"result":"1","isok":true,"idcard":"123"})");
    Play("click BtnConfirm");
    WaitFor([] { return !FindVisible("Waiting"); });
    Play("expect 身份证错误或身份证姓名不匹配！请重新认证！");
    server.Answer("/real", R"({"result":"1","isok":true,"idcard":"110101201003040011","realname":"Marlow"})");
    Play("click BtnConfirm");
    WaitToSee("Young");
    // The birth date is read from the number: its digits 20100304 mean 4 March 2010, which makes
    // the player 15 on 28 December 2025.
    EXPECT_EQ(rules.CurrentAge(), 15);
    ExpectNoLeak({"Marlow", "110101201003040011"});
}

// The player is 17 at first, so the limits for ages 8 to 18 apply: 5000 at once, 6000 a day and
// 10000 a week.
TEST_F(PlayTime, PaymentsAreRefusedOneFenAboveEachLimit) {
    Init();
    AntiSaveDB::BirthDay.Set("2008-01-06");
    const auto nextDay = [] { The<Calendar>().Advance(86400); };
    EXPECT_FALSE(Pays(5001));
    // Together these reach exactly 6000, the limit of the day, so even 1 more is refused.
    EXPECT_TRUE(Pays(5000) && Pays(1000));
    EXPECT_FALSE(Pays(1));
    nextDay();  // Monday, and a new week
    // Sunday's 6000 must no longer count, since 6000 + 5000 would exceed the weekly 10000.
    EXPECT_TRUE(Pays(5000));
    for (int day = 0; day < 3; ++day) nextDay();  // New Year's Day, in the same week
    EXPECT_TRUE(Pays(5000));
    // The day has only 5000 of its 6000, but the week has reached 10000. The new year does not
    // start a new week.
    EXPECT_FALSE(Pays(1));
    for (int day = 0; day < 4; ++day) nextDay();
    EXPECT_TRUE(Pays(1));
    // Adding this to the 1 already paid would overflow an int, and it must be refused all the
    // same.
    EXPECT_FALSE(Pays(std::numeric_limits<int>::max()));
    nextDay();  // the eighteenth birthday
    // The upper age of a bracket is exclusive, so at 18 no bracket applies and no amount is too
    // high.
    EXPECT_TRUE(Pays(1'000'000));
    EXPECT_FALSE(The<System>().WantsToQuit());
}

// The child is under eight throughout, so only the limits of 100 a month, 150 a year and 180 in
// total apply. Each date makes a different one of them the first to be reached.
TEST_F(PlayTime, MonthYearAndLifetimeHaveLimitsToo) {
    Init();
    AntiSaveDB::BirthDay.Set("2018-06-15");
    The<Calendar>().Set({2025, 5, 31, 12});
    EXPECT_TRUE(Pays(100));
    EXPECT_FALSE(Pays(1));
    // The refused payment is not recorded: 150 - 100 leaves 50.
    EXPECT_EQ(rules.RemainPayAmount(PayLimitType::Year), 50);
    The<Calendar>().Set({2025, 6, 1, 12});
    EXPECT_TRUE(Pays(50));
    // June has only 50 of its 100, so it is the year, now at 150, that refuses.
    EXPECT_FALSE(Pays(1));
    The<Calendar>().Set({2026, 1, 1, 12});
    EXPECT_TRUE(Pays(30));
    // Month and year started again and stand at 30, but the total is 100 + 50 + 30 = 180.
    EXPECT_FALSE(Pays(1));
    EXPECT_EQ(rules.RemainPayAmount(PayLimitType::Month), 70);
    // -1 means that this age has no limit of that kind.
    EXPECT_EQ(rules.RemainPayAmount(PayLimitType::Day), -1);
}

TEST_F(PlayTime, AGuestCannotPayAndHasOneAllowanceForAllDays) {
    Init();
    AntiSaveDB::IsGuest.Set(1);
    EXPECT_FALSE(rules.CheckPayAvailable(1));
    The<Calendar>().Set({2025, 12, 28, 3});  // guests have no allowed hours
    Check();
    app.Run(61);
    EXPECT_EQ(rules.PlayedSeconds(), 60);
    EXPECT_FALSE(AntiAddictionSystem::IsBusy());
    The<Calendar>().Advance(86400);
    // The 60 seconds of the day before still count, so the other 60 end within this wait. A fresh
    // allowance would last 120 seconds and the wait would fail.
    Play("expect \"Time is up\" 65s");
    // A guest's time is not kept in the count used for accounts.
    EXPECT_EQ(AntiSaveDB::PlaySeconds.Get(), 0);
}

TEST_F(PlayTime, AnInvalidHolidayReplyShowsAWarningAndQuits) {
    Init();
    // The replies fail in three ways: no JSON at all, JSON that is not an object, and a field of
    // the wrong type.
    for (const char* reply : {"<html>", "[]", R"({"result":"soon"})"}) {
        server.Answer("/holiday", reply);
        rules.RestartSystem();
        WaitToSee("获取节假日信息失败,请检查网络连接");
        // Without this, the message of one round would satisfy the wait of the next.
        AntiGUIControl().CloseAllWindows();
    }
    EXPECT_TRUE(The<System>().WantsToQuit());
}

TEST_F(PlayTime, TheAllowedHoursIncludeBothEnds) {
    Init();
    // With a known birth date, Check does not stop to ask who the player is.
    AntiSaveDB::BirthDay.Set("2010-03-04");
    Check();
    // Seconds from 20:00: -1 is 19:59:59 and outside, 0 and 3600 are the two ends and inside, and
    // 3601 is 21:00:01 and outside.
    for (const auto& [seconds, isOutside] : {std::pair(-1, true), {0, false}, {3600, false}, {3601, true}}) {
        The<Calendar>().Set(DateTime{2025, 12, 28, 20}.PlusSeconds(seconds));
        EXPECT_EQ(rules.IsInLimitTime(), isOutside) << seconds;
    }
    // The loop leaves the clock just past the end, so the notice must follow.
    Play("expect Bedtime 16s");
}

// The first Init fills the cache, the second falls back on it, and the third finds both the reply
// and the cache unusable. Init waits for the finished event, so that event has to come after a
// failed load too.
TEST_F(PlayTime, InvalidSettingsAreReplacedByTheCachedOnes) {
    Init();
    server.Answer("/settings", R"({"data":{}})");
    Init();
    EXPECT_FALSE(AntiAddictionSystem::IsBusy());
    The<Preferences>().Set("SettingDataCache", std::string("{"));
    Init();
    EXPECT_TRUE(FindVisible("获取防沉迷信息失败,请检查网络连接"));
}

TEST_F(PlayTime, EveryPanelOpensOverItsBackdropAndCanBeUsedByGamepad) {
    Init();
    AccountLoginSystem::StartSystemIfNecessary("test", true, false);
    // Leaves the windows open, so that they pile up and the checks after the loops can count them.
    const auto visit = [&](PanelControl& control, std::initializer_list<const char*> names) {
        for (const char* name : names) {
            control.OpenWindow(name);
            app.Step();
            const PanelWindow* window = control.CurrentWindow();
            ASSERT_TRUE(window && window->screenName == name) << name;
            // The backdrop is the sibling just below the window: for a window at depth 3 it is
            // child 2.
            EXPECT_EQ(window->GetObject().Parent()->ChildAt(window->Depth() - 1).Name(), "DarkModal");
            EXPECT_THAT(Unreachable(window->GetObject()), testing::IsEmpty()) << name;
            // This window holds two forms, and the second must be reachable by gamepad as well.
            if (auto* login = window->Get<CustomUserLoginWindow>()) {
                login->SwitchToRegister();
                app.Step();
                EXPECT_THAT(Unreachable(window->GetObject()), testing::IsEmpty()) << name;
            }
        }
    };
    visit(ALGUIControl(), {"CustomUserLogin", "UserLogin", "UserRegister", "Information"});
    visit(AntiGUIControl(), {PlayTimeWindows::registration, PlayTimeWindows::warning, PlayTimeWindows::kindTips, PlayTimeWindows::privacy,
                             PlayTimeWindows::privacyDetail, PlayTimeWindows::ageTip, PlayTimeWindows::messageBox});
    Play("run 0.6s\npad B");
    // B closes only the topmost window, the message box, and leaves the four windows of the other
    // control alone.
    EXPECT_EQ(AntiGUIControl().CurrentWindowName(), PlayTimeWindows::ageTip);
    EXPECT_EQ(ALGUIControl().CurrentWindowList().size(), 4u);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(PlayTime, WindowsShareOneBackdrop) {
    Init();
    PanelControl& control = AntiGUIControl();
    const auto open = [&](const char* name) -> PanelWindow& {
        control.OpenWindow(name);
        return *control.CurrentWindow();
    };
    const auto liesUnder = [](const PanelWindow& window) {
        const SceneObject& below = window.GetObject().Parent()->ChildAt(window.Depth() - 1);
        return below.Name() == "DarkModal" && below.IsActive();
    };
    int changes = 0, showings = 0;
    const Subscription counting = control.On_WindowChangeHandle.Add([&] { ++changes; });
    PanelWindow& first = open(PlayTimeWindows::ageTip);
    const Subscription showing = first.On_ShowingHandle.Add([&](PanelScreen&) { ++showings; });
    PanelWindow& second = open(PlayTimeWindows::privacyDetail);
    EXPECT_TRUE(liesUnder(second));
    // A window that is not modal leaves the backdrop where it is, so the flag must be set before
    // the window opens.
    control.GetWindow(PlayTimeWindows::messageBox)->modal = false;
    open(PlayTimeWindows::messageBox);
    EXPECT_TRUE(liesUnder(second));
    EXPECT_EQ(changes, 3);

    control.CloseCurrentWindow();
    control.CloseWindow(PlayTimeWindows::messageBox);  // it is already closed
    EXPECT_EQ(control.CurrentWindowName(), PlayTimeWindows::privacyDetail);
    // Three openings and one closing make 4. Closing a window that is already closed reports no
    // change.
    EXPECT_EQ(changes, 4);
    control.OpenWindow(PlayTimeWindows::ageTip);
    EXPECT_TRUE(liesUnder(first));
    // The window was already showing when the counter was attached, and opening it again only
    // brings it to the top.
    EXPECT_EQ(showings, 0);

    first.donotCache = true;
    // The reference turns false once the window is destroyed, which tells a discarded window from
    // one that is merely hidden.
    const Ref<PanelWindow> gone = first;
    control.CloseAllWindows();
    app.Step();
    EXPECT_FALSE(gone);
    EXPECT_FALSE(second.GetObject().Parent()->Child("DarkModal")->IsActive());
    // A discarded window can still be had by name.
    EXPECT_NE(control.GetWindow(PlayTimeWindows::ageTip), nullptr);
}

TEST_F(PlayTime, ThePublishingNoticeCallsBackOnce) {
    AntiSetting::Instance().querySingleProjectDataPath = server.Url() + "/notice";
    // A reply without a usable number fails like an error code or text that is not JSON. The
    // number lies in JSON text inside a JSON string.
    for (const auto& [reply, expected] :
         std::map<std::string, std::string>{{R"({"code":200,"data":{"copyrightMsg":"{\"plateNumber\":\"No. 7\"}"}})", "No. 7"},
                                            {R"({"code":200,"data":{"copyrightMsg":"{\"plateNumber\":\"\"}"}})", "failed"},
                                            {R"({"code":741})", "failed"},
                                            {"<html>", "failed"}}) {
        server.Answer("/notice", reply);
        PublishInformation::GetRequestData(
            PublishInformation::SendJson("projectName", "a\"b"), [&](const std::string& text) { heard.push_back(text); },
            [&] { heard.emplace_back("failed"); });
        // Outcome plays one more frame after the first callback, so a second callback would show
        // up here as an extra element.
        EXPECT_THAT(Outcome(), testing::ElementsAre(expected)) << reply;
        EXPECT_EQ(server.Seen().back().body, R"({"projectName":"a\"b"})");
    }
}

TEST_F(PlayTime, TheSmallButtonsOpenTheirWindows) {
    Init();
    SceneObject& widgets = *CopyTemplate("play_time_widgets", rules.AntiUILayer());
    app.Step();
    EXPECT_EQ(widgets.Child("Corner")->Need<Rect>().ScreenBox().max, Vec2(1930, 1090));
    for (const auto& [button, window] : {std::pair("AgeTipButton", PlayTimeWindows::ageTip),
                                         {"Privacy", PlayTimeWindows::privacy},
                                         {"BtnContact", PlayTimeWindows::messageBox}}) {
        // A button may start out hidden, and Child gives null when it finds none by that name.
        if (SceneObject* hidden = widgets.Child(button)) hidden->SetActive(true);
        Play(Format("click {0}\nrun 0.1s", button));
        EXPECT_EQ(AntiGUIControl().CurrentWindowName(), window);
        EXPECT_TRUE(widgets.Child("Busy/Dark")->IsActive());
        AntiGUIControl().CloseAllWindows();
        EXPECT_FALSE(widgets.Child("Busy/Dark")->IsActive());
    }
    Play("click BtnPage");
    // The address is the isGameEnUrl of the fixture's settings.
    EXPECT_EQ(The<System>().LastOpenedAddress(), "https://tallivar.invalid/en");
}

TEST_F(PlayTime, TheLabelSlidesBackOntoTheScreen) {
    Init();
    AntiSaveDB::BirthDay.Set("2010-03-04");
    Check();
    WaitToSee("0 of 2");
    // Dropping the label at x 0 would leave part of it off the screen, and the 0.4 s let it slide
    // back.
    Play("drag \"0 of 2\" 0 500 0.3s\nrun 0.4s");
    const Area box = FindVisible("AntiTimeUI")->ScreenBox();
    EXPECT_NEAR(box.min.x, 0, 1);
    // Scripts count y from the top and ScreenBox from the bottom, so 500 becomes 580.
    EXPECT_NEAR(box.Centre().y, 1080 - 500, 40);
}

TEST(PlayTimeRule, TheFirstRuleForTheHolidayAndWeekdayIsUsed) {
    const auto rules = ServiceJson::FromJson<AntiTimeLimitData>(R"({"settings":[
        {"limitMode":[1],"dayLimitData":{"setting":{"limitAccumulativeValue":1}}},
        {"limitMode":[0,2],"limitCondition":1,"weekLimitData":{"weekDataList":[{"week":[6,0],"setting":{"limitAccumulativeValue":2}}]}},
        {"limitMode":[0,2],"limitCondition":7,"dayLimitData":{"setting":{"limitAccumulativeValue":3}}},
        {"limitMode":[0],"dayLimitData":{"setting":{"limitAccumulativeValue":4}}}]})");
    // Each case is holiday mode, weekday and expected value. For {0, 3, 4} the first rule has
    // another mode, the second covers only weekdays 6 and 0, and the third is passed over for its
    // limitCondition 7, which leaves the fourth. The cases expecting 0 match no rule and get the
    // default setting.
    const int cases[][3] = {{1, 0, 1}, {0, 0, 2}, {2, 6, 2}, {0, 3, 4}, {2, 3, 0}, {3, 0, 0}};
    for (const auto& [holidayMode, weekday, expected] : cases)
        EXPECT_EQ(rules->RuleFor(holidayMode, weekday).value_or(AntiTimeLimitSetting()).limitAccumulativeValue, expected) << holidayMode;
}

TEST(ServiceStore, ReadsTextsFromMemoryAsNumbers) {
    ServiceStore store("Anti_", "7", ServiceStore::Backend::InMemory);
    store.SetInt("a", 5);
    store.SetFloat("b", 0.5f);
    store.SetString("c", "abc");
    // These are texts, so "5" and "0.5" join to "50.5".
    EXPECT_EQ(store.GetString("a") + store.GetString("b"), "50.5");
    // The default is only for a missing key. A text that is no number reads as 0.
    EXPECT_EQ(store.GetInt("c", 3), 0);
    EXPECT_EQ(store.GetInt("d", 3), 3);
    EXPECT_TRUE(store.HasData("c") && !store.HasData("d"));
}

TEST(IdentityNumbers, AreCheckedByRegionDateAndLastCharacter) {
    // The last character of the long form is a checksum, here X in either case. The short form of
    // 15 digits has none and a year of two digits.
    for (const char* good : {"11010519491231002X", "11010519491231002x", "110105491231002"})
        EXPECT_TRUE(AntiUtil::CheckIDCard(good)) << good;
    // In order: a wrong checksum, an unknown region, 30 February, a letter in the short form, and
    // nothing at all.
    for (const char* bad : {"110105194912310021", "990105491231002", "110105490230002", "11010549123100X", ""})
        EXPECT_FALSE(AntiUtil::CheckIDCard(bad)) << bad;
}

}  // namespace
}  // namespace tallivar
