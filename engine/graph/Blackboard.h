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

// Values by name, which graphs read as "@name". In a template:
//     { "values": { "patience": 2.5 }, "objects": { "home": "../Hut" }, "lists": { "round": ["../Well", "../Gate"] } }
class Blackboard {
public:
    // One that all graphs share, made at first use. Talks read it as "@board/name".
    static Blackboard& Global(std::string_view name);

    // None for a name that it doesn't have.
    const GraphValue& Get(std::string_view name) const { return Get(NameHash(name)); }
    const GraphValue& Get(std::uint32_t nameHash) const;
    void Set(std::string_view name, GraphValue value);

    static void Describe(Fields<Blackboard>& f);

private:
    std::map<std::uint32_t, GraphValue>& Current() const;

    // As written. They are gathered at the first question, when the objects they name are all there.
    std::map<std::string, GraphValue> values_;
    std::map<std::string, Ref<SceneObject>> objects_;
    std::map<std::string, std::vector<Ref<SceneObject>>> lists_;

    mutable std::map<std::uint32_t, GraphValue> current_;
    mutable bool gathered_ = false;
};

// The blackboard of one scene object, for the machine or the talk that runs there.
class GraphVariables : public Component, public Blackboard {
public:
    using Blackboard::Get;
};

}  // namespace tallivar
