// What widgets and overlays ask of the layers that stand on them. Each function is defined in the folder that owns it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Component;
class Rect;
class Selectable;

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
