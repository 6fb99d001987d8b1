// The functions that gameplay code (battle, world, meta, services) calls on the user interface. Each is defined next to its window or view.
// Callbacks are never called during the call itself. All functions do nothing while their window or view doesn't exist.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>

namespace tallivar {

class BeInteractiveForCustomBox;
class CharacterTotalController;
class HAtkSkillBase;
class ITalkPoint;
class KeshWindow;
class RefBase;
class SceneObject;
class SurvivalTide;
class TalkRunner;
struct CommodityData;
struct MarkStatistics;
struct SelectData;
enum class MessageType;
enum class RewardWindowKind;
enum class TargetInstructionType;

// The loading view, and its progress bar with values from 0 to 1. The bar advances only while the loading view is the current view.
void ShowLoadingView();
bool IsLoadingViewShown();
void ResetLoadingBar();
void SetLoadingBar(float target);

// Shows the player a message that loading a scene failed.
void ShowRoadFailure();

// The battle view. PrepareBattleView makes it the current view and binds it to the hero
void PrepareBattleView();
bool HasBattleView();
void ShowBattleHud(bool show);  // shows or hides the HUD, and turns the hero's controls on or off with it
void ShowWavePanel(bool show);
void ShowWaveNumber(int wave);  // the first wave is 1
void ShowWaveTime(float seconds);
void ShowRoomTransition(bool show);
void BindSpecialAttackButton(HAtkSkillBase& skill);
// The number of coins that the battle view shows and that some passive skills spend. Negative numbers are ignored
int BattleViewCoinNum();
void SetBattleViewCoinNum(int count);

// Show and remove an arrow on the battle view that points to an object outside the screen
void PointAt(SceneObject& target, TargetInstructionType type);
void StopPointingAt(SceneObject& target);

// Change how the battle view shows the hero's health: as empty from the start of a death, and with its real value again after a revive
void ForceShowPlayerDeadHP();
void ShowPlayerRevivedHP();

// Windows that the run waits for. `onClosed` is called when the player has closed the window, or when the room's title has disappeared. An
// empty function removes the callback for the title
void SetRoomTitleClosedCallback(std::function<void()> onClosed);
void OpenShopWindow(std::function<void()> onClosed);
void OpenResultWindow(bool isSuccess, const MarkStatistics& statistics, std::function<void()> onClosed);
void OpenReviveChoiceWindow();
void OpenBoxChoiceWindow(BeInteractiveForCustomBox& box);

// The shop, the reward windows and notices. EnterShopReplaceMode lets the player select a module that the offer replaces
void RefreshShopWindow();
void EnterShopReplaceMode(const std::shared_ptr<CommodityData>& offer);
std::shared_ptr<KeshWindow> FindRewardWindow(RewardWindowKind kind);
void ShowNotice(MessageType message);
// Shows why a special attack or a prop can't be used, and shakes its button.
void RefusePress(const RefBase& skillOrProp, MessageType reason);

// The health bar of a boss, and the windows of a tide, the endless wave at the end of a stage
void OpenBossBar(CharacterTotalController& boss);
void OpenTideWindow(SurvivalTide& tide, bool isBossClear);
void ShowTideBossCleared();

// Start a dialogue, and open and close text and choice boxes. The boxes appear at the talk point of the character that speaks
void StartDialogue(TalkRunner& tree, std::function<void()> onFinished);
void OpenTalkBoxForTips(ITalkPoint& point, const std::string& text, bool withCamera);
void CloseTalkBox(ITalkPoint& point);
void CreateSelectList(ITalkPoint& point, std::span<const SelectData> entries, bool withCamera);
void CloseSelectBox(ITalkPoint& point, int index);

// Opens or closes the developer console, if the game was started with it.
void ToggleQAConsole();

}  // namespace tallivar
