// The screens, doors and props that no part of the game uses yet.
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/text/Format.h"
#include "engine/ui/Visible.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/settings/HubSettings.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/state/progress/IAPDataManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/hub/options/pages/KeyCapture.h"
#include "game/world/doors/Doors.h"
#include "game/world/props/RoomProps.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

class Unused : public RunTest {
protected:
    void EnterSquare() { Play("skip-tutorial\nrun 8s\nclick Start\nexpect walk 20s\nrun 2s"); }
};

TEST_F(Unused, EachScreenOpensAndCloses) {
    EnterSquare();
    for (const char* name : {"UI_Win_IAPShop", "UI_ShopInfoWindow", "UI_Win_CustomRole", "UI_Win_InputBinding"}) {
        Play(Format("open {0}\nrun 0.5s\npad down\nrun 0.5s\npad B\nrun 0.5s", name));
        EXPECT_FALSE(Visitor::Window()->HasOpened()) << name;
    }
    Play("open UI_View_Game\nclick Button-Back\nexpect Wardrobe\nrun 0.5s\nclick BtnConfirm");
}

TEST_F(Unused, TheMallSellsItsCardOnce) {
    EnterSquare();
    Play("open UI_Win_IAPMall\nclick BtnCard\nclick BtnBuy\nrun 0.5s");
    EXPECT_TRUE(IAPDataManager::Instance()->PurchasedReviveCard());
    EXPECT_FALSE(FindVisible("BtnBuy"));
}

TEST_F(Unused, TheKeyWindowBindsAKey) {
    EnterSquare();
    Play("open UI_Win_InputBinding\nclick Up\nrun 0.3s\npress K\nrun 0.3s");
    EXPECT_EQ(GetBindingDisplayName(0, InputActionId::MoveUp, InputBindingDeviceType::Keyboard), "K");
}

TEST_F(Unused, AnObjectIsHiddenOnceAndTheDeadAreCounted) {
    Begin();
    SceneObject& prop = SceneObject::Make("Prop");
    auto& hide = prop.Add<CheckStatisticsToHide>();
    hide.go = SceneObject::Make("Hidden");
    hide.hits = 3;
    hide.CheckHits(4);
    EXPECT_TRUE(hide.go->IsActive());
    hide.CheckHits(3);
    EXPECT_FALSE(hide.go->IsActive());
    hide.TurnGo(true);
    hide.CheckHP(0);
    EXPECT_TRUE(hide.go->IsActive());

    auto& dead = prop.Add<TotalDeadManager>();
    dead.totalList = {Spawn("sigh", 9, 0)};
    app.Run(0.2);
    EXPECT_FALSE(dead.CheckOver());
    dead.totalList.front()->status->SetHP(0);
    app.Run(0.2);
    EXPECT_TRUE(dead.CheckOver());
}

TEST_F(Unused, AWalkThroughADoorEndsAndGivesTheActionsBack) {
    Begin();
    DoorWalk walk;
    const float start = Hero().Position().x;
    ASSERT_TRUE(walk.Add(Hero(), 0.5f));
    const SceneObject& heading = SceneObject::Make("Heading");
    EXPECT_TRUE(RunUntil([&] { return walk.Step(heading, true), walk.IsOver(); }, 1));
    EXPECT_GT(Hero().Position().x, start + 2);
    Play("hold A 1s");
    EXPECT_LT(Hero().Position().x, start);
}

}  // namespace
}  // namespace tallivar
