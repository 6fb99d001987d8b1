#pragma once

namespace tallivar {

// Store the player's choice of hero, special attack and difficulty, and start the run with them. The boarding of the ferry is played
// between these two calls
void StoreRunChoices(int heroId, int skillId, int difficulty);
void StartChosenRun();

// Stores the player's choice of hero, special attack and difficulty, and starts a run with them. Doesn't check whether they are unlocked.
void DepartForRun(int heroId, int skillId, int difficulty);

}  // namespace tallivar
