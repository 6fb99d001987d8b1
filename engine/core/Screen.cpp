/*
 * Passes requests on to the connected platform, or without one carries them out on its own fields;
 * Resize and SetSafeArea record changes and raise onResized.
 */
#include "engine/core/Screen.h"

namespace tallivar {

std::vector<Vec2Int> Screen::Resolutions() const {
    if (platform_) return platform_->Resolutions();
    return {{1280, 720}, {1280, 800}, {1366, 768}, {1600, 900}, {1920, 1080}};
}

Vec2Int Screen::DisplaySize() const { return platform_ ? platform_->DisplaySize() : Vec2Int(1920, 1080); }

void Screen::SetResolution(Vec2Int size, WindowMode mode) {
    // A size without pixels keeps the current one, so only the mode changes.
    if (size.x <= 0 || size.y <= 0) size = size_;
    mode_ = mode;
    if (platform_) {
        platform_->SetResolution(size, mode);
    } else {
        Resize(size);
    }
}

void Screen::Connect(Platform& platform, bool sizeIsPrescribed) {
    platform_ = &platform;
    sizeIsPrescribed_ = sizeIsPrescribed;
}

void Screen::Resize(Vec2Int size) {
    size = glm::max(size, 1);
    if (size == size_) return;
    size_ = size;
    // The area was measured in the old size's pixels, so a new one has to be set after Resize, not
    // before.
    safeArea_.reset();
    onResized.Raise();
}

void Screen::SetSafeArea(const Area& area) {
    safeArea_ = area;
    onResized.Raise();
}

}  // namespace tallivar
