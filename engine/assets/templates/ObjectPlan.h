// The first half of reading a template: includes, overlays and short names are worked out, before any object is made.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Json.h"

namespace tallivar {

struct FieldPlan {
    std::string name;
    Json value;
    std::string_view file;  // where it is written
    int levelsUp = 0;       // from its object to the one at which it is written, where its paths start
};

struct ComponentPlan {
    std::string_view ClassName() const { return std::string_view(key).substr(0, key.find(':')); }

    std::string key;  // "Lamp", "Lamp:2"
    std::string_view file;
    std::vector<FieldPlan> fields;
};

struct ObjectPlan {
    std::string name;
    std::vector<FieldPlan> own;  // tag, layer, active, position, rotation, scale
    std::vector<ComponentPlan> components;
    std::vector<ObjectPlan> children;
    Json gives;
    bool lacksInclude = false;  // the template that it includes can't be read
};

// Faults go to Assets::Complain. The file's name must outlive the plan.
ObjectPlan PlanTemplate(const Json& json, std::string_view file);
ObjectPlan PlanSceneObject(const Json& json, std::string_view file);

}  // namespace tallivar
