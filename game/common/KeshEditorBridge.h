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

// Events for authors' tools: The<KeshEditorBridge>(). Tools can listen to the game and offer windows here. The game listens to none of
// them, and raises only `OnOpenAudioSystemWindowHandle`.
struct KeshEditorBridge {
    Event<Object&> OnDebugObject;
    // Raised when a table has been read again, and when its file has changed. The argument is the path of the CSV file.
    Event<std::string> OnCSVFileReloadHandle, OnCSVFileChangedHandle;
    Event<std::string> OnPreprocessBuildHandle, OnPostprocessBuildHandle;  // the argument is the output path of the build
    // Raised by a tool to open a popup with a list of options. The arguments are the rectangle of the tool's control that asks for it (two
    // opposite corners, in the tool's own coordinates), the options, the index of the current one, and a callback for the player's choice.
    Event<std::pair<Vec2, Vec2>, std::vector<std::string>, int, std::function<void(int)>> OnSearchablePopupHandle;
    Event<> OnExitedFromPlayModeHandle, OnOpenAudioSystemWindowHandle;
    Event<std::string> openSkeletonFileWindow;
};

}  // namespace tallivar
