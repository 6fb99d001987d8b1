/*
 * Writes a tree of live objects as JSON by recursion: own values that differ from their defaults,
 * then components under their class names, then children. Each object gets its own TreeLinks that
 * starts at it, but all share the root of the written tree, so no path leads out of it.
 */
#include <map>

#include "engine/assets/Layers.h"
#include "engine/assets/Template.h"
#include "engine/assets/templates/TreeLinks.h"
#include "engine/core/TypeName.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

Json LayerAsJson(int layer) { return LayerName(layer).empty() ? Json(layer) : Json(LayerName(layer)); }

Json OwnKeysOf(const SceneObject& object) {
    Json json;
    json.Set("name", object.Name());
    if (!object.Tag().empty()) json.Set("tag", object.Tag());
    if (object.Layer() != 0) json.Set("layer", LayerAsJson(object.Layer()));
    if (!object.IsActiveSelf()) json.Set("active", false);
    // With a keeper, the position is left out even if it isn't zero, since the component that
    // keeps it may store it in another form.
    if (!object.GetPositionKeeper() && object.LocalPosition() != Vec3(0)) json.Set("position", ToJson(object.LocalPosition()));
    if (object.LocalRotation() != Quat()) json.Set("rotation", ToJson(object.LocalRotation()));
    if (object.LocalScale() != Vec3(1)) json.Set("scale", ToJson(object.LocalScale()));
    return json;
}

Json WriteObject(const SceneObject& object, SceneObject* root) {
    Json json = OwnKeysOf(object);
    TreeLinks links({&root, 1}, object);
    std::map<std::string, int> counts;
    for (const auto& component : object.Components()) {
        const std::string& name = NameOf(component->Kind().type);
        // Two Lamps become "Lamp" and "Lamp:2", keys from which ClassName reads "Lamp" both times.
        const int number = ++counts[name];
        Json& fields = json.Set(number == 1 ? name : Format("{0}:{1}", name, number), ToJson(*component, {.links = &links}));
        if (!component->Enabled()) fields.Set("enabled", false);
    }

    Json children;
    for (const SceneObject* child : object.Children()) children.Add(WriteObject(*child, root));
    if (!children.IsNull()) json.Set("children", std::move(children));
    return json;
}

}  // namespace

Json WriteTree(const SceneObject& root) { return WriteObject(root, const_cast<SceneObject*>(&root)); }

}  // namespace tallivar
