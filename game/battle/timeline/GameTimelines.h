// Functions to play the game's cutscenes. In a scene without a GameTimelineManager, the game timelines do nothing.
#pragma once

namespace tallivar {

class CharacterTotalController;

enum class GameTimelineType { GameOver, GameClear, GameGuide, GameReset, GameBalance, PlayerBeDamaged, PlayerDead, SceneEnter };

void PlayGameTimeline(GameTimelineType type);
// Called at the start of a run, at its end, and when it is left
void ResetDeathPresentation();
void ResetGameTimelineVolume();
void ResetGameTimelines();

// The directors of a character's TimelineManager.
enum class CharacterTimeline { TeleportOut, TeleportIn, DeadTeleportOut };
// If the character has no such director, the event that the run waits for is posted in the next frame.
void PlayCharacterTimeline(CharacterTotalController& total, CharacterTimeline timeline);

// Removes the hero, and then ends the run as lost.
void LoseRun();

}  // namespace tallivar
