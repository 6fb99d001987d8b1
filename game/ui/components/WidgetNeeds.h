// What widgets and overlays ask of the folders that stand on them. Each function is defined exactly once: in the folder that owns it or,
// until that exists, in NotYet.cpp.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

class Component;
class Rect;
class Selectable;

// Prompts. The event is raised when they show another device, and when a binding has changed
InputPromptDeviceType CurrentPromptDevice();
std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device);  // "LT", "Esc"
std::string ActionDisplayName(InputActionId action);
Event<>& PromptsChanged();

// The focus
enum class UISelectorVisualState { Focus, Adjust, Disabled };
struct ShownFocus {
    Ref<Rect> rect;  // none if nothing is focused, or the focus isn't to be shown
    UISelectorVisualState state = UISelectorVisualState::Focus;
};
ShownFocus FindShownFocus();
void AddDefaultFocusForms(Selectable& selectable);
void GiveFocusTo(Selectable& selectable);

// A global variable of the rules as text: its value, else its default. None if there is no such variable.
std::optional<std::string> FindGlobalVariableText(std::string_view name);

// Where overlays lead. An index that the timeline manager doesn't have skips nothing
void SkipToTimeline(Component& timelineManager, int index);
void ReturnRunToHub();
void OpenLeadIntroduce(std::string_view leadIntroduceKey);

}  // namespace tallivar
