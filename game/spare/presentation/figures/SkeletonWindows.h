// Base of components that act while the animation of the `Figure` on their object is within a certain range.
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/common/ValidRange.h"

namespace tallivar {

// The progress of the animation on track 0 of a figure. After the first loop the fraction stays at 1.
struct TrackProgress {
    float share, length;

    static std::optional<TrackProgress> Beside(const Component& component);
};

// Calls hooks while a figure's animation is within certain ranges, its windows. Only one is active at a time: the first in the list that
// contains the progress. `Window` needs a member `range`.
template <class Window>
class SkeletonWindows : public Component {
public:
    std::vector<Window> windows;

    void OnFrame() override {
        const std::optional<TrackProgress> progress = TrackProgress::Beside(*this);
        if (!progress) return LeaveCurrent();
        if (!current_) {
            const auto first = std::ranges::find_if(windows, [&](const Window& window) { return window.range.Valid(progress->share); });
            if (first == windows.end()) return;
            current_ = *first;
            Enter(*current_, progress->length);
        }
        if (!current_) return;
        current_->range.Valid(progress->share) ? Stay(*current_, current_->range.Progress(progress->share)) : LeaveCurrent();
    }

    void OnDisabled() override { LeaveCurrent(); }

private:
    virtual void Enter(const Window& window, float animationLength) {}
    // Called in each frame within the window, which is a range of the animation. The progress is 0 at its start and 1 at its end.
    virtual void Stay(const Window& window, float progress) {}
    virtual void Leave(const Window& window) {}

    void LeaveCurrent() {
        if (const std::optional<Window> left = std::exchange(current_, std::nullopt)) Leave(*left);
    }

    std::optional<Window> current_;
};

}  // namespace tallivar
