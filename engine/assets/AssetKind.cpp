#include "engine/assets/AssetKind.h"

#include <algorithm>

#include "engine/core/TypeName.h"

namespace tallivar {
namespace {

std::vector<AssetKind>& Kinds() {
    static std::vector<AssetKind> kinds;
    return kinds;
}

}  // namespace

std::span<const AssetKind> AssetKind::All() { return Kinds(); }

// Sorted by name, because the order of registration depends on the linker.
bool AssetKind::Register(AssetKind kind) {
    const auto nameOf = [](const AssetKind& known) { return NameOf(*known.id); };
    const auto place = std::ranges::lower_bound(Kinds(), nameOf(kind), {}, nameOf);
    Kinds().insert(place, std::move(kind));
    return true;
}

}  // namespace tallivar
