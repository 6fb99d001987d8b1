#pragma once

#include <span>

#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Converts references and listeners to paths and back, seen from one object of a template or scene.
class TreeLinks final : public JsonLinks {
public:
    // Paths start at the object "start". They can't lead above the roots, which count as siblings.
    TreeLinks(std::span<SceneObject* const> roots, const SceneObject& start) : roots_(roots), start_(start) {}

    Object& FindObject(std::string_view path, const std::type_info& kind) override;
    void ReadListeners(ValueView event, const Json& listeners) override;
    Json PathTo(const Object& target, const std::type_info& kind) override;
    Json WriteListeners(ValueView event) override;

private:
    using Fits = FunctionRef<bool(const Component&)>;

    // The object's parent. For a root this is null, which stands for the level above the roots.
    const SceneObject* ParentOf(const SceneObject& object) const;
    const SceneObject* NearestBelow(const SceneObject* object, std::string_view name) const;

    SceneObject& ObjectAt(std::string_view path) const;
    Component* ComponentAt(std::string_view path, Fits fits) const;
    Json PathToObject(const SceneObject& target) const;
    Json PathToComponent(const Component& target, Fits fits) const;

    std::span<SceneObject* const> roots_;
    const SceneObject& start_;
};

}  // namespace tallivar
