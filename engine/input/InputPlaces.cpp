// The first two places of a frame: reading the devices and renewing the actions.
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"
#include "engine/input/ActionSet.h"
#include "engine/input/BindingListener.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"
#include "engine/input/TouchControls.h"

namespace tallivar {
namespace {

void RenewActions() {
    The<TouchControls>().Renew(Time::UnscaledDelta());
    The<Pads>().Renew();

    ActionSets& sets = The<ActionSets>();
    sets.Sample();
    if (sets.UpdateMode() == InputUpdateMode::Frame) sets.Renew();
    BindingListener::RenewAll();
}

FILL_PLACE(Devices, [] { The<Devices>().Renew(); });
FILL_PLACE(Actions, RenewActions);

}  // namespace
}  // namespace tallivar
