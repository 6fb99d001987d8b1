// Functions that widgets and overlays need from higher layers. Each is defined in the folder that is responsible for it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Component;
class Rect;
class Selectable;

// The element with the focus, and how the frame around it looks: `Adjust` while the player changes its value, `Disabled` if the element is
// disabled
enum class UISelectorVisualState { Focus, Adjust, Disabled };
struct ShownFocus {
    Ref<Rect> rect;  // empty if nothing is focused, or if the focus should be hidden
    UISelectorVisualState state = UISelectorVisualState::Focus;
};
ShownFocus FindShownFocus();
void AddDefaultFocusForms(Selectable& selectable);
void GiveFocusTo(Selectable& selectable);

// The value of one of the rules' global variables as text, or its default value. Empty if there is no such variable.
std::optional<std::string> FindGlobalVariableText(std::string_view name);

// Functions that overlays call to continue the game. An index that the timeline manager doesn't have is ignored
void SkipToTimeline(Component& timelineManager, int index);
void ReturnRunToHub();
void OpenLeadIntroduce(std::string_view leadIntroduceKey);

}  // namespace tallivar
