#pragma once

// What the run asks of parts of play that are still to come. Their stand-ins are in app/NotYetRun.cpp, and never answer inside the
// call. Whoever brings the real thing deletes both and joins the callers.

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Timelines. Of a character's own, 0 teleports out, 1 teleports in, and 2 takes the fallen hero away
enum class GameTimelineType { GameOver, GameClear, GameGuide, GameReset, GameBalance, PlayerBeDamaged, PlayerDead, SceneEnter };
void PlayGameTimeline(GameTimelineType type);
void PlayCharacterTimeline(CharacterTotalController& total, int index);
void ResetDeathPresentation();
void ResetGameTimelineVolume();
void ResetGameTimelines();

// Drinks
void ApplyDrinkBuff(CharacterTotalController& hero);
void AddDrinkPlayTime(float seconds);

// Achievements and battle messages
void FlushAchievementBatch();
void BindBattleMessages(BattleSession& session);
void UnbindBattleMessages();

}  // namespace tallivar
