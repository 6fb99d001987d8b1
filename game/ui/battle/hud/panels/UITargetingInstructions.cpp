/*
 * Places indicators at the edge of the screen for registered objects that are out of view.
 * Registration only records the target. `OnLate` first drops the targets that are gone, then lets
 * `Follow` decide for each one left whether it needs an indicator. An entry holds an indicator
 * from the pool only while its target is out of view, and its pointer is null otherwise.
 */
#include "game/ui/battle/hud/panels/UITargetingInstructions.h"

#include <algorithm>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

void ComTargetingInstruction::Describe(Fields<ComTargetingInstruction>& f) {
    f("image", &ComTargetingInstruction::image);
    f("rotater", &ComTargetingInstruction::rotater);
}
REGISTER(ComTargetingInstruction);

void ComTargetingInstruction::SetType(TargetInstructionType type) {
    image->SetSprite(TallivarGameConfigSetting::instance()->targetInstructionTypeToTexture2D.at(type));
}

void UITargetingInstructions::Describe(Fields<UITargetingInstructions>& f) {
    f("indicatorPrefab", &UITargetingInstructions::indicatorPrefab);
}
REGISTER(UITargetingInstructions);

void UITargetingInstructions::Register(SceneObject& target, TargetInstructionType type) {
    // Removing the old entry first keeps one entry for each object. It also makes a new type
    // visible, because `Follow` sets the icon only when it takes an indicator.
    UnRegister(target);
    targets_.push_back({target, target.Deactivations(), type, nullptr});
}

void UITargetingInstructions::UnRegister(const SceneObject& target) {
    const auto found = std::ranges::find_if(targets_, [&](const Target& entry) { return entry.object == &target; });
    if (found == targets_.end()) return;
    indicators_.Return(found->indicator);
    targets_.erase(found);
}

void UITargetingInstructions::ResetAll() {
    targets_.clear();
    indicators_.ReturnAll();
}

void UITargetingInstructions::OnLate() {
    std::erase_if(targets_, [this](const Target& target) {
        // A pooled object that was returned and used again isn't null, so its count is compared
        // too: if 3 was saved and it is now 4, this registration has ended.
        const bool isGone = !target.object || target.object->Deactivations() != target.deactivations;
        if (isGone) indicators_.Return(target.indicator);
        return isGone;
    });
    if (const Camera* camera = Camera::Main()) {
        for (Target& target : targets_) Follow(target, *camera);
    }
}

void UITargetingInstructions::Follow(Target& target, const Camera& camera) {
    const Vec2 middle = Vec2(The<Screen>().Size()) * 0.5f;
    const Vec3 point = camera.WorldToScreen(target.object->Position());
    const bool isBehind = point.z <= 0;
    Vec2 offset = Vec2(point) - middle;
    if (!isBehind && std::abs(offset.x) <= middle.x && std::abs(offset.y) <= middle.y) {
        return indicators_.Return(std::exchange(target.indicator, nullptr));
    }

    if (!target.indicator) {
        target.indicator = indicators_.Take(indicatorPrefab);
        target.indicator->SetType(target.type);
    }
    // Points behind the camera are projected to the opposite side, and possibly inside the screen.
    if (isBehind) offset = Normalised(-offset) * (middle.x + middle.y);
    SceneObject& indicator = target.indicator->GetObject();
    // Subtracts half of the indicator's scaled size, so that a centred indicator fits on the
    // screen. On a 1920 wide screen, a width of 100 leaves a reach of 910, and an offset of (2000,
    // 100) becomes (910, 100).
    const Vec2 reach = middle - target.indicator->GetRect().Size() * Vec2(indicator.Scale()) * 0.5f;
    offset = glm::clamp(offset, -reach, reach);
    indicator.SetPosition(Vec3(middle + offset, 0));
    // The angle comes from the clamped offset: (910, 100) gives about 6 degrees.
    target.indicator->rotater->SetAngles({0, 0, Degrees(std::atan2(offset.y, offset.x))});
}

}  // namespace tallivar
