#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Platform.h"
#include "engine/core/The.h"

namespace tallivar {

// The area that the game is drawn into: The<Screen>(). Positions are in pixels from the lower left. Without a window it is simulated: 1920
// x 1080 at first, and every request takes effect at once.
class Screen {
public:
    struct Area {
        Vec2 min, max;
    };

    // Size and resolution in pixels. The safe area is the part that no notch or rounded corner hides. Dpi returns 0 if the pixel density is
    // unknown.
    Vec2Int Size() const { return size_; }
    float Aspect() const { return static_cast<float>(size_.x) / size_.y; }
    Area SafeArea() const { return safeArea_.value_or(Area{{}, size_}); }
    float Dpi() const { return platform_ ? platform_->Dpi() : 0; }
    // Raised when the size or the safe area has changed.
    Event<> onResized;

    // Whether there is an OpenGL context. This never changes while an engine exists.
    bool CanDraw() const { return canDraw_; }

    // The resolutions offered in the options, smallest first. After SetResolution, a real window gets its new size in a later frame.
    std::vector<Vec2Int> Resolutions() const;
    Vec2Int DisplaySize() const;
    WindowMode Mode() const { return mode_; }
    // The size that was set, also if the display has less room for a window. Once the player has resized the window, it is the window's
    // size.
    Vec2Int Resolution() const { return platform_ ? platform_->Resolution() : size_; }
    void SetResolution(Vec2Int size, WindowMode mode);
    // True without a window, or if the command line sets its size. The resolution from the player's settings must not be applied at the
    // start then.
    bool SizeIsPrescribed() const { return sizeIsPrescribed_; }

    // Functions that only the application and tests call. Connect passes the window, and whether the command line sets the window's size.
    // The others report changes.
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
