// Small tools for building scenes.
#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Visual;

// Measures a rectangle whose four sides are marked by objects.
class SteeringWire : public Component {
public:
    Ref<SceneObject> top, bottom, left, right;

    // Returns the distance in x between `left` and `right` and in y between `bottom` and `top`, or zero if one of them is missing.
    Vec2 GetSize() const;

    static void Describe(Fields<SteeringWire>& f);
};

// Shows the normals (red), tangents (green) and bitangents (blue) of the `MeshVisual` on its object as lines in the world.
class ShowTBN : public Component {
public:
    struct DebugLine {
        Vec3 from, to;
        Colour colour;
    };

    bool showNormal = true, showTangent = true, showBiTangent = true;
    int maxShowNum = 100;  // the most corners of the mesh at which normal, tangent and bitangent are shown
    float Length = 0.1f;

    std::vector<DebugLine> Lines() const;

    static void Describe(Fields<ShowTBN>& f);
};

// Changes "_Rotation" of a sky's material, in degrees a second.
class SkyMoveTest : public Component {
public:
    Ref<Visual> sky;
    float speed = 2;

    void OnLate() override;
    static void Describe(Fields<SkyMoveTest>& f);
};

}  // namespace tallivar
