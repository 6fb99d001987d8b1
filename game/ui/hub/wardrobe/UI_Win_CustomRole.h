#pragma once

namespace tallivar {

// The window in which a figure is dressed.
void OpenCustomRoleWindow();

}  // namespace tallivar
