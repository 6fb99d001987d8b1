#pragma once

#include <array>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Camera;

// Makes the main camera cull with its own frustum, whose tip is behind the camera: it has the camera's near and far planes, but is wider
// near the camera. Orthographic cameras aren't affected.
class CameraCulling : public Component {
public:
    // Factors for the camera's field of view, the distance to its far plane, and its aspect ratio. Our lens is unusual: 1.2 and 1.1 cover
    // everything that it sees up to 7 m above the ground
    float fovScale = 60, nearScale = 1.777778f, whScale = 1;
    Vec3 eularOffset;

    // The one that was enabled last, or null.
    static CameraCulling* Instance();

    // From the last frame. The planes face inwards: left, right, bottom, top, near, far
    const Mat4& W2pMatrix() const { return w2pMatrix_; }
    const std::array<Vec4, 6>& Planes() const { return planes_; }

    void ChangeCullingMatrix(Camera& camera);

    void OnEnabled() override;
    void OnLate() override;
    void OnDisabled() override;
    static void Describe(Fields<CameraCulling>& f);

private:
    Ref<Camera> cam_;
    Mat4 w2pMatrix_;
    std::array<Vec4, 6> planes_;
};

// Calculates the matrices of that frustum. Angles are in degrees.
class MatrixHelper {
public:
    static Mat4 World2LocalMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // The same, looking along -z.
    static Mat4 World2CameraMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // Sets `nearPlane` to its distance from the frustum's tip.
    static Mat4 ProjectionMatrix(float aspect, float fieldOfView, float nearScale, float& nearPlane, float farPlane);
};

// Calculates the shape of that frustum for drawing it.
class GizmosHelper {
public:
    struct Frustum {
        float aspect;
        Vec3 position, forward, up;
        float fieldOfView, nearScale;
    };
    using Edge = std::array<Vec3, 2>;

    // The rectangle at `distance` from the position, which is `expectedDistance` away from the tip.
    static std::array<Vec3, 4> GetCorners(const Frustum& frustum, float distance, float expectedDistance);
    static std::vector<Edge> DrawFrustum(const Frustum& frustum, float nearPlane, float farPlane);
};

}  // namespace tallivar
