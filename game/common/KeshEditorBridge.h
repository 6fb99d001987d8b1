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
    Event<std::string> OnCSVFileReloadHandle, OnCSVFileChangedHandle;      // the path of the CSV file
    Event<std::string> OnPreprocessBuildHandle, OnPostprocessBuildHandle;  // the output path
    // Raised to open a popup with a list of options. The arguments are two corners of the control that asks for it, the options, the index
    // of the current one, and a callback for the player's choice.
    Event<std::pair<Vec2, Vec2>, std::vector<std::string>, int, std::function<void(int)>> OnSearchablePopupHandle;
    Event<> OnExitedFromPlayModeHandle, OnOpenAudioSystemWindowHandle;
    Event<std::string> openSkeletonFileWindow;
};

}  // namespace tallivar
