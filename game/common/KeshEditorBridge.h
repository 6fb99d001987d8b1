#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

// Events for authors' tools: The<KeshEditorBridge>(). Tools can listen to the game and offer windows here. The game itself registers
// nothing.
struct KeshEditorBridge {
    Event<Object&> OnDebugObject;
    Event<std::string> OnCSVFileReloadHandle, OnCSVFileChangedHandle;      // the file
    Event<std::string> OnPreprocessBuildHandle, OnPostprocessBuildHandle;  // the output path
    // Two corners of the control that requests the popup, the options, the current index, and the callback for the choice.
    Event<std::pair<Vec2, Vec2>, std::vector<std::string>, int, std::function<void(int)>> OnSearchablePopupHandle;
    Event<> OnExitedFromPlayModeHandle, OnOpenAudioSystemWindowHandle;
    Event<std::string> openSkeletonFileWindow;
};

}  // namespace tallivar
