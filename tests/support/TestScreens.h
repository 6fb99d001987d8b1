#pragma once

#include "engine/assets/Assets.h"
#include "engine/core/Folders.h"

namespace tallivar {

// Adds the templates, machines and tables that exist for tests alone. An App does the same with the option `withTestScreens`.
inline void AddTestScreens() { The<Assets>().AddRoot(ProgramFolder() / "tests/screens"); }

}  // namespace tallivar
