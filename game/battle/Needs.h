// What play (battle, world, meta, services) asks of the screens. Each function is defined beside its screen.
// A callback never comes inside the call, and all of them do nothing while their screen isn't there.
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

// The loading view and its bar, from 0 to 1. The bar counts only while that view is the current one.
void ShowLoadingView();
bool IsLoadingViewShown();
void ResetLoadingBar();
void SetLoadingBar(float target);

// Tells the player that something went wrong while a scene was loading.
void ShowRoadFailure();

// The battle view. Preparing makes it the current view and binds it to the hero
void PrepareBattleView();
bool HasBattleView();
void ShowBattleHud(bool show);  // also gives the hero the controls, or takes them
void ShowWavePanel(bool show);
void ShowWaveNumber(int wave);  // from 1
void ShowWaveTime(float seconds);
void ShowRoomTransition(bool show);
void BindSpecialAttackButton(HAtkSkillBase& skill);
// The coins that some passives spend. A count below 0 is ignored
int BattleViewCoinNum();
void SetBattleViewCoinNum(int count);

// Its arrows to things that can't be seen
void PointAt(SceneObject& target, TargetInstructionType type);
void StopPointingAt(SceneObject& target);

// The hero's health on the battle view: shown as empty from the start of a death, and as it is again after a revive
void ForceShowPlayerDeadHP();
void ShowPlayerRevivedHP();

// The windows that a run waits for. An empty callback takes that of the room's title away
void SetRoomTitleClosedCallback(std::function<void()> onClosed);
void OpenShopWindow(std::function<void()> onClosed);
void OpenResultWindow(bool isSuccess, const MarkStatistics& statistics, std::function<void()> onClosed);
void OpenReviveChoiceWindow();
void OpenBoxChoiceWindow(BeInteractiveForCustomBox& box);

// The shop's window, if it is open; the reward windows; and the answer to a refused purchase
void RefreshShopWindow();
void EnterShopReplaceMode(const std::shared_ptr<CommodityData>& offer);
std::shared_ptr<KeshWindow> FindRewardWindow(RewardWindowKind kind);
void ShowNotice(MessageType message);
// The same for a special attack or a prop, whose button shakes.
void RefusePress(const RefBase& skillOrProp, MessageType reason);

// Bosses and tides
void OpenBossBar(CharacterTotalController& boss);
void OpenTideWindow(SurvivalTide& tide, bool isBossClear);
void ShowTideBossCleared();

// Talks, and the boxes at a talk point
void StartDialogue(TalkRunner& tree, std::function<void()> onFinished);
void OpenTalkBoxForTips(ITalkPoint& point, const std::string& text, bool withCamera);
void CloseTalkBox(ITalkPoint& point);
void CreateSelectList(ITalkPoint& point, std::span<const SelectData> entries, bool withCamera);
void CloseSelectBox(ITalkPoint& point, int index);

// The console, if the game was started with it
void ToggleQAConsole();

}  // namespace tallivar
