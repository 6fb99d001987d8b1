#pragma once

#include <array>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Camera;

// Has the main camera cull by a frustum of its own, whose tip lies behind the camera: it keeps the camera's near and far planes, but is
// wider near by. An orthographic camera is left alone.
class CameraCulling : public Component {
public:
    // Factors on the camera's field of view, on the distance to its far plane, and on its aspect ratio.
    // Our lens is no ordinary one: 1.2 and 1.1 cover all that it sees, up to 7 m above the ground
    float fovScale = 60, nearScale = 1.777778f, whScale = 1;
    Vec3 eularOffset;

    // The one that was enabled last, or null.
    static CameraCulling* Instance();

    // As of the last frame. The planes face inwards: left, right, bottom, top, near, far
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

// The matrices of that frustum. Angles are degrees.
class MatrixHelper {
public:
    static Mat4 World2LocalMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // The same, looking down -z.
    static Mat4 World2CameraMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // Replaces `nearPlane` by its distance from the frustum's tip.
    static Mat4 ProjectionMatrix(float aspect, float fieldOfView, float nearScale, float& nearPlane, float farPlane);
};

// The shape of that frustum, for drawing it.
class GizmosHelper {
public:
    struct Frustum {
        float aspect;
        Vec3 position, forward, up;
        float fieldOfView, nearScale;
    };
    using Edge = std::array<Vec3, 2>;

    // The rectangle at `distance` from the position, which lies `expectedDistance` from the tip.
    static std::array<Vec3, 4> GetCorners(const Frustum& frustum, float distance, float expectedDistance);
    static std::vector<Edge> DrawFrustum(const Frustum& frustum, float nearPlane, float farPlane);
};

}  // namespace tallivar
