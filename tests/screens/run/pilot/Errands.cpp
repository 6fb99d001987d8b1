#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {
namespace {

// The presses select the first card, go down to the button, and take it.
void TakeFirstErrand(Pilot& pilot) { pilot.Tap(pad::A); }
PILOT_WINDOW("UI_Win_BattlePassQuest", TakeFirstErrand);

void WatchTheStamps(Pilot& pilot) { pilot.Wait(1); }
PILOT_WINDOW("UI_Win_ShowBattlePass", WatchTheStamps);

void CloseRewards(Pilot& pilot) { pilot.Tap(pad::B); }
PILOT_WINDOW("UI_Win_GeneralRewardShow", CloseRewards);

}  // namespace
}  // namespace tallivar
