#pragma once

namespace tallivar {

// The two halves of a departure; the ferry boards between them
void StoreRunChoices(int heroId, int skillId, int difficulty);
void StartChosenRun();

// Stores the three choices and starts a run with them. It asks for no locks.
void DepartForRun(int heroId, int skillId, int difficulty);

}  // namespace tallivar
