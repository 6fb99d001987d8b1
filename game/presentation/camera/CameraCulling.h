#pragma once

#include <array>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Camera;

// Decides which objects the main camera draws: those inside a frustum that this component calculates. It has the camera's near and far
// planes, but is wider near the camera, because its tip lies behind it. Orthographic cameras aren't affected.
class CameraCulling : public Component {
public:
    // The frustum's size. `fovScale` and `whScale` are factors for the camera's field of view and aspect ratio. `nearScale` is the distance
    // from the far plane to the frustum's tip, divided by that to the camera. The default of `fovScale` suits no lens, so templates set
    // their own values: the rooms use 1.2 and a `nearScale` of 1.1, which covers everything that our lens sees up to 7 m above the ground.
    float fovScale = 60, nearScale = 1.777778f, whScale = 1;
    Vec3 eularOffset;

    // Returns the component that was enabled last, or null if there is none.
    static CameraCulling* Instance();

    // The frustum's matrix and planes in the last frame. The planes face inwards: left, right, bottom, top, near, far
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

// Calculates the matrices of a `CameraCulling` frustum. Angles are in degrees.
class MatrixHelper {
public:
    static Mat4 World2LocalMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // Returns the matrix from the world to the local space of a camera that looks along its -z axis. All three `angles` count.
    static Mat4 World2CameraMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles);
    // Returns the projection of a frustum whose tip lies behind the camera: its distance from the far plane is `nearScale` times that of
    // the camera. `nearPlane` is changed from the distance to the camera to the distance to the tip.
    static Mat4 ProjectionMatrix(float aspect, float fieldOfView, float nearScale, float& nearPlane, float farPlane);
};

// Calculates the edges of a `CameraCulling` frustum, for drawing them in tools.
class GizmosHelper {
public:
    struct Frustum {
        float aspect;
        Vec3 position, forward, up;
        float fieldOfView, nearScale;
    };
    using Edge = std::array<Vec3, 2>;

    // Returns the corners, in the world, of the frustum's cross-section `distance` in front of the camera. The frustum's tip lies behind
    // the camera, `expectedDistance` away from the cross-section, so that the frustum is wider near the camera.
    static std::array<Vec3, 4> GetCorners(const Frustum& frustum, float distance, float expectedDistance);
    static std::vector<Edge> DrawFrustum(const Frustum& frustum, float nearPlane, float farPlane);
};

}  // namespace tallivar
