// The first step of reading a template: resolves includes, overrides and short names, before any object is created.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Json.h"

namespace tallivar {

struct FieldPlan {
    std::string name;
    Json value;
    std::string_view file;  // the file that contains the value
    // If an object above sets this value through its "gives": how many levels it is above the component's object. Paths in the value start
    // there.
    int levelsUp = 0;
};

struct ComponentPlan {
    std::string_view ClassName() const { return std::string_view(key).substr(0, key.find(':')); }

    std::string key;  // the component's key in the file, such as "Lamp" or "Lamp:2"
    std::string_view file;
    std::vector<FieldPlan> fields;
};

struct ObjectPlan {
    std::string name;
    std::vector<FieldPlan> own;  // the object's own values: tag, layer, active, position, rotation, scale
    std::vector<ComponentPlan> components;
    std::vector<ObjectPlan> children;
    Json gives;
    bool lacksInclude = false;  // the template that it includes can't be read
};

// Resolve all includes, overrides and short names in a template, or in an object of a scene. Errors are passed to Assets::Complain. The
// file name must outlive the result.
ObjectPlan PlanTemplate(const Json& json, std::string_view file);
ObjectPlan PlanSceneObject(const Json& json, std::string_view file);

}  // namespace tallivar
