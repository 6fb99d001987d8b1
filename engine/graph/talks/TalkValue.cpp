/*
 * Looks up "harbour/tide" as "tide" on the global blackboard "harbour", and falls back to the
 * talk's own variable with the full name.
 */
#include "engine/graph/talks/TalkValue.h"

namespace tallivar {

const GraphValue& TalkVariable(const Blackboard& own, std::string_view name) {
    const std::size_t slash = name.find('/');
    if (slash == std::string_view::npos) return own.Get(name);
    const GraphValue& global = Blackboard::Global(name.substr(0, slash)).Get(name.substr(name.rfind('/') + 1));
    return global.IsNone() ? own.Get(name) : global;
}

}  // namespace tallivar
