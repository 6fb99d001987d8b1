// Screens, doors and props that the game doesn't use yet.
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "engine/ui/Visible.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/passives/talents/CharacterTalentManager.h"
#include "game/battle/passives/talents/TalentNode.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/HubSettings.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/spare/battle/hit/reactions/AccessBattleComponent.h"
#include "game/spare/ui/hub/rewards/GeneralRewardSceneObjectPoolHandler.h"
#include "game/spare/ui/hub/talents/TalentChoiceForm.h"
#include "game/spare/world/doors/Doors.h"
#include "game/spare/world/props/RoomProps.h"
#include "game/state/progress/IAPDataManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/settings/UserData.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/ui/hub/mall/UI_Win_IAPMall.h"
#include "game/ui/hub/options/pages/KeyCapture.h"
#include "game/world/hub/BaseMapInitter.h"
#include "game/world/interaction/TalkPoint.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// Creates an object from a template of the test.
SceneObject& Made(const char* name) { return The<Assets>().Load<Template>(name)->Copy(nullptr); }

// A talent whose entity does nothing in AddTalent, for tests that need only a talent's level and
// limit and no effect on a character.
class LampTalent final : public TalentDataBase {
public:
    std::unique_ptr<TalentEntityBase> Create() const override { return std::make_unique<Entity>(*this); }

private:
    struct Entity : TalentEntityBase {
        using TalentEntityBase::TalentEntityBase;
        void AddTalent(CharacterTotalController&) override {}
    };
};

class Unused : public RunTest {
protected:
    // Not part of the setup, because some tests play in a battle after Begin() or need no scene at
    // all. Tests that use the square call this first.
    void EnterSquare() { Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 2s"); }
};

TEST_F(Unused, EachScreenOpensAndCloses) {
    EnterSquare();
    for (const char* name : {"UI_Win_IAPShop", "UI_ShopInfoWindow", "UI_Win_CustomRole", "UI_Win_InputBinding"}) {
        // The pad moves down before B is pressed, so closing is tried after the selection has had
        // a chance to move, not just from the state right after opening.
        Play(Format("open {0}\nrun 0.5s\npad down\nrun 0.5s\npad B\nrun 0.5s", name));
        EXPECT_FALSE(Visitor::Window()->HasOpened()) << name;
    }
    // This screen is left through its own Button-Back instead of pad B, and the script waits for
    // Wardrobe before it goes on to confirm.
    Play("open UI_View_Game\nclick Button-Back\nexpect Wardrobe\nrun 0.5s\nclick BtnConfirm");
}

TEST_F(Unused, TheMallSellsItsCardOnce) {
    EnterSquare();
    Play("open UI_Win_IAPMall\nclick BtnCard\nclick BtnBuy\nrun 0.5s");
    EXPECT_TRUE(IAPDataManager::Instance()->PurchasedReviveCard());
    // With the card owned, the buy button must be gone, which is what rules out a second purchase.
    EXPECT_FALSE(FindVisible("BtnBuy"));
}

TEST_F(Unused, APurchaseIsCheckedByTheRulesAndItsBannerIsStored) {
    // Replaces the pay settings with a single offer, so Offer_0 is known to give 60 + 6 = 66. The
    // root is added before the square is entered, so that the settings are in place before the
    // mall opens.
    const ContentRoot content{
        {"settings/IAPPayDataSetting.json", R"({ "IAPDatas": [ { "price": 6.99, "rechargeNum": 60, "extraRechargeNum": 6 } ] })"}};
    The<Assets>().AddRoot(content.Path());
    EnterSquare();
    Play("open UI_Win_IAPMall\nclick Offer_0\nexpect +66\nrun 0.5s");
    // The amount and the flag are read from the user data, not from the screen, to show that the
    // banner's state is stored until the banner is clicked.
    EXPECT_EQ(Visitor::UserData()->GetShowingChargeCount(), 66);
    EXPECT_TRUE(Visitor::UserData()->GetIsShowingChargeAnim());
    Play("click Banner\nrun 0.5s");
    // Both parts must be false: the stored flag is cleared and the banner's text is no longer
    // visible.
    EXPECT_FALSE(Visitor::UserData()->GetIsShowingChargeAnim() || FindVisible("+66"));
}

TEST_F(Unused, TheSlotMachineInTheWorldSettlesWhenItsReelsHaveStopped) {
    // All three reels name the same child, so one figure is enough to stand for the whole machine.
    const ContentRoot content{{"templates/world_machine.json", R"({ "GamblingHelper": { "anim1": "Reel", "anim2": "Reel", "anim3": "Reel" },
        "children": [ { "name": "Reel", "Figure": { "skeleton": "neva" } } ] })"}};
    The<Assets>().AddRoot(content.Path());
    EnterSquare();
    // The balance is exactly the cost of one game. Once the cost is taken and the prize added,
    // what remains is the prize alone, which makes the later comparison exact.
    TokenManager::Instance()->SetToken(TokenType::Coin, GamblingManager::GetSinglePaidGamblingCost());
    int resets = 0;
    // The callback only counts its calls, so the test can tell that the reset happens once, after
    // the result has been closed.
    GamblingManager::Instance()->RequestGambling(
        false, {}, [&] { ++resets; }, {}, false, false);
    // The machine is created before the event is posted, so that it is there to react to it.
    Made("world_machine");
    Visitor::EventCenter()->PostEvent(GAMBLING_SHOWRESULT);
    // The balance is still above zero, so neither the request nor the event has taken the cost
    // yet; settling waits for the reels.
    EXPECT_GT(TokenManager::Instance()->GetToken(TokenType::Coin), 0) << "not yet paid";
    Play("expect \"All right\" 10s\nrun 0.5s");
    // If the cost is c and the prize p, the balance is now c - c + p = p, the first number in the
    // current row.
    EXPECT_EQ(TokenManager::Instance()->GetToken(TokenType::Coin), GamblingManager::Instance()->CurrentRow()->stuffNumList.front());
    Play("pad B\nrun 1s");
    EXPECT_EQ(resets, 1);
    // Closing must also clear the stored result, or the finished game would still count as
    // pending.
    EXPECT_FALSE(GamblingManager::Instance()->GamblingResult());
}

TEST_F(Unused, UnusedRowsShowTheirData) {
    const ContentRoot content{
        {"templates/talent_row.json",
         R"({ "TalentChoiceForm": { "icon": "Icon", "txtName": "Name", "txtLv": "Level", "lock": "Lock" }, "children": [
            { "name": "Icon", "Picture": {} }, { "name": "Name", "Label": {}, "LocalizationLabel": {} }, { "name": "Level", "Label": {} }, { "name": "Lock" } ] })"},
        {"templates/day_row.json",
         R"({ "ClockInItemForm": { "local_Day": "Day", "local_Num": "Gift", "local_Status": "Status", "image_Wait": "Wait",
                                                             "image_Wire": "Today", "image_Complete": "Taken", "image_Over": "Shade", "clockInStatusKey": ["90_1", "90_1", "90_1"] }, "children": [
            { "name": "Day", "Label": {} }, { "name": "Gift", "Label": {} }, { "name": "Status", "Label": {}, "LocalizationLabel": {} },
            { "name": "Wait" }, { "name": "Today" }, { "name": "Taken" }, { "name": "Shade" } ] })"}};
    EnterSquare();
    // The root can be added after entering the square here, because the test's templates are first
    // loaded by Made below.
    The<Assets>().AddRoot(content.Path());

    LampTalent talent;
    talent.levelLimit = 3;
    auto& row = Made("talent_row").Need<TalentChoiceForm>();
    // A row has no entity until SetTalentInfo gives it a talent.
    EXPECT_EQ(row.GetCurrentTalentEntity(), nullptr);
    row.SetTalentInfo(talent);
    // The text joins the entity's level and the talent's limit: a new entity is at level 1 and
    // levelLimit is 3, hence 1/3.
    EXPECT_EQ(row.txtLv->Text(), "1/3");
    EXPECT_EQ(row.GetCurrentTalentEntity()->CurrentLevel, 1u);
    SceneObject& branch = SceneObject::Make("Branch");
    // The row doesn't have this branch as its parent yet, so the lock shows. After
    // SetParent(branch) the same call hides it.
    row.SetLock(branch);
    EXPECT_TRUE(row.lock->IsActiveSelf());
    row.SetParent(branch);
    row.SetLock(branch);
    EXPECT_FALSE(row.lock->IsActiveSelf());

    const auto& day = Made("day_row").Need<ClockInItemForm>();
    for (const int status : {0, 1, 2}) {
        day.SetClockInInfo({.day = 4, .addNum = 20}, status);
        // Comparing the three markers together checks that the matching one is on and that the
        // other two are off. For status 1 only image_Wire may be active.
        EXPECT_EQ(Format("{0}{1}{2}", day.image_Wait->IsActiveSelf(), day.image_Wire->IsActiveSelf(), day.image_Complete->IsActiveSelf()),
                  Format("{0}{1}{2}", status == 0, status == 1, status == 2));
        // The shade goes with status 2 alone, together with image_Complete.
        EXPECT_EQ(day.image_Over->IsActiveSelf(), status == 2);
    }
}

TEST_F(Unused, RewardWidgetsArePooledByKind) {
    SceneObject& shelf = SceneObject::Make("Shelf");
    SceneObject& original = SceneObject::Make("Widget", &shelf);
    original.Add<UIComponent>();
    // The original is inactive, so the active widget below shows that the pool switches on what it
    // hands out.
    original.SetActive(false);
    // Two kinds share one original; the handler is still asked for them separately.
    GeneralRewardSceneObjectPoolHandler pools({{RewardInfoType::EnhanceModule, original}, {RewardInfoType::Candy, original}});
    const UIComponent* widget = pools.GetComponentByRewardInfo(RewardInfoType::EnhanceModule);
    ASSERT_TRUE(widget && widget->GetObject().IsActiveSelf());
    pools.Clear();
    // The widget is still read after Clear, which switches it off and doesn't destroy it at once.
    EXPECT_FALSE(widget->GetObject().IsActiveSelf());
    // After Clear even a kind that was registered gives null, and the request logs an error.
    EXPECT_EQ(pools.GetComponentByRewardInfo(RewardInfoType::Candy), nullptr);
    EXPECT_EQ(log.errors.size(), 1u);
    // This error was provoked on purpose, so it is removed from the log once it has been counted.
    log.errors.clear();
}

TEST_F(Unused, TheGullHidesSpeechBubblesInItsWay) {
    EnterSquare();
    const Ref<SceneObject> gull = Scenes::FindNamed("Gull");
    // Pairs an offset from the gull with whether a bubble there survives: one unit along x is in
    // the way, three units to the other side is not.
    for (const auto& [where, stays] : {std::pair(Vec3(1, 0, 0), false), {Vec3(-3, 0, 0), true}}) {
        auto& point = SceneObject::Make("Speaker").Add<TalkPoint>();
        point.GetObject().SetPosition(gull->Position() + where);
        const Ref<TalkShowBoxForm> box = UITextShowManager::Current()->OpenTalkBox("Caw", point, false);
        // With the player at z -5 the gull stays asleep, so the bubble must show at either offset.
        // This also puts the player back for the second round.
        BaseMapInitter::CurrentInstance()->CurrentRole()->GetObject().SetPosition({0, 0, -5});
        app.Run(0.5);
        EXPECT_TRUE(box->IsShown()) << "it sleeps";
        // Brings the player close enough to rouse the gull; only now does the bubble's place
        // matter.
        BaseMapInitter::CurrentInstance()->CurrentRole()->GetObject().SetPosition({0.5f, 0, 4});
        app.Run(0.5);
        EXPECT_EQ(box->IsShown(), stays);
        // Removes the speaker, so the next round starts with just its own.
        Destroy(point.GetObject());
        app.Run(0.5);
    }
}

TEST_F(Unused, TheKeyWindowBindsAKey) {
    EnterSquare();
    Play("open UI_Win_InputBinding\nclick Up\nrun 0.3s\npress K\nrun 0.3s");
    // Reading the name from the bindings, not from the window, shows that the key was really bound
    // and not merely displayed.
    EXPECT_EQ(GetBindingDisplayName(0, InputActionId::MoveUp, InputBindingDeviceType::Keyboard), "K");
}

TEST_F(Unused, AnObjectIsHiddenOnceAndTheDeadAreCounted) {
    Begin();
    SceneObject& prop = SceneObject::Make("Prop");
    auto& hide = prop.Add<CheckStatisticsToHide>();
    hide.go = SceneObject::Make("Hidden");
    hide.hits = 3;
    // The count must equal hits: 4 leaves the object visible although it is above 3, and 3 hides
    // it.
    hide.CheckHits(4);
    EXPECT_TRUE(hide.go->IsActive());
    hide.CheckHits(3);
    EXPECT_FALSE(hide.go->IsActive());
    // Shows the object again by hand. Since it has been hidden once already, CheckHP(0) must leave
    // it visible.
    hide.TurnGo(true);
    hide.CheckHP(0);
    EXPECT_TRUE(hide.go->IsActive());

    auto& dead = prop.Add<TotalDeadManager>();
    dead.totalList = {Spawn("sigh", 9, 0)};
    // The manager gets a few frames to look at its list, both while the character lives and after
    // its health is set to 0.
    app.Run(0.2);
    EXPECT_FALSE(dead.CheckOver());
    dead.totalList.front()->status->SetHP(0);
    app.Run(0.2);
    EXPECT_TRUE(dead.CheckOver());
}

TEST_F(Unused, ASpawnerReplacesATakenObjectAfterADelay) {
    const ContentRoot content{{"templates/prize.json", R"({ "BeAccessedBattleComponent": {} })"},
                              {"templates/pedestal.json", R"({ "GOSpawnerForUnique": { "prefabGo": "prize", "waitTime": 2 } })"}};
    Begin();
    The<Assets>().AddRoot(content.Path());
    const SceneObject& pedestal = Made("pedestal");
    // Counts active prizes only. A taken one may still be a child of the pedestal, which the last
    // check relies on.
    const auto prizes = [&] { return pedestal.AllInChildren<BeAccessedBattleComponent>().size(); };
    app.Run(0.1);
    for (int round = 0; round < 2; ++round) {
        ASSERT_EQ(prizes(), 1u);
        auto& prize = *pedestal.InChildren<BeAccessedBattleComponent>();
        // Calls the prize's own handler directly, which stands for a character taking it.
        prize.beAccessedHandle(prize);
        EXPECT_EQ(prizes(), 0u);
        // The wait is 2 seconds: after 1.9 there is still no prize, and after 0.2 more, 2.1 in
        // total, there must be one again.
        app.Run(1.9);
        EXPECT_EQ(prizes(), 0u);
        app.Run(0.2);
    }
    // Inactive children count here too. One object in total after two rounds means that the taken
    // prize was switched on again and no new copy was made.
    EXPECT_EQ(pedestal.AllInChildren<BeAccessedBattleComponent>(Inactive::Too).size(), 1u) << "the same copy serves again";
}

TEST_F(Unused, TheThrowerTargetsEnemiesInRange) {
    const ContentRoot content{{"templates/kitchen.json", R"({ "name": "Kitchen",
        "ReleaserController": { "releaser": "Cook", "intervalTime": 0.5, "releaseNum": 3, "triggerRange": 8, "releaseRange": 1, "speedRangeMin": 5, "speedRangeMax": 6 },
        "children": [ { "name": "Cook", "position": [0, 1, 4], "FoodEntityReleaser": { "enemyList": ["Player"], "entityID": "Page" } } ] })"}};
    Begin();
    The<Assets>().AddRoot(content.Path());
    int thrown = 0;
    SceneObject& kitchen = Made("kitchen");
    const auto count = [&] {
        // Collects addresses, so a prop that flies through many frames counts once. Counting per
        // frame would add it again each time.
        std::set<const Object*> seen;
        for (int frame = 0; frame < 66; ++frame) {
            app.Step();
            for (const FlyingPropSkillEntity* food : Scenes::FindAll<FlyingPropSkillEntity>()) seen.insert(food);
        }
        return static_cast<int>(seen.size());
    };
    kitchen.SetPosition(Hero().Position() + Vec3(4.5f, 0, 0));
    EXPECT_EQ(count(), thrown);
    kitchen.SetPosition(Hero().Position());
    // releaseNum is 3, so at least that many distinct props must appear; a lower bound leaves room
    // for further releases within the same frames.
    EXPECT_GE(count(), 3);
}

TEST_F(Unused, EachMoleThatIsHitInTimeScores) {
    // The first wave names holes 0 and 7 although there is only one hole, so the controller has to
    // cope with an index beyond its points. The second wave uses the valid hole alone.
    const ContentRoot content{{"templates/fair.json", R"({
        "WAMController": { "prefabHamster": "sigh", "points": ["Hole"], "appearInfos": [ { "waitTime": 0.5, "appearIndex": [0, 7] }, { "waitTime": 0.5, "appearIndex": [0] } ] },
        "children": [ { "name": "Hole" } ] })"}};
    Begin();
    The<Assets>().AddRoot(content.Path());
    auto& fair = Made("fair").Need<WAMController>();
    // Remembers the characters that exist before the game starts, the hero among them, so that
    // mole() can pick out the ones that came later.
    const std::vector<CharacterTotalController*> before = Scenes::FindAll<CharacterTotalController>();
    const auto mole = [&] {
        std::vector<CharacterTotalController*> all = Scenes::FindAll<CharacterTotalController>();
        std::erase_if(all, [&](auto* character) { return std::ranges::count(before, character) > 0; });
        // Null means that no new character is present, which the test also uses to see that a mole
        // has gone.
        return all.empty() ? nullptr : all.back();
    };
    fair.GetObject().SetPosition({40, 0, 0});  // out of the hero's reach
    fair.GameStart();
    // The first wait is 0.5 seconds, so after 0.7 the first mole must be up. It is hit straight
    // away, while it still counts.
    app.Run(0.7);
    ASSERT_TRUE(mole());
    mole()->status->SetHP(0);
    app.Run(0.5);
    EXPECT_EQ(fair.score, 1);
    // Long enough for the second mole to come and go without being hit, so the score must stay at
    // 1.
    app.Run(4.2);
    EXPECT_FALSE(mole()) << "the second one has gone again";
    EXPECT_EQ(fair.score, 1);
}

TEST_F(Unused, BarriersAreUpdatedByTheirRoomsManager) {
    // Both templates hold the same character; only the gate has the manager above it, so any
    // difference between the two comes from the manager.
    const ContentRoot content{{"templates/gate.json", R"({ "VSMapBarrierTotalManager": {}, "children": [ { "include": "sigh" } ] })"},
                              {"templates/ruin.json", R"({ "children": [ { "include": "sigh" } ] })"}};
    Begin();
    The<Assets>().AddRoot(content.Path());
    for (const char* place : {"gate", "ruin"}) {
        const Ref<CharacterTotalController> barrier = Made(place).InChildren<CharacterTotalController>();
        app.Run(0.1);
        barrier->status->SetHP(0);
        app.Run(0.1);
        // Health is 0 in both places, but death starts only under the manager. The string_view
        // makes this a comparison of text, where two plain literals would compare addresses.
        EXPECT_EQ(barrier->DeadStart(), place == std::string_view("gate")) << place;
    }
}

TEST_F(Unused, AWalkThroughADoorEndsAndEnablesActionsAgain) {
    Begin();
    DoorWalk walk;
    const float start = Hero().Position().x;
    ASSERT_TRUE(walk.Add(Hero(), 0.5f));
    const SceneObject& heading = SceneObject::Make("Heading");
    // The comma advances the walk by a step and then returns whether it is over, so the walk moves
    // only while RunUntil keeps asking.
    EXPECT_TRUE(RunUntil([&] { return walk.Step(heading, true), walk.IsOver(); }, 1));
    EXPECT_GT(Hero().Position().x, start + 2);
    Play("hold A 1s");
    // The hero stands more than 2 units past the start, so ending up before it takes real movement
    // by the held key. That shows the walk has given control back.
    EXPECT_LT(Hero().Position().x, start);
}

}  // namespace
}  // namespace tallivar
