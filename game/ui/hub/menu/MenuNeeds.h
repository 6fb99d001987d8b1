// What the menu asks of folders that are still to come. Each function is defined exactly once: in the folder that owns it or, until that
// exists, in NotYet.cpp.
#pragma once

namespace tallivar {

bool IsDialogueRunning();
void OpenCustomRoleWindow();

}  // namespace tallivar
