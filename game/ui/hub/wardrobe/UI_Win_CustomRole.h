#pragma once

namespace tallivar {

// Opens the window for changing the clothes of a figure.
void OpenCustomRoleWindow();

}  // namespace tallivar
