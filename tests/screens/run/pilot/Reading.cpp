// How the pilot goes through the tutorial's comic and steps.
#include "game/Framework/boot/Visitor.h"
#include "game/ui/battle/rewards/RewardWindows.h"
#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {
namespace {

void ReadAndGoOn(Pilot& pilot) {
    const bool isServed = Visitor::Window()->IsOpened<UI_Win_LevelUPReward>();
    isServed ? pilot.Hold(pad::A) : pilot.Tap(pad::A);
    pilot.Wait(0.4f);
}
PILOT_WINDOW("UI_Win_TutorialComic", ReadAndGoOn);
PILOT_WINDOW("UI_Win_BattleMessageMask", ReadAndGoOn);

}  // namespace
}  // namespace tallivar
