#pragma once

namespace tallivar {

// The quests of the battle pass during a run. There are none yet.
class VSBattlePassController {
public:
    void OnStartBattle() {}
    void HardReset() {}
};

}  // namespace tallivar
