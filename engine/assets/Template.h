// Templates are the files below content/templates/:
//
//     { "name": "QuayLamp", "tag": "Lamp", "layer": "Scenery", "position": [0, 0, 2.5],     // also "rotation", "scale", "active"
//       "Lamp": { "reach": 4, "flame": "Flame", "onLit": [{ "on": "../Bell", "call": "Ring", "with": 2 }] },
//       "children": [
//         { "name": "Flame", "active": false, "Glow": { "colour": "#ffb02e", "enabled": false } },
//         { "include": "Moth", "name": "Moth1", "Flutter": { "speed": 3 } } ] }
//
// - Capitalised keys are components, in the order of the file. A second component of the same class is "Lamp:2". Other keys are the
// object's own, or short names (ShortName.h). A root without a name gets that of its file.
// - Keys beside "include" override the included template: a component of the same class gets the new fields, and so does a child with
//   the same name. Everything else is added.
// - A template can define short names for its inner parts: "gives": { "title": "Head/Label.text", "look": ["Picture.look", "Head/look"],
//   "children": "Body" }. A target is a path, followed by a component's field or one of the object's own keys. Here, Body gets the
//   children.
// - A path starts at the object where it is written: "Flame", "../Bell", or "." for the object itself. If no child has the name, it is
//   searched further down. A field for a component takes the first of its class there, and "Flame:2" the second.
// - Scenes are templates/scenes/NAME.json, with "objects": [...]. "../Other" leads from one of those to another.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

class Json;

// A tree of scene objects that can be copied. It belongs to no scene: it can be searched and read, but its hooks never run.
class Template : public Asset {
public:
    SceneObject& Root() const { return *root_; }
    // Whether the template is complete. False if a template that it includes, directly or indirectly, is missing or can't be parsed.
    bool IsWhole() const { return isWhole_; }
    // Creates a copy of the template in the scene: see scene/Copy.h.
    SceneObject& Copy(SceneObject* parent = nullptr) const;

    void Read(const AssetFile& file, std::string bytes) override;
    void LetGo() override;

private:
    DetachedTree root_ = SceneObject::MakeDetached("");
    bool isWhole_ = true;
};

// Creates a copy of the template with that name. A missing template is logged once and gives null.
SceneObject* CopyTemplate(std::string_view name, SceneObject* parent = nullptr);

// Creates the tree that a template's text describes. Scenes::Adopt puts it into a scene. Errors are logged under the file's name, and
// faulty parts are left out.
DetachedTree ReadTree(const Json& json, std::string_view file = "template");
// Writes a tree as a template's text, with all fields and without includes. References to objects outside the tree become null.
Json WriteTree(const SceneObject& root);

}  // namespace tallivar
