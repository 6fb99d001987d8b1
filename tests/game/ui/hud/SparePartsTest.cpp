// Widgets and windows that currently aren't used in runs.
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/timeline/TimelineLooks.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/spare/ui/battle/hud/buttons/ShapeButtons.h"
#include "game/spare/ui/battle/hud/panels/RoomMap.h"
#include "game/spare/ui/battle/inventory/SeriesEchoView.h"
#include "game/ui/battle/cards/CardLines.h"
#include "game/ui/battle/controls/ButtonInputUI.h"
#include "game/ui/battle/controls/Gauges.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/flow/ReviveEmotionForm.h"
#include "game/ui/battle/hud/buttons/BattleActionIdButtonBridge.h"
#include "game/ui/battle/inventory/EnhanceViews.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"
#include "game/world/loaders/SkillAbilityLoadManager.h"
#include "tests/game/ui/hud/HudTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {

namespace {

// The constructor calls Begin() before each test body, so the tests can reach Hero(), Hud() and
// HeroInputReceiver() without any setup of their own.
class SpareParts : public HudTest {
protected:
    SpareParts() { Begin(); }

    // Hangs the widget under the HUD's object. The returned reference belongs to the scene, so a
    // test only borrows it.
    static SceneObject& MakeWidget(std::string_view text) { return Make(text, &Hud().GetObject()); }
};

TEST_F(SpareParts, ThePlainWindowsCloseByTheirButtons) {
    SetColourKey(0);
    Play("open UI_GameOver\nclick BtnClose\nrun 0.5s\nopen UI_GameReset\nclick BtnReturn\nrun 1s");
    EXPECT_EQ(TopWindow(), "");
    EXPECT_EQ(Greyness(), 0);
}

TEST_F(SpareParts, ABoxGivesACopyOfWhatIsChosenAndIsCleared) {
    Qa("/adde 101 1");
    auto& box = SceneObject::Make("Box").Add<BeInteractiveForCustomBox>();
    // The window has to cope with the null first entry, which leaves index 1 as the one thing that
    // can be chosen. That entry is a fresh instance made by Create(), so it doesn't depend on the
    // hero's own list.
    box.enhances = {nullptr, Hero().enhanceManager->ModuleList()[0]->Create()};
    // Without this the hero would still own 101 from the command above, and the lookup after the
    // choice would succeed even if the box gave nothing.
    Hero().enhanceManager->ClearEnhances();
    OpenBoxChoiceWindow(box);
    Play("click BtnChoose");
    ASSERT_TRUE(Hero().enhanceManager->GetEnhance(101));
    // Compares addresses: the hero must hold an object of his own, while the box keeps its entry
    // at index 1 even after its status turns to Clear.
    EXPECT_NE(Hero().enhanceManager->GetEnhance(101), box.enhances[1].get());
    EXPECT_EQ(box.status, BeinteractiveOpenStatus::Clear);
}

TEST_F(SpareParts, ADoorFillsTheGapBetweenTwoRooms) {
    SceneObject& map =
        MakeWidget(R"({"size": [0, 0], "MinMapManager": {"space": [100, 80], "roomSize": [70, 60], "minMapDoorPerfab": "Door"},
        "RoomTargetDesUI": {"linePrefab": "Line"}, "children": [{"name": "Line", "active": false, "Label": {}},
        {"name": "Door", "active": false, "size": [1, 1], "MinMapDoorForm": {"image_Seek": "A", "image_In": "A"}, "children": [{"name": "A"}]}]})");
    // The half in x puts the door between columns 1 and 2 of row 2. Its position is the grid place
    // times "space": 1.5 * 100 = 150 and 2 * 80 = 160. Its width is the gap that the rooms leave
    // between them, 100 - 70 = 30.
    const Rect& door = map.Need<MinMapManager>().SpawnMinDoorRoom({1.5f, 2}).GetRect();
    EXPECT_EQ(door.Size(), Vec2(30, 30));
    EXPECT_EQ(door.AnchoredPosition(), Vec2(150, 160));

    map.Need<RoomTargetDesUI>().RefreshTarget(std::vector<std::string>{"one", "two"});
    // A refresh replaces the lines of the one before it. If it only added to them, there would be
    // three labels here instead of one.
    map.Need<RoomTargetDesUI>().RefreshTarget(std::vector<std::string>{"three"});
    ASSERT_EQ(map.AllInChildren<Label>().size(), 1u);
    EXPECT_EQ(map.InChildren<Label>()->Text(), "three");
}

TEST_F(SpareParts, AnInteractButtonDodgesWhileThereIsNothingToUse) {
    SceneObject& button = MakeWidget(
        R"({"Picture": {}, "ComInputTips": {}, "BattleActionIdButtonBridge": {"actionId": "Interact", "fallbackActionId": "Dodge"},
        "ButtonInputUIWithActionExchange": {"image_Icon": ".", "sprite_Common": "icon/hud_dodge",
        "actionList": [{"actionType": ["Interactive", "Action2"], "sprite": "icon/hud_interact"}]}})");
    auto& exchange = button.Need<ButtonInputUIWithActionExchange>();
    // The icon is chosen during registration, with no frame run in between. The action behind
    // Interact matches no entry of "actionList" here, so the common sprite stays; the one behind Y
    // does match, so the sprite of entry 0 takes its place.
    exchange.ResigerExchangedAction(dynamic_cast<ReceiveButtonForAction&>(*HeroInputReceiver()->Find(ButtonType::Interact)));
    EXPECT_EQ(exchange.image_Icon->GetSprite(), exchange.sprite_Common);
    exchange.ResigerExchangedAction(dynamic_cast<ReceiveButtonForAction&>(*HeroInputReceiver()->Find(ButtonType::Y)));
    EXPECT_EQ(exchange.image_Icon->GetSprite(), exchange.actionList[0].sprite);
    EXPECT_EQ(button.Need<Group>().Alpha(), 0);

    app.Run(4);
    button.Need<BattleActionIdButtonBridge>().SetTouchState(true, 0);
    app.Run(0.1);
    // The press lands on this widget, but with nothing to interact with it goes to
    // "fallbackActionId". The effect is therefore read from the counter of the HUD's separate
    // dodge button.
    EXPECT_EQ(TextOf("Button_Dodog", "Face/Count"), "1");
}

TEST_F(SpareParts, TheShapeButtonsFollowTheHero) {
    SceneObject& object = MakeWidget(R"({"Picture": {}, "Button": {"target": "."}, "EmotionButton": {"onDisableGameObjects": ["A"]},
        "AdvanceButton": {"image0": "A", "image1": "B"}, "children": [{"name": "A"}, {"name": "B"}]})");
    // The cast is to a reference, so a hero of another class throws std::bad_cast here instead of
    // passing a null on to Init.
    object.Need<EmotionButton>().Init(dynamic_cast<EmotionCharacterTotalController&>(Hero()));
    EXPECT_FALSE(object.Need<Button>().Interactable());
    object.Need<AdvanceButton>().Disable();
    object.Need<AdvanceButton>().Appear();
    // Appear is animated, so the scale of "B", the button's "image1", is compared only after 0.7
    // s, when it must have settled at exactly 1.
    app.Run(0.7);
    EXPECT_EQ(object.Child("B")->LocalScale(), Vec3(1));
}

TEST_F(SpareParts, AnArrowPointsAtTheFingerThatDragsAroundIt) {
    SceneObject& dial = MakeWidget(R"({"size": [200, 200], "Picture": {}, "DragAreaArrow": {"autoFindCanvas": true, "fixAngle": false}})");
    // Seen from (960, 540), the finger starts 80 units away along x and ends 80 units away along
    // y. That is a quarter turn, which gives the 90 degrees; the tolerance of 3 leaves room for
    // the steps of the drag.
    Play("drag 1040 540 960 460 0.2s");
    EXPECT_NEAR(dial.LocalAngles().z, 90, 3);
}

TEST_F(SpareParts, AChargeSignFillsItsThreeMarksAndAnImageItsShare) {
    SceneObject& sign =
        MakeWidget(R"({"ComponentChargeSign": {"signLeft": "A", "signMid": "B", "signRight": "C"}, "ImageValue": {"controlImage": "D"},
        "children": [{"name": "A", "Picture": {}}, {"name": "B", "Picture": {}}, {"name": "C", "Picture": {}}, {"name": "D", "Picture": {}}]})");
    // Reads the fills anew at each call, in the order of the children: the three marks A, B and C
    // first, then D, which belongs to ImageValue.
    const auto fills = [&] {
        std::vector<float> fills;
        for (const Picture* picture : sign.AllInChildren<Picture>()) fills.push_back(picture->Fill());
        return fills;
    };
    sign.Need<ImageValue>().SetFillAmount(0.25f);
    sign.Need<ComponentChargeSign>().Charge(1, 0.5f, 0);
    EXPECT_THAT(fills(), testing::ElementsAre(1, 0.5f, 0, 0.25f));
    sign.Need<ComponentChargeSign>().Clear();
    // Clear empties only the sign's own marks. D keeps its 0.25 because another component on the
    // same object controls it.
    EXPECT_THAT(fills(), testing::ElementsAre(0, 0, 0, 0.25f));
}

TEST_F(SpareParts, ATemplateCanOpenTheHandbillAndReactToItsClosing) {
    // The whole chain is wired by method names in the template: the click calls OpenHandbillWindow
    // on this object, and closing that window calls Disable on it, which switches off the objects
    // listed in "onDisableGameObjects". Renaming one of these methods breaks templates without any
    // compile error.
    SceneObject& object = MakeWidget(R"({"Picture": {}, "Button": {"clicked": [{"on": ".", "call": "OpenHandbillWindow"}]},
        "OpenWindow": {"onCloseWindow": [{"on": ".", "call": "Disable"}]},
        "EmotionButton": {"onDisableGameObjects": ["A"]}, "children": [{"name": "A"}]})");
    object.Need<Button>().clicked.Raise();
    app.Run(1);
    EXPECT_EQ(TopWindow(), "UI_Win_Handbill");
    Play("press Escape\nrun 1s");
    EXPECT_FALSE(object.Child("A")->IsActive());
}

TEST_F(SpareParts, SimpleWidgetsAreCreatedByName) {
    // CircleDemo, KeshControllerTips and AutoTextFormatter have no checks of their own below; for
    // them it is enough that the template can create them by name.
    SceneObject& card =
        MakeWidget(R"({"Label": {}, "Group": {}, "ComRarity": {"txtRarity": "."}, "ButtonInputUIWithCondition": {"buttonType": "Y"},
        "EmotionValueShowManager": {}, "CircleDemo": {}, "KeshControllerTips": {}, "AutoTextFormatter": {}})");
    card.Need<ComRarity>().SetData("Rare");
    EXPECT_EQ(card.Need<Label>().Text(), "Rare");
    card.Need<EmotionValueShowManager>().Init(dynamic_cast<EmotionCharacterTotalController&>(Hero()));
    // The template lists no plain ButtonInputUI. The lookup by that type finds the
    // ButtonInputUIWithCondition, and hiding it switches off the whole object.
    card.Need<ButtonInputUI>().HideUI();
    EXPECT_FALSE(card.IsActive());
}

TEST_F(SpareParts, ATemplateCanReportAMole) {
    SceneObject& mole = MakeWidget(R"({"Picture": {}, "Button": {"clicked": [{"on": ".", "call": "Notice"}]}, "MoleSpawnNoticer": {}})");
    int told = 0;
    // The listener runs inside Raise, so the count can be checked without running a frame. The
    // mole is passed along as the listener's owner.
    Visitor::EventCenter()->AddListener(MOLE_SPAWNED, &mole, [&] { ++told; });
    mole.Need<Button>().clicked.Raise();
    EXPECT_EQ(told, 1);
}

TEST_F(SpareParts, AnAbilityIsCreatedByItsName) {
    // The file name is the name by which the ability is asked for, and the outer key names the
    // class to create. The root must be added before the first request, or the name leads nowhere.
    const ContentRoot root({{"templates/skills/TrialStance.json", R"({"ReleaseToInvincibleSkillAbility": {"skillID": "TrialStance"}})"}});
    The<Assets>().AddRoot(root.Path());
    SkillAbility* ability = SkillAbilityLoadManager::instance()->CreateSkillAbility("TrialStance");
    ASSERT_TRUE(ability);
    EXPECT_EQ(ability->skillID, "TrialStance");
    // A name that exists but belongs to something other than an ability gives null, and so does an
    // empty name. Callers have to check the result.
    EXPECT_FALSE(SkillAbilityLoadManager::instance()->CreateSkillAbility("Fire")) << "that is an entity";
    EXPECT_FALSE(SkillAbilityLoadManager::instance()->CreateSkillAbility(""));
}

TEST_F(SpareParts, AnEmotionEntryRunsItsCallback) {
    auto& form = MakeWidget(R"({"Picture": {}, "Button": {}, "ReviveEmotionForm": {"image_Show": ".", "local_Text": "A", "button": "."},
        "children": [{"name": "A", "Label": {}, "LocalizationLabel": {}}]})")
                     .Need<ReviveEmotionForm>();
    int clicks = 0;
    form.SetInfo(0, [&] { ++clicks; });
    // The second SetInfo must replace the first callback. If both stayed registered, one click
    // would count 2.
    form.SetInfo(0, [&] { ++clicks; });
    form.button->clicked.Raise();
    EXPECT_EQ(clicks, 1);
}

TEST_F(SpareParts, AnEchoIsLitWhileBothItsSeriesAreOwned) {
    SceneObject& view =
        MakeWidget(R"({"SeriesEchoView": {}, "children": [{"name": "Echo", "Picture": {}, "Button": {}, "EchoButton": {}}]})");
    Qa("/adde 101 1");
    Qa("/adde 201 1");
    EchoButton& echo = view.NeedInChildren<EchoButton>();
    // The series are taken from the modules themselves, so the test depends on no series numbers.
    // The two modules must belong to different series, otherwise losing one of them would leave
    // the echo lit. Both fields are filled in before Init connects the view to the manager.
    echo.enhanceSeriesType0 = Hero().enhanceManager->GetEnhance(101)->Define()->seriesType;
    echo.enhanceSeriesType1 = Hero().enhanceManager->GetEnhance(201)->Define()->seriesType;
    view.Need<SeriesEchoView>().Init(*Hero().enhanceManager, view.Add<EnhanceInfoView>());
    EXPECT_TRUE(echo.IsLit());
    // Removes 201, which was added last, so only the first series is left. The echo must go dark
    // at once, without a frame in between.
    Hero().enhanceManager->RemoveLastModule();
    EXPECT_FALSE(echo.IsLit());
}

}  // namespace

}  // namespace tallivar
