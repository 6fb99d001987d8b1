/*
 * Keeps a camera of the owner active for `time` seconds after a valid entry. The entry switches it
 * on and schedules Lower, which switches it off and also runs on destruction. raised_ holds the
 * camera manager in between and so marks the camera as active.
 */
#include <string>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

namespace {

// Activates one of the owner's cameras for some time when a valid object enters the volume.
class CloseUpBattleComponent final : public BattleComponentBase {
public:
    static void Describe(Fields<CloseUpBattleComponent>& f) {
        f("cameraID", &CloseUpBattleComponent::cameraID);
        f("time", &CloseUpBattleComponent::time);
    }

    std::string cameraID;
    float time = 0.5f;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider&) override {
        const CharacterTotalController* owner = HandleTotal();
        // While the camera is active, further entries neither restart it nor extend its time.
        if (raised_ || !owner || !owner->cameraManager) return;
        raised_ = owner->cameraManager;
        raised_->SetActiveCamera(cameraID, true);
        Call(&CloseUpBattleComponent::Lower, time);
    }

    void OnDestroyed() override { Lower(); }

private:
    void Lower() {
        // Clearing raised_ first makes a second call do nothing, for example OnDestroyed after the
        // timer has run.
        if (const Ref<CharacterCameraManager> cameras = std::exchange(raised_, nullptr)) cameras->SetActiveCamera(cameraID, false);
    }

    Ref<CharacterCameraManager> raised_;
};
REGISTER(CloseUpBattleComponent);

}  // namespace

}  // namespace tallivar
