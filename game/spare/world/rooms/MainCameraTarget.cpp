/*
 * Rotates an object with the main camera, relative to the rotation that Init stores. Init has to
 * run before UpdateTarget, which adds the camera's angles to that stored rotation and not to the
 * present one, so repeated calls don't add up.
 */
#include "game/spare/world/rooms/MainCameraTarget.h"

#include "engine/core/fields/Fields.h"
#include "engine/render/Camera.h"
#include "game/config/settings/BattleSettings.h"

namespace tallivar {
namespace {

// The angle by which the object turns when it isn't in the middle of the camera's view.
float YawAt(Vec3 position, const SceneObject& camera, const CameraSetting& setting) {
    const Vec3 flatten(1, 0, 1);
    const float bearing = SignedAngle(camera.Forward() * flatten, (position - camera.Position()) * flatten, {0, 1, 0});
    // Subtracting the dead angle avoids a jump at its edge: with a dead angle of 10 and a rate of
    // 0.5, a bearing of 30 gives 10, and one of 8 gives 0.
    return setting.dirRate * MoveTowards(bearing, 0, setting.dirDeadAngle);
}

}  // namespace

void MainCameraTarget::Describe(Fields<MainCameraTarget>& f) {
    f("setKey", &MainCameraTarget::setKey);
    f("resetLocal", &MainCameraTarget::resetLocal);
    f("trans", &MainCameraTarget::trans);
    f.Operation("Init", &MainCameraTarget::Init);
    f.Operation("UpdateTarget", &MainCameraTarget::UpdateTarget);
}
REGISTER(MainCameraTarget);

void MainCameraTarget::Init() { rest_ = resetLocal ? Turned().LocalRotation() : Turned().Rotation(); }

void MainCameraTarget::UpdateTarget(bool withDirection) {
    const MainCameraSetting* settings = MainCameraSetting::instance();
    if (!Camera::Main()) return;

    const SceneObject& camera = Camera::Main()->GetObject();
    const Vec3 view = camera.Angles();
    const Vec3 position = Turned().Position();
    // An empty `lastPitch_` equals no number, so the first call gets through.
    if (lastPitch_ == view.x && Equal(position, lastPosition_)) return;
    lastPitch_ = view.x;
    lastPosition_ = position;

    const CameraSetting& setting = settings->Setting(setKey);
    // With an offset of 10, a pitch of 35 tilts by 25 and one of 5 by nothing.
    const Vec3 turn(std::max(view.x - setting.lookDownOffset, 0.f), withDirection ? YawAt(position, camera, setting) : view.y, view.z);
    const Vec3 angles = ToAngles(rest_) + turn;
    resetLocal ? Turned().SetLocalAngles(angles) : Turned().SetAngles(angles);
}

}  // namespace tallivar
