// Objects that can be used, but don't appear in a run.
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/ui/drawing/Group.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/world/interaction/BeInteractTriggerDialogue.h"
#include "game/world/interaction/InteractionManager.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"
#include "game/world/interaction/reactions/BeInteractiveToTalk.h"
#include "game/world/pickups/TokenItem.h"
#include "game/world/scenes/ISceneMapInitter.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// Sets objects down where the hero stands, uses them with the E key and checks how they react to
// approach, use and leaving. SetUp begins a run, so a hero exists in each test. PutBeforeHero
// builds an object from JSON, moves it to the hero and lets a little time pass, so that it can be
// noticed before Use presses the key. Results are read from the log, from a trace of words or from
// the state of the scene.
class Interactables : public RunTest {
protected:
    void SetUp() override { Begin(); }

    SceneObject& PutBeforeHero(std::string_view components) {
        // The text is spliced in after the collider, so it must be a list of JSON members without
        // outer braces. It may also carry "active" or "children".
        SceneObject& object = Scenes::Adopt(
            ReadTree(Json::Parse(R"({ "layer": "Interactable", "Collider": { "shape": "Sphere", "radius": 1, "volume": true }, )" +
                                 std::string(components) + "}")));
        object.SetPosition(Hero().Position());
        // Gives the hero's search time to find the object, which now lies around the hero with a
        // radius of 1.
        app.Run(0.2);
        return object;
    }
    void Use() { Play("press E\nrun 0.2s"); }
    // Exactly one match is asked for, so a line that is logged twice fails too.
    bool Logged(std::string_view line) const { return std::ranges::count(log.lines, line) == 1; }
};

TEST_F(Interactables, ReactToApproachUseAndLeavingOnlyWhileReady) {
    // The four enter references match the four Enter components on the object, and the other two
    // match its two Interactive components. The child's alpha makes the result visible: approach
    // sets it to 1, leaving sets it to 0.
    SceneObject& stand = PutBeforeHero(R"(
        "BeInteractiveForStartBattle": { "enterInteractiveActions": [".", ".:2", ".:3", ".:4"], "interactiveActions": [".", ".:2"] },
        "EnterInteractiveAuthoredEvent": { "enterAuthoredEvent": [{ "on": "Near", "call": "SetAlpha", "with": 1 }],
                                           "exitAuthoredEvent": [{ "on": "Near", "call": "SetAlpha", "with": 0 }] },
        "EnterInteractiveActionAutoInteract": {}, "EnterInteractiveCreateSelectList": {}, "EnterInteractiveOpenTalkBoxForTips": {},
        "InteractiveAuthoredEvent": { "startAuthoredEvent": [{ "on": ".", "call": "SetStatusForClear" }] }, "InteractiveCreateSelectList": {},
        "children": [{ "name": "Near", "Group": { "alpha": 0 }, "KeshCanvasGroup": {} }])");
    const auto isLit = [&] { return stand.NeedInChildren<Group>().Alpha() == 1; };
    auto& open = stand.Need<BeInteractiveForOpen>();
    // The status has not been set to Ready yet, so neither the hero's presence nor the key may
    // light the child.
    Use();
    EXPECT_FALSE(isLit());

    EXPECT_TRUE(open.SetStatus(BeinteractiveOpenStatus::Ready));
    // The status is Ready already, so nothing changes and the call returns false.
    EXPECT_FALSE(open.SetStatus(BeinteractiveOpenStatus::Ready));
    app.Run(0.2);
    EXPECT_TRUE(isLit());
    Use();
    EXPECT_TRUE(Logged("准备从大厅开始战斗"));
    // The hero hasn't moved. The use itself calls SetStatusForClear, and the object then behaves
    // as if the hero had left.
    EXPECT_FALSE(isLit());
}

TEST_F(Interactables, PlainKindsOnlyRunTheirReactions) {
    struct Near : EnterInteractiveActionBase {
        void EnterInteractiveAction(RayHandle3DToInteractive&) override { (*trace)("near"); }
        void ExitInteractiveAction(RayHandle3DToInteractive&) override { (*trace)("gone"); }
        Trace* trace = nullptr;
    };
    struct Used : InteractiveActionBase {
        void StartInteractiveAction(RayHandle3DToInteractive&) override { (*trace)("used"); }
        void EndInteractiveAction(RayHandle3DToInteractive&) override {}
        Trace* trace = nullptr;
    };
    Trace told;
    // The second string lists the words expected in order. The last kind runs no reaction to
    // approach or use, but still reports the leaving.
    const std::pair<std::string, std::string> kinds[] = {{R"("BeInteractiveForEventItem": { "status": "Ready" })", "near used gone"},
                                                         {R"("BeInteractiveForSelectNextRoom": { "status": "Ready" })", "near used gone"},
                                                         {R"("BeInteractiveForShop": {})", "near used gone"},
                                                         {R"("BeInteractiveEvent": {})", "gone"}};
    for (const auto& [kind, expected] : kinds) {
        // Created inactive, so that the hero can't notice it before both reactions and their trace
        // are in place.
        SceneObject& stand = PutBeforeHero(R"("active": false, )" + kind);
        auto& interactive = stand.Need<BeInteractiveBase>();
        Near& near = stand.Add<Near>();
        Used& used = stand.Add<Used>();
        near.trace = used.trace = &told;
        interactive.enterInteractiveActions.emplace_back(near);
        interactive.interactiveActions.emplace_back(used);
        stand.SetActive(true);
        app.Run(0.2);
        Use();
        // Twenty units are far outside the sphere's radius of 1, so this counts as leaving.
        stand.SetPosition(Hero().Position() + Vec3(20, 0, 0));
        app.Run(0.2);
        // The trace is shared by all kinds, so its words are taken out before the next kind writes
        // its own.
        EXPECT_EQ(told.Take(), expected) << kind;
        DestroyNow(stand);
    }
}

TEST_F(Interactables, ARewardBoxDropsSingleCoinsAndExperienceInOneOrb) {
    // Three coins become three pickups of 1, while five points of experience stay together in one
    // of 5. The third reward, sweets, adds no TokenItem.
    SceneObject& box = PutBeforeHero(R"("BeInteractiveForRewardBox": { "status": "Ready", "rewards": [
        { "infoType": "游戏币", "id": 1, "intNum": 3 }, { "infoType": "经验值", "intNum": 5 }, { "infoType": "糖果", "intNum": 2 }] })");
    Use();
    // The second use must find nothing more to give, or the amounts below would appear twice.
    Use();
    std::multiset<int> amounts;
    for (const TokenItem* pickup : Scenes::FindAll<TokenItem>()) amounts.insert(pickup->addTokenNum);
    EXPECT_THAT(amounts, testing::ElementsAre(1, 1, 1, 5));
    EXPECT_FALSE(box.IsActive());
}

TEST_F(Interactables, NobodyTalksToAnEnemy) {
    auto& sense = *Hero().rayController->GetRayHandle<RayHandle3DToInteractive>();
    EXPECT_FALSE(Spawn("sigh", 8, 0).GetObject().Add<BeInteractiveToTalk>().CanInteractive(sense));
    EXPECT_TRUE(Hero().GetObject().Add<BeInteractiveToTalk>().CanInteractive(sense));
}

TEST_F(Interactables, TwoWhoTalkFaceEachOther) {
    CharacterTotalController& other = Spawn("sigh", 8, 0);
    for (const float side : {3.f, -3.f}) {
        other.GetObject().SetPosition(Hero().Position() + Vec3(side, 0, 0));
        BeInteractiveToTalk::SetTotalDir(&Hero(), &other);
        // With the other at +3 the hero faces 1, and 1 * 3 = 3. At -3 the hero faces -1, and -1 *
        // -3 = 3 again, so one expected value serves both sides.
        EXPECT_EQ(Hero().Facing() * side, 3);
        EXPECT_EQ(other.Facing() * side, -3);
    }
}

TEST_F(Interactables, TheHeroSearchesAgainAfterPortalsAndTalks) {
    // Destroyed while the hero stands in it. The search must still find the speaker that comes
    // next.
    DestroyNow(PutBeforeHero(R"("StartBattlePortal": { "interactable": false })"));

    SceneObject& speaker =
        PutBeforeHero(R"("TalkRunner": {}, "BeInteractTriggerDialogue": { "bindDialogueTree": ".", "CanvasGO": "Prompt" },
                                            "children": [{ "name": "Prompt", "active": false }])");
    EXPECT_TRUE(speaker.Child("Prompt")->IsActive());
    int exits = 0;
    speaker.Need<BeInteractTriggerDialogue>().onExitTalk.Add(&log, [&] { ++exits; });
    Use();
    Use();
    // Two uses lead to a single exit, after which the hero's search must be running again.
    EXPECT_EQ(exits, 1);
    EXPECT_TRUE(Hero().interactionManager->IsActive());
    DestroyNow(speaker);

    const Loan<CharacterTotalController> sigh = Spawn("sigh", 8, 0);
    PutBeforeHero(R"("TeleporalNextMapPortal": {})");
    Use();
    // The loan is empty once the enemy is gone, so both a removed and a dead one pass.
    EXPECT_TRUE(!sigh || sigh->IsDead());
    EXPECT_TRUE(RunUntil([] { return VSBattleManager::sceneMapInitter()->CurrentPos() == 1; }));
    EXPECT_TRUE(Hero().interactionManager->IsActive());
}

}  // namespace
}  // namespace tallivar
