// Functions to play the game's cutscenes. In a scene without a GameTimelineManager, the functions for game timelines do nothing.
#pragma once

namespace tallivar {

class CharacterTotalController;

enum class GameTimelineType { GameOver, GameClear, GameGuide, GameReset, GameBalance, PlayerBeDamaged, PlayerDead, SceneEnter };

void PlayGameTimeline(GameTimelineType type);
// Undo what the cutscenes have changed. Called at the start of a run, at its end, and when it is left
void ResetDeathPresentation();
void ResetGameTimelineVolume();
void ResetGameTimelines();

// The timelines that a character can have in its TimelineManager, by index.
enum class CharacterTimeline { TeleportOut, TeleportIn, DeadTeleportOut };
// Plays a timeline of the character. If there is none, the event that would mark its end is posted in the next frame, because the run waits
// for it.
void PlayCharacterTimeline(CharacterTotalController& total, CharacterTimeline timeline);

}  // namespace tallivar
