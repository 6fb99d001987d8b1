// What the pilot does in the shop and in the reward windows.
#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {

namespace {

void LeaveShop(Pilot& pilot) { pilot.Tap(pad::B); }
PILOT_WINDOW("UI_Win_Shop", LeaveShop);

void TakeReward(Pilot& pilot) {
    pilot.Tap(pad::A);
    pilot.Hold(pad::A);
}
PILOT_WINDOW("UI_Win_LevelUPReward", TakeReward);
PILOT_WINDOW("UI_Win_BossRewardChoice", TakeReward);
PILOT_WINDOW("UI_Win_EnhanceRewardShow", TakeReward);
PILOT_WINDOW("UI_Win_EnhanceRewardSelectShow", TakeReward);
PILOT_WINDOW("UI_Win_ActivePropReplaceAgentSkill", TakeReward);

}  // namespace

}  // namespace tallivar
