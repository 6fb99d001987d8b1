// What the menu asks of other folders. Each function is defined in the folder that owns it.
#pragma once

namespace tallivar {

bool IsDialogueRunning();
void OpenCustomRoleWindow();

}  // namespace tallivar
