// What pickups, interactables and the shop's windows ask of the screens. Each function is defined beside its screen.
#pragma once

#include <functional>
#include <span>
#include <string>

namespace tallivar {

class BeInteractiveForCustomBox;
class ITalkPoint;
class SceneObject;
class TalkRunner;
struct SelectData;
enum class TargetInstructionType;

// The arrows at the edge of the battle view
void PointAt(SceneObject& target, TargetInstructionType type);
void StopPointingAt(SceneObject& target);

// Windows that things in the world open
void OpenBoxChoiceWindow(BeInteractiveForCustomBox& box);

// Talks, and the boxes at a talk point
void StartDialogue(TalkRunner& tree, std::function<void()> onFinished);
void OpenTalkBoxForTips(ITalkPoint& point, const std::string& text, bool withCamera);
void CloseTalkBox(ITalkPoint& point);
void CreateSelectList(ITalkPoint& point, std::span<const SelectData> entries, bool withCamera);
void CloseSelectBox(ITalkPoint& point, int index);

}  // namespace tallivar
