// Templates are the files below content/templates/:
//
//     { "name": "QuayLamp", "tag": "Lamp", "layer": "Scenery", "position": [0, 0, 2.5],     // also "rotation", "scale", "active"
//       "Lamp": { "reach": 4, "flame": "Flame", "onLit": [{ "on": "../Bell", "call": "Ring", "with": 2 }] },
//       "children": [
//         { "name": "Flame", "active": false, "Glow": { "colour": "#ffb02e", "enabled": false } },
//         { "include": "Moth", "name": "Moth1", "Flutter": { "speed": 3 } } ] }
//
// - Keys with a capital are components, in the order of the file; a second one of its class is "Lamp:2". Small keys are the object's
//   own, or short names (ShortName.h). A root without a name takes that of its file.
// - What stands beside "include" is laid over that template: a component of the same class takes the new fields, a child of the same
//   name likewise, the rest is added.
// - A part gives out short names for its inside: "gives": { "title": "Head/Label.text", "look": ["Picture.look", "Head/look"],
//   "children": "Body" }. A target is a path, then a component's field or a small key of the object there. Body takes the children.
// - A path starts at the object where it is written: "Flame", "../Bell", "." for itself. A name that no child has is sought further
//   down. A field that wants a component takes the first of its kind there; "Flame:2" is the second.
// - Scenes are templates/scenes/NAME.json, with "objects": [...]; "../Other" leads from one of those to another.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

class Json;

// A tree of scene objects to make copies of. It belongs to no scene: it can be searched and read, and its hooks never run.
class Template : public Asset {
public:
    SceneObject& Root() const { return *root_; }
    // False if a template that it includes, however deep, is missing or can't be parsed.
    bool IsWhole() const { return isWhole_; }
    // A living copy: see scene/Copy.h.
    SceneObject& Copy(SceneObject* parent = nullptr) const;

    void Read(const AssetFile& file, std::string bytes) override;
    void LetGo() override;

private:
    DetachedTree root_ = SceneObject::MakeDetached("");
    bool isWhole_ = true;
};

// A living copy of the template of that name. A missing one is logged once and gives null.
SceneObject* CopyTemplate(std::string_view name, SceneObject* parent = nullptr);

// The tree that a template's text describes; Scenes::Adopt brings it to life. Faults are logged under the file's name and left out.
DetachedTree ReadTree(const Json& json, std::string_view file = "template");
// A tree as the text of a template, with all fields and no includes. References that leave the tree are null.
Json WriteTree(const SceneObject& root);

}  // namespace tallivar
