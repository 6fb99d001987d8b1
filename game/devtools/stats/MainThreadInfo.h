#pragma once

namespace tallivar {

// Identifies the main thread, which plays the frames. Set by start-up, and can be read by any thread.
class MainThreadInfo {
public:
    static void CaptureMainThreadInfo();
    static bool IsInMainThread();
};

}  // namespace tallivar
