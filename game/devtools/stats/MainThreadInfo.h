#pragma once

namespace tallivar {

// Which thread plays the frames. The start-up notes it; any thread may ask.
class MainThreadInfo {
public:
    static void CaptureMainThreadInfo();
    static bool IsInMainThread();
};

}  // namespace tallivar
