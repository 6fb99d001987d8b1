/*
 * Looks up named values by the hash of their name. The three maps filled from the template are
 * merged into one map on first access, and from then on both Get and Set use only that map. Global
 * boards live in a map of their own and are created by the first request for their name.
 */
#include "engine/graph/Blackboard.h"

#include <utility>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

struct GlobalBlackboards {
    std::map<std::uint32_t, Blackboard> byName;
};

}  // namespace

void Blackboard::Describe(Fields<Blackboard>& f) {
    f("values", &Blackboard::values_);
    f("objects", &Blackboard::objects_);
    f("lists", &Blackboard::lists_);
}
REGISTER(GraphVariables);

Blackboard& Blackboard::Global(std::string_view name) { return The<GlobalBlackboards>().byName[NameHash(name)]; }

const GraphValue& Blackboard::Get(std::uint32_t nameHash) const {
    static const GraphValue none;
    // Current must run before current_.end() is read, since it may still fill the map.
    const auto found = Current().find(nameHash);
    return found == current_.end() ? none : found->second;
}

void Blackboard::Set(std::string_view name, GraphValue value) { Current()[NameHash(name)] = std::move(value); }

std::map<std::uint32_t, GraphValue>& Blackboard::Current() const {
    // The flag is set once, so a later Set isn't overwritten by the template's value. If a name
    // occurs in several maps, lists win over objects and objects over values.
    if (std::exchange(gathered_, true)) return current_;
    for (const auto& [name, value] : values_) current_[NameHash(name)] = value;
    for (const auto& [name, object] : objects_) current_[NameHash(name)] = object.Get();
    for (const auto& [name, objects] : lists_) {
        GraphValue::List items;
        for (const Ref<SceneObject>& object : objects) items.emplace_back(object.Get());
        current_[NameHash(name)] = std::move(items);
    }
    return current_;
}

}  // namespace tallivar
