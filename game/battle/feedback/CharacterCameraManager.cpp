/*
 * Controls a character's cameras by writing priorities to them, and adds shakes and motion blur.
 * SetActiveCamera records each blend in `activeFloats_`, and UpdateAction removes it when its time
 * is over. While blends remain, they raise the priority of the next camera that is activated.
 */
#include "game/battle/feedback/CharacterCameraManager.h"

#include <algorithm>
#include <ranges>

#include "engine/core/fields/Fields.h"
#include "engine/render/camera/ShakeSource.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/presentation/camera/CameraController.h"
#include "game/presentation/screen/GlobalVolume.h"
#include "game/state/settings/UserData.h"

namespace tallivar {

void CharacterCameraManager::CameraCmd::Describe(Fields<CameraCmd>& f) {
    f("id", &CameraCmd::id);
    f("camera", &CameraCmd::camera);
}

void CharacterCameraManager::Describe(Fields<CharacterCameraManager>& f) { f("allCamera", &CharacterCameraManager::allCamera); }
REGISTER(CharacterCameraManager);

void CharacterCameraManager::SetActiveCamera(std::string_view id, bool active, std::optional<float> blendTime) {
    constexpr int basePriority = 20;
    const auto entry = std::ranges::find(allCamera.rbegin(), allCamera.rend(), id, &CameraCmd::id);
    if (entry == allCamera.rend() || !entry->camera) return;

    // Each blend has a higher priority than the previous ones, so the last entry has the highest.
    if (blendTime) {
        CameraController::SetBlendTime(*blendTime);
        activeFloats_.push_back({*blendTime, activeFloats_.empty() ? 0 : activeFloats_.back().priority + 1});
    }
    // The first blend has priority 0, so its camera gets 20. A second blend that starts before the
    // first is over has 1, and its camera gets 21. A call without `blendTime` uses the newest
    // blend that remains.
    const int priority = basePriority + (activeFloats_.empty() ? 0 : activeFloats_.back().priority);
    // A deactivated camera gets a negative value, such as -20, and so ranks below cameras that
    // ResetAllCameras set to 0.
    entry->camera->priority = active ? priority : -priority;
}

void CharacterCameraManager::ResetAllCameras() {
    activeFloats_.clear();
    for (const CameraCmd& entry : allCamera) {
        if (entry.camera) entry.camera->priority = 0;
    }
}

void CharacterCameraManager::UpdateAction(float deltaTime) {
    std::erase_if(activeFloats_, [&](BlendWaitTime& blend) { return (blend.time -= deltaTime) <= 0; });
}

void CharacterCameraManager::ImpulseCamera(Vec3 velocity, float duration) {
    ShakeSource* source = Get<ShakeSource>();
    if (source && Visitor::UserData()->GetCameraImpulse()) source->ShakeFor(duration, velocity);
}

void CharacterCameraManager::MotionBlur(float duration, const tallivar::MotionBlur::Settings& settings) {
    // The namespace is needed, because `MotionBlur` alone would mean this method.
    GlobalVolume::OpenVolume<tallivar::MotionBlur>(duration, settings);
}

}  // namespace tallivar
