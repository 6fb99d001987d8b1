#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/NameHash.h"
#include "engine/core/scene/Component.h"
#include "engine/graph/GraphValue.h"

namespace tallivar {

// Named values, which graphs read as "@name". In a template:
//     { "values": { "patience": 2.5 }, "objects": { "home": "../Hut" }, "lists": { "round": ["../Well", "../Gate"] } }
class Blackboard {
public:
    // A blackboard that all graphs share, created on first use. Talks read its values as "@board/name".
    static Blackboard& Global(std::string_view name);

    // The value with this name. It is empty if there is none.
    const GraphValue& Get(std::string_view name) const { return Get(NameHash(name)); }
    const GraphValue& Get(std::uint32_t nameHash) const;
    void Set(std::string_view name, GraphValue value);

    static void Describe(Fields<Blackboard>& f);

private:
    std::map<std::uint32_t, GraphValue>& Current() const;

    // The values as they stand in the template. They are converted on first access, when all the objects that they name exist.
    std::map<std::string, GraphValue> values_;
    std::map<std::string, Ref<SceneObject>> objects_;
    std::map<std::string, std::vector<Ref<SceneObject>>> lists_;

    mutable std::map<std::uint32_t, GraphValue> current_;
    mutable bool gathered_ = false;
};

// The blackboard of a scene object, for the state machine or the talk on it.
class GraphVariables : public Component, public Blackboard {
public:
    using Blackboard::Get;
};

}  // namespace tallivar
