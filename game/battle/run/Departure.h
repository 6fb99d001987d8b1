#pragma once

namespace tallivar {

// Stores the three choices and starts a run with them. It asks for no locks.
void DepartForRun(int heroId, int skillId, int difficulty);

}  // namespace tallivar
