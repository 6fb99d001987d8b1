#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Platform.h"
#include "engine/core/The.h"

namespace tallivar {

// The picture that the player looks at: The<Screen>(). Places on it are pixels from the lower left.
// Without a window it is simulated: 1920 x 1080 to begin with, and every request takes effect at once.
class Screen {
public:
    struct Area {
        Vec2 min, max;
    };

    // Its measures. The safe area is what no notch or rounded corner hides; the dpi are 0 if unknown.
    Vec2Int Size() const { return size_; }
    float Aspect() const { return static_cast<float>(size_.x) / size_.y; }
    Area SafeArea() const { return safeArea_.value_or(Area{{}, size_}); }
    float Dpi() const { return platform_ ? platform_->Dpi() : 0; }
    // Size or safe area have changed.
    Event<> onResized;

    // Whether there is an OpenGL context. That never changes while an engine lives.
    bool CanDraw() const { return canDraw_; }

    // What the options offer, smallest first. A real window takes its new size in a later frame.
    std::vector<Vec2Int> Resolutions() const;
    Vec2Int DisplaySize() const;
    WindowMode Mode() const { return mode_; }
    void SetResolution(Vec2Int size, WindowMode mode);
    // True without a window, or with a size from the command line: then a stored resolution is not to be applied at the start.
    bool SizeIsPrescribed() const { return sizeIsPrescribed_; }

    // For the application and for tests.
    void Connect(Platform& platform, bool sizeIsPrescribed);
    void SetCanDraw(bool canDraw) { canDraw_ = canDraw; }
    void Resize(Vec2Int size);
    void SetSafeArea(const Area& area);

private:
    Platform* platform_ = nullptr;
    Vec2Int size_{1920, 1080};
    std::optional<Area> safeArea_;
    WindowMode mode_ = WindowMode::Windowed;
    bool canDraw_ = false;
    bool sizeIsPrescribed_ = true;
};

}  // namespace tallivar
