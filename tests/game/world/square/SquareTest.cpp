/*
 * Plays the square in a running App: every test starts in the loaded base scene, acts through
 * input scripts, ScriptInput or the game's managers, and then looks at positions, visible texts,
 * sounds or object counts. Time passes only while the app runs or steps or a script plays, so the
 * lengths of these runs are part of what is tested. Who the hero is can change with a swap or a
 * new load, so Hero() asks BaseMapInitter afresh at each call. An error in the log fails a test at
 * its end, even if its own checks pass.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/animation/figures/Facing.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/app/ScriptInput.h"
#include "engine/audio/Voice.h"
#include "engine/core/Screen.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/render/Camera.h"
#include "engine/ui/Visible.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/saving/GameManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/world/hub/BaseMapInitter.h"
#include "game/world/hub/Remark.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

const std::string barLine = "The barman is counting bottles. Opens with your first achievement.";
// On the ground, in metres of the scene: rose is where the current hero stands after loading,
// beforeTheBar is in reach of "The Low Tide", and besideWick is in reach of Wick while he isn't
// played.
const Vec3 rose(0, 0, 0.2f), beforeTheBar(-8.5f, 0, 4.2f), besideWick(2.3f, 0, 3.3f);

class SquareTest : public testing::Test {
protected:
    SquareTest() {
        app.RunWhileLoading();
        Enter();
    }
    // The body runs before the members are destroyed, so the log can still be read here.
    ~SquareTest() override { EXPECT_THAT(log.errors, testing::IsEmpty()); }

    void Enter() {
        // The loading goes on while the app runs, so the task is held until the second is over and
        // must be done by then.
        const Task<> road = DefaultLevelManager::Instance()->LoadBaseSceneAsync("Base");
        app.Run(1);
        EXPECT_TRUE(road.Done());
    }
    // A failing script is reported with its own message, but the test goes on.
    void Play(const std::string& script) { EXPECT_EQ(PlayScript(app, script).failure, ""); }
    // The run afterwards gives the scene time to notice the new place, so that a remark nearby
    // shows its title before the next step.
    void PutAt(Vec3 place) {
        Hero().GetObject().SetPosition(place);
        app.Run(1.5);
    }

    static CharacterTotalController& Hero() { return *BaseMapInitter::CurrentInstance()->CurrentRole(); }
    static Vec3 Place() { return Hero().GetObject().Position(); }
    static StateMachine& Model() { return *Hero().GetObject().InChildren<StateMachine>(); }
    static bool Shows(std::string_view textOrName) { return FindVisible(textOrName) != nullptr; }

    // Declared before app, so that it exists while the app starts and outlives it.
    LogTrace log;
    App app{{.firstScene = "MainScene"}};
};

TEST_F(SquareTest, TheHeroOfTheProfileStartsInTheMiddleAndTheOthersAtHome) {
    AgentManager::Instance()->UnlockAgent(3);
    // Only 3 has been unlocked here. The other ids, whether 0, 2 or the far too high 99, all end
    // in Neva.
    for (const auto& [id, name] : {std::pair(3, "Wick"), {0, "Neva"}, {2, "Neva"}, {99, "Neva"}}) {
        PlayerManager::Instance()->SetDefaultAgentID(id);
        Enter();
        EXPECT_EQ(Hero().ObjectName(), name);
        for (const Ref<CharacterTotalController>& hero : BaseMapInitter::CurrentInstance()->idToHeroDummy) {
            EXPECT_TRUE(hero->GetObject().IsActive());
            // Both sides are truth values: the current hero must stand at the rose, and everybody
            // else must not.
            EXPECT_EQ(glm::distance(hero->GetObject().Position(), rose) < 0.01f, hero == &Hero()) << hero->ObjectName();
        }
    }
    EXPECT_TRUE(Visitor::View()->IsCurrentView<UI_View_OutSide>());
    EXPECT_EQ(BackgroundMusicManager::Instance()->Sounding(), "MusicHub");
}

TEST_F(SquareTest, EveryInputDeviceMovesTheHeroAndReleasingItStopsHim) {
    // Half a second at full speed covers about 3.05, whichever device asks for it.
    for (const char* script : {"hold D 0.5s", "stick 1 0 0.5s", "touch 0 300 800 500 800 0.6s"}) {
        PutAt(rose);
        Play(script);
        // He gets a moment to come to rest. From then on his place must not change at all, hence
        // the exact comparison below.
        app.Run(0.1);
        const Vec3 stopped = Place();
        EXPECT_NEAR(stopped.x, 3.05f, 0.4f) << script;
        app.Run(0.5);
        EXPECT_EQ(Place(), stopped) << script;
    }

    PutAt(rose);
    Visitor::UserData()->SetUseMouseMove(true);
    // With this setting the pointer alone leads him; no button is pressed.
    Play("move 600 690\nrun 0.5s");
    EXPECT_NEAR(Place().x, -3.05f, 0.4f);
}

TEST_F(SquareTest, TheTouchStickFadesWhileAnotherDeviceIsUsed) {
    // The half second gives the stick time to fade in or out before its alpha is read.
    const auto strengthAfter = [this](const std::string& script) {
        Play(script + "\nrun 0.5s");
        return Group::AlphaOf(*Scenes::FindNamed("TouchStick"));
    };
    for (const char* otherHand : {"hold D 0.1s", "stick -1 0 0.1s", "click 960 900"}) {
        // Each round begins with touches, so that the other device has a visible stick to fade.
        EXPECT_GT(strengthAfter("touch 0 1500 900"), 0.25f);
        EXPECT_GT(strengthAfter("touch 0 300 800 350 800 0.3s"), 0.25f);
        EXPECT_LT(strengthAfter(otherHand), 0.1f) << otherHand;
    }
}

TEST_F(SquareTest, SlowFramesDoNotSlowTheHeroDown) {
    The<ScriptInput>().SetKey(Key::D, true);
    // This step takes in the key. The ten that follow make up 0.05 * 10 = 0.5 seconds, which must
    // bring him as far as half a second of ordinary frames.
    app.Step(0.05);
    for (int frame = 0; frame < 10; ++frame) app.Step(0.05);
    EXPECT_NEAR(Place().x, 3.05f, 0.1f);
}

TEST_F(SquareTest, WalkingUpOrDownKeepsTheDirectionTheHeroFaces) {
    Play("hold A 0.2s\nhold W 0.2s");
    // The model is turned, not the hero's own object. W and S must leave it as A or D set it.
    EXPECT_EQ(Model().GetObject().LocalRotation(), facingLeft);
    Play("hold D 0.2s\nhold S 0.2s");
    EXPECT_EQ(Model().GetObject().LocalRotation(), facingRight);
}

TEST_F(SquareTest, TheHeroStaysOnTheSquareAndOnTheScreenInEveryDirection) {
    Play("size 1440 1080");
    // "0 1" has to stay last: the check after the loop reads the place where that walk ended.
    for (const char* direction : {"1 1", "1 0", "1 -1", "0 -1", "-1 -1", "-1 0", "-1 1", "0 1"}) {
        PutAt({0, 0, -1});
        // Five seconds are enough to reach the edge from the middle, so the place checked is where
        // something stopped him.
        Play(Format("stick {0} 5s", direction));
        // Shares of the screen, from 0 to 1. The limits leave a margin for the body around the
        // feet.
        const Vec3 feet = Camera::Main()->WorldToView(Place());
        EXPECT_TRUE(feet.x > 0.03f && feet.x < 0.97f && feet.y > 0.1f && feet.y < 0.8f) << direction;
        EXPECT_NEAR(Place().y, 0, 0.001f);
    }
    EXPECT_GT(Place().z, 5.5f) << "the gangway is open";
}

TEST_F(SquareTest, FootstepsSoundLikeTheGround) {
    const auto heardAt = [this](Vec3 place) {
        PutAt(place);
        std::set<std::string> heard;
        The<ScriptInput>().SetKey(Key::W, true);
        for (int frame = 0; frame < 60; ++frame) {
            // Put back before each frame, he walks on the spot. Otherwise 60 frames with W held
            // would take him onto other ground.
            Hero().GetObject().SetPosition(place);
            app.Step();
            for (const Voice* voice : Scenes::FindAll<Voice>()) {
                const std::string name = voice->IsPlaying() ? voice->GetSound()->Name() : "";
                // Everything from the first underscore on is cut off, so that several recordings
                // for one ground count as one entry in the set.
                if (name.starts_with("Step")) heard.insert(name.substr(0, name.find('_')));
            }
        }
        The<ScriptInput>().SetKey(Key::W, false);
        return heard;
    };
    EXPECT_THAT(heardAt({0, 0, -5}), testing::ElementsAre("StepStone"));
    EXPECT_THAT(heardAt(rose), testing::ElementsAre("StepTile"));
    EXPECT_THAT(heardAt({0, 0, 5.4f}), testing::ElementsAre("StepWood"));
}

TEST_F(SquareTest, EveryRemarkCanBeReachedAndItsTextIsOnTheScreen) {
    Play("size 1440 1080");
    for (Remark* remark : Scenes::FindAll<Remark>()) {
        if (remark->Get<TalkRunner>()) continue;  // it starts a dialogue instead of showing a text
        if (remark->line.empty() || !remark->Interactable()) continue;
        // He starts a little below the remark and takes a short walk up to it, as a player would,
        // before E is pressed.
        PutAt(remark->GetObject().Position() - Vec3(0, 0, 2.5f));
        Play("stick 0 0.5 0.5s\nrun 0.2s\npress E\nrun 1s");
        ASSERT_TRUE(remark->IsBeingRead()) << remark->ObjectName();
        // In pixels, to be compared with the window size set at the top of this test.
        const Area paper = Rect::Of(Scenes::FindNamed("Paper"))->ScreenBox();
        EXPECT_TRUE(paper.min.x > 0 && paper.max.x < 1440 && paper.max.y < 1080) << remark->ObjectName();
    }
}

TEST_F(SquareTest, EveryInputDeviceOpensARemarkAndItClosesAfterAWhile) {
    EXPECT_FALSE(Shows("Paper"));
    PutAt(beforeTheBar);
    for (const char* look : {"press E", "pad Y", "click \"The Low Tide\"", "touch 0 \"The Low Tide\""}) {
        // From the second round on this also proves that the paper has closed: it is still open
        // after 3.7 seconds and gone 0.6 seconds later, when the title is back.
        ASSERT_TRUE(Shows("The Low Tide"));
        Play(look);
        app.Run(3.7);
        EXPECT_TRUE(Shows(barLine) && !Shows("The Low Tide")) << look;
        app.Run(0.6);
    }
}

TEST_F(SquareTest, WalkingAwayClosesARemark) {
    PutAt(beforeTheBar);
    Play("press E\nhold S 0.3s\nhold A 0.2s\nrun 0.2s");
    EXPECT_FALSE(Shows(barLine));
    // Coming back must offer the title again, so closing by walking away doesn't use the remark
    // up.
    PutAt(beforeTheBar);
    EXPECT_TRUE(Shows("The Low Tide"));
}

TEST_F(SquareTest, ARemarkChangesItsLanguageAtOnce) {
    PutAt(beforeTheBar);
    // No frame runs between the change and the check, so the visible title has to be replaced
    // within this call.
    Visitor::UserData()->SetLanguageId(LanguageId::Chinese);
    EXPECT_TRUE(Shows("退潮酒馆"));
}

TEST_F(SquareTest, AnUnlockedHeroCanBeControlledAndThePreviousOneWalksHome) {
    PutAt(besideWick);
    // Taken now, because Hero() will mean Wick after the swap while this still follows Neva.
    const Ref<SceneObject> neva = Hero().GetObject();
    // As long as Wick is locked, E only makes him talk: first the condition, then another line.
    // The hero stays Neva.
    Play("expect Wick\npress E\nexpect \"Defeat the Empty Chair\"");
    Play("run 3s\npress E\nexpect \"It never claps\"\nrun 2s\npress E\nrun 0.5s");
    EXPECT_EQ(Hero().ObjectName(), "Neva");

    AgentManager::Instance()->UnlockAgent(3);
    Play("press E\nrun 0.15s\nhold E 0.5s");
    EXPECT_EQ(PlayerManager::Instance()->PlayerData().DefaultAgentID, 3);
    app.Run(4);
    // Nobody steers her any more, so within these seconds she has walked to her own place by
    // herself.
    EXPECT_LT(glm::distance(neva->Position(), Vec3(-1.9f, 0, 3.6f)), 0.4f);

    // Moves Wick, who is the hero now, next to Neva at home. S then has to move her, which shows
    // that control has gone back with the swap.
    PutAt({-0.9f, 0, 3});
    Play("press E\nrun 0.1s\nhold S 0.5s");
    EXPECT_EQ(Hero().ObjectName(), "Neva");
    EXPECT_LT(neva->Position().z, 1.5f);
}

TEST_F(SquareTest, TheOptionsWindowPausesTheHeroInMidStep) {
    // Set directly rather than by a script, so that the key is still down when the window opens.
    The<ScriptInput>().SetKey(Key::D, true);
    Play("run 0.3s\npress Escape\nrun 0.1s");
    ASSERT_TRUE(Visitor::Window()->HasOpened());
    const Vec3 frozenAt = Place();
    const float stride = Model().Main().normalisedTime;
    // Released during the pause. After closing, he must not walk on as if D were still held, so he
    // may only drift by less than 0.25.
    The<ScriptInput>().SetKey(Key::D, false);
    app.Run(1);
    // Exact, like the stride below: neither his place nor his animation may advance by a single
    // frame.
    EXPECT_EQ(Place(), frozenAt);
    EXPECT_EQ(Model().Main().normalisedTime, stride);

    Play("press Escape\nrun 1s");
    EXPECT_FALSE(Visitor::Window()->HasOpened());
    EXPECT_LT(glm::distance(Place(), frozenAt), 0.25f);
    Play("hold A 0.5s");
    EXPECT_LT(Place().x, frozenAt.x - 2);
}

TEST_F(SquareTest, LeavingTheSquareWhileWalkingLeavesNoObjectsBehind) {
    std::vector<size_t> objectCounts;
    for (int round = 0; round < 4; ++round) {
        PutAt(beforeTheBar);
        // Leaves at the worst moment, with a key held and a remark just opened. The key is let go
        // only after the square has been left.
        The<ScriptInput>().SetKey(Key::W, true);
        Play("press E");
        GameManager::instance()->BackToMenu();
        app.Run(0.5);
        The<ScriptInput>().SetKey(Key::W, false);
        app.Run(2);
        objectCounts.push_back(Scenes::AllObjects(Inactive::Too).size());
        Enter();
        EXPECT_FALSE(Shows("Paper"));
    }
    // Compared with the second round, not the first, since objects that are made once and then
    // kept may appear during the first.
    EXPECT_EQ(objectCounts.back(), objectCounts[1]);
}

}  // namespace
}  // namespace tallivar
