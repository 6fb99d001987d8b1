/*
 * Drives a trigger volume from ray detection instead of physics contacts. Each step runs the
 * detection, collects the colliders of its signals, ends the contacts that are no longer among
 * them and then touches the rest. No list of its own is kept between steps.
 */
#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Sensors.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/RayDetection3D.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/SimplePool.h"

namespace tallivar {

namespace {

// A volume without a collider. Its contacts are the objects that the detection on the same object finds in each step.
class DetectionTrigger final : public BattleObjectTrigger {
public:
    void OnCreated() override {
        detection_ = Need<RayDetection3D>();
        detection_->Init(nullptr);
    }

    void OnStep() override {
        detection_->StartDetection(ownerTotal ? ownerTotal->Motor() : nullptr);
        Scratch<Ref<Collider>> found;
        // If the detection is disabled or its check fails, `found` stays empty, so all current
        // contacts end.
        if (detection_->Enable() && detection_->RayActionCheck()) {
            for (const SensorSignal& signal : detection_->SignalList()) {
                // The object of a signal may have no collider, so `found` can contain null
                // entries, which the loop below skips.
                if (signal.object) found->push_back(signal.object->Get<Collider>());
            }
        }
        LeaveAllBut(
            [&](const Collider& other) { return std::ranges::any_of(found, [&](const Ref<Collider>& each) { return each == &other; }); });
        for (const Ref<Collider>& collider : found) {
            if (collider) Touch(*collider);
        }
    }

private:
    Ref<RayDetection3D> detection_;
};
REGISTER(DetectionTrigger);

}  // namespace

}  // namespace tallivar
