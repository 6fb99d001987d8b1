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

// Where tools for authors can listen to the game, and offer it windows of their own: The<KeshEditorBridge>(). The game registers nothing.
struct KeshEditorBridge {
    Event<Object&> OnDebugObject;
    Event<std::string> OnCSVFileReloadHandle, OnCSVFileChangedHandle;      // the file
    Event<std::string> OnPreprocessBuildHandle, OnPostprocessBuildHandle;  // where it is exported to
    // Two corners of what asked for it, the options, the current one, and the callback for the choice.
    Event<std::pair<Vec2, Vec2>, std::vector<std::string>, int, std::function<void(int)>> OnSearchablePopupHandle;
    Event<> OnExitedFromPlayModeHandle, OnOpenAudioSystemWindowHandle;
    Event<std::string> openSkeletonFileWindow;
};

}  // namespace tallivar
