// The console for testers.
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/devtools/qa/QACommands.h"
#include "game/devtools/qa/UI_Win_QAOption.h"
#include "game/run/VSTimer.h"
#include "game/state/progress/TokenManager.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

using testing::HasSubstr;

class Console : public RunTest {
protected:
    struct Case {
        std::string line;
        bool succeeds;
        std::string answer;
    };

    static void Expect(std::initializer_list<Case> cases) {
        for (const Case& test : cases) {
            const QAAnswer answer = ExecuteQACommand(test.line);
            EXPECT_EQ(answer.succeeded, test.succeeds) << test.line;
            EXPECT_THAT(answer.lines, testing::Contains(HasSubstr(test.answer))) << test.line;
        }
    }
};

TEST_F(Console, InvincibilityIsCountedAndKeepsRequestsOfOthers) {
    Begin();
    BattleObjectManager& hero = *Hero().battleObjectManager;
    for (const char* line : {"/tgm 1", "/tgm 1", "/tgm 0"}) Qa(line);
    EXPECT_TRUE(hero.IsAllInvincible());
    Qa("/tgm 0");
    EXPECT_FALSE(hero.IsAllInvincible());

    hero.OpenAllBodyInvincible();
    Qa("/tgm 0");
    EXPECT_TRUE(hero.IsAllInvincible());
}

TEST_F(Console, WithoutARunCommandsReportTheirFailure) {
    app.RunWhileLoading();
    const int coin = TokenManager::Instance()->GetToken(TokenType::Coin);
    for (const char* line : {"/tgm 1", "/adde 101 1", "/killall", "/setwave 1", "/swt 1", "/su", "/adda 1", "/setlv 2", "/sreward 1401",
                             "/hidebv 1", "/sh", "/addt 1 1"}) {
        Expect({{line, false, "指令执行出错"}});
    }
    Expect({{"/HELP", true, "/bediag"},
            {"/", true, "自动匹配到指令: /help"},
            {"/helpme", false, "未知指令: /helpme"},
            {"help", false, "未知指令"},
            {"/bediag  ", true, "QA: session=null"},
            {"/give 1 5", true, "ID=1, 数量=5"},
            {"/give 999 1", true, "ID=999"}});
    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), coin + 5);
}

TEST_F(Console, CommandsWorkDuringARun) {
    Begin();
    Spawn("grudge", 8, 0);
    Expect({{"/s 2", true, "/setwave"},
            {"/swt 7", true, "=7"},
            {"/swt", false, "用法"},
            {"/swt soon", false, "请输入数字"},
            {"/tgm on", false, "请输入 1 或 0"},
            {"/tgm 1 please", true, "开启"},
            {"/adde  101 1", false, "请输入数字"},
            {"/adde 101 2", true, "ID=101, 数量=2"},
            {"/adde 9999 1", false, "no enhancement 9999"},
            {"/sreward x (1,2,3)", false, "ID错误"},
            {"/sreward 1401 (1,2)", false, "位置无法解析"},
            {"/killall", true, "消灭"},
            {"/hidebv 1", true, "隐藏"}});
    EXPECT_EQ(Session().Timer->WaveTime(), 7);
    EXPECT_TRUE(Hero().battleObjectManager->IsAllInvincible());
    app.Run(0.1);
    EXPECT_EQ(FindVisible("Wave 2"), nullptr);
    EXPECT_EQ(Report().wave, 2);
    EXPECT_EQ(Report().kills, 1);
    EXPECT_EQ(Report().modules.at("101"), 2);
    Qa("/setlv 4");
    EXPECT_EQ(Report().level, 4);
}

TEST_F(Console, DoesNotOpenWithoutTheLaunchOption) {
    Play("begin neva 101 1 calm\npress Backquote\nrun 0.5s");
    EXPECT_FALSE(Visitor::Window()->HasOpened());
}

TEST(ConsoleWindow, ExecutesTypedCommandsAndRemembersThem) {
    const LogTrace log;
    AppOptions options = AppOptions::ForGame(Display::None);
    options.arguments = {"-cheatmode"};
    App app(options);
    const auto play = [&](std::string_view script) { EXPECT_EQ(PlayScript(app, script).failure, ""); };

    play("begin neva 101 1 calm\npress Backquote\nrun 0.2s");
    EXPECT_FALSE(VSBattleManager::IsRunning());
    play("type \"/swt` 5\"\npress Return\nexpect 设置波次时间=5\ntype \"/swt 9\"\npress Return");
    play("press UpArrow\npress UpArrow\npress UpArrow\npress Return");
    EXPECT_EQ(VSBattleManager::CurrentSession()->Timer->WaveTime(), 5);
    play("press UpArrow\npress DownArrow\npress Return\npress Backquote\nrun 0.2s");
    EXPECT_TRUE(VSBattleManager::IsRunning());
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace

}  // namespace tallivar
