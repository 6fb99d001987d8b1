/*
 * Keeps one shared list with the root id of each open scope; Covers climbs from an object through
 * its parents and looks for a match in it.
 */
#include "game/assets/WarmupSuppressScope.h"

#include <algorithm>
#include <vector>

#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

constexpr ObjectId everywhere = 0;

// Contains an entry for each open scope.
struct SilencedRoots : std::vector<ObjectId> {};

}  // namespace

WarmupSuppressScope::WarmupSuppressScope(const SceneObject* root) : root_(root ? root->Id() : everywhere) {
    The<SilencedRoots>().push_back(*root_);
}

void WarmupSuppressScope::Dispose() {
    SilencedRoots* roots = TheIfAny<SilencedRoots>();
    if (root_ && roots) {
        // Erases a single entry. If two scopes share a root, it stays silent until both have
        // ended.
        if (const auto own = std::ranges::find(*roots, *root_); own != roots->end()) roots->erase(own);
    }
    // Makes a second call do nothing, such as the destructor's after an explicit Dispose.
    root_.reset();
}

bool WarmupSuppressScope::Covers(const SceneObject* object) {
    const SilencedRoots& roots = The<SilencedRoots>();
    if (roots.empty()) return false;
    for (; object; object = object->Parent()) {
        if (std::ranges::count(roots, object->Id()) > 0) return true;
    }
    return std::ranges::count(roots, everywhere) > 0;
}

}  // namespace tallivar
