// How the pilot goes through the tutorial's comic and steps.
#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {
namespace {

void ReadAndGoOn(Pilot& pilot) {
    pilot.Tap(pad::A);
    pilot.Wait(0.4f);
}
PILOT_WINDOW("UI_Win_TutorialComic", ReadAndGoOn);
PILOT_WINDOW("UI_Win_BattleMessageMask", ReadAndGoOn);

}  // namespace
}  // namespace tallivar
