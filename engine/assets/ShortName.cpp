/*
 * Collects the short names that ShortName objects register, for lookup while templates are
 * planned.
 */
#include "engine/assets/ShortName.h"

#include <map>

namespace tallivar {
namespace {

// A local static exists from the first call, so constants in other source files can register in
// whatever order they are initialised. The map keeps views, so the texts must outlive it.
std::map<std::string_view, std::string_view>& Targets() {
    static std::map<std::string_view, std::string_view> targets;
    return targets;
}

}  // namespace

ShortName::ShortName(std::string_view key, std::string_view target) { Targets()[key] = target; }

std::string_view ShortName::TargetOf(std::string_view key) {
    const auto found = Targets().find(key);
    return found == Targets().end() ? std::string_view() : found->second;
}

}  // namespace tallivar
