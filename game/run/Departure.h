#pragma once

namespace tallivar {

// The two halves of a departure. The boarding is played between them
void StoreRunChoices(int heroId, int skillId, int difficulty);
void StartChosenRun();

// Stores the three choices and starts a run with them. Doesn't check whether they are unlocked.
void DepartForRun(int heroId, int skillId, int difficulty);

}  // namespace tallivar
