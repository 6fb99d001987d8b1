#pragma once

#include <optional>
#include <utility>

#include "engine/core/Object.h"

namespace tallivar {

class SceneObject;

// Silence while templates are warmed up. For as long as this lives, `PlayAudio` and all other code that asks stay silent, and they don't
// catch up later. Scopes may nest and end in any order.
class [[nodiscard]] WarmupSuppressScope {
public:
    // At and below one object or, without one, everywhere.
    explicit WarmupSuppressScope(const SceneObject* root = nullptr);
    static WarmupSuppressScope Closed() { return WarmupSuppressScope(std::nullopt); }
    WarmupSuppressScope(WarmupSuppressScope&& other) noexcept : root_(std::exchange(other.root_, std::nullopt)) {}
    ~WarmupSuppressScope() { Dispose(); }

    // Ends it early.
    void Dispose();

    // Without an object: whether there is silence everywhere.
    static bool Covers(const SceneObject* object);

private:
    explicit WarmupSuppressScope(std::nullopt_t) {}

    std::optional<ObjectId> root_;
};

}  // namespace tallivar
