#pragma once

#include <optional>
#include <utility>

#include "engine/core/Object.h"

namespace tallivar {

class SceneObject;

// Suppresses sounds while templates are warmed up. As long as this object exists, `PlayAudio` and all other code that checks `Covers` stay
// silent, and don't play the sounds later. Scopes may be nested and end in any order.
class [[nodiscard]] WarmupSuppressScope {
public:
    // Suppresses the sounds of an object and everything below it, or all sounds if `root` is null.
    explicit WarmupSuppressScope(const SceneObject* root = nullptr);
    static WarmupSuppressScope Closed() { return WarmupSuppressScope(std::nullopt); }
    WarmupSuppressScope(WarmupSuppressScope&& other) noexcept : root_(std::exchange(other.root_, std::nullopt)) {}
    ~WarmupSuppressScope() { Dispose(); }

    // Ends the suppression before this object is destroyed.
    void Dispose();

    // Returns whether sounds of this object are suppressed. For null, returns whether all sounds are.
    static bool Covers(const SceneObject* object);

private:
    explicit WarmupSuppressScope(std::nullopt_t) {}

    std::optional<ObjectId> root_;
};

}  // namespace tallivar
