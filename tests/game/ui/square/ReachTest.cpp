// Reaches every window of the square with every device.
#include "engine/core/Random.h"
#include "engine/core/The.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/components/Needs.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardShow.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tests/screens/hands/Unreachable.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

using testing::IsEmpty;

// Plays the game by script to find windows that keys or pad can't fully reach, and input that
// breaks something. The fixture's constructor brings the game to the square with functions
// unlocked and coins to spend, so both tests start from the same state. One test opens windows at
// two screen sizes and expects Unreachable to return nothing for the top one. The other sends
// random input in short bursts and goes back to the square between them whenever the input has led
// elsewhere.
class WithAllPlacesOpen : public RunTest {
protected:
    WithAllPlacesOpen() {
        Play("skip-tutorial\nrun 8s");
        // The unlocks and coins are set after the first script has run and before Start is
        // clicked, so the square is entered with them in place.
        UnlockManager::Instance()->globalUnlock = true;
        for (int function = 0; function < 4; ++function)
            PlayerManager::Instance()->AddUnlockedFunction(GeneralFunctionUnlockType{function});
        TokenManager::Instance()->SetToken(TokenType::Coin, 5000);
        Play("click Start\nexpect walk 20s\nrun 2s");
    }
};

TEST_F(WithAllPlacesOpen, NothingInAWindowIsOutOfReachOfKeysAndPad) {
    for (const char* size : {"2400 1080", "1440 1080"}) {
        Play(Format("size {0}", size));
        // An entry is a piece of script and not just a name: the one for UI_Win_Drink also clicks
        // BtnInfo, so the check sees whatever is on top after that click.
        for (const char* opening : {"open UI_Win_LevelChoice", "open UI_Win_AgentSkillChoice", "open UI_Win_Drink\nclick BtnInfo",
                                    "open UI_Win_LaoHuJi", "open UI_Win_TalentChoice", "open UI_Win_IAPMall", "open UI_Win_IAPShop",
                                    "open UI_ShopInfoWindow", "open UI_Win_CustomRole", "open UI_Win_InputBinding"}) {
            Play(Format("{0}\nrun 0.6s", opening));
            EXPECT_THAT(Unreachable(*Visitor::Window()->TopWindow()), IsEmpty()) << opening << " at " << size;
            Visitor::Window()->CloseAll();
            Play("run 0.6s");
        }
        UI_Win_GeneralRewardShow::Show({MakeStuffData(StuffType::Token, 1, 5), MakeStuffData(StuffType::Enhance, 101, 1)});
        Play("run 1s");
        EXPECT_THAT(Unreachable(*UI_Win_GeneralRewardShow::Instance()), IsEmpty());
        // Continues from the reward by pad alone, then checks whichever window the A button has
        // left on top.
        Play("pad up\nrun 0.3s\npad up\nrun 0.3s\npad A\nrun 1s");
        EXPECT_THAT(Unreachable(*Visitor::Window()->TopWindow()), IsEmpty());
        Play("pad B\nrun 1s\npad B\nrun 1s");
    }
}

TEST_F(WithAllPlacesOpen, RandomInputBreaksNothing) {
    // Taking the seed from GoogleTest's flag lets a failing sequence be repeated with the same
    // --gtest_random_seed.
    The<Random>().Seed(GTEST_FLAG_GET(random_seed));
    for (int turn = 0; turn < 40; ++turn) {
        if (!Visitor::View()->IsCurrentView<UI_View_OutSide>()) {
            Play("run 2s");
            Visitor::Window()->CloseAll();
            // The way back depends on the main scene: a run in Level1 has to be returned to the
            // hub, while elsewhere the base scene is entered directly.
            const bool hasBoardedTheFerry = Scenes::MainName() == "Level1";
            if (hasBoardedTheFerry)
                ReturnRunToHub();
            else
                GameManager::instance()->EnterBaseSceneAsync();
            Play("run 3s");
        }
        Play("monkey 25");
    }
}

}  // namespace
}  // namespace tallivar
