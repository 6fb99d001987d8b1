/*
 * Sets up small physics scenes for tests. One general maker names an object, gives it a layer and
 * a place and adds a collider; the shortcuts build on it and return the collider or body for
 * further changes. The helpers are static and touch no member, yet their callers keep a Quay alive
 * around them, because it holds the engine that steps the world.
 */
#pragma once

#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

namespace tallivar {

// An empty world, and short ways of putting things into it.
struct Quay {
    static Collider& Thing(std::string name, std::string_view layer, Vec3 position, const Shape& shape, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Make(std::move(name), parent);
        object.SetLayer(LayerNamed(layer).value());
        object.SetLocalPosition(position);
        return object.Add<Collider>(shape);
    }
    static Collider& Volume(std::string name, Vec3 position, SceneObject* parent = nullptr, std::string_view layer = "Volume") {
        Collider& collider = Thing(std::move(name), layer, position, {.kind = ShapeKind::Sphere}, parent);
        collider.SetVolume(true);
        return collider;
    }
    // The top lies at y = 0: the centre at -0.5 plus half the height of 1.
    static Collider& Floor() { return Thing("floor", "Ground", {0, -0.5f, 0}, {.size = {20, 1, 20}}); }
    static Body& Character(std::string name, std::string_view layer, Vec3 position) {
        // The centre sits half the height above the object, so a character's position is at its
        // feet and y = 0 stands on the floor.
        const Shape capsule{.kind = ShapeKind::Capsule, .centre = {0, 1, 0}, .height = 2};
        Body& body = Thing(std::move(name), layer, position, capsule).GetObject().Add<Body>();
        body.SetLocks(AxisLocks::Rotation);
        body.SetFriction(0);
        return body;
    }

    Engine engine;
};

}  // namespace tallivar
