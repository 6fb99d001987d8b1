/*
 * Gives the main camera a culling matrix of its own, calculated anew whenever the camera raises
 * `onLook`. OnLate subscribes to the camera as soon as there is one, and OnDisabled undoes this.
 * The frustum's tip is moved back while its near and far planes stay in place, which widens it
 * near the camera. GizmosHelper calculates the same shape as edges, so its formulas must be
 * changed together with ProjectionMatrix.
 */
#include "game/presentation/camera/CameraCulling.h"

#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Camera.h"

namespace tallivar {
namespace {

struct CurrentCulling {
    Ref<CameraCulling> instance;
};

}  // namespace

void CameraCulling::Describe(Fields<CameraCulling>& f) {
    f("fovScale", &CameraCulling::fovScale);
    f("nearScale", &CameraCulling::nearScale);
    f("whScale", &CameraCulling::whScale);
    f("eularOffset", &CameraCulling::eularOffset);
}
REGISTER(CameraCulling);

CameraCulling* CameraCulling::Instance() { return The<CurrentCulling>().instance.Get(); }

void CameraCulling::OnEnabled() { The<CurrentCulling>().instance = this; }

void CameraCulling::OnLate() {
    // Runs each frame, but subscribes only once per camera. If the camera is destroyed, the
    // reference becomes null and the search starts again.
    if (cam_ || !(cam_ = Camera::Main())) return;
    cam_->onLook.Add(this, &CameraCulling::ChangeCullingMatrix);
}

void CameraCulling::OnDisabled() {
    // If another component was enabled later, it remains the current one.
    if (Instance() == this) The<CurrentCulling>().instance = nullptr;
    if (Camera* camera = std::exchange(cam_, nullptr).Get()) {
        camera->onLook.RemoveAllOf(this);
        // Otherwise the camera would go on culling with the matrix of the last frame.
        camera->cullingMatrix.reset();
    }
}

void CameraCulling::ChangeCullingMatrix(Camera& camera) {
    const Lens& lens = camera.lens;
    // Removes a matrix left from when the lens was in perspective. The stored matrix and planes
    // keep their last values.
    if (lens.IsOrthographic()) return camera.cullingMatrix.reset();

    // A copy, because ProjectionMatrix changes it to the distance from the tip. The line that
    // calculates `tip` relies on this: the difference between the two is how far the tip lies
    // behind the camera.
    float nearPlane = lens.nearPlane;
    const Mat4 projection =
        MatrixHelper::ProjectionMatrix(whScale * The<Screen>().Aspect(), lens.fieldOfView * fovScale, nearScale, nearPlane, lens.farPlane);
    const Vec3 tip = camera.GetObject().Position() - FromAngles(eularOffset) * camera.GetObject().Forward() * (nearPlane - lens.nearPlane);
    w2pMatrix_ = projection * MatrixHelper::World2CameraMatrix_PosFull_EularX_ScaleNone(tip, GetObject().Angles() + eularOffset);
    camera.cullingMatrix = w2pMatrix_;

    const Mat4 rows = glm::transpose(w2pMatrix_);
    for (int i = 0; i < 6; ++i) {
        // A visible point has clip coordinates between -w and w, so row 3 plus the row of x, y or
        // z gives one side and the difference gives the opposite one. Dividing by the normal's
        // length makes the planes measure real distances.
        const Vec4 plane = i % 2 == 0 ? rows[3] + rows[i / 2] : rows[3] - rows[i / 2];
        planes_[i] = plane / glm::length(Vec3(plane));
    }
}

Mat4 MatrixHelper::World2LocalMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles) {
    // Opposite turns in reverse order undo a rotation around x first, then y, then z.
    const Quat back = AngleAxis(-angles.x, {1, 0, 0}) * AngleAxis(-angles.y, {0, 1, 0}) * AngleAxis(-angles.z, {0, 0, 1});
    Mat4 matrix = glm::mat4_cast(back);
    matrix[3] = Vec4(back * -position, 1);
    return matrix;
}

Mat4 MatrixHelper::World2CameraMatrix_PosFull_EularX_ScaleNone(Vec3 position, Vec3 angles) {
    Mat4 matrix = World2LocalMatrix_PosFull_EularX_ScaleNone(position, angles);
    // Flips the sign of z: a point 5 m in front has a local z of 5, but -5 for the camera.
    for (int column = 0; column < 4; ++column) matrix[column].z *= -1;
    return matrix;
}

Mat4 MatrixHelper::ProjectionMatrix(float aspect, float fieldOfView, float nearScale, float& nearPlane, float farPlane) {
    // With planes at 0.5 and 100 and a `nearScale` of 1.1, the depth is 99.5, the far plane lies
    // 110 from the tip and the near plane 10.5. Dividing the slope by `nearScale` keeps the far
    // plane's size as it was.
    const float depth = farPlane - nearPlane, far = nearScale * farPlane, focal = nearScale / std::tan(Radians(fieldOfView) / 2);
    nearPlane = far - depth;
    return {{focal / aspect, 0, 0, 0}, {0, focal, 0, 0}, {0, 0, -(far + nearPlane) / depth, -1}, {0, 0, -2 * nearPlane * far / depth, 0}};
}

std::array<Vec3, 4> GizmosHelper::GetCorners(const Frustum& frustum, float distance, float expectedDistance) {
    const float halfHeight = std::tan(Radians(frustum.fieldOfView) / 2) * expectedDistance / frustum.nearScale;
    const Vec3 centre = frustum.position + frustum.forward * distance, up = frustum.up * halfHeight;
    // `up` already has the length of half the height, so this vector gets half the width.
    // `forward` must have length 1 and be perpendicular to it.
    const Vec3 right = glm::cross(frustum.forward, up) * frustum.aspect;
    // The corners go round the rectangle, as DrawFrustum joins each one to the next.
    return {centre - right - up, centre - right + up, centre + right + up, centre + right - up};
}

std::vector<GizmosHelper::Edge> GizmosHelper::DrawFrustum(const Frustum& frustum, float nearPlane, float farPlane) {
    const float fromTip = frustum.nearScale * farPlane;
    const auto near = GetCorners(frustum, nearPlane, fromTip - (farPlane - nearPlane)), far = GetCorners(frustum, farPlane, fromTip);
    std::vector<Edge> edges;
    for (size_t i = 0; i < 4; ++i) edges.insert(edges.end(), {{near[i], near[(i + 1) % 4]}, {far[i], far[(i + 1) % 4]}, {near[i], far[i]}});
    return edges;
}

}  // namespace tallivar
