#include "game/ui/hub/options/OptionWindowShortcutGuard.h"

#include "engine/input/Devices.h"

namespace tallivar {

bool OptionWindowShortcutGuard::ShouldOpenFromShortcut(int) { return The<Devices>().WentDown(Key::Escape); }

}  // namespace tallivar
