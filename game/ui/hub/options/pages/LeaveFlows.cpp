#include "game/ui/hub/options/pages/LeaveFlows.h"

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/pools/PoolsManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/Needs.h"
#include "game/run/VSBattleManager.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

Task<> LeaveFlows::ReturnToLevel0() {
    RoomCreateForm* room = HasBattleView() ? VSBattleManager::currentRoom() : nullptr;
    if (room) room->GetObject().SetActive(false);
    Visitor::View()->ChangeView(UI_View_Menu::Instance());
    BattleFlags::Now().isStartBattle = false;
    co_await NextFrame();

    co_await GameManager::instance()->RestartAsync();
    PoolsManager::ClearPools();
    Visitor::Level()->LoadScene("Level0");
}

Task<> LeaveFlows::ReturnToMenu() { return GameManager::instance()->BackToMenuAsync(); }

Task<> LeaveFlows::ExitGame() {
    try {
        co_await GameManager::instance()->RestartAsync();
    } catch (const std::exception& error) {
        Log::Error("The game can't be tidied up before quitting: {0}", error.what());
    }
    The<System>().Quit();
}

}  // namespace tallivar
