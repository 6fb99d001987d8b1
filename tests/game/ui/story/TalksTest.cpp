// All characters in the square that can talk.
#include "engine/app/ScriptInput.h"
#include "engine/core/Screen.h"
#include "engine/core/fields/Json.h"
#include "engine/graph/talks/Talk.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/ui/Visible.h"
#include "engine/ui/places/Rect.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/story/talks/DialogueSystem.h"
#include "game/story/windows/UI_Win_Handbill.h"
#include "game/ui/hub/square/Slip.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/world/hub/BaseMapInitter.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

// Plays through the conversations in the square with scripted keyboard, pad and touch input, and
// checks the lines that become visible. The fixture loads the Base scene past the tutorial. Tests
// then place the hero at one of these spots, begin a talk, step through its lines and check that
// the hero can move again. Tom's talk is repeated for each chapter, since his lines depend on
// which heroes are unlocked.
const Vec3 besideTom(-9.3f, 0, 2.7f), besideOdo(-4, 0, 0.9f), besideWick(2.3f, 0, 3.3f);

class Talks : public RunTest {
protected:
    // The scene loads asynchronously, so a second of game time has to pass before a test body may
    // ask for the hero. The task is held in a local so that its end can be checked.
    Talks() {
        Play("skip-tutorial");
        const Task<> road = DefaultLevelManager::Instance()->LoadBaseSceneAsync("Base");
        app.Run(1);
        EXPECT_TRUE(road.Done());
    }

    static SceneObject& Walker() { return BaseMapInitter::CurrentInstance()->CurrentRole()->GetObject(); }
    // The extra second lets the game notice the new place before a test sends input there.
    void PutAt(Vec3 place) {
        Walker().SetPosition(place);
        app.Run(1);
    }
    // Polls for up to two seconds until the line is visible, and names it if it never appears. The
    // two further seconds pass before the caller may send the input that moves on.
    void ExpectLine(std::string_view line) {
        EXPECT_TRUE(RunUntil([&] { return FindVisible(line) != nullptr; }, 2)) << line;
        app.Run(2);
    }
    // Checks that the hero can walk again after a dialogue.
    void ExpectToWalk() {
        app.Run(0.5f);
        EXPECT_FALSE(DialogueSystem::instance()->IsRunning());
        // A dialogue could have ended while the hero is still held, so real input is tried as
        // well: 0.3 s of S must move the hero by more than half a unit.
        const Vec3 before = Walker().Position();
        Play("hold S 0.3s\nrun 0.5s");
        EXPECT_GT(glm::distance(before, Walker().Position()), 0.5f);
    }
};

struct Chapter {
    const char* name;
    // The highest hero ID that is unlocked. With 1 the test unlocks nobody.
    int openHeroes;
    std::vector<const char*> greeting, whatIsOutThere;
};
const Chapter chapters[] = {{"AtFirst",
                             1,
                             {"You're dripping. Good. That means you went."},
                             {"A Letter nobody sent. It has grown.", "The ferry is up the gangway."}},
                            {"OdoIsOpen",
                             2,
                             {"So the Letter arrived. I hear somebody cried.", "It was raining."},
                             {"A Chair, in the arcade. Kept free for years."}},
                            {"WickIsOpen",
                             3,
                             {"The Chair is empty. Properly, this time.", "Best house I ever had."},
                             {"One more ferry than we own.", "And after the last one, I'm told, morning."}}};

class TalksOfTom : public Talks, public testing::WithParamInterface<Chapter> {
protected:
    // Also sends the input after the last line, which brings up the answers after a greeting and
    // ends the talk after a reply.
    void Say(const std::vector<const char*>& lines, const std::string& next) {
        for (const char* line : lines) {
            ExpectLine(line);
            Play(next + "\nrun 0.4s");
        }
    }
};

TEST_P(TalksOfTom, SayWhatComesNextAndEnd) {
    // Starts at 2: for openHeroes 3 it unlocks heroes 2 and 3, for 1 the loop has no pass.
    for (int hero = 2; hero <= GetParam().openHeroes; ++hero) AgentManager::Instance()->UnlockAgent(hero);
    app.Run(3);
    const struct {
        // Each way keeps to one kind of input: `use` begins the talk and `next` passes each line.
        const char *answer, *use, *next;
        std::vector<const char*> reply;
    } ways[] = {{"What's out there?", "pad Y", "pad A", GetParam().whatIsOutThere},
                {"What is Coin for?", "touch 0 Tom", "touch 0 960 800", {"Lessons. See the cat, by the blackboard."}},
                {"Just passing.", "press E", "press E", {}}};
    for (const auto& way : ways) {
        PutAt(besideTom);
        Play(way.use);
        Say(GetParam().greeting, way.next);
        // The first letter of `use` decides how the answer is chosen. "touch 0 Tom" gives a touch
        // on the answer's text, while "pad Y" and "press E" give a click on it.
        Play(Format("expect \"{0}\"\nrun 0.5s\n{1} \"{0}\"\nrun 0.4s", way.answer, way.use[0] == 't' ? "touch 0" : "click"));
        // "Just passing." has no reply, so nothing is sent here and the talk must already be over.
        Say(way.reply, way.next);
        ExpectToWalk();
    }

    // Cancel chooses the answer that ends the dialogue.
    PutAt(besideTom);
    Play("pad Y");
    Say(GetParam().greeting, "pad A");
    Play("run 0.5s\npad B");
    ExpectToWalk();
}
// The chapter's name becomes the end of the test's name, so it must be unique and hold only
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Chapters, TalksOfTom, testing::ValuesIn(chapters), [](const auto& test) { return test.param.name; });

TEST_F(Talks, LeaveNoTouchButtonBehindTheirAnswers) {
    PutAt(besideTom);
    // No hero is unlocked here, so Tom greets with a single line and one touch is enough to reach
    // the answers.
    Play("touch 0 Tom\nrun 2.5s\ntouch 0 960 800\nexpect \"Just passing.\"");
    EXPECT_FALSE(FindVisible("Button_Dodge"));
    Play("touch 0 \"Just passing.\"\nexpect Button_Dodge");
}

TEST_F(Talks, AreOnlyOfferedWhileTheirKeyBeginsThem) {
    const auto isOffered = [] { return UI_View_OutSide::Instance()->ViewParam()->slip->paper->GetObject().IsActive(); };
    PutAt(besideOdo);
    EXPECT_TRUE(isOffered());
    // The order matters: the D-pad withdraws the offer, a push of the stick for 0.05 s restores
    // it, and only then can pad Y begin the talk.
    Play("pad up\nrun 0.5s");
    EXPECT_FALSE(isOffered()) << "the D-pad chooses among the entries";
    Play("stick 0 1 0.05s\nrun 0.5s");
    EXPECT_TRUE(isOffered());
    Play("pad Y\nrun 0.5s");
    EXPECT_FALSE(isOffered());
}

TEST_F(Talks, AboutTheHandbillEndWhenItCloses) {
    PutAt(besideTom);
    Play("press E\nrun 2.5s\npress E\nrun 0.5s\nclick \"What's this paper?\"\nrun 1s");
    EXPECT_TRUE(UI_Win_Handbill::IsOpened());
    Play("press E\nrun 1s\npress Escape\nrun 1s");
    EXPECT_FALSE(UI_Win_Handbill::IsOpened());
    ExpectToWalk();
}

TEST_F(Talks, CanBeFoundByNameAndSwitchTheHero) {
    const DialogueTreeConfigManager& talks = *DialogueTreeConfigManager::instance();
    EXPECT_TRUE(talks.GetDialogueTree("tom"));
    EXPECT_FALSE(talks.GetDialogueTree("nobody"));
    // The exchange empties the list of errors, so the one provoked here doesn't remain in the log.
    EXPECT_THAT(std::exchange(log.errors, {}), testing::ElementsAre(testing::HasSubstr("'nobody' not found")));

    AgentManager::Instance()->UnlockAgent(2);
    const auto swap = std::make_shared<Talk>();
    // The window's name is given with spaces around it and in lower case, and must still lead to
    // UI_Win_AgeTip.
    swap->Load(Json::Parse(R"({ "nodes": {
        "Open": { "is": "ActionNode", "task": { "is": "OpenUIAction", "offset": " Tallivar::ui_win_agetip " }, "next": ["Swap"] },
        "Swap": { "is": "ActionNode", "task": { "is": "SwitchHeroActionNode", "switchHeroID": 2 } } } })"));
    TalkRunner& runner = SceneObject::Make("Talk").Add<TalkRunner>();
    runner.talk = swap;
    runner.Start();
    app.Run(3);
    // Both nodes have run while the window is still on top, so the open window doesn't hold up the
    // switch to hero 2.
    EXPECT_EQ(Walker().Name(), "Odo");
    EXPECT_EQ(Visitor::Window()->TopWindowName(), "UI_Win_AgeTip");
}

TEST_F(Talks, WithLockedHeroesSayHowToUnlockThem) {
    const auto talkTo = [&](Vec3 place, std::initializer_list<const char*> lines) {
        PutAt(place);
        Play("press E");
        for (const char* line : lines) {
            ExpectLine(line);
            Play("press E\nrun 0.4s");
        }
        ExpectToWalk();
    };
    talkTo(besideOdo, {"Defeat the Unsent Letter.", "It might be for me. Hit it gently."});
    talkTo(besideWick, {"Defeat the Empty Chair.", "It never claps. Eleven years."});
    AgentManager::Instance()->UnlockAgent(2);
    // Unlocking Odo changes only Wick's second line. The first stays, since Wick is still locked.
    talkTo(besideWick, {"Defeat the Empty Chair.", "You got Odo moving? Then there's hope for the stage."});
}

}  // namespace

}  // namespace tallivar
