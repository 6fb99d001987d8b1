// What the pilot does in the windows of a run's course.
#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {

namespace {

void ReadTitle(Pilot& pilot) { pilot.Wait(0.1f); }
void AgreeByConfirm(Pilot& pilot) { pilot.Tap(pad::A); }
void BackOut(Pilot& pilot) { pilot.Tap(pad::B); }

}  // namespace

PILOT_WINDOW("UI_Win_SecneEnter", ReadTitle);
// It never gets up again, so that a run measures one life.
PILOT_WINDOW("UI_Win_ReviveChoice", BackOut);
PILOT_WINDOW("UI_Win_NoticeTips", AgreeByConfirm);
PILOT_WINDOW("UI_Win_CharacterStatus", BackOut);
PILOT_WINDOW("UI_Win_MarkStatistics", AgreeByConfirm);

}  // namespace tallivar
